/*
 * Lays out dice in front of a camera and plays the player's mouse on them. PointAt, Press and
 * Release put one event into the input and run a frame, so the selection has answered when they
 * return; Click is the three in a row. Wait lets game time pass, such as between two clicks.
 */
#pragma once

#include "engine/input/input.h"
#include "game/run/rotation_tracker.h"
#include "game/selection/dice_face_selection_system.h"
#include "tests/game/dice/dice_table.h"

namespace DiceGame {

inline constexpr int UpSide = 0, LeftSide = 2, FrontSide = 5;

// Three dice in a row with side 0 up and side 5 towards the player, a camera above them, and faces to be chosen.
struct ChoosingTable : DiceTable {
  DiceFaceSelectionSystem& selection = DiceFaceSelectionSystem::Instance();
  Engine::Camera& camera = world.Create("Camera").Add<Engine::Camera>();
  std::vector<DiceInstanceData*> laid;

  ChoosingTable() {
    camera.GetObject().SetPose({0, 6, -8}, Engine::LookAlong({0, -6, 8}));
    dice->ShowAllDice();
    laid = dice->GetAllDiceData();
    for (size_t i = 0; i < laid.size(); ++i)
      laid[i]->GetObject().SetPose({3 * (static_cast<float>(i) - 1), 0.5f, 0}, Engine::NoRotation);
    // Only now, because enabling takes the sides that lie up as the first choice.
    selection.EnableSelection(true);
  }

  void Wait(float seconds) { DiceTable::Run(seconds); }
  void Frame() { world.RunFrame(1 / 60.0f); }
  void PointAt(int die, int side) {
    // Half a unit along the side's vector is the middle of that side, as the dice are 1 wide.
    Engine::Vec3 middle = laid[die]->GetObject().PointToWorld(0.5f * laid[die]->GetSideVector(side));
    Engine::Input::Current().Add({Engine::Feed::Kind::Move, "", Engine::Vec2(camera.WorldToScreen(middle))});
    Frame();
  }
  void Press() { Send(Engine::Feed::Kind::Press), Frame(); }
  void Release() { Send(Engine::Feed::Kind::Release), Frame(); }
  void Click(int die, int side) { PointAt(die, side), Press(), Release(); }

  std::vector<int> Chosen() const {
    std::vector<int> sides;
    for (DiceInstanceData* die : laid) sides.push_back(selection.GetSelectedSideIndex(*die));
    return sides;
  }

  static void Send(Engine::Feed::Kind kind) {
    Engine::Input& input = Engine::Input::Current();
    // Sent where the pointer already is, so it hits what PointAt last aimed at.
    input.Add({kind, "<Mouse>/leftButton", input.PointerPosition()});
  }
};

}  // namespace DiceGame
