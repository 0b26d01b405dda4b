#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/drawing/camera.h"
#include "engine/input/gamepad_reader.h"
#include "engine/input/input.h"
#include "engine/widgets/build.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/simple_controller_cursor.h"
#include "game/dice/dice_roll_system.h"
#include "game/run/impatience.h"
#include "game/run/turn_state.h"
#include "game/selection/dice_face_selection_system.h"
#include "tests/player/offers.h"
#include "tests/player/words.h"

namespace DiceGame::Scenarios {
namespace {

using namespace Engine;

// A gamepad that the system takes for a real one.
class VirtualPad {
 public:
  VirtualPad() {
    device = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX,
                                       SDL_CONTROLLER_BUTTON_MAX, 0);
    joystick = SDL_JoystickOpen(device);
  }
  ~VirtualPad() {
    SDL_JoystickClose(joystick);
    SDL_JoystickDetachVirtual(device);
  }
  void Tilt(Vec2 stick) {
    SDL_JoystickSetVirtualAxis(joystick, SDL_CONTROLLER_AXIS_LEFTX, static_cast<Sint16>(stick.x * 32767));
    SDL_JoystickSetVirtualAxis(joystick, SDL_CONTROLLER_AXIS_LEFTY, static_cast<Sint16>(-stick.y * 32767));
  }
  void PullOut() { SDL_JoystickDetachVirtual(device); }
  void Hold(bool isDown) { SDL_JoystickSetVirtualButton(joystick, SDL_CONTROLLER_BUTTON_A, isDown); }

 private:
  int device = -1;
  SDL_Joystick* joystick = nullptr;
};

class GamepadPlayer : public testing::Test {
 protected:
  GamepadPlayer() { player.World().Create("Cursor").Add<SimpleControllerCursor>(); }

  void Frame() {
    SDL_GameControllerUpdate();
    reader.Read(player.World().Service<Gamepad>());
    player.Frame();
  }

  void Steer(Vec2 place) {
    for (int frame = 0; frame < 600; ++frame) {
      const Vec2 way = place - Input::Current().PointerPosition();
      if (glm::length(way) < 3) break;
      pad.Tilt(way / std::max(20.0f, glm::length(way)));
      Frame();
    }
    pad.Tilt({0, 0});
    Frame();
  }

  void PressAt(Vec2 place) {
    Steer(place);
    for (const bool isDown : {true, false}) {
      pad.Hold(isDown);
      for (int frame = 0; frame < 3; ++frame) Frame();
    }
  }

  void MoveMouse(Vec2 place) {
    const Feed feed{.position = place};
    if (SimpleControllerCursor::Instance().Admits(feed)) Input::Current().Add(feed);
    Frame();
  }

  Vec2 PlaceSoon() {
    for (int frame = 0; frame < 3; ++frame) Frame();
    return Input::Current().PointerPosition();
  }

  // The control whose name ends so; waits until it is there.
  void Press(const std::string& name) {
    for (int frame = 0; frame < 1800; ++frame, Frame())
      for (const Offer& offer : Offers())
        if (offer.name.ends_with(name) && offer.canClick) return PressAt(offer.place);
    std::string offered;
    for (const Offer& offer : Offers()) offered += "\n" + offer.name;
    FAIL() << "there is no " << name << " but" << offered;
  }

  void WaitFor(GameState state) {
    for (int frame = 0; frame < 3600 && TurnState::Instance().GetCurrentState() != state; ++frame) Frame();
    ASSERT_EQ(TurnState::Instance().GetCurrentState(), state);
    // Until camera and controls have come to rest.
    for (int frame = 0; frame < 60; ++frame) Frame();
  }

