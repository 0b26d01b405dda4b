/*
 * Renders the sound effects that ship, checks their loudness, start, end and length, and then
 * looks at music lengths, the table of sounds and the errors for bad input. Names come from
 * Clip::Names(), so a new sound is covered once it is listed there. Effects are parsed from their
 * JSON and rendered take by take, while the music goes through MakeTakes.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "engine/base/log.h"
#include "engine/sound/clip.h"
#include "engine/sound/recipe.h"
#include "engine/storage/paths.h"
#include "engine/storage/text_file.h"

namespace Engine {
namespace {

float Peak(const std::vector<float>& samples, size_t from, size_t to) {
  float peak = 0;
  // An end beyond the last sample is cut back, and an empty range gives 0.
  for (size_t i = from; i < std::min(to, samples.size()); ++i) peak = std::max(peak, std::abs(samples[i]));
  return peak;
}

// With VANTELO_SOUND_FOLDER set, every take is written there, for ears and instruments.
void Export(const std::string& name, const std::vector<float>& samples) {
  if (const char* folder = std::getenv("VANTELO_SOUND_FOLDER"))
    std::ofstream(std::string(folder) + "/" + name + ".f32", std::ios::binary)
        .write(reinterpret_cast<const char*>(samples.data()), samples.size() * sizeof(float));
}

TEST(Sounds, AllThatShipStartAtOnceNeitherClipNorClickAndEnd) {
  ASSERT_FALSE(Clip::Names().empty());
  for (const std::string& name : Clip::Names()) {
    if (name.starts_with("music/")) continue;
    SCOPED_TRACE(name);
    const Recipe recipe = ParseRecipe(ReadText(AssetPath("sounds/" + name + ".json")).value());
    for (int take = 0; take < recipe.takes; ++take) {
      const std::vector<float> samples = Render(recipe, take);
      Export(name + "_" + std::to_string(take), samples);
      const float peak = Peak(samples, 0, samples.size());
      EXPECT_LT(peak, 0.96f);
      EXPECT_GT(peak, 0.03f);
      // A looping sound has no end of its own, so the checks of start, end and length don't apply.
      if (recipe.loop > 0) continue;
      // Counts 2 * SampleRate values to a second, so a tenth of a second may pass before a tenth
      // of the peak is reached.
      EXPECT_GT(Peak(samples, 0, 2 * SampleRate / 10), 0.1f * peak) << "a sound that waits feels late";
      // A sound broken off at a higher level would end in a click.
      EXPECT_LT(Peak(samples, samples.size() - 20, samples.size()), 0.01f);
      EXPECT_LT(samples.size(), 2u * SampleRate * 5);
    }
  }
}

TEST(Sounds, MusicLoopsInWholeBarsAndTheTablesPiecesShareThem) {
  // Four beats at 90 a minute, counted in values for two channels. The division comes last because
  // 60 / 90 alone would be 0 in whole numbers.
  constexpr size_t Bar = 2 * 4 * SampleRate * 60 / 90;
  // The final round has half the bars of the table's piece, so two passes of the one fill one pass
  // of the other.
  const std::map<std::string, size_t> bars{{"music/table", 48}, {"music/final-round", 24}, {"music/menu", 16}};
  for (const auto& [name, count] : bars) {
    const auto takes = Clip::Find(name)->MakeTakes();
    ASSERT_EQ(takes.size(), 1u) << name;
    EXPECT_EQ(takes[0].size(), count * Bar) << name;
  }
}

TEST(Sounds, TheirTableTellsWhatPlaysEach) {
  const std::string table = ReadText(AssetPath("sounds/README.md")).value();
  // Searched with its backticks, so a name that is merely part of a longer one doesn't count.
  for (const std::string& name : Clip::Names()) EXPECT_NE(table.find("`" + name + "`"), std::string::npos) << name;
}

TEST(Sounds, BrokenRecipesNameTheirMistake) {
  // Pairs each broken recipe with a word that its error message has to contain.
  const std::map<std::string, std::string> mistakes{
      {R"({ "layers": [{ "modes": [[100, 1, 0.1]], "volum": 1 }] })", "volum"},
      {R"({ "layers": [{ "modes": [[100, "loud", 0.1]] }] })", "modes"},
      {R"({ "layers": [] })", "layers"},
      {"{", "JSON"}};
  for (const auto& [recipe, mistake] : mistakes) try {
      ParseRecipe(recipe);
      // Reached when ParseRecipe accepts the recipe, which is a failure here.
      ADD_FAILURE() << recipe;
    } catch (const std::runtime_error& error) {
      EXPECT_NE(std::string(error.what()).find(mistake), std::string::npos) << error.what();
    }
}

TEST(Sounds, AMisspeltNameIsAnErrorThatNamesIt) {
  // Empties the log, so that the one line counted below comes from this search.
  Log::Take();
  EXPECT_EQ(Clip::Find("buton_click"), nullptr);
  const auto lines = Log::Take();
  ASSERT_EQ(lines.size(), 1u);
  EXPECT_EQ(lines[0].level, Log::Level::Error);
  EXPECT_NE(lines[0].text.find("buton_click"), std::string::npos);
}

}  // namespace
}  // namespace Engine
