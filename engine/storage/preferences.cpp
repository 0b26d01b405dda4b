/*
 * Keeps the player's choices in memory and brings changes to a KeptFile. The constructor loads
 * what it can hold, the getters and setters work on memory alone, and each change also notes its
 * key in `changed`. Save() hands copies of both to a thread, whose future brings back the keys
 * that couldn't be written; a later Save() or SaveAndWait() takes them up again. One write runs at
 * a time.
 */
#include "engine/storage/preferences.h"

#include <limits>
#include <nlohmann/json.hpp>

#include "engine/base/threads.h"

namespace Engine {
namespace {

using json = nlohmann::ordered_json;

bool FitsInteger(const json& value) {
  using Limits = std::numeric_limits<int>;
  // Large unsigned numbers have to be caught first: as int64_t, 18446744073709551615 would turn
  // into -1 and seem to fit.
  if (value.is_number_unsigned()) return value.get<uint64_t>() <= uint64_t(Limits::max());
  return value.is_number_integer() && value.get<int64_t>() >= Limits::min() && value.get<int64_t>() <= Limits::max();
}

}  // namespace

Preferences::Preferences(std::filesystem::path path) : file(std::make_shared<KeptFile>("Settings", std::move(path))) {
  const json stored = file->Read();
  // Values of other kinds, and whole numbers beyond an int such as 3000000000, aren't taken into
  // memory. They stay in the file as long as nobody sets or deletes their key, since only changed
  // keys are written.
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
const T* Preferences::Find(std::string_view key) const {
  const auto found = values.find(key);
  return found == values.end() ? nullptr : std::get_if<T>(&found->second);
}

std::string Preferences::GetText(std::string_view key, std::string_view otherwise) const {
  const auto* text = Find<std::string>(key);
  return text ? *text : std::string(otherwise);
}
int Preferences::GetInteger(std::string_view key, int otherwise) const {
  const int* whole = Find<int>(key);
  return whole ? *whole : otherwise;
}
float Preferences::GetFloat(std::string_view key, float otherwise) const {
  // By hand, 1.0 is written as 1.
  if (const int* whole = Find<int>(key)) return static_cast<float>(*whole);
  const float* fraction = Find<float>(key);
  return fraction ? *fraction : otherwise;
}

void Preferences::Set(std::string_view key, Value value) {
  changed.emplace(key);
  values[std::string(key)] = std::move(value);
}
void Preferences::SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }
void Preferences::SetInteger(std::string_view key, int value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }

bool Preferences::Has(std::string_view key) const { return values.contains(key) || (file && !file->IsKnown()); }
void Preferences::Delete(std::string_view key) {
  // Noted even where the key isn't in memory: another copy of the game may have written it since,
  // and Write() erases each noted key that has no value here.
  changed.emplace(key);
  if (const auto found = values.find(key); found != values.end()) values.erase(found);
}

void Preferences::Save() {
  // Asks without waiting. get() empties the future, so valid() below is true only while a write is
  // still running; changes then stay in `changed` for a later call.
  if (writing.valid() && writing.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
    changed.merge(writing.get());
  // One after the other, so that the last value stays.
  if (!file || changed.empty() || writing.valid()) return;
  const bool isWriting = FindsThread([this] {
    // The thread works on copies, so the game may go on changing values meanwhile, and its share
    // in the file keeps that alive.
    const auto write = [file = file, values = values, keys = changed] { return Write(*file, values, keys); };
    writing = std::async(std::launch::async, write);
  });
  // Only once the write has begun, or the changes would be forgotten. Should the disk refuse, the
  // future returns the keys.
  if (isWriting) changed.clear();
}

bool Preferences::SaveAndWait() {
  if (writing.valid()) changed.merge(writing.get());
  if (file) changed = Write(*file, values, std::move(changed));
  return changed.empty();
}

Preferences::Keys Preferences::Write(const KeptFile& file, const Values& values, Keys keys) {
  if (keys.empty()) return keys;
  const bool isWritten = file.Change([&](json& stored) {
    // Nothing stands in the file, so all that is remembered goes in, not just the changes. Adding
    // to a set twice does no harm if Change() asks again.
    if (stored.empty())
      for (const auto& [key, value] : values) keys.insert(key);
    for (const std::string& key : keys) {
      if (const auto found = values.find(key); found == values.end())
        stored.erase(key);
      else
        std::visit([&](const auto& value) { stored[key] = value; }, found->second);
    }
  });
  return isWritten ? Keys() : keys;
}

}  // namespace Engine
