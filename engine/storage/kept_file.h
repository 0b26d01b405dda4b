#pragma once

#include <filesystem>
#include <functional>
#include <nlohmann/json_fwd.hpp>
#include <string>

#include "engine/storage/mend_json.h"

namespace Engine {

// A JSON object in a file that people can't get back once it is lost: what they chose, what they have achieved. Several
// copies of the game may use it at once, and any of them may be cut off at any moment: the file is always whole, and
// what it held before the last change stands beside it as .backup.
class KeptFile {
 public:
  using Json = nlohmann::ordered_json;

  // Its title tells the player which file it is: "Settings".
  KeptFile(
      std::string title, std::filesystem::path file, JsonCheck makesSense = [](const Json&) { return true; })
      : title(std::move(title)), name(std::move(file)), makesSense(std::move(makesSense)) {}

  // Empty when nothing has been written yet. Of a damaged file, a copy is kept under another name, and what was written
  // before it counts again; so it does where the file is gone. A file that only has keys more or less than expected
  // comes from another version of the game, and is no damage. Keys keep their order.
  Json Read() const;
  // False where Read() found a file that can't be read, or whose disk is away. It is left alone, and no change is taken
  // until it can be read.
  bool IsKnown() const { return isKnown; }

  // Lets `change` work on what stands in the file now, perhaps from another copy of the game, and puts it on the disk.
  // Its owner fills in all that he remembers: for the whole object where it is empty, for a key where it is null. May
  // ask twice; the last answer counts. False when the disk refuses; the file is then as it was.
  bool Change(const std::function<void(Json&)>& change) const;

 private:
  class Lock;

  void Locate() const;
  std::filesystem::path Backup() const { return file.string() + ".backup"; }
  bool FollowsBackup(const Json& found) const;
  bool IsSound(const Json& found) const;
  Json Mend() const;
  Json SoundPartsOf(Json found) const;
  bool TryChange(const std::function<void(Json&)>& change) const;
  void KeepBackup() const;
  void Tell(const std::string& text) const;
  void TellOnce(const std::string& text) const;

  std::string title;
  std::filesystem::path name;
  // Where it lies: players may have laid a link to another disk.
  mutable std::filesystem::path file;
  JsonCheck makesSense;
  mutable bool isKnown = false;
  // What keeps the game from its file now, as the player was told.
  mutable std::string trouble;
  mutable bool isNeighbourStuck = false;
};

}  // namespace Engine
