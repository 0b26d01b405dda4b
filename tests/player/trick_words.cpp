/*
 * Adds words for boss modifiers, curses and boons, and for the faces that rules lock. The settings
 * turn JSON into the game's own data through Read, which takes a shipped definition where only a
 * kind is named. The expectations describe what is active as JSON and leave the comparison to
 * Difference.
 */
#include "game/dice/dice_roll_system.h"
#include "game/run/run_rule.h"
#include "game/tricks/back_room/back_room_manager.h"
#include "game/tricks/curses/curse_manager.h"
#include "game/tricks/modifiers/boss_round_modifier_manager.h"
#include "tests/player/words.h"

// What bends a run for a while: boss modifiers, curses and the back room.
namespace DiceGame::Scenarios {

namespace {

BossRoundModifierManager& Modifiers() { return BossRoundModifierManager::Instance(); }
CurseManager& Curses() { return CurseManager::Instance(); }

// Written out as in content/, or just a kind, which stands for the first of those that ship.
template <class Data>
std::vector<Data> Read(const Json& definitions, const std::vector<Data>& shipped) {
  // Gives one result for each definition, in the same order. A definition that is an object never
  // equals a type name, so it goes on to ReadAny. A bare name that none of the shipped ones has is
  // first wrapped in an object with just its type key.
  std::vector<Data> all;
  for (const Json& json : definitions) {
    const auto known = std::ranges::find_if(shipped, [&](const Data& data) { return json == data->TypeName(); });
    if (known != shipped.end())
      all.push_back(*known);
    else
      Engine::Content::ReadAny(json.is_string() ? Json{{Data::element_type::TypeKey, json}} : json, all.emplace_back(),
                               {}, {});
  }
  return all;
}

std::vector<CurseData> ReadCurses(const Json& curses) { return Read(curses, CursePool::Instance().availableCurses); }

const Setting setModifiers("modifiers", [](Player&, const Json& modifiers) {
  Modifiers().ActivateModifiers(Read(modifiers, BossRoundModifierPool::Instance().availableModifiers));
});

// In the last debt of a table, the next one belongs to another table.
const Setting setCurse("curse", [](Player&, const Json& curse) {
  // The list of one goes through the same reader as longer ones, and it gives exactly one result
  // back, so [0] exists.
  const CurseData data = ReadCurses(Json::array({curse}))[0];
  auto& shark = LoanSharkSystem::Instance();
  if (!shark.IsCollectorsDebt()) return Curses().ApplyCurse(data);
  // The subscription outlasts the first completed table, so a flag tells whether the curse is
  // still due. It is shared so that copies of the callback see the same one: the first call
  // applies the curse, later ones do nothing.
  shark.OnTableCompleted.Subscribe(&Curses(), [data, isDue = std::make_shared<bool>(true)] {
    if (std::exchange(*isDue, false)) Curses().ApplyCurse(data);
  });
});

// Only decides which curses are offered next, whereas "curse" applies one.
const Setting setCurses("curses", [](Player&, const Json& curses) { Curses().SetNextOptions(ReadCurses(curses)); });

const Setting setBoons("boons", [](Player&, const Json& boons) {
  BackRoomManager::Instance().SetNextOptions(Read(boons, BackRoomPool::Instance().availableBoons));
});

std::string Difference(const Json& found, const Json& expected) { return found == expected ? "" : found.dump(); }

const Expectation modifiers("modifiers", [](Player&, const Json& expected) {
  Json found = Json::array();
  for (const Trick* modifier : Modifiers().GetActiveModifiers()) found.push_back(modifier->TypeName());
  return Difference(found, expected);
});

// Without an active curse the answer is the empty text, so a scenario expects none with "".
const Expectation curse("curse", [](Player&, const Json& expected) {
  const Trick* active = Curses().GetActiveCurse();
  return Difference(active ? active->TypeName() : "", expected);
});

const Expectation locked("locked", [](Player&, const Json& expected) {
  Json found = Json::array();
  const auto dice = DiceRollSystem::Instance().GetAllDiceData();
  // Die and side both count from 0: "2.5" is the last side of the third die. Sides without a face
  // are passed over before MayUse is asked, and the expected list must be ordered by die, then by
  // side.
  for (size_t i = 0; i < dice.size(); ++i)
    for (int side = 0; side < DICE_SIDE_COUNT; ++side)
      if (const FaceInstancePtr face = dice[i]->GetFaceInstanceOnSideIndex(side); face && !MayUse(*face))
        found.push_back(fmt::format("{}.{}", i, side));
  return Difference(found, expected);
});

}  // namespace

}  // namespace DiceGame::Scenarios