  Player player;
  GamepadReader reader;
  VirtualPad pad;
};

TEST_F(GamepadPlayer, PlaysADebtWithShopAndPlacement) {
  player.Play(Json::parse(R"({ "dice": [{ "0": "Chip" }, { "0": "Chip" }, { "0": "Chip" }],
                               "steps": [{ "set": { "pips": 9, "offers": ["Leaf"] } }, { "roll": [0, 0, 0] }] })"));
  DiceInstanceData& die = *DiceRollSystem::Instance().GetAllDiceData().front();
  WaitFor(GameState::SelectingFace);
  const auto& selection = DiceFaceSelectionSystem::Instance();
  const int chosenBefore = selection.GetSelectedSideIndex(die);
  PressAt(Vec2(player.World().Find<Camera>()->WorldToScreen(die.GetObject().Position())));
  EXPECT_NE(selection.GetSelectedSideIndex(die), chosenBefore);
  Press("/Continue");
  WaitFor(GameState::ShopOpen);
  Press("/Price");
  Press("/Leave Shop");
  WaitFor(GameState::FacePlacement);
  Press("/Slot 0.3");
  EXPECT_TRUE(die.GetFaceInstanceOnSideIndex(3));
  Press("/Leave Shop");
  WaitFor(GameState::SelectingFace);
  Step::All().at("set")(player, {{"coins", 500}, {"rounds", 1}});
  Press("/Continue");
  WaitFor(GameState::TableUI);
  Press("/Next Round");
  WaitFor(GameState::SelectingFace);
}

TEST_F(GamepadPlayer, ASlowFrameDoesntThrowTheCursorAcrossTheScreen) {
  player.Play(Json::parse(R"({ "steps": [] })"));
  Steer({300, 300});
  pad.Tilt({1, 0});
  Frame();
  const float before = Input::Current().PointerPosition().x;
  player.World().RunFrame(0.8f);
  Frame();
  EXPECT_NEAR(Input::Current().PointerPosition().x, before + 100, 30);
}

TEST_F(GamepadPlayer, CrossesAnyScreenInTheSameTime) {
  player.Play(Json::parse(R"({ "steps": [] })"));
  for (const Vec2 screen : {Vec2(1280, 720), Vec2(1920, 1080), Vec2(3840, 2160)}) {
    Interface::Current().SetScreenSize(screen);
    Steer({0, 300});
    pad.Tilt({1, 0});
    int frames = 0;
    while (Input::Current().PointerPosition().x < screen.x && frames < 600) Frame(), ++frames;
    EXPECT_NEAR(frames, 115, 5) << screen.x;
  }
}

TEST_F(GamepadPlayer, TheOneThatWasTouchedLastPoints) {
  player.Play(Json::parse(R"({ "steps": [] })"));
  VirtualPad other;
  const auto way = [this](VirtualPad& tilted, Vec2 stick) {
    const Vec2 before = Input::Current().PointerPosition();
    tilted.Tilt(stick);
    for (int frame = 0; frame < 5; ++frame) Frame();
    return Input::Current().PointerPosition() - before;
  };
  Steer({600, 400});
  EXPECT_GT(way(other, {1, 0}).x, 10);
  // The other one lies under a book now.
  EXPECT_GT(way(pad, {0, 1}).y, 10);
  way(other, {0, 0});
  EXPECT_LT(way(other, {0, -1}).y, -10);
  other.PullOut();
  EXPECT_GT(way(pad, {0, 1}).y, 10);
}

TEST_F(GamepadPlayer, BeginsInTheMiddleOfAnyScreenUntilTheMouseHasMoved) {
  player.Play(Json::parse(R"({ "steps": [] })"));
  Interface::Current().SetScreenSize({3840, 2160});
  // It lies somewhere when the game starts.
  MoveMouse({640, 360});
  pad.Hold(true);
  EXPECT_EQ(PlaceSoon(), Vec2(1920, 1080));
  pad.Hold(false);
  MoveMouse({700, 360});
  EXPECT_EQ(PlaceSoon(), Vec2(700, 360));
  pad.Hold(true);
  EXPECT_EQ(PlaceSoon(), Vec2(700, 360));
}

TEST_F(GamepadPlayer, AWornStickThatNobodyHoldsLeavesThePointerToTheMouse) {
  player.Play(Json::parse(R"({ "steps": [] })"));
  pad.Tilt({0.2f, -0.2f});
  MoveMouse({300, 300});
  MoveMouse({600, 400});
  EXPECT_EQ(PlaceSoon(), Vec2(600, 400));
  EXPECT_FALSE(SimpleControllerCursor::Instance().IsUsingGamepad());
}

TEST_F(GamepadPlayer, OneThatComesBackGoesOnWhereItWasUnlessTheMouseHasMoved) {
  player.Play(Json::parse(R"({ "steps": [] })"));
  const Vec2 mouse(300, 300);
  MoveMouse(mouse - Vec2(100));
  MoveMouse(mouse);
  Steer({900, 500});
  const Vec2 before = PlaceSoon();
  pad.PullOut();
  EXPECT_EQ(PlaceSoon(), mouse) << "what it pointed at is still explained";
  // The table shakes.
  MoveMouse(mouse + Vec2(1));
  VirtualPad again;
  EXPECT_EQ(PlaceSoon(), before);
  again.PullOut();
  MoveMouse({400, 300});
  VirtualPad onceMore;
  onceMore.Hold(true);
  EXPECT_EQ(PlaceSoon(), Vec2(400, 300));
}

TEST_F(GamepadPlayer, OneThatIsPulledOutPressesNothing) {
  player.Play(Json::parse(R"({ "steps": [] })"));
  Canvas& canvas = AddCanvas("Above all", 1000);
  int clicks = 0;
  AddWidget<Button>(canvas, "Everywhere", Place::Fill()).OnClick.Subscribe(&canvas, [&clicks] { ++clicks; });
  PressAt({600, 400});
  ASSERT_EQ(clicks, 1);
  // Another one may still be there.
  VirtualPad other;
  for (VirtualPad* pulled : {&other, &pad}) {
    pulled->Hold(true);
    PlaceSoon();
    EXPECT_TRUE(Input::Current().IsClicking());
    pulled->PullOut();
    PlaceSoon();
    EXPECT_FALSE(Input::Current().IsClicking());
  }
  EXPECT_EQ(clicks, 1);
}

TEST_F(GamepadPlayer, HurriesWhatThereIsOnlyToWatch) {
  player.Play(Json::parse(R"({ "dice": [{ "0": "Chip" }, { "0": "Chip" }], "steps": [{ "roll": [0, 0] }] })"));
  WaitFor(GameState::SelectingFace);
  Press("/Continue");
  int clicks = 0;
  Impatience::Instance().OnClick.Subscribe(&Impatience::Instance(), [&clicks] { ++clicks; });
  PressAt(Input::Current().PointerPosition() + Vec2(-500, 200));
  EXPECT_EQ(clicks, 1);
}

}  // namespace
}  // namespace DiceGame::Scenarios
