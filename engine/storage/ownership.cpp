#include "engine/storage/ownership.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <mutex>

namespace Engine {

using std::filesystem::path;

namespace {

// Several files may be in trouble at once, and each has a thread of its own.
std::string NameOf(uid_t person) {
  static std::mutex access;
  const std::scoped_lock lock(access);
  const passwd* known = getpwuid(person);
  return known ? known->pw_name : std::to_string(person);
}

uid_t OwnerOf(const path& place) {
  struct stat found {};
  return stat(place.c_str(), &found) == 0 ? found.st_uid : geteuid();
}

bool IsForeign(const path& place, int mode) { return OwnerOf(place) != geteuid() && !MayUse(place, mode); }
bool IsForeignFolder(const path& place) { return IsForeign(place, R_OK | W_OK | X_OK); }

// Empty for none. Files that can be read are no obstacle: they are replaced, not written to.
path ForeignFileIn(const path& folder) {
  std::error_code error;
  for (const path& file : std::filesystem::directory_iterator(folder, error))
    if (IsForeign(file, R_OK)) return file;
  return "";
}

// With all that has come around it in the same way, if that lies in a folder of the player's.
path Outermost(const path& foreign) {
  path outer = foreign;
  while (outer.has_relative_path() && IsForeignFolder(outer.parent_path())) outer = outer.parent_path();
  return OwnerOf(outer.parent_path()) == geteuid() ? outer : foreign;
}

// As a shell reads it. The folder ends with a slash: of a link, chown would change nothing else.
std::string Quoted(const path& place) {
  std::string text = "'";
  for (const char letter : place.string()) letter == '\'' ? text += "'\\''" : text += letter;
  return text + "'";
}

}  // namespace

bool MayUse(const path& file, int mode) { return faccessat(AT_FDCWD, file.c_str(), mode, AT_EACCESS) == 0; }

std::string HowToGetBack(const path& folder) {
  std::error_code error;
  path nearest = folder;
  while (!std::filesystem::exists(nearest, error) && nearest.has_relative_path()) nearest = nearest.parent_path();
  path foreign;
  if (IsForeignFolder(nearest))
    foreign = Outermost(nearest);
  else if (nearest == folder)
    foreign = ForeignFileIn(folder);
  // Nobody should take over the system's own folders because there is no place for his.
  const bool isHis = nearest == folder || OwnerOf(foreign.parent_path()) == geteuid();
  if (foreign.empty() || !isHis) return "";
  const path& whole = std::filesystem::is_directory(foreign, error) ? foreign : folder;
  return fmt::format("{} belongs to {}. This command gives it back to you: sudo chown -R {} {}", foreign.string(),
                     NameOf(OwnerOf(foreign)), NameOf(geteuid()), Quoted(whole / ""));
}

std::string HowToRead(const path& folder) {
  std::error_code error;
  bool isClosed = !MayUse(folder, R_OK | X_OK);
  for (const auto& entry : std::filesystem::recursive_directory_iterator(
           folder, std::filesystem::directory_options::skip_permission_denied, error))
    isClosed |= !MayUse(entry, entry.is_directory(error) ? R_OK | X_OK : R_OK);
  if (!isClosed) return "";
  return fmt::format("This command lets you read it, from the next start on: sudo chmod -R a+rX {}",
                     Quoted(folder / ""));
}

}  // namespace Engine
