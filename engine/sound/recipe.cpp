/*
 * Turns JSON text into a Recipe and refuses keys it doesn't know. ParseRecipe gives the top object
 * to Fields, which picks a Read overload by the type of each field. Lists, layers and scatters
 * lead back into Fields, so nested objects get the same check. A missing key keeps the default
 * from the struct.
 */
#include "engine/sound/recipe.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

namespace Engine {
namespace {

using nlohmann::json;

void Read(const json& value, float& field) { field = value.get<float>(); }
void Read(const json& value, int& field) { field = value.get<int>(); }
// One number stays as it is, two move from the first to the second.
void Read(const json& value, std::array<float, 2>& field) {
  field = value.is_array() ? value.get<std::array<float, 2>>() : std::array{value.get<float>(), value.get<float>()};
}
void Read(const json& value, Recipe::Mode& mode) {
  mode = {value.at(0).get<float>(), value.at(1).get<float>(), value.at(2).get<float>()};
}
void Read(const json& value, Recipe::Hit& hit) {
  // Pitch and volume may be left out: [0.5, 3] gives time 0.5, pitch 3 and volume 1. The time is
  // required, and at(0) throws without it.
  hit = {value.at(0).get<float>(), value.size() > 1 ? value.at(1).get<float>() : 0,
         value.size() > 2 ? value.at(2).get<float>() : 1};
}
// The list template below can only find overloads in this unnamed namespace that are declared
// before it.
void Read(const json& value, Recipe::Scatter& scatter);
void Read(const json& value, Recipe::Layer& layer);
template <class T>
void Read(const json& value, std::vector<T>& list) {
  for (const json& entry : value) Read(entry, list.emplace_back());
}

// Reads the keys it is told of; whatever is left over is a mistake.
class Fields {
 public:
  explicit Fields(const json& object) : left(object) {
    if (!object.is_object()) throw std::runtime_error("an object is expected: " + object.dump());
  }
  template <class T>
  Fields& operator()(const char* key, T& field) {
    const auto found = left.find(key);
    if (found == left.end()) return *this;
    try {
      Read(*found, field);
    } catch (const json::exception& error) {
      // An error from a nested object is already a runtime_error and passes by this handler, so
      // the message names the innermost key.
      throw std::runtime_error(std::string(key) + ": " + error.what());
    }
    left.erase(found);
    return *this;
  }
  void Finish() {
    // A note under this key is allowed in each object and isn't read.
    left.erase("about");
    if (!left.empty()) throw std::runtime_error("unknown key " + left.begin().key());
  }

 private:
  json left;
};

void Read(const json& value, Recipe::Scatter& scatter) {
  Fields fields(value);
  fields("count", scatter.count)("over", scatter.over)("fall", scatter.fall).Finish();
}

void Read(const json& value, Recipe::Layer& layer) {
  Fields fields(value);
  fields("modes", layer.modes)("low", layer.low)("high", layer.high)("decay", layer.decay)("volume", layer.volume);
  fields("at", layer.at)("attack", layer.attack)("bend", layer.bend)("settle", layer.settle)("vary", layer.vary);
  fields("unit", layer.unit)("hits", layer.hits)("scatter", layer.scatter).Finish();
  // Noise counts as present when its upper frequency starts above 0, the same test the renderer
  // makes.
  if (layer.modes.empty() && layer.high[0] <= 0) throw std::runtime_error("a layer needs modes or noise");
}

}  // namespace

Recipe ParseRecipe(const std::string& text) {
  // With false, bad text gives a discarded value instead of the library's own exception, which is
  // no runtime_error.
  const json parsed = json::parse(text, nullptr, false);
  if (parsed.is_discarded()) throw std::runtime_error("not JSON");
  Recipe recipe;
  Fields fields(parsed);
  fields("layers", recipe.layers)("takes", recipe.takes)("loudness", recipe.loudness)("room", recipe.room);
  fields("echo", recipe.echo)("loop", recipe.loop).Finish();
  if (recipe.layers.empty() || recipe.takes < 1) throw std::runtime_error("a recipe needs layers and takes");
  return recipe;
}

}  // namespace Engine
