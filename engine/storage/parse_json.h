#pragma once

#include <nlohmann/json.hpp>
#include <string_view>

namespace Engine {

// Objects and lists within each other. Far more than any honest text has, and few enough for whoever walks through
// them by calling himself.
constexpr int DeepestJson = 100;

// For whatever players or servers may have written. Discarded where it isn't JSON, or too deep. `filter` sees each part
// as the parser's own callback does. With `throws`, what isn't JSON is told by the parser's exception.
template <class Json>
Json ParseJson(std::string_view text, const nlohmann::detail::parser_callback_t<Json>& filter = {},
               bool throws = false) {
  bool isTooDeep = false;
  const auto look = [&](int depth, typename Json::parse_event_t event, Json& part) {
    isTooDeep |= depth > DeepestJson;
    return !isTooDeep && (!filter || filter(depth, event, part));
  };
  Json parsed = Json::parse(text, look, throws);
  return isTooDeep ? Json(Json::value_t::discarded) : parsed;
}

}  // namespace Engine
