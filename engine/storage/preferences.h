#pragma once

#include <filesystem>
#include <future>
#include <map>
#include <memory>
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

  // Also while the file can't be read, since the player may have chosen it.
  bool Has(std::string_view key) const;
  void Delete(std::string_view key);

  // Begins to write what was set and deleted here, and leaves everything else to the other running copies of the game.
  // The disk is waited for beside the game, never by it. What can't be written now is written with a later call, so
  // somebody has to call once in a while.
  void Save();
  // Everything is on the disk when this returns. False when the disk refuses.
  bool SaveAndWait();

 private:
  using Value = std::variant<std::string, int, float>;
  using Values = std::map<std::string, Value, std::less<>>;
  using Keys = std::set<std::string, std::less<>>;

  template <class T>
  const T* Find(std::string_view key) const;
  void Set(std::string_view key, Value value);
  static Keys Write(const KeptFile& file, const Values& values, Keys keys);

  std::shared_ptr<const KeptFile> file;
  Values values;
  Keys changed;
  // Answers the keys that the disk has refused.
  std::future<Keys> writing;
};

}  // namespace Engine
