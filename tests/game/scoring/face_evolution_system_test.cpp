/*
 * Plays turns with marked, protected and changing faces and checks what lies on the die
 * afterwards. Test effects decide whether a face breaks or what it turns into; the system carries
 * this out at the end of the turn and tells its listeners. An evolution wins over a break, and
 * protection stops breaks only. The fixture writes both events into one string, to which some
 * tests add what the removed face saw.
 */
#include "game/scoring/face_evolution_system.h"

#include "tests/game/scoring/table_fixture.h"

using namespace DiceGame;
using namespace Engine;

namespace {

struct FaceEvolutionSystemTest : TableFixture {
  DiceFaceData& butterfly = Face("Butterfly", 4);
  std::string heard;

  FaceEvolutionSystemTest() {
    evolution.OnFaceBroke.Subscribe(&evolution,
                                    [this](auto&, int, const DiceFaceData& face) { heard += face.title + " broke; "; });
    evolution.OnFaceEvolved.Subscribe(&evolution, [this](auto&, int, const DiceFaceData& from, const DiceFaceData& to) {
      heard += from.title + " became " + to.title + "; ";
    });
  }
  // An empty side gives an empty title, which is how the cases below describe a broken face.
  static std::string FaceOn(const DiceInstanceData& die) {
    const DiceFaceData* face = die.GetFaceOnSideIndex(0);
    return face ? face->title : "";
  }
};

TEST_F(FaceEvolutionSystemTest, DecidesWhatBecomesOfAFace) {
  struct Case {
    const char* about;
    bool isMarked, isProtected, breaks;
    // What a face with an effect turns into: always, or only when it would break.
    enum { Never, Always, InsteadOfBreaking } evolves;
    const char* becomes;
  };
  const Case cases[] = {
      {"stays", false, false, false, Case::Never, "Egg"},
      {"breaks when marked", true, false, false, Case::Never, ""},
      {"breaks by its own effect", false, false, true, Case::Never, ""},
      {"protection prevents a break", true, true, true, Case::Never, "Egg"},
      {"protection doesn't prevent an evolution", false, true, false, Case::Always, "Butterfly"},
      {"an evolution beats a break", true, false, true, Case::Always, "Butterfly"},
      {"the effect sees its own break coming", false, false, true, Case::InsteadOfBreaking, "Butterfly"},
      {"and stays where there is none", false, false, false, Case::InsteadOfBreaking, "Egg"},
  };
  // Earlier eggs stay on the table and play along in later turns, so each case looks only at its
  // own die.
  for (const Case& one : cases) {
    TestEffect& effect = FaceWithEffect("Egg", 1);
    effect.breaks = one.breaks;
    // The lambda refers to an entry of the array, which outlives every turn in this loop.
    if (one.evolves != Case::Never)
      effect.transformation = [&](const DiceFaceInstance& face) {
        // Asks the face and not the case, so a break by the face's own effect must already be
        // marked when this is called.
        return one.evolves == Case::Always || face.IsMarkedToBreak() ? &butterfly : nullptr;
      };
    FaceInstancePtr egg = PlaceLast();
    DiceInstanceData& die = *egg->ParentDice();
    if (one.isMarked) egg->MarkToBreak();
    if (one.isProtected) egg->MarkAsProtected();
    PlayTurn();
    EXPECT_EQ(FaceOn(die), one.becomes) << one.about;
    // An egg that stays must have lost its mark, or the protection would merely put the break off
    // until the next turn.
    EXPECT_FALSE(egg->IsMarkedToBreak() && FaceOn(die) == "Egg") << one.about;
  }
}

TEST_F(FaceEvolutionSystemTest, ABreakingFaceKnowsThatItBreaks) {
  FaceWithEffect("Vase", 1).onMoment = [&](std::string_view moment, DiceFaceInstance& face) {
    if (moment == "removed") heard += face.IsBreaking() ? "breaking; " : "removed; ";
  };
  PlaceLast()->MarkToBreak();
  PlayTurn();
  // The face hears of its removal before the listeners hear of the break, and can tell by
  // IsBreaking that it isn't simply taken away.
  EXPECT_EQ(heard, "breaking; Vase broke; ");
}

TEST_F(FaceEvolutionSystemTest, AFaceThatComesBackAsItselfRemembers) {
  TestEffect& effect = FaceWithEffect("Phoenix", 1);
  const DiceFaceData& phoenix = *faces.back();
  // Returns its own data, so the change leads to the same face and not to another.
  effect.transformation = [&](const DiceFaceInstance& face) { return face.IsMarkedToBreak() ? &phoenix : nullptr; };
  FaceInstancePtr first = Place(phoenix, true);
  DiceInstanceData& die = *first->ParentDice();
  first->SetState("breaks", 2);
  first->MarkToBreak();
  PlayTurn();
  FaceInstancePtr second = die.GetFaceInstanceOnSideIndex(0);
  // A new instance takes the place of the old one. The state of 2 goes over to it, while the gold
  // and the break are left behind.
  ASSERT_TRUE(second && second != first);
  EXPECT_EQ(second->GetState("breaks", 0), 2);
  EXPECT_FALSE(second->IsBreaking());
  EXPECT_FALSE(second->IsGold());
}

TEST_F(FaceEvolutionSystemTest, AChangeIsDroppedWhenItsFaceHasGone) {
  FaceInstancePtr victim = Place(Face("Victim", 1));
  TestEffect& thief = FaceWithEffect("Thief", 1);
  // Puts the thief ahead of the victim, whose break is still to come when the thief's removal
  // takes it off the die.
  thief.priority = 1;
  thief.onMoment = [&](std::string_view moment, DiceFaceInstance&) {
    if (moment == "removed") placing.RemoveFace(*victim->ParentDice(), 0);
  };
  PlaceLast()->MarkToBreak();
  victim->MarkToBreak();
  PlayTurn();
  // Both were marked, but the victim had gone before its turn, so nothing is said about it.
  EXPECT_EQ(heard, "Thief broke; ");
}

}  // namespace
