#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <variant>

#include "engine/storage/kept_file.h"

namespace Engine {

// What the player chose, by key. A getter answers its default when the key is missing or holds another type.
class Preferences {
 public:
  // In memory only.
  Preferences() = default;
  explicit Preferences(std::filesystem::path file);

  // The running game's own. In memory until assigned: Preferences::Current() = Preferences(file).
  static Preferences& Current();

  std::string GetText(std::string_view key, std::string_view otherwise = "") const;
  int GetInteger(std::string_view key, int otherwise = 0) const;
  float GetFloat(std::string_view key, float otherwise = 0) const;

  void SetText(std::string_view key, std::string_view value);
  void SetInteger(std::string_view key, int value);
  void SetFloat(std::string_view key, float value);

  bool Has(std::string_view key) const;
  void Delete(std::string_view key);

  // What was flushed survives a crash, and so does what other running copies of the game have flushed: only the keys
  // set or deleted here change. False when the disk refuses.
  bool Flush();

 private:
  using Value = std::variant<std::string, int, float>;

  template <class T>
  T Get(std::string_view key, T otherwise) const;
  void Set(std::string_view key, Value value);

  std::optional<KeptFile> file;
  std::map<std::string, Value, std::less<>> values;
  std::set<std::string, std::less<>> changed;
};

}  // namespace Engine
