/*
 * Collects the quoted includes of the project, gives both ends of each a rank by their place in
 * one ordered list, and reports those that lead to a later rank. Includes between folders of equal
 * rank become a graph that is searched for circles. The checking works on a plain list of
 * includes, so one test hands it the real project and the other small made-up cases.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>

#include "engine/storage/paths.h"

// The order of the house: a folder includes only those above it, so that each can be read, built and tested without
// what comes later.
namespace {

const std::vector<std::string> Floors = {
    "engine", "game/look", "game/faces", "game/persistence", "game/presentation", "game/dice", "game/run",
    "game/scoring", "game/selection", "game/effects", "game/shop", "game/objectives", "game/tricks", "game/services",
    "game/profiles", "game/flow",
    // What screens share, and then the screens.
    "game/ui", "game/ui/tooltips", "game/ui/cards", "game/ui/pages", "game/ui/shark", "game/ui/preview",
    "game/ui/table", "game/ui/selection", "game/ui/toasts", "game/ui/*", "game/devtools", "game/scenes",
    "game/main.cpp"};

struct Include {
  std::string file;
  std::string target;
};

std::string Room(const std::string& path) { return path.substr(0, path.rfind('/')); }

// "engine/base/log.h" lies on the floor engine, "game/flow/turn/state.h" on game/flow.
std::string FloorName(const std::string& path) {
  if (path.starts_with("engine/")) return "engine";
  if (path.starts_with("game/ui/")) return std::ranges::count(Floors, Room(path)) ? Room(path) : "game/ui/*";
  // Cuts at the second slash. With fewer slashes the whole path remains, which is how
  // "game/main.cpp" finds its own entry and a bare "purse.h" finds none.
  return path.substr(0, path.find('/', path.find('/') + 1));
}

// An unknown path gets the size of the list, one past the last rank.
int Floor(const std::string& path) {
  return static_cast<int>(std::ranges::find(Floors, FloorName(path)) - Floors.begin());
}

std::string Fault(const Include& include) {
  const int from = Floor(include.file), to = Floor(include.target);
  const int unknown = static_cast<int>(Floors.size());
  // Must come before the comparison: an unknown target ranks above everything and would be called
  // the wrong way, and an unknown source would pass.
  if (to == unknown || from == unknown) return "has no place in the order of the house";
  return to > from ? "points the wrong way" : "";
}

// Folders of one floor have no order of their own, but form no circle either. Follows the includes between them; a way
// back to a folder on the path is one.
void FindCircles(const std::map<std::string, std::map<std::string, Include>>& rooms, const std::string& folder,
                 std::vector<std::string>& path, std::set<std::string>& done, std::vector<std::string>& faults) {
  // Asked before the look at done, because a folder on the path is already in there and its circle
  // would go unnoticed. Starting at the earlier visit leaves out the folders that merely lead into
  // the circle.
  if (const auto start = std::ranges::find(path, folder); start != path.end()) {
    std::string circle = "folders include each other:";
    for (auto step = start; step != path.end(); ++step) {
      const std::string& next = step + 1 == path.end() ? folder : *(step + 1);
      const Include& include = rooms.at(*step).at(next);
      circle += fmt::format("\n  {} includes {}", include.file, include.target);
    }
    faults.push_back(circle);
    return;
  }
  // A folder without an entry includes no other of its floor and can't be part of a circle. One
  // already done has had its ways followed, so it isn't walked or reported again.
  if (!rooms.contains(folder) || !done.insert(folder).second) return;
  path.push_back(folder);
  for (const auto& [next, include] : rooms.at(folder)) FindCircles(rooms, next, path, done, faults);
  path.pop_back();
}

std::vector<std::string> Faults(const std::vector<Include>& includes) {
  std::vector<std::string> faults;
  std::map<std::string, std::map<std::string, Include>> rooms;
  for (const Include& include : includes) {
    if (const std::string fault = Fault(include); !fault.empty())
      faults.push_back(fmt::format("{} includes {}, which {}", include.file, include.target, fault));
    const std::string from = Room(include.file), to = Room(include.target);
    // emplace keeps the first include between two folders, and that is the one a circle names.
    if (from != to && Floor(include.file) == Floor(include.target)) rooms[from].emplace(to, include);
  }
  std::vector<std::string> path;
  std::set<std::string> done;
  // One start may not reach every folder, so each gets its turn; the shared done keeps a circle
  // from being reported once per member.
  for (const auto& [folder, targets] : rooms) FindCircles(rooms, folder, path, done, faults);
  return faults;
}

std::vector<Include> IncludesOfTheProject() {
  // The whole line has to match, so includes in angle brackets and those behind a comment sign are
  // passed over.
  static const std::regex line(R"(\s*#\s*include\s*"([^"]+)\".*)");
  const auto root = Engine::AssetPath("").parent_path().parent_path();
  std::vector<Include> includes;
  // With it, a folder that can't be opened gives an empty walk instead of an exception.
  std::error_code missing;
  for (const char* house : {"engine", "game"}) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(root / house, missing)) {
      if (!entry.is_regular_file()) continue;
      std::ifstream file(entry.path());
      std::smatch match;
      for (std::string text; std::getline(file, text);)
        if (std::regex_match(text, match, line)) includes.push_back({entry.path().lexically_relative(root), match[1]});
    }
  }
  return includes;
}

}  // namespace

TEST(House, EachFolderIncludesOnlyThoseAboveIt) {
  const auto includes = IncludesOfTheProject();
  // An empty list has no faults, so without this a wrong root would pass.
  EXPECT_FALSE(includes.empty());
  for (const std::string& fault : Faults(includes)) ADD_FAILURE() << fault;
}

TEST(House, WrongWaysAndCirclesAreFound) {
  using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty;
  EXPECT_THAT(Faults({{"game/run/purse.cpp", "game/run/purse.h"},
                      {"game/ui/shop/card.cpp", "game/run/purse.h"},
                      {"game/run/purse.h", "engine/base/log.h"},
                      {"engine/time/clock.h", "engine/base/log.h"}}),
              IsEmpty());
  EXPECT_THAT(Faults({{"game/run/purse.cpp", "game/ui/shop/card.h"}}), ElementsAre(HasSubstr("wrong way")));
  EXPECT_THAT(Faults({{"engine/base/log.cpp", "game/run/purse.h"}}), ElementsAre(HasSubstr("wrong way")));
  EXPECT_THAT(Faults({{"game/run/purse.cpp", "purse.h"}}), ElementsAre(HasSubstr("no place")));
  // The folder d leads into the circle of a, b and c without belonging to it, and the single
  // expected fault shows that the circle is told once.
  EXPECT_THAT(Faults({{"engine/a/a.h", "engine/b/b.h"},
                      {"engine/b/b.cpp", "engine/c/c.h"},
                      {"engine/c/c.h", "engine/a/a.h"},
                      {"engine/d/d.h", "engine/a/a.h"}}),
              ElementsAre(HasSubstr("engine/c/c.h includes engine/a/a.h")));
  // A folder and its subfolder share a floor but count as two rooms, so they can form a circle.
  EXPECT_THAT(
      Faults({{"game/shop/till.cpp", "game/shop/coins/coin.h"}, {"game/shop/coins/coin.h", "game/shop/price.h"}}),
      ElementsAre(HasSubstr("game/shop/till.cpp includes game/shop/coins/coin.h")));
  EXPECT_THAT(
      Faults({{"game/ui/shop/shop.cpp", "game/ui/cards/card.h"}, {"game/ui/cards/card.cpp", "game/ui/price.h"}}),
      IsEmpty());
  EXPECT_THAT(Faults({{"game/ui/cards/card.cpp", "game/ui/shop/shop.h"}}), ElementsAre(HasSubstr("wrong way")));
  EXPECT_THAT(
      Faults({{"game/ui/shop/shop.cpp", "game/ui/menu/menu.h"}, {"game/ui/menu/menu.cpp", "game/ui/shop/shop.h"}}),
      ElementsAre(HasSubstr("game/ui/shop/shop.cpp includes game/ui/menu/menu.h")));
}
