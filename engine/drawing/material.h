#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/math.h"
#include "engine/drawing/texture.h"

namespace Engine {

enum class Surface {
  // Cloth: fine noise, no highlight. "_IridescenceColor1" shows in some of its fibres.
  Felt,
  // Ivory, brass and the like: a tight highlight and a slight sheen at the edges.
  Polished,
  // Shown in its own colours, whatever the lamp does.
  Unlit,
};

// How one part of a mesh looks. Every thing that flashes or fades on its own needs materials of its own.
//
// The renderer knows "_BaseColor" (or "_Color" where that is missing), "_EmissionColor" and "_BaseMap". All are colours
// of the display and may exceed 1. An alpha below 1, in the base colour or the picture, lets what lies behind shine
// through.
class Material {
 public:
  explicit Material(Surface surface = Surface::Polished, Color baseColor = {}, TextureRef baseMap = {});

  Surface GetSurface() const { return surface; }
  bool Has(std::string_view property) const;
  // White and nothing where the property is missing.
  Color GetColor(std::string_view property) const;
  TextureRef GetTexture(std::string_view property) const;
  void SetColor(std::string_view property, Color color);
  void SetTexture(std::string_view property, TextureRef texture);
  // Radians to the right by which the picture is turned on its part.
  float PictureTurn() const { return pictureTurn; }
  void SetPictureTurn(float radians);
  // Rises with every change that can be seen.
  unsigned Revision() const { return revision; }

 private:
  Surface surface;
  std::map<std::string, Color, std::less<>> colors;
  std::map<std::string, TextureRef, std::less<>> textures;
  float pictureTurn = 0;
  unsigned revision = 0;
};
using MaterialRef = std::shared_ptr<Material>;

}  // namespace Engine
