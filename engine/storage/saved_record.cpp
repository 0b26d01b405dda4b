#include "engine/storage/saved_record.h"

#include <algorithm>
#include <limits>

namespace Engine {

namespace {

using Json = SavedRecord::Json;

// The keys that aren't among the known ones, also those of objects within. Null where there are none.
Json Without(const Json& object, const Json& known) {
  Json rest;
  for (const auto& [key, value] : object.items()) {
    const auto found = known.find(key);
    if (found == known.end())
      rest[key] = value;
    else if (value.is_object() && found->is_object())
      if (Json inner = Without(value, *found); !inner.is_null()) rest[key] = std::move(inner);
  }
  return rest;
}

}  // namespace

bool SavedRecord::Read(const Json& object) {
  if (!object.is_object()) return false;
  bool isSound = true;
  for (const Field& field : fields) {
    void* place = reinterpret_cast<std::byte*>(this) + field.offset;
    const auto found = object.find(field.name);
    if (field.name.empty())
      isSound &= field.read(object, place);
    else if (found != object.end())
      isSound &= field.read(*found, place);
  }
  return isSound;
}

void SavedRecord::Write(Json& object) const {
  if (!object.is_object()) object = unknown.is_object() ? unknown : Json::object();
  for (const Field& field : fields) {
    const void* place = reinterpret_cast<const std::byte*>(this) + field.offset;
    field.write(field.name.empty() ? object : object[std::string(field.name)], place);
  }
}

void SavedRecord::KeepUnknown(const Json& entry) {
  Json known;
  Write(known);
  unknown = Without(entry, known);
}

namespace Saved {

namespace {

// Far beyond any honest number, and far enough from the end of the range that nothing added later runs over it.
constexpr std::int64_t Most = 1'000'000'000'000'000;

template <class T>
bool ReadWhole(const Json& json, T& value) {
  if (!json.is_number_integer()) return false;
  const std::int64_t most = std::min<std::int64_t>(Most, std::numeric_limits<T>::max());
  const bool isHuge = json.is_number_unsigned() && json.get<std::uint64_t>() > static_cast<std::uint64_t>(most);
  value = static_cast<T>(isHuge ? most : std::clamp(json.get<std::int64_t>(), -most, most));
  return true;
}

template <class T>
bool ReadAs(const Json& json, T& value, bool isRight) {
  if (isRight) value = json.get<T>();
  return isRight;
}

}  // namespace

bool Read(const Json& json, std::int64_t& value) { return ReadWhole(json, value); }
bool Read(const Json& json, int& value) { return ReadWhole(json, value); }
bool Read(const Json& json, bool& value) { return ReadAs(json, value, json.is_boolean()); }
bool Read(const Json& json, std::string& value) { return ReadAs(json, value, json.is_string()); }
bool Read(const Json& json, SavedRecord& value) { return value.Read(json); }

}  // namespace Saved
}  // namespace Engine
