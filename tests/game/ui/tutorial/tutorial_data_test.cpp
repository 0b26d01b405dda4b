/*
 * Reads the shipped tutorials and looks up each text that their steps highlight among the quoted
 * strings in the sources of the screens. The sources are searched as plain text, so no screen has
 * to be built for it. A text renamed in a screen but not in the tutorials therefore fails here.
 */
#include "game/ui/tutorial/tutorial_data.h"

#include <gmock/gmock.h>

#include <fstream>
#include <regex>
#include <set>

#include "engine/storage/content_file.h"
#include "engine/storage/paths.h"

using namespace DiceGame;

namespace {

// Every text that stands in the code of the screens; "{}" where a number follows.
std::set<std::string> TextsOfTheScreens() {
  static const std::regex text(R"re("([^"]*)")re");
  std::set<std::string> texts;
  const auto screens = Engine::AssetPath("").parent_path().parent_path() / "game/ui";
  for (const auto& entry : std::filesystem::recursive_directory_iterator(screens)) {
    if (entry.path().extension() != ".cpp") continue;
    std::ifstream file(entry.path());
    const std::string code{std::istreambuf_iterator(file), {}};
    for (std::sregex_iterator match(code.begin(), code.end(), text), end; match != end; ++match)
      texts.insert((*match)[1]);
  }
  return texts;
}

TEST(ShippedTutorials, AreSoundAndPointAtWhatTheScreensHave) {
  Tutorials tutorials;
  EXPECT_THAT(Engine::ReadContent("tutorials.json", tutorials), testing::IsEmpty());
  EXPECT_EQ(Tutorials::Instance().tutorials.size(), tutorials.tutorials.size());
  EXPECT_EQ(std::ranges::count(tutorials.tutorials, true, &TutorialData::ExplainsMoving), 1);
  const std::set<std::string> texts = TextsOfTheScreens();
  // Each run of digits in an id becomes the placeholder first: "Slot 12" is looked up as "Slot
  // {}", since the code holds only the format string.
  for (const TutorialData& tutorial : tutorials.tutorials)
    for (const TutorialStep& step : tutorial.steps)
      for (const std::string& id : step.highlightIDs)
        EXPECT_TRUE(texts.contains(std::regex_replace(id, std::regex("[0-9]+"), "{}")))
            << tutorial.tutorialID << ": no widget is named " << id;
}

}  // namespace
