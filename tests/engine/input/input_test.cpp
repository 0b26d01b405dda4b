/*
 * Feeds presses and releases by control name into the current Input, runs frames of a World and
 * compares what the actions tell with expected strings. Feeds wait until a frame runs, so a test
 * adds them first and runs the frame afterwards. A release that arrives in the same frame as its
 * press is told one frame later, so a quick press takes two frames to read "spc".
 */
#include "engine/input/input.h"

#include <gtest/gtest.h>

#include "engine/input/input_action.h"
#include "engine/objects/world.h"

namespace Engine {
namespace {

// Writes down what an action tells: "s" started, "p" performed, "c" canceled.
struct Listener : Living {
  explicit Listener(std::vector<std::string> bindings) : action(std::move(bindings)) {
    action.started.Subscribe(this, [this] { heard += 's'; });
    action.performed.Subscribe(this, [this] { heard += 'p'; });
    action.canceled.Subscribe(this, [this] { heard += 'c'; });
    action.Enable();
  }
  // Declared before action and so destroyed after it; an event raised while action goes would
  // still find the string alive.
  std::string heard;
  InputAction action;
};

class Player : public testing::Test {
 protected:
  void Press(std::string control) { input.Add({Feed::Kind::Press, std::move(control), {}}); }
  void Release(std::string control) { input.Add({Feed::Kind::Release, std::move(control), {}}); }
  void Frame() { world.RunFrame(1 / 60.0f); }

  World world;
  // Members are initialized in order of declaration, so world exists by the time the current Input
  // is asked for.
  Input& input = Input::Current();
};

TEST_F(Player, OnePressPerformsOnceHoweverOftenItIsReported) {
  Listener space({"<Keyboard>/space"});
  Press("<Keyboard>/space");
  Press("<Keyboard>/space");
  Release("<Keyboard>/space");
  EXPECT_EQ(space.heard, "") << "nothing happens outside the input phase";
  Frame();
  EXPECT_EQ(space.heard, "sp");
  EXPECT_TRUE(space.action.IsHeld()) << "a quick press lasts a whole frame";
  Frame();
  EXPECT_EQ(space.heard, "spc");
}

TEST_F(Player, ATapThatAlsoArrivesAsAClickCountsOnce) {
  // Both controls are bound to one action, so the second press finds it held already and starts
  // nothing new.
  Listener click({"<Mouse>/leftButton", "<Touchscreen>/primaryTouch/tap"});
  Press("<Mouse>/leftButton");
  Press("<Touchscreen>/primaryTouch/tap");
  Release("<Mouse>/leftButton");
  Release("<Touchscreen>/primaryTouch/tap");
  Frame();
  Frame();
  EXPECT_EQ(click.heard, "spc");
}

TEST_F(Player, EveryActionOnAKeyIsPerformedButEscapeGoesToTheLastUserAlone) {
  Listener layout({"<Keyboard>/x"}), restart({"<Keyboard>/x"});
  Press("<Keyboard>/x");
  Frame();
  EXPECT_EQ(layout.heard + restart.heard, "spsp");

  Listener pause({"<Keyboard>/escape"}), dialog({"<Keyboard>/escape"});
  // Disabling from within performed cancels the press at once, which puts the "c" right after the
  // "p".
  dialog.action.performed.Subscribe(&dialog, [&] { dialog.action.Disable(); });
  // Press 0 goes to the dialog, enabled last, which disables itself; press 1 then reaches pause,
  // and the dialog's text stays as it was.
  for (int press = 0; press < 2; ++press) {
    Press("<Keyboard>/escape");
    Release("<Keyboard>/escape");
    Frame();
    Frame();
    EXPECT_EQ(dialog.heard, "spc");
    EXPECT_EQ(pause.heard, press == 0 ? "" : "spc") << "the press that closed the dialog is used up";
  }
}

TEST_F(Player, WhatTheInterfaceTakesReachesNoAction) {
  Listener click({"<Mouse>/leftButton"});
  bool takes = true;
  input.SetInterface([&](const Feed&) { return takes; });
  // Round one is taken and hears nothing, so the loop goes on with takes false and hears "sp".
  // Before the release takes is true again, so the cancel has to come through although the
  // interface claims it.
  for (takes = true; click.heard.empty(); takes = false) {
    Press("<Mouse>/leftButton");
    Frame();
    EXPECT_EQ(click.heard, takes ? "" : "sp");
    takes = true;
    Release("<Mouse>/leftButton");
    Frame();
  }
  EXPECT_EQ(click.heard, "spc") << "a press that got through ends, even over the interface";
}

TEST_F(Player, ADisabledActionEndsItsPressAndHearsNoMore) {
  Listener hold({"<Keyboard>/x"});
  Press("<Keyboard>/x");
  Frame();
  hold.action.Disable();
  EXPECT_EQ(hold.heard, "spc");
  Release("<Keyboard>/x");
  Press("<Keyboard>/x");
  Frame();
  Frame();
  EXPECT_EQ(hold.heard, "spc");
}

}  // namespace
TEST(AltKey, KeepsAKeyFromTheGame) {
  World world;
  Input& input = Input::Current();
  InputAction action({"<Keyboard>/enter"});
  int performed = 0;
  action.performed.Subscribe(&input, [&] { ++performed; });
  action.Enable();
  // Round 0 holds left Alt while Enter goes down and expects nothing; round 1 presses Enter alone
  // and expects one performance.
  for (int expected : {0, 1}) {
    if (expected == 0) input.Add({Feed::Kind::Press, "<Keyboard>/leftAlt"});
    input.Add({Feed::Kind::Press, "<Keyboard>/enter"});
    world.RunFrame(0.01f);
    EXPECT_EQ(performed, expected);
    for (const char* key : {"<Keyboard>/enter", "<Keyboard>/leftAlt"}) input.Add({Feed::Kind::Release, key});
    world.RunFrame(0.01f);
  }
}

}  // namespace Engine
