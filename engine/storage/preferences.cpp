#include "engine/storage/preferences.h"

#include <limits>
#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "engine/storage/text_file.h"

namespace Engine {
namespace {

using nlohmann::json;

bool FitsInteger(const json& value) {
  using Limits = std::numeric_limits<int>;
  if (value.is_number_unsigned()) return value.get<uint64_t>() <= uint64_t(Limits::max());
  return value.is_number_integer() && value.get<int64_t>() >= Limits::min() && value.get<int64_t>() <= Limits::max();
}

}  // namespace

Preferences::Preferences(std::filesystem::path path) : file(std::move(path)) { Load(); }

Preferences& Preferences::Current() {
  static Preferences current;
  return current;
}

void Preferences::Load() {
  std::error_code error;
  if (!std::filesystem::exists(file, error) && !error) return;
  const auto text = ReadText(file);
  const json stored = text ? json::parse(*text, nullptr, false) : json(json::value_t::discarded);
  if (!stored.is_object()) return KeepAside();
  for (const auto& [key, value] : stored.items()) {
    if (value.is_string()) values[key] = value.get<std::string>();
    if (FitsInteger(value)) values[key] = value.get<int>();
    if (value.is_number_float()) values[key] = value.get<float>();
  }
}

void Preferences::KeepAside() {
  std::filesystem::path aside;
  std::error_code error;
  int number = 1;
  do {
    aside = file.string() + ".unreadable" + (number == 1 ? "" : std::to_string(number));
    ++number;
  } while (std::filesystem::exists(aside, error));
  std::filesystem::rename(file, aside, error);
  if (!error) {
    Log::Warning("[Preferences] {} can't be read. It is kept as {}; defaults are used.", file.string(),
                 aside.filename().string());
    return;
  }
  Log::Warning("[Preferences] {} can't be read. Defaults are used, and changes last until the game ends.",
               file.string());
  file.clear();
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

void Preferences::SetText(std::string_view key, std::string_view value) {
  values[std::string(key)] = std::string(value);
}
void Preferences::SetInteger(std::string_view key, int value) { values[std::string(key)] = value; }
void Preferences::SetFloat(std::string_view key, float value) { values[std::string(key)] = value; }

bool Preferences::Has(std::string_view key) const { return values.contains(key); }
void Preferences::Delete(std::string_view key) {
  if (const auto found = values.find(key); found != values.end()) values.erase(found);
}

bool Preferences::Flush() {
  if (file.empty()) return true;
  json stored = json::object();
  for (const auto& [key, value] : values) std::visit([&](const auto& held) { stored[key] = held; }, value);
  // Texts may come from outside; a broken character must not cost the player everything else.
  const std::string text = stored.dump(2, ' ', false, json::error_handler_t::replace);
  if (ReplaceText(file, text)) return true;
  Log::Warning("[Preferences] {} can't be written.", file.string());
  return false;
}

}  // namespace Engine
