#include "game/dice/dice_roll_system.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/face_application_system.h"
#include "tests/player/words.h"

// The faces of the game, and where they lie. A side is written "die.side", both counted from 0.
namespace DiceGame::Scenarios {

namespace {

const Setup faces("faces", [](Player&, const Json& definitions) {
  const std::vector<std::string> faults = DiceFaceDatabase::Instance().LoadShippedWith(definitions);
  if (!faults.empty()) throw Failure(fmt::format("{}", fmt::join(faults, "\n")));
});

// The face as scenarios write it: "Lens", { "face": "Lens", "gold": true }, or "" for an empty side.
Json Describe(const DiceFaceInstance* face) {
  if (!face) return "";
  if (!face->IsGold()) return face->FaceData().faceID;
  return {{"face", face->FaceData().faceID}, {"gold", true}};
}

void Place(DiceInstanceData& die, int side, const Json& face) {
  const std::string name = face.is_object() ? face.at("face") : face;
  const DiceFaceData* data = DiceFaceDatabase::Instance().GetFaceByID(name);
  if (!data) throw Failure(fmt::format("there is no face \"{}\"", name));
  auto instance = std::make_shared<DiceFaceInstance>(*data);
  instance->SetGold(face.is_object() && face.value("gold", false));
  if (!FaceApplicationSystem::Instance()->ApplyFaceInstanceToDice(instance, die, side))
    throw Failure(fmt::format("no face can lie on side {}", side));
}

// The run's own dice come first, so that nothing is dealt onto these.
const Step dice("dice", [](Player&, const Json& wanted) -> std::string {
  auto* rolls = DiceRollSystem::Instance();
  const auto dealt = rolls ? rolls->GetAllDiceData() : std::vector<DiceInstanceData*>();
  const bool areDealt = std::ranges::all_of(dealt, [](auto* die) { return die->CountEmptySides() < DICE_SIDE_COUNT; });
  if (dealt.empty() || !areDealt) return "the starting faces aren't dealt yet";
  rolls->numberOfDice = static_cast<int>(wanted.size());
  rolls->InitializeDice();
  const auto made = rolls->GetAllDiceData();
  for (size_t i = 0; i < made.size(); ++i)
    for (const auto& [side, face] : wanted[i].items()) Place(*made[i], std::stoi(side), face);
  return "";
});

// Compares each named side, and answers what lies on all of them.
Expectation::Function OnSides(Json (*find)(const DiceFaceInstance* face)) {
  return [find](Player&, const Json& expected) -> std::string {
    const auto allDice = FaceApplicationSystem::Instance()->GetAllDice();
    Json found;
    for (const auto& [place, value] : expected.items()) {
      const size_t die = std::stoul(place);
      if (die >= allDice.size()) throw Failure(fmt::format("there are {} dice", allDice.size()));
      found[place] = find(allDice[die]->GetFaceInstanceOnSideIndex(std::stoi(place.substr(place.find('.') + 1))).get());
    }
    return found == expected ? "" : found.dump();
  };
}

const Expectation onSides("faces", OnSides(Describe));
const Expectation values("values", OnSides([](const DiceFaceInstance* face) -> Json {
                           return face ? face->FaceData().GetEffectiveCoinValue(face) : 0;
                         }));

}  // namespace

}  // namespace DiceGame::Scenarios
