/*
 * Keeps colours and textures by name and raises the revision when a setter changes a value.
 * DrawnRoom compares these numbers, so a setter that forgot to raise it would leave an old picture
 * standing.
 */
#include "engine/drawing/material.h"

namespace Engine {

Material::Material(Surface surface, Color baseColor, TextureRef baseMap)
    : surface(surface),
      colors{{"_BaseColor", baseColor}, {"_EmissionColor", {0, 0, 0, 1}}},
      textures{{"_BaseMap", std::move(baseMap)}} {}

bool Material::Has(std::string_view property) const { return colors.contains(property) || textures.contains(property); }

Color Material::GetColor(std::string_view property) const {
  auto found = colors.find(property);
  return found != colors.end() ? found->second : Color{};
}

TextureRef Material::GetTexture(std::string_view property) const {
  auto found = textures.find(property);
  return found != textures.end() ? found->second : nullptr;
}

void Material::SetColor(std::string_view property, Color color) {
  // A new entry already holds the colour, so the comparison below finds no difference and isNew
  // has to count it.
  auto [place, isNew] = colors.try_emplace(std::string(property), color);
  if (std::exchange(place->second, color) != color || isNew) ++revision;
}

void Material::SetTexture(std::string_view property, TextureRef texture) {
  TextureRef& place = textures[std::string(property)];
  // Compares pointers: new pixels inside the same texture go unnoticed.
  if (place != texture) ++revision;
  place = std::move(texture);
}

void Material::SetPictureTurn(float radians) {
  if (std::exchange(pictureTurn, radians) != radians) ++revision;
}

}  // namespace Engine
