#include "engine/storage/kept_file.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "engine/storage/text_file.h"

namespace Engine {
namespace {

using json = nlohmann::ordered_json;
using std::filesystem::path;

path Beside(const path& file, const std::string& ending) { return file.string() + ending; }

// What isn't an object is damaged; a missing file is an empty object.
json Parse(const path& file) {
  std::error_code error;
  if (!std::filesystem::exists(file, error) && !error) return json::object();
  const auto text = ReadText(file);
  return text ? json::parse(*text, nullptr, false) : json(json::value_t::discarded);
}

// An open file that closes itself.
class Handle {
 public:
  Handle(const path& file, int mode) : number(open(file.c_str(), mode | O_CLOEXEC, 0644)) {}
  ~Handle() {
    if (number >= 0) close(number);
  }
  Handle(const Handle&) = delete;

  bool Flush() const { return fsync(number) == 0; }
  bool Write(std::string_view text) const {
    while (!text.empty()) {
      const ssize_t written = write(number, text.data(), text.size());
      if (written < 0 && errno == EINTR) continue;
      if (written <= 0) return false;
      text.remove_prefix(written);
    }
    return true;
  }
  // Waits for other copies of the game. The system lets go when the file is closed, even by a crash.
  void Lock() const {
    while (flock(number, LOCK_EX) != 0 && errno == EINTR) {
    }
  }

 private:
  int number;
};

// The file itself is replaced with every change, so a neighbour carries the lock.
class Lock {
 public:
  explicit Lock(const path& file) : handle(Beside(file, ".lock"), O_RDWR | O_CREAT) { handle.Lock(); }

 private:
  Handle handle;
};

}  // namespace

json KeptFile::Read() const {
  json found = Parse(file);
  if (!found.is_object()) {
    const Lock lock(file);
    found = Mend();
  }
  return found.is_object() ? found : json::object();
}

bool KeptFile::Change(const std::function<void(json&)>& change) const {
  std::error_code error;
  std::filesystem::create_directories(file.parent_path(), error);
  const Lock lock(file);
  json object = Mend();
  if (object.is_object()) {
    change(object);
    // Texts may come from outside; a broken character must not cost the player everything else.
    if (Replace(object.dump(-1, ' ', false, json::error_handler_t::replace))) {
      isRefused = false;
      return true;
    }
  }
  TellRefusal("can't be written.");
  return false;
}

void KeptFile::TellRefusal(std::string_view what) const {
  if (!std::exchange(isRefused, true)) Log::Warning("[{}] {} {}", owner, file.string(), what);
}

// Under the lock, since another copy may have mended the file meanwhile. What is damaged and can't be moved stays.
json KeptFile::Mend() const {
  json found = Parse(file);
  if (found.is_object() || !KeepAside()) return found;
  const path backup = Beside(file, ".backup");
  std::error_code missing;
  // After a change that was cut off, both may be names of the same damaged file.
  if (std::filesystem::equivalent(file, backup, missing)) std::filesystem::remove(backup, missing);
  std::filesystem::rename(backup, file, missing);
  if (missing) std::filesystem::remove(file, missing);
  return Mend();
}

bool KeptFile::KeepAside() const {
  std::error_code error;
  path aside = Beside(file, ".unreadable");
  for (int number = 2; std::filesystem::exists(aside, error); ++number)
    aside = Beside(file, ".unreadable" + std::to_string(number));
  // A second name first: whoever is cut off here finds the damage again, and not an empty place.
  std::filesystem::create_hard_link(file, aside, error);
  if (error) std::filesystem::rename(file, aside, error);
  if (error)
    TellRefusal("can't be read, and changes won't be kept.");
  else
    Log::Warning("[{}] {} can't be read. It is kept as {}.", owner, file.string(), aside.filename().string());
  return !error;
}

bool KeptFile::Replace(const std::string& text) const {
  const path next = Beside(file, ".new");
  {
    const Handle handle(next, O_WRONLY | O_CREAT | O_TRUNC);
    if (!handle.Write(text) || !handle.Flush()) return false;
  }
  KeepBackup();
  std::error_code error;
  std::filesystem::rename(next, file, error);
  if (error) return false;
  // A rename survives a power cut only once the folder itself is on the disk.
  Handle(file.parent_path(), O_RDONLY | O_DIRECTORY).Flush();
  return true;
}

// A second name for the old file needs no room on a full disk, and is never half there. Some disks know no such names.
void KeptFile::KeepBackup() const {
  const path backup = Beside(file, ".backup");
  std::error_code error;
  std::filesystem::remove(backup, error);
  std::filesystem::create_hard_link(file, backup, error);
  if (error) std::filesystem::copy_file(file, backup, error);
}

}  // namespace Engine
