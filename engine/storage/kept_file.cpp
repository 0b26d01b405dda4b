#include "engine/storage/kept_file.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/file.h>
#include <unistd.h>

#include <chrono>
#include <nlohmann/json.hpp>
#include <thread>

#include "engine/storage/file_news.h"
#include "engine/storage/text_file.h"

namespace Engine {
namespace {

using std::filesystem::path;
using namespace std::chrono_literals;

// Other copies of the game hold a file for a few milliseconds. One that holds it for so long has stopped.
constexpr auto Patience = 2s;

path Beside(const path& file, const std::string& ending) { return file.string() + ending; }

// Another one after each change; the earliest where there is no file.
std::filesystem::file_time_type Version(const path& file) {
  std::error_code missing;
  return std::filesystem::last_write_time(file, missing);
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
  // False when somebody else holds it all the time. The system lets go when the file is closed, even by a crash.
  bool Lock(std::chrono::milliseconds patience) const {
    const auto end = std::chrono::steady_clock::now() + patience;
    while (flock(number, LOCK_EX | LOCK_NB) != 0) {
      // Some disks know no locks.
      if (errno != EWOULDBLOCK && errno != EINTR) return true;
      if (std::chrono::steady_clock::now() >= end) return false;
      std::this_thread::sleep_for(1ms);
    }
    return true;
  }

 private:
  int number;
};

// A copy of the game that was stopped while it wrote such a file doesn't go on in this one.
bool WriteAnew(const path& file, std::string_view text) {
  std::error_code missing;
  std::filesystem::remove(file, missing);
  const Handle handle(file, O_WRONLY | O_CREAT | O_TRUNC);
  return handle.Write(text) && handle.Flush();
}

}  // namespace

// The file itself is replaced with every change, so a neighbour carries the lock.
class KeptFile::Lock {
 public:
  explicit Lock(const KeptFile& kept) : handle(Beside(kept.file, ".lock"), O_RDWR | O_CREAT) {
    const bool isFree = handle.Lock(kept.isNeighbourStuck ? 0s : Patience);
    if (!std::exchange(kept.isNeighbourStuck, !isFree) && !isFree)
      kept.Tell(
          "Another copy of the game has stopped and holds this file. This one goes on without it. Please end the "
          "other.");
  }

