#pragma once

#include <chrono>
#include <filesystem>
#include <string>
#include <string_view>
#include <system_error>

namespace Engine {

// An open file that closes itself.
class OpenFile {
 public:
  // Mode and rights are those of the system's open().
  explicit OpenFile(const std::filesystem::path& file, int mode, int rights = 0644);
  ~OpenFile();
  OpenFile(const OpenFile&) = delete;

  // Adds everything that is still to come. Answers what went wrong, also when the file was opened.
  std::error_code Read(std::string& text) const;
  // False when the disk refuses.
  bool Write(std::string_view text) const;
  bool Flush() const;
  // False when somebody else holds it all the time. The system lets go when the file is closed, even by a crash.
  bool Lock(std::chrono::milliseconds patience) const;

 private:
  int number;
  std::error_code fault;
};

}  // namespace Engine
