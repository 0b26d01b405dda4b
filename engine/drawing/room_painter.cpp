#include "engine/drawing/room_painter.h"

#include "engine/drawing/felt_noise.h"

namespace Engine {

namespace {

enum Unit { Pictures, Noise, Shadows, ShadowCells };

// As many parts as the shader takes in one call.
constexpr size_t PartsAtOnce = 8;

// Colours of the display become amounts of light. Above 1 they already are.
Vec3 ToLight(Color color) {
  auto light = [](float part) { return part < 1 ? std::pow(std::max(part, 0.0f), 2.2f) : part; };
  return {light(color.r), light(color.g), light(color.b)};
}

Color BaseColor(const Material& material) {
  return material.GetColor(material.Has("_BaseColor") ? "_BaseColor" : "_Color");
}

// What lies behind must be drawn before it.
bool IsSeeThrough(const Thing& thing) {
  return std::ranges::any_of(thing.materials, [](const MaterialRef& material) {
    if (!material) return false;
    bool isDecal = material->GetSurface() == Surface::Unlit && material->GetTexture("_BaseMap");
    return isDecal || BaseColor(*material).a < 1;
  });
}

// The second colour of the cloth as a share of the first.
Vec3 FibreTint(const Material& felt) {
  if (!felt.Has("_IridescenceColor1")) return Vec3(1);
  Color first = BaseColor(felt), second = felt.GetColor("_IridescenceColor1");
  auto share = [](float part, float of) { return std::clamp(part / std::max(of, 0.05f), 0.0f, 3.0f); };
  return {share(second.r, first.r), share(second.g, first.g), share(second.b, first.b)};
}

}  // namespace

RoomPainter::RoomPainter(RoomTextures& textures) : textures(textures), noise(MakeFeltNoise()) {}

RoomPainter::~RoomPainter() { glDeleteTextures(1, &noise); }

int RoomPainter::DrawShadows(const Picture& picture) {
  meshes.Sweep();
  return shadows.Update(picture, meshes);
}

int RoomPainter::Draw(const Picture& picture, const Mat4& toScreen) {
  for (const Shader* shader : {&felt, &polished, &unlit}) Prepare(*shader, picture, toScreen);
  shadows.Bind(Shadows, ShadowCells);
  glActiveTexture(GL_TEXTURE0 + Noise);
  glBindTexture(GL_TEXTURE_2D, noise);
  glActiveTexture(GL_TEXTURE0);
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
  glEnable(GL_CULL_FACE);

  // Felt lies below everything. What is see-through comes last, from far to near: by its distance alone, a die's glass
  // shell could come before the die and hide it.
  struct Turn {
    bool isSeeThrough;
    float nearness;
    const Thing* thing;
  };
  std::vector<Turn> order;
  for (const Thing& thing : picture.things) {
    if (!thing.mesh || thing.materials.empty()) continue;
    bool isGround = thing.materials[0] && thing.materials[0]->GetSurface() == Surface::Felt;
    Vec3 center = thing.toWorld * Vec4(thing.mesh->GetBounds().Center(), 1);
    order.push_back(
        {!isGround && IsSeeThrough(thing), isGround ? -1e9f : -glm::distance(center, picture.view->position), &thing});
  }
  std::ranges::stable_sort(order, {}, [](const Turn& turn) { return std::pair(turn.isSeeThrough, turn.nearness); });
  int calls = 0;
  for (const Turn& turn : order) {
    // Two rims of light that overlap would cut a piece out of each other.
    glDepthMask(turn.isSeeThrough ? GL_FALSE : GL_TRUE);
    calls += Draw(*turn.thing);
  }
  glDepthMask(GL_TRUE);
  return calls;
}

const Shader& RoomPainter::ShaderFor(Surface surface) const {
  return surface == Surface::Felt ? felt : surface == Surface::Polished ? polished : unlit;
}

void RoomPainter::Prepare(const Shader& shader, const Picture& picture, const Mat4& toScreen) const {
  shader.Use();
  shader.Set("toScreen", toScreen);
  shader.Set("toLamp", shadows.ToLamp());
  shader.Set("eye", picture.view->position);
  shader.Set(picture.lamp);
  shader.Set("pictures", Pictures);
  shader.Set("noise", Noise);
  shader.Set("shadows", Shadows);
  shader.Set("shadowCells", ShadowCells);
}

int RoomPainter::Draw(const Thing& thing) {
  meshes.Bind(thing.mesh);
  size_t parts = std::min(thing.mesh->Parts().size(), thing.materials.size());
  int calls = 0;
  // The last parts lie lowest.
  for (size_t end = parts; end > 0; end = DrawRun(thing, end))
    if (thing.materials[end - 1]) ++calls;
  return calls;
}

// Draws as many parts as one call can, up to the end, and returns where they begin.
size_t RoomPainter::DrawRun(const Thing& thing, size_t end) {
  const MaterialRef& lowest = thing.materials[end - 1];
  if (!lowest) return end - 1;
  std::array<Vec4, PartsAtOnce> baseColors;
  std::array<Vec3, PartsAtOnce> emissions;
  std::array<float, PartsAtOnce> layers, turns;
  GLuint array = 0;
  bool isSolid = true;
  size_t first = end;
  while (first > 0 && end - first < PartsAtOnce) {
    const MaterialRef& material = thing.materials[first - 1];
    if (!material || material->GetSurface() != lowest->GetSurface()) break;
    TextureRef map = material->GetTexture("_BaseMap");
    TexturePlace place = map ? textures.Find(map) : TexturePlace{array, -1};
    if (array && place.array != array) break;
    array = place.array;
    --first;
    Color color = BaseColor(*material);
    baseColors[first % PartsAtOnce] = Vec4(ToLight(color), color.a);
    emissions[first % PartsAtOnce] = ToLight(material->GetColor("_EmissionColor"));
    layers[first % PartsAtOnce] = place.layer;
    turns[first % PartsAtOnce] = material->PictureTurn();
    isSolid = isSolid && !map && color.a >= 1;
  }
  const Shader& shader = ShaderFor(lowest->GetSurface());
  shader.Use();
  shader.Set("toWorld", thing.toWorld);
  shader.Set("baseColors", baseColors);
  shader.Set("emissions", emissions);
  shader.Set("layers", layers);
  shader.Set("turns", turns);
  if (lowest->GetSurface() == Surface::Felt) shader.Set("fibreTint", FibreTint(*lowest));
  isSolid ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
  // Nothing is ever below the cloth, so it needn't leave its depth on half of the screen's memory.
  lowest->GetSurface() == Surface::Felt ? glDisable(GL_DEPTH_TEST) : glEnable(GL_DEPTH_TEST);
  glBindTexture(GL_TEXTURE_2D_ARRAY, array ? array : textures.AnyArray());
  meshes.DrawParts(first, end - 1);
  return first;
}

}  // namespace Engine
