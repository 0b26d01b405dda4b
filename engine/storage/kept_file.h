#pragma once

#include <filesystem>
#include <functional>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>

namespace Engine {

// A JSON object in a file that people can't get back once it is lost: what they chose, what they have achieved. Several
// copies of the game may use it at once, and any of them may be cut off at any moment: the file is always whole, and
// what it held before the last change stands beside it as .backup.
class KeptFile {
 public:
  // Whose file it is, for the log: "Preferences".
  KeptFile(std::string owner, std::filesystem::path file) : owner(std::move(owner)), file(std::move(file)) {}

  // Empty when nothing has been written yet. A damaged file is kept aside under another name, and what was written
  // before it counts again. Keys keep their order.
  nlohmann::ordered_json Read() const;

  // Lets `change` work on what stands in the file now, perhaps from another copy of the game, and puts it on the disk.
  // False when the disk refuses, with a warning the first time; the file is then as it was.
  bool Change(const std::function<void(nlohmann::ordered_json&)>& change) const;

 private:
  nlohmann::ordered_json Mend() const;
  bool KeepAside() const;
  bool Replace(const std::string& text) const;
  void KeepBackup() const;
  void TellRefusal(std::string_view what) const;

  std::string owner;
  std::filesystem::path file;
  // Told once, however often it is tried again.
  mutable bool isRefused = false;
};

}  // namespace Engine
