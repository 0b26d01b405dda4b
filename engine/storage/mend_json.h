#pragma once

#include <functional>
#include <nlohmann/json_fwd.hpp>

namespace Engine {

// Whether an object, or one with just a part of what it has, makes sense.
using JsonCheck = std::function<bool(const nlohmann::ordered_json&)>;

// Takes from what was saved before only what makes no sense: of an entry of a list just one value, if that is all.
// False where some of it makes none there either.
bool MendJson(nlohmann::ordered_json& value, const nlohmann::ordered_json& saved, const JsonCheck& makesSense);

// Null takes the place of each key's value that makes no sense.
void DropNonsense(nlohmann::ordered_json& object, const JsonCheck& makesSense);

}  // namespace Engine
