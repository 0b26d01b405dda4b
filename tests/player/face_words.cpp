#include "engine/drawing/camera.h"
#include "engine/input/input.h"
#include "game/dice/dice_roll_system.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/face_application_system.h"
#include "game/flow/game_initializer.h"
#include "game/selection/dice_pointer.h"
#include "tests/player/faces.h"
#include "tests/player/words.h"

// The faces on the dice.
namespace DiceGame::Scenarios {

FaceInstancePtr MakeFace(const Json& face) {
  const std::string name = face.is_string() ? face : face.at("face");
  const DiceFaceData* data = DiceFaceDatabase::Instance().GetFaceByID(name);
  if (!data) throw Failure(fmt::format("there is no face {}", name));
  auto instance = std::make_shared<DiceFaceInstance>(*data);
  instance->SetGold(face.is_object() && face.value("gold", false));
  return instance;
}

namespace {

DiceInstanceData& Die(size_t index) {
  const auto dice = DiceRollSystem::Instance().GetAllDiceData();
  if (index >= dice.size()) throw Failure(fmt::format("there are {} dice", dice.size()));
  return *dice[index];
}

// "0.2" is die 0, side 2.
size_t DieIn(const std::string& place) { return std::stoul(place); }
int SideIn(const std::string& place) { return std::stoi(place.substr(place.find('.') + 1)); }
FaceInstancePtr FaceAt(const std::string& place) { return Die(DieIn(place)).GetFaceInstanceOnSideIndex(SideIn(place)); }

const Setup faces("faces", [](Player&, const Json& definitions) {
  const auto faults = DiceFaceDatabase::Instance().LoadShippedWith(definitions);
  if (!faults.empty()) throw Failure(faults[0]);
});

const Setup dice("dice", [](Player& player, const Json& sidesOfDice) {
  static const Engine::Living always;
  player.World().OnSceneLoaded.Subscribe(&always, [sidesOfDice](const std::string&) {
    auto* start = Engine::World::Current().Find<GameInitializer>();
    if (!start) return;
    start->dealsStartingFaces = false;
    DiceRollSystem::Instance().numberOfDice = static_cast<int>(sidesOfDice.size());
    DiceRollSystem::Instance().InitializeDice();
    for (size_t i = 0; i < sidesOfDice.size(); ++i)
      for (const auto& [side, face] : sidesOfDice[i].items())
        FaceApplicationSystem::Instance().ApplyFaceInstanceToDice(MakeFace(face), Die(i), std::stoi(side));
  });
});

// Moves the mouse over a side, or with null away from the dice.
const Step point("point", [](Player& player, const Json& place) -> std::string {
  DiceSide meant;
  Engine::Vec2 screen(0);
  if (place.is_string()) {
    meant = {&Die(DieIn(place)), SideIn(place)};
    const Engine::Vec3 side = meant.dice->GetObject().PointToWorld(0.5f * meant.dice->GetSideVector(meant.sideIndex));
    screen = Engine::Vec2(player.World().Find<Engine::Camera>()->WorldToScreen(side));
  }
  Engine::Input::Current().Add({Engine::Feed::Kind::Move, "", screen});
  player.Frame();
  return DicePointer::Instance().GetPointed() == meant ? "" : "the side can't be pointed at";
});

// Compares what lies on each side that the scenario names.
Expectation::Function EqualsAtSides(std::function<Json(const FaceInstancePtr&)> describe) {
  return [describe = std::move(describe)](Player&, const Json& expected) {
    Json found;
    for (const auto& [place, value] : expected.items()) found[place] = describe(FaceAt(place));
    return found == expected ? "" : found.dump();
  };
}

const Expectation facesNow("faces", EqualsAtSides([](const FaceInstancePtr& face) -> Json {
                             if (!face) return "";
                             const std::string& id = face->FaceData().GetFaceID();
                             return face->IsGold() ? Json{{"face", id}, {"gold", true}} : Json(id);
                           }));
const Expectation values("values", EqualsAtSides([](const FaceInstancePtr& face) -> Json {
                           return face ? face->FaceData().GetEffectiveCoinValue(face.get()) : 0;
                         }));

}  // namespace

}  // namespace DiceGame::Scenarios
