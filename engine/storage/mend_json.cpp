#include "engine/storage/mend_json.h"

#include <nlohmann/json.hpp>

namespace Engine {

namespace {

using Json = nlohmann::ordered_json;

// Lists only grow at their end, so an entry keeps its place.
Json PartOf(const Json& whole, const std::string& key, size_t place) {
  if (whole.is_array()) return place < whole.size() ? whole[place] : Json();
  return whole.contains(key) ? whole[key] : Json();
}

// What an object or a list would be with nothing but this part.
Json Alone(const Json& whole, const std::string& key, const Json& part) {
  return whole.is_array() ? Json::array({part}) : Json::object({{key, part}});
}

}  // namespace

bool MendJson(Json& value, const Json& saved, const JsonCheck& makesSense) {
  if (makesSense(value)) return true;
  if (!value.is_structured() || value.type() != saved.type()) {
    const bool isSaved = makesSense(saved);
    if (isSaved) value = saved;
    return isSaved;
  }
  bool isWhole = true;
  size_t place = 0;
  for (const auto& [key, part] : value.items())
    isWhole &= MendJson(part, PartOf(saved, key, place++),
                        [&](const Json& other) { return makesSense(Alone(value, key, other)); });
  return isWhole;
}

void DropNonsense(Json& object, const JsonCheck& makesSense) {
  for (const auto& [key, value] : object.items())
    if (!makesSense(Alone(object, key, value))) value = nullptr;
}

}  // namespace Engine
