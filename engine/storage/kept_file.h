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
  // Whose file it is, for the log: "Preferences".
  KeptFile(std::string owner, std::filesystem::path file) : owner(std::move(owner)), file(std::move(file)) {}

  // Empty when nothing has been written yet. A damaged file is kept aside under another name, and what was written
  // before it counts again.
  nlohmann::json Read() const;

  // Lets `change` work on what stands in the file now, perhaps from another copy of the game, and puts it on the disk.
  // False, and a warning, when the disk refuses; the file is then as it was.
  bool Change(const std::function<void(nlohmann::json&)>& change) const;

 private:
  nlohmann::json Mend() const;
  bool KeepAside() const;
  bool Replace(const std::string& text) const;

  std::string owner;
  std::filesystem::path file;
};

}  // namespace Engine
