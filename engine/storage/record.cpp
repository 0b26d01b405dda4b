/*
 * Fills records and their members from JSON and gathers every fault it meets into one
 * ContentError. Record::Read() finds the field for each key and lets its reader write into the
 * record; the functions in Content check and convert single values, names, references and lists.
 * Each of them throws at the first fault of its own value, while Record::Read() and ForEach()
 * catch, go on with the rest, put the place in front and throw once at the end. So a fault deep
 * inside reads like "waves: entry 2: speed: must be a number".
 */
#include "engine/storage/record.h"

#include <fmt/format.h>

#include <algorithm>
#include <nlohmann/json.hpp>
#include <sstream>

namespace Engine {

void Record::Read(const nlohmann::json& object, const RecordFinder& find, std::string_view ignoredKey) {
  if (!object.is_object()) throw ContentError("must be an object");
  std::vector<std::string> faults;
  // Walks through the keys of the object, not through the fields: a field without a key here keeps
  // the value it had. After a throw, the fields without faults have been filled all the same.
  for (const auto& [key, value] : object.items()) {
    if (key == ignoredKey) continue;
    try {
      auto field = std::ranges::find(fields, key, &Field::name);
      if (field == fields.end()) throw ContentError("unknown key");
      // The offset counts in bytes from the start of this Record, and the reader has to be the one
      // for the type that lies there, since the address carries no type.
      field->read(reinterpret_cast<std::byte*>(this) + field->offset, value, find);
    } catch (const ContentError& error) {
      for (const std::string& fault : error.faults) faults.push_back(key + ": " + fault);
    }
  }
  if (!faults.empty()) throw ContentError(std::move(faults));
}

namespace Content {

namespace {
template <class T>
void ReadNumber(const nlohmann::json& value, T& field, Limits limits) {
  // Compared as a double before the cast, because casting a number that doesn't fit into T is
  // undefined. The callers have already narrowed the limits to the range of T.
  double number = value.get<double>();
  if (number < limits.least) throw ContentError(fmt::format("{} is below {}", value.dump(), limits.least));
  if (number > limits.most) throw ContentError(fmt::format("{} is above {}", value.dump(), limits.most));
  field = static_cast<T>(number);
}

// Names may also be written as one text, with commas between them.
nlohmann::json SplitAtCommas(const std::string& names) {
  auto list = nlohmann::json::array();
  std::istringstream text(names);
  // Blanks around a name go, those inside it stay, and empty names are left out: "a, b c ,,d"
  // becomes a, b c and d.
  for (std::string name; std::getline(text >> std::ws, name, ',');) {
    name.erase(name.find_last_not_of(' ') + 1);
    if (!name.empty()) list.push_back(name);
  }
  return list;
}
}  // namespace

void Read(const nlohmann::json& value, int& field, Limits limits) {
  // Goes by how the number is written: 3.0 is refused, though its value is whole.
  if (!value.is_number_integer()) throw ContentError("must be a whole number");
  limits.least = std::max<double>(limits.least, std::numeric_limits<int>::min());
  limits.most = std::min<double>(limits.most, std::numeric_limits<int>::max());
  ReadNumber(value, field, limits);
}

void Read(const nlohmann::json& value, float& field, Limits limits) {
  if (!value.is_number()) throw ContentError("must be a number");
  limits.least = std::max<double>(limits.least, std::numeric_limits<float>::lowest());
  limits.most = std::min<double>(limits.most, std::numeric_limits<float>::max());
  ReadNumber(value, field, limits);
}

void Read(const nlohmann::json& value, bool& field) {
  if (!value.is_boolean()) throw ContentError("must be true or false");
  field = value.get<bool>();
}

void Read(const nlohmann::json& value, std::string& field) {
  if (!value.is_string()) throw ContentError("must be a text");
  field = value.get<std::string>();
}

void Read(const nlohmann::json& value, Color& field) {
  std::string text;
  Read(value, text);
  // Checked in full beforehand, since stoul() would also take signs and blanks, or stop quietly at
  // the first wrong letter.
  bool isHex = text.size() == 7 && text[0] == '#' && text.find_first_not_of("0123456789abcdefABCDEF", 1) == text.npos;
  if (!isHex) throw ContentError("must be a colour such as #FFD35C");
  field = Color::FromHex(static_cast<unsigned>(std::stoul(text.substr(1), nullptr, 16)));
}

void Read(const nlohmann::json& value, Vec2& field) {
  const bool isPair = value.is_array() && value.size() == 2 && value[0].is_number() && value[1].is_number();
  if (!isPair) throw ContentError("must be a pair of numbers such as [40, 0]");
  field = {value[0].get<float>(), value[1].get<float>()};
}

size_t ReadName(const nlohmann::json& value, std::span<const std::string_view> names) {
  std::string text;
  Read(value, text);
  auto found = std::ranges::find(names, text);
  if (found == names.end()) throw ContentError(fmt::format("\"{}\" is none of {}", text, fmt::join(names, ", ")));
  // The place in `names`, counted from 0, so whoever turns it into something else depends on their
  // order.
  return static_cast<size_t>(found - names.begin());
}

const Record* ReadReference(const nlohmann::json& value, const RecordFinder& find) {
  std::string name;
  Read(value, name);
  // Doesn't throw over a null answer but leaves that to the caller, who has RefuseReference() for
  // it. Without a finder, the answer is null too.
  return find ? find(name) : nullptr;
}

void RefuseReference(const nlohmann::json& value) { throw ContentError(value.dump() + " doesn't exist"); }

std::string TypeOf(const nlohmann::json& value, const std::string& key) {
  if (!value.is_object() || !value.contains(key)) throw ContentError(key + ": missing");
  std::string type;
  Read(value[key], type);
  return type;
}

void RefuseType(const std::string& key, std::string_view type) {
  throw ContentError(fmt::format("{}: \"{}\" doesn't exist", key, type));
}

void ForEach(const nlohmann::json& list, const std::function<void(const nlohmann::json&)>& read) {
  // One text stands for a list of names, so "a, b" is read just like ["a", "b"]. The split always
  // gives a list, so this calls itself only once.
  if (list.is_string()) return ForEach(SplitAtCommas(list), read);
  if (!list.is_array()) throw ContentError("must be a list");
  std::vector<std::string> faults;
  for (size_t i = 0; i < list.size(); ++i) {
    try {
      read(list[i]);
    } catch (const ContentError& error) {
      // Only objects get their number, counted from 1 as people do. Faults of plain entries are
      // passed on as they are.
      const std::string place = list[i].is_object() ? fmt::format("entry {}: ", i + 1) : "";
      for (const std::string& fault : error.faults) faults.push_back(place + fault);
    }
  }
  if (!faults.empty()) throw ContentError(std::move(faults));
}

}  // namespace Content
}  // namespace Engine
