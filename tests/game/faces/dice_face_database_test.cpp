/*
 * Checks how a face database is filled from JSON and how faces are drawn from it. The loading
 * tests compare the returned faults in order, mostly word for word, and then look at the faces
 * that were kept; the drawing tests share five faces. Faults and fruitless draws also go to the
 * log, which Take hands over and empties.
 */
#include "game/faces/dice_face_database.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "engine/storage/paths.h"
#include "engine/storage/text_file.h"
#include "game/faces/dice_face_effect.h"
#include "game/faces/effect_types.h"

namespace DiceGame {
namespace {

using nlohmann::json;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

std::vector<std::string> Names(const FaceList& faces) {
  std::vector<std::string> names;
  for (const DiceFaceData* face : faces) names.push_back(face->faceID);
  return names;
}

TEST(ShippedFaces, LoadWithoutAFault) {
  DiceFaceDatabase database;
  EXPECT_THAT(database.LoadShipped(), ElementsAre());

  auto icons =
      json::parse(Engine::ReadText(Engine::PackagePath("@iconify-json/game-icons/icons.json")).value())["icons"];
  // Starts with every effect type and strikes out those that shipped faces use, so an effect type
  // without a shipped face fails the test.
  std::set<std::string> unusedEffects;
  for (const auto& [type, maker] : AllEffects()) unusedEffects.insert(type);
  for (const DiceFaceData* face : database.GetAllFaces()) {
    SCOPED_TRACE(face->faceID);
    EXPECT_NE(face->description, "");
    // Starting faces are drawn from the common ones.
    EXPECT_FALSE(face->isIllegal && face->rarity == FaceRarity::Common);
    // Several faces can share an effect, as erasing a type twice does nothing.
    if (face->GetEffect()) unusedEffects.erase(face->GetEffect()->TypeName());
  }
  EXPECT_THAT(unusedEffects, ElementsAre());
  for (int i = 1; i <= static_cast<int>(EffectCategory::Economy); ++i)
    EXPECT_TRUE(icons.contains(EffectCategoryData::GetIcon(static_cast<EffectCategory>(i)))) << i;
  for (const char* element : {"Fire", "Water", "Ice"}) EXPECT_TRUE(database.GetFaceByID(element)) << element;
}

// Seven entries make five faults and two faces. A fault names its source and then the face, whose
// place stays empty without an identifier, hence the two colons in a row.
TEST(FaceDatabase, RefusesIdentifiersThatWouldBreakRecordsOrTexts) {
  DiceFaceDatabase database;
  auto faults = database.Load(json::parse(R"([
    { "faceID": "Lens" },
    { "faceID": "Lens", "coinValue": 5 },
    { "title": "Old Key" },
    { "icon": "key" },
    { "faceID": "<b>Bold</b>" },
    { "faceID": "Say \"cheese\"" },
    7 ])"),
                              "test.json");
  EXPECT_THAT(faults, ElementsAre("test.json: Lens: faceID: used twice", "test.json: : faceID: missing",
                                  "test.json: <b>Bold</b>: faceID: must not contain <, > or \"",
                                  "test.json: Say \"cheese\": faceID: must not contain <, > or \"",
                                  "test.json: : must be a face in JSON"));
  // The entry with just a title gets its identifier from that, with an underscore for the blank.
  EXPECT_THAT(Names(database.GetAllFaces()), ElementsAre("Lens", "Old_Key"));
  // The first Lens stays, with the default of 1 coin, and the refused second one doesn't pass on
  // its 5.
  EXPECT_EQ(database.GetFaceByID("Lens")->coinValue, 1);
  EXPECT_EQ(Engine::Log::Take().size(), faults.size());
}

// A rule may stand under effect or effectData. With both, effectData wins, so Both gets
// PipGainEffect.
TEST(FaceDatabase, FindsAFacesRuleUnderEitherKey) {
  DiceFaceDatabase database;
  auto faults = database.Load(json::parse(R"([
    { "faceID": "Old", "effect": { "type": "MatchEffect" } },
    { "faceID": "Both", "effect": { "type": "MatchEffect" }, "effectData": { "type": "PipGainEffect" } } ])"));
  EXPECT_THAT(faults, ElementsAre());
  EXPECT_EQ(database.GetFaceByID("Old")->GetEffect()->TypeName(), "MatchEffect");
  EXPECT_EQ(database.GetFaceByID("Both")->GetEffect()->TypeName(), "PipGainEffect");
}

// Checking goes on after a fault: E alone has three. B is told of Nobody but not of A, so a face
// with a faulty coinValue still counts as existing.
TEST(FaceDatabase, NamesWhatIsWrongInAFace) {
  DiceFaceDatabase database;
  auto faults = database.Load(json::parse(R"([
    { "faceID": "A", "coinValue": 11 },
    { "faceID": "B", "effectData": { "type": "PairEffect", "pairFaces": ["A", "Nobody"] } },
    { "faceID": "C", "effectData": { "type": "NoEffect" } },
    { "faceID": "D", "effectData": { "type": "PairPermanentGainEffect" } },
    { "faceID": "E", "icon": "keyy", "chargedIcon": "key", "activationSound": "Bong", "customParticleEffect": "X" } ])"),
                              "test.json");
  EXPECT_THAT(faults, ElementsAre("test.json: A: coinValue: 11 is above 10",
                                  "test.json: B: effectData: pairFaces: \"Nobody\" doesn't exist",
                                  "test.json: C: effectData: type: \"NoEffect\" doesn't exist",
                                  "test.json: D: effectData: [PairPermanentGainEffect] Target face is not set!",
                                  "test.json: E: icon: \"keyy\" doesn't exist",
                                  "test.json: E: activationSound: \"Bong\" doesn't exist",
                                  "test.json: E: customParticleEffect: \"X\" doesn't exist"));
  EXPECT_THAT(database.LoadFolder("nowhere", json::object()), ElementsAre("nowhere: is missing"));
  EXPECT_GT(Engine::Log::Take().size(), faults.size());
}

