#pragma once

#include <cstddef>
#include <functional>
#include <limits>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/math.h"

// What a designer writes in content/: JSON objects whose keys are the names of a class's fields.
namespace Engine {

class Record;

// Says for each wrong key why it is wrong; whoever reads the file adds its name and the entry's.
struct ContentError : std::runtime_error {
  explicit ContentError(const std::string& fault) : ContentError(std::vector{fault}) {}
  explicit ContentError(std::vector<std::string> faults)
      : std::runtime_error(faults.at(0)), faults(std::move(faults)) {}
  std::vector<std::string> faults;
};

// Finds the record that a text refers to; nothing where there is none.
using RecordFinder = std::function<const Record*(std::string_view name)>;

struct Limits {
  double least = -std::numeric_limits<double>::infinity();
  double most = std::numeric_limits<double>::infinity();
};
inline Limits AtLeast(double least) { return {.least = least}; }
inline Limits Between(double least, double most) { return {least, most}; }

// Base of a class that is filled from content. One line declares a field, names it, and gives its default and limits:
//   int bonusPerMatch = Bind(&bonusPerMatch, "bonusPerMatch", 1, AtLeast(1));
// Fields may be numbers, texts, colours (#RRGGBB), pairs ([x, y]), enumerations with a NamesOf, other records by name
// (const T*), own parts (std::unique_ptr<T> with a T::Make(type), and T::TypeKey where the key isn't "type"), and lists
// and optional ones of all these.
class Record {
 public:
  virtual ~Record() = default;

  // Keys that are left out keep their defaults, and so do wrong ones: a ContentError tells of them once all others are
  // read.
  void Read(const nlohmann::json& object, const RecordFinder& find, std::string_view ignoredKey = "");

 protected:
  template <class T>
  T Bind(T* field, std::string_view name, std::type_identity_t<T> value = {}, Limits limits = {});

 private:
  using Reader = std::function<void(void* field, const nlohmann::json& value, const RecordFinder& find)>;
  // Remembered by distance, so that a record can be copied.
  struct Field {
    std::string_view name;
    std::ptrdiff_t offset;
    Reader read;
  };
  std::vector<Field> fields;
};

namespace Content {

void Read(const nlohmann::json& value, int& field, Limits limits);
void Read(const nlohmann::json& value, float& field, Limits limits);
void Read(const nlohmann::json& value, bool& field);
void Read(const nlohmann::json& value, std::string& field);
void Read(const nlohmann::json& value, Color& field);
// [x, y]
void Read(const nlohmann::json& value, Vec2& field);
size_t ReadName(const nlohmann::json& value, std::span<const std::string_view> names);
const Record* ReadReference(const nlohmann::json& value, const RecordFinder& find);
[[noreturn]] void RefuseReference(const nlohmann::json& value);
std::string TypeOf(const nlohmann::json& value, const std::string& key);
[[noreturn]] void RefuseType(const std::string& key, std::string_view type);
void ForEach(const nlohmann::json& list, const std::function<void(const nlohmann::json&)>& read);

template <class T>
struct IsList : std::false_type {};
template <class T>
struct IsList<std::vector<T>> : std::true_type {};

// The key that names a part's class.
template <class Part>
std::string TypeKey() {
  if constexpr (requires { Part::TypeKey; })
    return std::string(Part::TypeKey);
  else
    return "type";
}

template <class T>
void ReadAny(const nlohmann::json& value, T& field, const RecordFinder& find, Limits limits) {
  if constexpr (IsList<T>::value) {
    field.clear();
    ForEach(value, [&](const nlohmann::json& json) {
      typename T::value_type entry{};
      ReadAny(json, entry, find, limits);
      field.push_back(std::move(entry));
    });
  } else if constexpr (std::is_enum_v<T>) {
    field = static_cast<T>(ReadName(value, NamesOf(T{})));
  } else if constexpr (std::is_pointer_v<T>) {
    field = dynamic_cast<T>(ReadReference(value, find));
    if (!field) RefuseReference(value);
  } else if constexpr (requires { field.has_value(); }) {
    typename T::value_type entry{};
    ReadAny(value, entry, find, limits);
    field = entry;
  } else if constexpr (std::is_base_of_v<Record, T>) {
    field.Read(value, find);
  } else if constexpr (requires { typename T::element_type; }) {
    const std::string key = TypeKey<typename T::element_type>();
    auto part = T::element_type::Make(TypeOf(value, key));
    if (!part) RefuseType(key, TypeOf(value, key));
    Record& unread = *part;
    field = std::move(part);
    unread.Read(value, find, key);
  } else if constexpr (requires { Read(value, field, limits); }) {
    Read(value, field, limits);
  } else {
    Read(value, field);
  }
}

}  // namespace Content

template <class T>
T Record::Bind(T* field, std::string_view name, std::type_identity_t<T> value, Limits limits) {
  std::ptrdiff_t offset = reinterpret_cast<std::byte*>(field) - reinterpret_cast<std::byte*>(this);
  fields.push_back({name, offset, [limits](void* place, const nlohmann::json& json, const RecordFinder& find) {
                      Content::ReadAny(json, *static_cast<T*>(place), find, limits);
                    }});
  return value;
}

}  // namespace Engine
