/*
 * Pins down the order in which a World calls its components, and how scenes, parents, events and
 * clocks behave around those calls. Components write lines into the shared list calls, and Frame
 * runs one frame, hands the lines over and leaves the list empty. Outside a scene, creation and
 * activation are told before Create or Add returns; the objects of a scene hear them in the frame
 * that builds it. An expected list therefore holds what was told since the list was last emptied.
 */
#include "engine/objects/world.h"

#include <gmock/gmock.h>

#include "engine/objects/single.h"

using namespace Engine;

namespace {

std::vector<std::string> calls;

struct Witness : Component {
  void Created() override { Say("created"); }
  void Activated() override { Say("activated"); }
  void Started() override { Say("started"); }
  void Frame() override { Say("frame"); }
  void Deactivated() override { Say("deactivated"); }
  void Destroyed() override { Say("destroyed"); }
  void Say(const std::string& what) { calls.push_back(GetObject().name + " " + what); }
};

struct Maker : Component {
  Ref<Object> made;
  void Created() override {
    // The child's own lines come before "made", which shows that it is complete even when created
    // inside another component's callback.
    made = &World::Current().Create("child", nullptr, [](Object& object) { object.Add<Witness>(); });
    calls.push_back("made");
  }
};

// Moves an object to a new parent from within its own destruction, which the scene test brings
// about in the midst of a change.
struct Heir : Component {
  void Destroyed() override { inherited->SetParent(heir.Get()); }
  Ref<Object> inherited, heir;
};

struct Boss : Single<Boss> {
  void Created() override { calls.push_back("boss created"); }
  void Activated() override { calls.push_back("boss activated"); }
};

struct WorldTest : testing::Test {
  World world;
  // The list is global, so lines left by an earlier test would otherwise show up in this one.
  WorldTest() { calls.clear(); }
  std::vector<std::string> Frame() {
    world.RunFrame(1 / 60.0f);
    return std::exchange(calls, {});
  }
};

using Calls = std::vector<std::string>;

TEST_F(WorldTest, AllObjectsOfASceneExistBeforeTheFirstCallback) {
  world.AddScene("Room", [this] {
    world.Create("a").Add<Witness>();
    // Switched off while the scene is being built, so b is told of its creation and destruction
    // but of no activation or deactivation.
    world.Create("b", nullptr, [](Object& object) { object.Add<Witness>(); }).SetActive(false);
  });
  world.LoadScene("Room");
  EXPECT_EQ(Frame(), (Calls{"a created", "b created", "a activated"}));
  // Started waits for the frame after the activation and comes just before the first Frame.
  EXPECT_EQ(Frame(), (Calls{"a started", "a frame"}));
  world.LoadScene("Room");
  // The old scene still gets its frame, then its objects go in reverse order, b before a, and the
  // new ones are created after that.
  EXPECT_EQ(Frame(),
            (Calls{"a frame", "b destroyed", "a deactivated", "a destroyed", "a created", "b created", "a activated"}));
}

TEST_F(WorldTest, AnObjectMadeWhileTheGameRunsIsReadyWhenTheCallReturns) {
  world.Create("maker").Add<Maker>();
  EXPECT_EQ(std::exchange(calls, {}), (Calls{"child created", "child activated", "made"}));
}

TEST_F(WorldTest, DestroyingCountsAtOnceAndCallbacksFollow) {
  Object& parent = world.Create("parent");
  Object& child = world.Create("child", &parent);
  Ref<Witness> witness = &child.Add<Witness>();
  // Drops the lines of the witness's creation, so that what follows comes from the destruction
  // alone.
  calls.clear();
  parent.Destroy();
  // The reference reads as empty and Find gives null at once, although Deactivated and Destroyed
  // are told in the next frame. Code must not take an empty reference as a sign that those
  // callbacks have run.
  EXPECT_FALSE(witness);
  EXPECT_EQ(world.Find<Witness>(), nullptr);
  EXPECT_TRUE(calls.empty());
  EXPECT_EQ(Frame(), (Calls{"child deactivated", "child destroyed"}));
}

TEST_F(WorldTest, TheFirstOfASystemStaysAndALaterOneDestroysItself) {
  Boss& first = world.Create("first").Add<Boss>();
  Ref<Object> second = &world.Create("second", nullptr, [](Object& object) { object.Add<Boss>(); });
  EXPECT_EQ(&Boss::Instance(), &first);
  // The later Boss ends itself while it is being created, so its object is gone when Create
  // returns and its own callbacks add no lines.
  EXPECT_FALSE(second);
  EXPECT_THAT(Log::Take().back().text, testing::AllOf(testing::StartsWith("[Boss]"), testing::HasSubstr("\"second\"")));
  EXPECT_EQ(calls, (Calls{"boss created", "boss activated"}));
  first.GetObject().Destroy();
  EXPECT_EQ(Boss::Find(), nullptr);
  EXPECT_THAT([] { Boss::Instance(); }, testing::ThrowsMessage<std::logic_error>("There is no Boss"));
}

TEST_F(WorldTest, ASubscriptionMadeWhileActiveEndsWithTheDeactivation) {
  struct Listener : Component {
    Event<>& bell;
    explicit Listener(Event<>& bell) : bell(bell) {}
    void Activated() override {
      bell.SubscribeWhileActive(this, [] { calls.push_back("heard"); });
    }
  };
  Event<> bell;
  Object& object = world.Create("listener");
  object.Add<Listener>(bell);
  // The first raise is heard, then the object is switched off; the second falls silent, then it is
  // switched on. With the last raise that makes two lines, and a subscription that outlived the
  // deactivation would add more.
  for (bool isActive : {false, true}) {
    bell.Raise();
    object.SetActive(isActive);
  }
  bell.Raise();
  EXPECT_EQ(calls, (Calls{"heard", "heard"}));
}

TEST_F(WorldTest, SurvivorsAndWhatWasBelowThemOutliveAChangeOfScene) {
  world.AddScene("Room", [] {});
  Ref<Object> survivor = &world.Create("survivor");
  survivor->Survive();
  Ref<Object> child = &world.Create("child", survivor.Get());
  Ref<Object> taken = &world.Create("taken", survivor.Get());
  Ref<Object> plain = &world.Create("plain");
  Ref<Object> given = &world.Create("given");
  // Made after given, and objects go in reverse order, so giver's Destroyed can move given below
  // the survivor before its own turn comes.
  Heir& giver = world.Create("giver").Add<Heir>();
  giver.inherited = given;
  giver.heir = survivor;
  // Leaving the survivor doesn't undo the protection: taken stays through the change although it
  // has no parent by then.
  taken->SetParent(nullptr);
  world.LoadScene("Room");
  Frame();
  EXPECT_TRUE(survivor && child && taken && given);
  EXPECT_FALSE(plain);
}

TEST_F(WorldTest, ComponentsFindEachOtherBeforeTheyAreCreated) {
  struct Seeker : Component {
    void Created() override {
      for (auto* witness : World::Current().FindAll<Witness>()) calls.push_back("found " + witness->GetObject().name);
    }
  };
  world.AddScene("Room", [this] {
    world.Create("seeker").Add<Seeker>();
    world.Create("off").Add<Witness>().GetObject().SetActive(false);
    world.Create("disabled").Add<Witness>().SetEnabled(false);
    world.Create("a").Add<Witness>();
  });
  world.LoadScene("Room");
  // The seeker comes first and looks before a has had its Created. The objects switched off or
  // disabled stand before a in the scene, so one of them would be at the front if FindAll returned
  // them.
  EXPECT_EQ(Frame().front(), "found a");
}

TEST_F(WorldTest, WhatIsPutBelowADestroyedObjectEndsWithIt) {
  Object& parent = world.Create("parent");
  Ref<Object> moved = &world.Create("moved");
  parent.Destroy();
  moved->SetParent(&parent);
  Ref<Object> made = &world.Create("made", &parent, [](Object& object) { object.Add<Witness>(); });
  // The parent counts as destroyed already, so both references are empty at once, and the witness
  // on made tells nothing, not even its creation.
  EXPECT_FALSE(moved || made);
  EXPECT_EQ(Frame(), Calls{});
}

TEST_F(WorldTest, AnObjectThatCannotBeBuiltLeavesNothingBehind) {
  auto fails = [](Object& object) {
    object.Add<Witness>();
    throw std::runtime_error("on purpose");
  };
  // The exception reaches the caller, and the Witness added before the throw stays silent even
  // when the next object is made.
  EXPECT_THROW(world.Create("faulty", nullptr, fails), std::runtime_error);
  world.Create("next", nullptr, [](Object& object) { object.Add<Witness>(); });
  EXPECT_EQ(calls, (Calls{"next created", "next activated"}));
}

TEST_F(WorldTest, QuittingIsToldOnceAndBuildsNoFurtherScene) {
  Living listener;
  world.OnQuitting.Subscribe(&listener, [] { calls.push_back("quitting"); });
  world.AddScene("Room", [] { calls.push_back("built"); });
  world.LoadScene("Room");
  world.Quit();
  world.Quit();
  // The scene was asked for before quitting, yet this frame doesn't build it; two calls of Quit
  // give one line.
  EXPECT_EQ(Frame(), Calls{"quitting"});
}

TEST_F(WorldTest, AParentsChangeKeepsPlaceAndSizeInTheWorld) {
  Object& parent = world.Create("parent");
  parent.SetPose({1, 2, 3}, FromEuler({0, 90, 0}));
  parent.SetLocalScale({2, 2, 2});
  Object& thing = world.Create("thing");
  thing.SetPose({5, 5, 5}, FromEuler({30, 0, 0}));
  thing.SetParent(&parent);
  EXPECT_LT(glm::distance(thing.Position(), Vec3(5)), 0.0001f);
  // The parent's scale is 2, so the child's local scale has to become one half for its size in the
  // world to stay 1.
  EXPECT_EQ(thing.Scale(), Vec3(1));
  EXPECT_LT(AngleBetween(thing.Rotation(), FromEuler({30, 0, 0})), 0.1f);
  EXPECT_LT(glm::distance(Vec3(thing.ToWorld() * Vec4(1, 0, 0, 1)), thing.PointToWorld({1, 0, 0})), 0.0001f);
}

TEST_F(WorldTest, GameTimeTakesAtMostATenthOfASecondAFrameAndStandsStillAtScaleZero) {
  world.RunFrame(3);
  // Of a frame of 3 seconds the game clock takes 0.1, while the real clock takes it all.
  EXPECT_FLOAT_EQ(world.GameClock().delta, 0.1f);
  EXPECT_FLOAT_EQ(world.RealClock().delta, 3);
  world.SetTimeScale(0);
  world.RunFrame(3);
  EXPECT_EQ(world.GameClock().delta, 0);
}

TEST_F(WorldTest, AnEventCallsThoseWhoWereSubscribedWhenItWasRaised) {
  Event<int> event;
  Living early, late;
  std::string heard;
  event.Subscribe(&early, [&](int value) {
    heard += "a" + std::to_string(value);
    // Replaces late's handler during the raise. Raise(0) still calls the handler that was there
    // when it began, giving "a0b"; Raise(1) calls the replacement made in the first round, giving
    // "a1c", and not the one it has just added.
    event.Unsubscribe(&late);
    event.Subscribe(&late, [&](int) { heard += "c"; });
    if (value == 0) throw std::runtime_error("failed on purpose");
  });
  event.Subscribe(&late, [&](int) { heard += "b"; });
  event.Raise(0);
  EXPECT_EQ(heard, "a0b");
  // The exception from early went to the log as one line and didn't keep late from being called.
  EXPECT_EQ(Log::Take().size(), 1u);
  event.Raise(1);
  EXPECT_EQ(heard, "a0ba1c");
}

}  // namespace
