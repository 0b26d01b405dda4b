#include "engine/storage/kept_file.h"

#include <fcntl.h>
#include <unistd.h>

#include <nlohmann/json.hpp>

#include "engine/storage/file_news.h"
#include "engine/storage/mend_json.h"
#include "engine/storage/open_file.h"
#include "engine/storage/ownership.h"
#include "engine/storage/parse_json.h"
#include "engine/storage/paths.h"
#include "engine/storage/text_file.h"

namespace Engine {
namespace {

using std::filesystem::path;
using Json = KeptFile::Json;
using namespace std::chrono_literals;

// Other copies of the game hold a file for a few milliseconds. One that holds it for so long has stopped.
constexpr auto Patience = 2s;

// What keeps the game from a file, and what the player can do.
struct Trouble {
  std::string text;
};

constexpr const char* Refused =
    "The file can't be written. Please make room on the disk, or allow writing there. The game goes on trying.";

// Another one after each change; the earliest where there is no file.
std::filesystem::file_time_type Version(const path& file) {
  std::error_code missing;
  return std::filesystem::last_write_time(file, missing);
}

// What isn't an object is damaged; a missing file is an empty object. Nothing while it is there and can't be read.
std::optional<Json> Find(const path& file) {
  std::error_code error;
  if (const auto text = ReadText(file, error)) return ParseJson<Json>(*text);
  return error == std::errc::no_such_file_or_directory ? std::optional(Json::object()) : std::nullopt;
}

Json Demand(const path& file) {
  if (auto found = Find(file)) return *std::move(found);
  throw Trouble{
      fmt::format("{} can't be read, and stays as it is. Please let the game read it before you close it: "
                  "what you do now is added then.",
                  file.filename().string())};
}

// Whether both can be the same file at two moments. Most keys stay for ever, also when a new version of the game adds
// some or gives one another name. An emptied file shares none, and what belongs into another file hardly any.
bool Follows(const Json& found, const Json& backup) {
  if (!found.is_object()) return false;
  if (!backup.is_object()) return !found.empty();
  size_t shared = 0;
  for (const auto& [key, value] : found.items()) shared += backup.contains(key);
  return backup.empty() || 2 * shared > std::min(found.size(), backup.size());
}

// A copy of the game that was stopped while it wrote such a file doesn't go on in this one.
bool WriteAnew(const path& file, std::string_view text) {
  std::error_code missing;
  std::filesystem::remove(file, missing);
  const OpenFile next(file, O_WRONLY | O_CREAT | O_TRUNC);
  return next.Write(text) && next.Flush();
}

// Makes room for a sound file. Answers where the damaged one is now.
path PutAside(const path& file) {
  std::error_code error;
  if (!std::filesystem::exists(file, error)) return file;
  const path aside = KeepAside(file);
  if (aside.empty()) throw Trouble{Refused};
  std::filesystem::remove(file, error);
  return aside;
}

path NeighbourOf(const path& file) { return file.string() + ".lock"; }

// Some disks lock only what can be written to. One that a start as root has left can still be read.
int ModeForLock(const path& file) {
  const path neighbour = NeighbourOf(file);
  return MayUse(neighbour, R_OK) && !MayUse(neighbour, W_OK) ? O_RDONLY : O_RDWR | O_CREAT;
}

}  // namespace

// The file itself is replaced with every change, so a neighbour carries the lock.
class KeptFile::Lock {
 public:
  explicit Lock(const KeptFile& kept) : neighbour(NeighbourOf(kept.file), ModeForLock(kept.file)) {
    const bool isFree = neighbour.Lock(kept.isNeighbourStuck ? 0s : Patience);
    if (!std::exchange(kept.isNeighbourStuck, !isFree) && !isFree)
      kept.Tell(
          "Another copy of the game has stopped and holds this file. This one goes on without it. Please end the "
          "other.");
  }

