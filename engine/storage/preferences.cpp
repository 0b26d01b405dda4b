#include "engine/storage/preferences.h"

#include <limits>
#include <nlohmann/json.hpp>

namespace Engine {
namespace {

using json = nlohmann::ordered_json;

bool FitsInteger(const json& value) {
  using Limits = std::numeric_limits<int>;
  if (value.is_number_unsigned()) return value.get<uint64_t>() <= uint64_t(Limits::max());
  return value.is_number_integer() && value.get<int64_t>() >= Limits::min() && value.get<int64_t>() <= Limits::max();
}

}  // namespace

Preferences::Preferences(std::filesystem::path path) : file(KeptFile("Settings", std::move(path))) {
  const json stored = file->Read();
  for (const auto& [key, value] : stored.items()) {
    if (value.is_string()) values[key] = value.get<std::string>();
    if (FitsInteger(value)) values[key] = value.get<int>();
    if (value.is_number_float()) values[key] = value.get<float>();
  }
}

Preferences& Preferences::Current() {
  static Preferences current;
  return current;
}

template <class T>
T Preferences::Get(std::string_view key, T otherwise) const {
  const auto found = values.find(key);
  const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
  return value ? *value : otherwise;
}

std::string Preferences::GetText(std::string_view key, std::string_view otherwise) const {
  return Get<std::string>(key, std::string(otherwise));
}
int Preferences::GetInteger(std::string_view key, int otherwise) const { return Get(key, otherwise); }
float Preferences::GetFloat(std::string_view key, float otherwise) const { return Get(key, otherwise); }

void Preferences::Set(std::string_view key, Value value) {
  changed.emplace(key);
  values[std::string(key)] = std::move(value);
}
void Preferences::SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }
void Preferences::SetInteger(std::string_view key, int value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }

bool Preferences::Has(std::string_view key) const { return values.contains(key); }
void Preferences::Delete(std::string_view key) {
  changed.emplace(key);
  if (const auto found = values.find(key); found != values.end()) values.erase(found);
}

bool Preferences::Flush() {
  if (!file || changed.empty()) return true;
  const bool isWritten = file->Change([this](json& stored) {
    if (stored.empty())
      for (const auto& [key, value] : values) changed.insert(key);
    for (const std::string& key : changed) {
      if (const auto found = values.find(key); found == values.end())
        stored.erase(key);
      else
        std::visit([&](const auto& value) { stored[key] = value; }, found->second);
    }
  });
  if (isWritten) changed.clear();
  return isWritten;
}

}  // namespace Engine
