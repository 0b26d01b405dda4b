#include "engine/storage/paths.h"

#include <cstdlib>

namespace Engine {

namespace {
// Set by the build to the folder that holds assets/, content/ and node_modules/.
const std::filesystem::path root = VANTELO_ROOT;

// An unset variable and an empty one mean the same; relative folders would change with the place of the start.
std::filesystem::path FolderFrom(const char* variable) {
  const char* value = std::getenv(variable);
  std::filesystem::path folder = value ? value : "";
  return folder.is_absolute() ? folder : std::filesystem::path();
}
}  // namespace

std::filesystem::path AssetPath(std::string_view file) { return root / "assets" / file; }
std::filesystem::path ContentPath(std::string_view file) { return root / "content" / file; }
std::filesystem::path PackagePath(std::string_view file) { return root / "node_modules" / file; }

std::filesystem::path UserFolder() {
  if (auto folder = FolderFrom("VANTELO_USER_FOLDER"); !folder.empty()) return folder;
  if (auto folder = FolderFrom("XDG_DATA_HOME"); !folder.empty()) return folder / "vantelo";
  if (auto home = FolderFrom("HOME"); !home.empty()) return home / ".local/share/vantelo";
  return std::filesystem::temp_directory_path() / "vantelo";
}

}  // namespace Engine