TEST(FaceDatabase, TellsWhereAFileOfFacesIsWrong) {
  const auto folder = Engine::UserFolder() / "faces";
  std::filesystem::create_directories(folder);
  std::ofstream(folder / "cut.json") << "[{\n\"faceID\": }]";
  std::ofstream(folder / "looks.json") << R"([{ "faceID": "A" }, { "faceID": "B", "title": "B", "icon": "key" },
                                             { "faceID": "C", "title": "C", "icon": "key" }])";
  std::ofstream(folder / "single.json") << R"({ "faceID": "D", "title": "D" })";
  DiceFaceDatabase database;
  EXPECT_THAT(database.LoadFolder(folder, json::object()),
              ElementsAre(testing::StartsWith("cut.json: line 2, column 11: "), "single.json: must be a list of faces",
                          "looks.json: A: title: missing", "looks.json: A: icon: missing",
                          "looks.json: C: icon: \"key\" is that of B"));
  EXPECT_EQ(Engine::Log::Take().size(), 5u);
  // Reached even when a check fails, as EXPECT doesn't end the test, so the files don't stay in
  // the user folder.
  std::filesystem::remove_all(folder);
}

TEST(FaceDatabase, ScenarioFacesTakeThePlaceOfShippedOnesEverywhere) {
  DiceFaceDatabase database;
  size_t shipped = (database.LoadShipped(), database.GetAllFaces().size());
  const int coins = database.GetFaceByID("Water")->coinValue;
  // The keys serve as identifiers, and Mine takes its title from its key. Water replaces the
  // shipped face, so the count grows by one, not two.
  auto faults = database.LoadShippedWith(json::parse(R"({ "Water": { "coinValue": 9 },
                       "Mine": { "effectData": { "type": "PairPermanentGainEffect", "targetFace": "Water" } } })"));
  EXPECT_THAT(faults, ElementsAre());
  EXPECT_EQ(database.GetAllFaces().size(), shipped + 1);
  EXPECT_EQ(database.GetFaceByID("Water")->coinValue, 9);
  EXPECT_EQ(database.GetFaceByID("Mine")->title, "Mine");

  // Loading the shipped faces again undoes the replacement.
  database.LoadShipped();
  EXPECT_EQ(database.GetFaceByID("Water")->coinValue, coins);
}