 private:
  OpenFile neighbour;
};

KeptFile::Json KeptFile::Read() const {
  try {
    Locate();
    Json found = Demand(file);
    if (!IsSound(found)) {
      const Lock lock(*this);
      found = Mend();
    }
    isKnown = true;
    if (!Find(Backup()))
      Tell(Backup().filename().string() + " can't be read, and no newer one is kept. Please let the game read it.");
    return found;
  } catch (const Trouble& why) {
    TellOnce(why.text);
  }
  // Until the file itself can be used, the player sees what was there before the last change.
  const auto backup = Find(Backup());
  return backup && backup->is_object() ? *backup : Json::object();
}

// Whatever took the place of a link that leads nowhere would cut off what it led to.
void KeptFile::Locate() const {
  std::error_code error;
  file = std::filesystem::canonical(name, error);
  if (!error) return;
  file = name;
  if (IsAway(name))
    throw Trouble{
        "The file lies on a disk that isn't there. Please connect it before you close the game: what you do now is "
        "added then."};
}

bool KeptFile::FollowsBackup(const Json& found) const { return Follows(found, Find(Backup()).value_or(Json())); }
bool KeptFile::IsSound(const Json& found) const { return FollowsBackup(found) && makesSense(found); }

// Under the lock, since another copy may have mended the file meanwhile.
KeptFile::Json KeptFile::Mend() const {
  Json found = Demand(file);
  if (IsSound(found)) return found;
  const Json backup = Demand(Backup());
  if (Follows(found, backup)) {
    const bool isWhole = MendJson(found, backup, makesSense);
    TellPlayer({title, isWhole ? "A part of the file was damaged. What was saved of it just before counts again."
                               : "The file was damaged, and a part of it is lost. " + PutBack(file)},
               KeepAside(file));
    return found;
  }
  const path aside = PutAside(file);
  if (!backup.is_object() || backup.empty()) {
    PutAside(Backup());
    TellPlayer({title, "The file was damaged and begins anew. " + PutBack(file)}, aside);
    return Json::object();
  }
  std::error_code error;
  std::filesystem::rename(Backup(), file, error);
  if (error) throw Trouble{Refused};
  // Otherwise it is told next what is lost of it.
  if (makesSense(backup))
    TellPlayer({title, fmt::format("The file was {}. What was saved just before counts again.",
                                   aside == file ? "missing" : "damaged")},
               aside);
  return Mend();
}

// What of a damaged file its owner needn't fill in. What he remembers is newer than any backup.
KeptFile::Json KeptFile::SoundPartsOf(Json found) const {
  if (!FollowsBackup(found)) return Json::object();
  DropNonsense(found, makesSense);
  return found;
}

bool KeptFile::Change(const std::function<void(Json&)>& change) const {
  try {
    Locate();
    std::error_code error;
    std::filesystem::create_directories(file.parent_path(), error);
    const Lock lock(*this);
    // Once more where another copy that didn't wait for this one has been quicker.
    if (!TryChange(change) && !TryChange(change)) throw Trouble{Refused};
    WithdrawAdvice(std::exchange(trouble, {}));
    return true;
  } catch (const Trouble& why) {
    TellOnce(why.text);
    return false;
  }
}

bool KeptFile::TryChange(const std::function<void(Json&)>& change) const {
  const auto version = Version(file);
  const Json found = Demand(file);
  const bool isSound = IsSound(found);
  Json object = isSound ? found : isKnown ? SoundPartsOf(found) : Mend();
  std::error_code error;
  if (!isSound && std::filesystem::exists(file, error) && KeepAside(file).empty()) return false;
  change(object);
  const path next = file.string() + ".new";
  // Texts may come from outside; a broken character must not cost the player everything else.
  if (!WriteAnew(next, object.dump(-1, ' ', false, Json::error_handler_t::replace))) return false;
  if (Version(file) != version) return false;
  if (isSound) KeepBackup();
  // Whoever has taken nearly everything out means it, and no backup brings it back.
  if (!FollowsBackup(object)) std::filesystem::remove(Backup(), error);
  std::filesystem::rename(next, file, error);
  if (error) return false;
  // A rename survives a power cut only once the folder itself is on the disk.
  OpenFile(file.parent_path(), O_RDONLY | O_DIRECTORY).Flush();
  return true;
}

// A second name for the old file needs no room on a full disk, and is never half there. Some disks know no such names.
void KeptFile::KeepBackup() const {
  std::error_code error;
  if (!std::filesystem::exists(file, error) || !Find(Backup())) return;
  std::filesystem::remove(Backup(), error);
  std::filesystem::create_hard_link(file, Backup(), error);
  if (error) std::filesystem::copy_file(file, Backup(), error);
}

void KeptFile::Tell(const std::string& text) const { TellPlayer({title, text}, file); }

// However often it is tried again.
void KeptFile::TellOnce(const std::string& text) const {
  const std::string advice = HowToGetBack(name.parent_path());
  const std::string& news = advice.empty() ? text : advice;
  if (std::exchange(trouble, news) == news) return;
  advice.empty() ? Tell(text) : AdvisePlayer({"Your files", advice}, file);
}

}  // namespace Engine
