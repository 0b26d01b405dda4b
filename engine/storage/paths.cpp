/*
 * Settles where the game's data and the player's own files lie. Root() is worked out once, and the
 * paths of assets, content and packages are all built on it without a look at the disk.
 * RequireData() checks the same root and throws a text meant for the player. The player's folder
 * has nothing to do with the root: it comes from the environment or the home folder.
 */
#include "engine/storage/paths.h"

#include <fmt/ranges.h>
#include <pwd.h>
#include <unistd.h>

#include <array>
#include <cstdlib>
#include <stdexcept>
#include <vector>

#include "engine/storage/ownership.h"
#include "engine/storage/text_file.h"

namespace Engine {

namespace {
bool IsMissing(const std::error_code& error) { return error == std::errc::no_such_file_or_directory; }

constexpr std::array<const char*, 3> DataFolders{"assets", "content", "node_modules"};

std::vector<std::string> MissingFrom(const std::filesystem::path& folder) {
  std::vector<std::string> missing;
  std::error_code error;
  for (const char* name : DataFolders)
    if (!std::filesystem::is_directory(folder / name, error)) missing.push_back(name);
  return missing;
}

// Beside the program, around its build folder, or where it was built: so both the whole project and the program alone
// may move.
const std::filesystem::path& Root() {
  static const std::filesystem::path root = [] {
    std::error_code error;
    const auto program = std::filesystem::read_symlink("/proc/self/exe", error).parent_path();
    // One of the three data folders is enough to settle on a place: with only assets there, two
    // are missing, and 2 is less than 3. So RequireData() can name the two that are missing in the
    // right place, instead of all three somewhere else.
    for (const auto& folder : {program, program.parent_path()})
      if (MissingFrom(folder).size() < DataFolders.size()) return folder;
    return std::filesystem::path(VANTELO_ROOT);
  }();
  return root;
}

// An unset variable and an empty one mean the same; relative folders would change with the place of the start.
std::filesystem::path FolderFrom(const char* variable) {
  const char* value = std::getenv(variable);
  std::filesystem::path folder = value ? value : "";
  return folder.is_absolute() ? folder : std::filesystem::path();
}

std::filesystem::path HomeFolder() {
  if (auto home = FolderFrom("HOME"); !home.empty()) return home;
  // Without a usable HOME, the system's list of accounts is asked.
  const passwd* person = getpwuid(getuid());
  return person ? person->pw_dir : "/tmp";
}
}  // namespace

void RequireData() {
  std::error_code error;
  // A folder that exists but may not be read would pass MissingFrom(), so each one is opened here
  // first. Those that are merely missing are passed over, to be named together below.
  for (const char* name : DataFolders)
    if (std::filesystem::directory_iterator(Root() / name, error); error && !IsMissing(error))
      throw std::runtime_error(
          fmt::format("{} {}.\n{}", (Root() / name).string(), WhyUnread(error), HowToRead(Root() / name)));
  if (const auto missing = MissingFrom(Root()); !missing.empty())
    throw std::runtime_error(
        fmt::format("The game's files are missing.\nIt looked for {} in {}.\nPut them there, or beside the program.",
                    fmt::join(missing, ", "), Root().string()));
}

std::filesystem::path AssetPath(std::string_view file) { return Root() / "assets" / file; }
std::filesystem::path ContentPath(std::string_view file) { return Root() / "content" / file; }
std::filesystem::path PackagePath(std::string_view file) { return Root() / "node_modules" / file; }

void RefusePackage(const std::filesystem::path& file) {
  std::error_code error;
  // Read only for its error, the text is dropped. A file that can be read but still brought the
  // caller here counts as damaged.
  ReadText(file, error);
  throw std::runtime_error(fmt::format("{}\n{}. Delete node_modules and start ./play: it installs that folder anew.",
                                       file.string(),
                                       error && !IsMissing(error) ? WhyUnread(error) : "is missing or damaged"));
}

std::filesystem::path UserFolder() {
  // This variable names the folder itself, while the game's own folder is added to the other two.
  // A relative path counts as unset, and the next choice is tried.
  if (auto folder = FolderFrom("VANTELO_USER_FOLDER"); !folder.empty()) return folder;
  if (auto folder = FolderFrom("XDG_DATA_HOME"); !folder.empty()) return folder / "vantelo";
  return HomeFolder() / ".local/share/vantelo";
}

bool IsAway(const std::filesystem::path& file) {
  std::error_code error;
  std::filesystem::path nearest = file;
  // symlink_status() looks at a link itself, so the climb stops at a link that leads nowhere. For
  // saves/game.json, where saves is a link to a disk that isn't there, it stops at saves, and the
  // last line finds a link without a target. A file that simply doesn't exist yet ends at a real
  // folder and isn't away.
  while (nearest.has_relative_path() && !std::filesystem::exists(std::filesystem::symlink_status(nearest, error)))
    nearest = nearest.parent_path();
  return std::filesystem::is_symlink(nearest, error) && !std::filesystem::exists(nearest, error);
}

}  // namespace Engine
