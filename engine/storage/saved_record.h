#pragma once

#include <cstddef>
#include <cstdint>
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace Engine {

// What the program remembers by itself: a JSON object whose keys are the names of the fields. One line declares a
// field, names it, and gives its default:
//   std::int64_t totalRolls = Keep(&totalRolls, "totalRolls");
// Fields may be whole numbers, flags, texts, other such records, and lists of all these.
//
// Files may come from anywhere, also from an older or a newer version of the game: what is missing or makes no sense
// leaves what the field holds, and unknown keys stay where they are, also in the entries of a list.
class SavedRecord {
 public:
  using Json = nlohmann::ordered_json;

  // Answers whether all that it found for its fields makes sense.
  bool Read(const Json& object);
  // Adds all fields, in the order of their declaration.
  void Write(Json& object) const;
  // Lists are written anew each time, so an entry takes what no field knows along wherever it goes.
  void KeepUnknown(const Json& entry);

 protected:
  // A record without a name has its keys among those of the record that it is part of.
  template <class T>
  T Keep(T* field, const char* name, std::type_identity_t<T> value = {});

 private:
  // Remembered by distance, so that a record can be copied.
  struct Field {
    std::string_view name;
    std::ptrdiff_t offset;
    bool (*read)(const Json& json, void* value);
    void (*write)(Json& json, const void* value);
  };
  std::vector<Field> fields;
  // Of an entry; null for nothing.
  Json unknown;
};

// False where the JSON holds something else. A single value then stays as it is; of a list or a record, the sound parts
// are read.
namespace Saved {

using Json = SavedRecord::Json;

bool Read(const Json& json, std::int64_t& value);
bool Read(const Json& json, int& value);
bool Read(const Json& json, bool& value);
bool Read(const Json& json, std::string& value);
bool Read(const Json& json, SavedRecord& value);

template <class T>
bool Read(const Json& json, std::vector<T>& list) {
  if (!json.is_array()) return false;
  list.clear();
  bool isSound = true;
  for (const Json& entry : json) {
    T value{};
    const bool isEntrySound = Read(entry, value);
    if constexpr (std::is_base_of_v<SavedRecord, T>) value.KeepUnknown(entry);
    isSound &= isEntrySound;
    if (isEntrySound || (std::is_base_of_v<SavedRecord, T> && entry.is_object())) list.push_back(std::move(value));
  }
  return isSound;
}

template <class T>
void Write(Json& json, const T& value) {
  if constexpr (std::is_base_of_v<SavedRecord, T>)
    value.Write(json);
  else
    json = value;
}

template <class T>
void Write(Json& json, const std::vector<T>& list) {
  json = Json::array();
  for (const T& value : list) Write(json.emplace_back(), value);
}

}  // namespace Saved

template <class T>
T SavedRecord::Keep(T* field, const char* name, std::type_identity_t<T> value) {
  const auto offset = reinterpret_cast<std::byte*>(field) - reinterpret_cast<std::byte*>(this);
  fields.push_back({name, offset,
                    [](const Json& json, void* place) { return Saved::Read(json, *static_cast<T*>(place)); },
                    [](Json& json, const void* place) { Saved::Write(json, *static_cast<const T*>(place)); }});
  return value;
}

}  // namespace Engine