// c1 and c2 are common because that is the default rarity. The expected draws below depend on
// exactly these five.
struct Draws : testing::Test {
  Draws() {
    database.Load(json::parse(R"([
      { "faceID": "c1" }, { "faceID": "c2" },
      { "faceID": "l1", "rarity": "Legendary" }, { "faceID": "l2", "rarity": "Legendary" },
      { "faceID": "bad", "rarity": "Legendary", "isIllegal": true } ])"));
  }
  DiceFaceDatabase database;
};

// Asking for 9 is more than there is, so a draw gives the whole pool without repeats and the
// result is certain despite the chance in it.
TEST_F(Draws, GiveDifferentFacesAndIllegalOnesOnlyWhenAsked) {
  EXPECT_THAT(Names(database.GetRandomFaces(9)), UnorderedElementsAre("c1", "c2", "l1", "l2"));
  EXPECT_THAT(Names(database.GetRandomFaces(9, FaceRarity::Legendary)), UnorderedElementsAre("l1", "l2"));
  EXPECT_THAT(Names(database.GetRandomFaces(9, FaceRarity::Legendary, true)), UnorderedElementsAre("l1", "l2", "bad"));
  EXPECT_THAT(Names(database.GetRandomIllegalFaces(9)), ElementsAre("bad"));
  EXPECT_EQ(database.GetRandomFaces(3).size(), 3u);
  EXPECT_TRUE(database.GetRandomFaces(-1).empty());
}

TEST_F(Draws, FollowTheWeights) {
  // A weight of 0 shuts a rarity out even if fewer faces than asked for come back.
  std::map<FaceRarity, float> weights{{FaceRarity::Common, 0.04f}, {FaceRarity::Legendary, 0}};
  EXPECT_THAT(Names(database.GetWeightedRandomFaces(9, weights)), UnorderedElementsAre("c1", "c2"));
  // Both rarities have two legal faces, so weights of 3 and 1 make one draw in four legendary:
  // 1000 of 4000. The standard deviation is about 27, so a margin of 120 hardly ever fails by
  // chance.
  weights = {{FaceRarity::Common, 3}, {FaceRarity::Legendary, 1}};
  int legendary = 0;
  for (int i = 0; i < 4000; ++i)
    legendary += database.GetWeightedRandomFaces(1, weights)[0]->rarity == FaceRarity::Legendary;
  EXPECT_NEAR(legendary, 1000, 120);
}

TEST_F(Draws, SayWhenThereIsNothingToDraw) {
  // Leaves just the lines of the three draws to compare. Each has an empty pool: no face is
  // Mythic, and the one illegal face is Legendary, not Common.
  Engine::Log::Take();
  EXPECT_TRUE(database.GetRandomFaces(1, FaceRarity::Mythic).empty());
  EXPECT_TRUE(database.GetRandomIllegalFaces(1, FaceRarity::Common).empty());
  EXPECT_TRUE(database.GetWeightedRandomFaces(1, {{FaceRarity::Mythic, 1}}).empty());
  std::vector<std::string> said;
  for (const auto& line : Engine::Log::Take()) said.push_back(line.text);
  EXPECT_THAT(said, ElementsAre("No faces available for random selection.",
                                "No illegal faces available for selection (filterRarity: Common)",
                                "No faces available for weighted random selection."));
}

}  // namespace
}  // namespace DiceGame
