#pragma once

#include <filesystem>
#include <functional>
#include <nlohmann/json_fwd.hpp>
#include <string>

namespace Engine {

// A JSON object in a file that people can't get back once it is lost: what they chose, what they have achieved. Several
// copies of the game may use it at once, and any of them may be cut off at any moment: the file is always whole, and
// what it held before the last change stands beside it as .backup.
class KeptFile {
 public:
  using Json = nlohmann::ordered_json;
  // Whether everything that its owner knows in an object, or in a part of it, makes sense.
  using Check = std::function<bool(const Json&)>;

  // Its title tells the player which file it is: "Settings".
  KeptFile(std::string title, std::filesystem::path file, Check check = {})
      : title(std::move(title)), name(std::move(file)), check(std::move(check)) {}

  // Empty when nothing has been written yet. Of a damaged file, a copy is kept under another name, and what was written
  // before it counts again; so it does where the file is gone. A file that only has keys more or less than expected
  // comes from another version of the game, and is no damage. Keys keep their order.
  Json Read() const;

  // Lets `change` work on what stands in the file now, perhaps from another copy of the game, and puts it on the disk.
  // An empty object is to be filled with all that its owner remembers. May ask twice; the last answer counts. False
  // when the disk refuses; the file is then as it was.
  bool Change(const std::function<void(Json&)>& change) const;

 private:
  class Lock;

  bool Locate() const;
  Json Parse(const std::filesystem::path& from) const;
  bool IsSound(const Json& found) const;
  bool FollowsBackup(const Json& found) const;
  Json Mend() const;
  bool MendParts(Json& found) const;
  bool Restore() const;
  bool TryChange(const std::function<void(Json&)>& change) const;
  void KeepBackup() const;
  void Tell(const std::string& text) const;

  std::string title;
  std::filesystem::path name;
  // Where it lies: players may have laid a link to another disk.
  mutable std::filesystem::path file;
  Check check;
  // Both are told once, however often it is tried again.
  mutable bool isRefused = false;
  mutable bool isNeighbourStuck = false;
};

}  // namespace Engine