 private:
  Handle handle;
};

KeptFile::Json KeptFile::Read() const {
  if (!Locate()) {
    Tell("The file lies on a disk that isn't there. Please connect it: what you do meanwhile is added then.");
    isRefused = true;
    return Json::object();
  }
  const Json found = Parse(file);
  if (IsSound(found)) return found;
  const Lock lock(*this);
  Json mended = Mend();
  // Where the disk lets nothing take the file's place, the backup is read where it lies: what is remembered from here
  // on will be written as soon as the disk allows it.
  if (!FollowsBackup(mended)) mended = Parse(Beside(file, ".backup"));
  return mended.is_object() ? mended : Json::object();
}

// False while a link leads nowhere. Whatever took its place would cut off what it led to.
bool KeptFile::Locate() const {
  std::error_code error;
  file = std::filesystem::canonical(name, error);
  if (!error) return true;
  file = name;
  return !std::filesystem::is_symlink(name, error);
}

// What isn't an object is damaged; a missing file is an empty object.
KeptFile::Json KeptFile::Parse(const path& from) const {
  std::error_code error;
  if (!std::filesystem::exists(from, error) && !error) return Json::object();
  const auto text = ReadText(from);
  return text ? Json::parse(*text, nullptr, false) : Json(Json::value_t::discarded);
}

bool KeptFile::IsSound(const Json& found) const { return FollowsBackup(found) && (!check || check(found)); }

// Whether both can be the same file at two moments. Most keys stay for ever, also when a new version of the game adds
// some or gives one another name. An emptied file shares none, and what belongs into another file hardly any.
bool KeptFile::FollowsBackup(const Json& found) const {
  if (!found.is_object()) return false;
  const Json backup = Parse(Beside(file, ".backup"));
  if (!backup.is_object() || backup.empty()) return true;
  size_t shared = 0;
  for (const auto& [key, value] : found.items()) shared += backup.contains(key);
  return 2 * shared > std::min(found.size(), backup.size());
}

// Under the lock, since another copy may have mended the file meanwhile. What is damaged and can't be moved stays.
KeptFile::Json KeptFile::Mend() const {
  std::error_code error;
  if (!std::filesystem::exists(file, error) && Restore())
    Tell("The file was missing. What was saved just before counts again.");
  Json found = Parse(file);
  if (IsSound(found)) return found;
  const path aside = KeepAside(file);
  if (aside.empty()) {
    Tell("The file can't be read, and changes won't be kept. Please allow the game to read and write it.");
    return found;
  }
  if (FollowsBackup(found)) {
    const bool isWhole = MendParts(found);
    TellPlayer({title, isWhole ? "A part of the file was damaged. What was saved of it just before counts again."
                               : "The file was damaged, and a part of it is lost. " + PutBack(file)},
               aside);
    return found;
  }
  if (!Restore()) {
    std::filesystem::remove(file, error);
    TellPlayer({title, "The file was damaged and begins anew. " + PutBack(file)}, aside);
    return Json::object();
  }
  TellPlayer({title, "The file was damaged. What was saved just before counts again."}, aside);
  return Mend();
}

// Takes from the backup what makes no sense, and nothing else. False where the backup doesn't have it either.
bool KeptFile::MendParts(Json& found) const {
  const Json backup = Parse(Beside(file, ".backup"));
  const auto makesSense = [this](const std::string& key, const Json& value) {
    Json part;
    part[key] = value;
    return check(part);
  };
  bool isWhole = true;
  for (const auto& [key, value] : found.items()) {
    if (makesSense(key, value)) continue;
    const bool isSaved = backup.is_object() && backup.contains(key) && makesSense(key, backup[key]);
    if (isSaved) value = backup[key];
    isWhole &= isSaved;
  }
  return isWhole;
}

// What was there before the last change takes the file's place.
bool KeptFile::Restore() const {
  const path backup = Beside(file, ".backup");
  std::error_code error;
  // After a change that was cut off, both may be names of the same damaged file.
  if (std::filesystem::equivalent(file, backup, error)) std::filesystem::remove(backup, error);
  std::filesystem::rename(backup, file, error);
  return !error;
}

bool KeptFile::Change(const std::function<void(Json&)>& change) const {
  std::error_code error;
  bool isWritten = false;
  if (Locate()) {
    std::filesystem::create_directories(file.parent_path(), error);
    const Lock lock(*this);
    // Once more where another copy that didn't wait for this one has been quicker.
    isWritten = TryChange(change) || TryChange(change);
  }
  if (!isWritten && !isRefused)
    Tell("The file can't be written. Please make room on the disk, or allow writing there. The game goes on trying.");
  isRefused = !isWritten;
  return isWritten;
}

bool KeptFile::TryChange(const std::function<void(Json&)>& change) const {
  const auto version = Version(file);
  std::error_code error;
  Json object = Parse(file);
  const bool isSound = IsSound(object);
  if (!isSound && std::filesystem::exists(file, error) && KeepAside(file).empty()) return false;
  // What this copy of the game remembers is newer than any backup.
  if (!FollowsBackup(object)) object = Json::object();
  change(object);
  const path next = Beside(file, ".new");
  // Texts may come from outside; a broken character must not cost the player everything else.
  if (!WriteAnew(next, object.dump(-1, ' ', false, Json::error_handler_t::replace))) return false;
  if (Version(file) != version) return false;
  if (isSound) KeepBackup();
  // Whoever has taken nearly everything out means it, and no backup brings it back.
  if (!FollowsBackup(object)) std::filesystem::remove(Beside(file, ".backup"), error);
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
  if (!std::filesystem::exists(file, error)) return;
  std::filesystem::remove(backup, error);
  std::filesystem::create_hard_link(file, backup, error);
  if (error) std::filesystem::copy_file(file, backup, error);
}

void KeptFile::Tell(const std::string& text) const { TellPlayer({title, text}, file); }

}  // namespace Engine
