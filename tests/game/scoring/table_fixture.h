/*
 * Sets up a run in which a test can put chosen faces on dice and score them without rolling. Face
 * or FaceWithEffect makes a face, Place or PlaceLast puts it on a die, and ScoreRoll or PlayTurn
 * carries the landed faces through the scoring systems. TestEffect answers with whatever its
 * fields hold at the moment it is asked, so a test may still change them after placing the face.
 */
#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <memory>

#include "engine/objects/world.h"
#include "game/faces/dice_face_effect.h"
#include "game/faces/face_application_system.h"
#include "game/faces/face_charged_state_manager.h"
#include "game/run/rotation_tracker.h"
#include "game/run/score_system.h"
#include "game/scoring/effect_processor.h"
#include "game/scoring/face_evolution_system.h"
#include "game/scoring/landed_faces.h"
#include "game/scoring/score_preview_system.h"
#include "game/scoring/sequential_effect_processor.h"
#include "tests/game/run/test_run.h"

namespace DiceGame {

// An effect that does what the test tells it.
struct TestEffect : DiceFaceEffect {
  int coins = 0;
  float multiplier = 0;
  int passiveCoins = 0;
  int priority = 0;
  bool breaks = false;
  // Left empty, the face stays as it is: GetTransformation then returns null.
  std::function<const DiceFaceData*(const DiceFaceInstance&)> transformation;
  // Told start, landed, missed, end or removed, and the face instance it concerns, which it may
  // change.
  std::function<void(const char* moment, DiceFaceInstance&)> onMoment;

  // Builds on the effective value, not on the bare coinValue: a face worth 1 with a permanent
  // bonus of 4 gives 5 even when coins is 0.
  int CalculatePoints(const DiceRollResult& result, RollResults) const override {
    return GetEffectiveCoinValue(result) + coins;
  }
  float CalculateMultiplierBonus(const DiceRollResult&, RollResults) const override { return multiplier; }
  int GetPassiveBonus(const DiceFaceInstance&, const PassiveRoll&) const override { return passiveCoins; }
  int GetProcessingPriority() const override { return priority; }
  bool ShouldDestroy(const DiceFaceInstance&) const override { return breaks; }
  const DiceFaceData* GetTransformation(const DiceFaceInstance& face) const override {
    return transformation ? transformation(face) : nullptr;
  }
  void OnTurnStart(DiceFaceInstance& face) const override { Tell("start", face); }
  void OnLanded(DiceFaceInstance& face, const DiceRollResult&, RollResults) const override { Tell("landed", face); }
  void OnNotLanded(DiceFaceInstance& face) const override { Tell("missed", face); }
  void OnTurnEnd(DiceFaceInstance& face) const override { Tell("end", face); }
  void OnRemoved(DiceFaceInstance& face, DiceInstanceData&, int) const override { Tell("removed", face); }
  void Tell(const char* moment, DiceFaceInstance& face) const {
    if (onMoment) onMoment(moment, face);
  }
};

// A run whose dice lie with side 0 up, to be scored by the test.
struct TableFixture : testing::Test {
  // Declared first, because members are set up in this order and the run must exist before the
  // instances below are looked up.
  Engine::World world;
  TestTurn& turn = AddTestRun(world);
  FaceApplicationSystem& placing = FaceApplicationSystem::Instance();
  RotationTracker& rotations = RotationTracker::Instance();
  ScoreSystem& score = ScoreSystem::Instance();
  FaceChargedStateManager& charges = FaceChargedStateManager::Instance();
  EffectProcessor& effects = EffectProcessor::Instance();
  FaceEvolutionSystem& evolution = FaceEvolutionSystem::Instance();
  SequentialEffectProcessor& processor = SequentialEffectProcessor::Instance();
  // Holds the faces by pointer, so references handed out by Face stay valid while more are added.
  std::vector<std::unique_ptr<DiceFaceData>> faces;

  template <class T>
  T& Add() {
    return world.Create("added").Add<T>();
  }
  DiceInstanceData& AddDie() {
    DiceInstanceData& die = world.Create("die").Add<DiceInstanceData>();
    placing.RegisterDice(die);
    return die;
  }

  DiceFaceData& Face(std::string id, int coins) {
    DiceFaceData& face = *faces.emplace_back(std::make_unique<DiceFaceData>());
    face.faceID = face.title = std::move(id);
    face.coinValue = coins;
    face.canBeGold = true;
    return face;
  }
  TestEffect& FaceWithEffect(std::string id, int coins) {
    auto effect = std::make_unique<TestEffect>();
    // Taken before the pointer is moved away; the object itself stays where it is, so the
    // reference remains good.
    TestEffect& added = *effect;
    Face(std::move(id), coins).effectData = std::move(effect);
    return added;
  }
  // Onto side 0 of a new die, unless told otherwise.
  FaceInstancePtr Place(const DiceFaceData& face, bool isGold = false) { return Place(face, AddDie(), 0, isGold); }
  FaceInstancePtr Place(const DiceFaceData& face, DiceInstanceData& die, int side, bool isGold = false) {
    placing.ApplyFaceToDice(face, die, side, isGold);
    return die.GetFaceInstanceOnSideIndex(side);
  }
  // Takes the face made last, by Face or FaceWithEffect; there must be one.
  FaceInstancePtr PlaceLast() { return Place(*faces.back()); }

  // Seconds that the scoring took.
  float ScoreRoll() {
    const double start = world.GameClock().now;
    // Frames of 0.01 s follow until the processor is done; an empty roll needs none.
    processor.ProcessEffectsSequentially(CollectLandedFaces());
    while (processor.IsProcessing()) world.RunFrame(0.01f);
    return static_cast<float>(world.GameClock().now - start);
  }
  // The evolution reads the results that the scoring has just left, so the order can't be turned
  // round.
  void PlayTurn() {
    ScoreRoll();
    evolution.ProcessEffectsWithResults(processor.GetResults());
  }
};

}  // namespace DiceGame
