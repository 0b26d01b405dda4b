/*
 * Drives the dice from the throw to the results. A roll shows and frees the dice, throws the
 * chosen ones, and hands over to a routine that waits until none rolls or is being read, has their
 * places corrected, freezes them, lets them show their sides in turn and then raises the results.
 * The handle roll is running for just that long, and new rolls are refused meanwhile. Between
 * rolls a single die can roll in with a routine of its own, which gives up as soon as a roll
 * starts. The order of activeDice is kept throughout.
 */
#include "game/dice/dice_roll_system.h"

#include "engine/base/random.h"
#include "engine/physics/physics.h"
#include "engine/time/motion.h"
#include "game/dice/dice_animation_controller.h"
#include "game/dice/dice_face_renderer.h"
#include "game/dice/dice_landing_zone_manager.h"
#include "game/dice/dice_pool.h"
#include "game/dice/dice_result_reader.h"
#include "game/dice/dice_reveal_system.h"
#include "game/faces/face_application_system.h"
#include "game/presentation/sound_manager.h"

namespace DiceGame {

using namespace Engine;

namespace {

bool IsRolling(DiceController& die) { return die.IsRolling(); }
bool IsBeingRead(DiceController& die) { return die.Get<DiceRevealSystem>()->IsRevealing(); }
bool IsBeingShown(DiceController& die) { return die.Get<DiceRevealSystem>()->IsRevealAnimationPlaying(); }

}  // namespace

void DiceRollSystem::InitializeDice() {
  ClearDice();
  // The count is copied first, as AddWaitingDice writes numberOfDice anew with each die: for 3 it
  // is 1 after the first, and a loop that compared with it would end there.
  for (int missing = numberOfDice; missing > 0; --missing) AddWaitingDice();
}

void DiceRollSystem::AddWaitingDice() {
  // It stays off until ShowAllDice switches it on, at the latest with the next throw; until then
  // FindRoom passes over it.
  MakeDice().GetObject().SetActive(false);
  numberOfDice = static_cast<int>(activeDice.size());
}

DiceController& DiceRollSystem::MakeDice() {
  int number = static_cast<int>(activeDice.size()) + 1;
  Object& object = DicePool::Instance().Get();
  object.name = fmt::format("Dice_{}", number);
  DiceController& die = *object.Get<DiceController>();
  DiceInstanceData& data = *object.Get<DiceInstanceData>();
  data.SetDiceId(number);
  die.OnDiceSettled.Subscribe(this, &DiceRollSystem::HandleSettled);
  DiceLandingZoneManager::Instance().RegisterDice(die);
  FaceApplicationSystem::Instance().RegisterDice(data);
  object.GetInChildren<DiceFaceRenderer>()->SetLook(look);
  activeDice.push_back(&die);
  return die;
}

void DiceRollSystem::ClearDice() {
  // The routine goes over the dice, so it must end before they are given back; this also makes way
  // for a new roll.
  roll.Stop();
  expected.clear();
  for (DiceController* die : std::exchange(activeDice, {})) {
    DiceInstanceData& data = *die->Get<DiceInstanceData>();
    auto& faces = FaceApplicationSystem::Instance();
    faces.ClearDice(data);
    faces.UnregisterDice(data);
    DiceLandingZoneManager::Instance().UnregisterDice(*die);
    die->OnDiceSettled.Unsubscribe(this);
    DicePool::Instance().Return(die->GetObject());
  }
}

// The scene ends, and the systems that knew the dice have ended with it. When the program ends, so has the pool.
void DiceRollSystem::Destroyed() {
  if (auto* pool = DicePool::Find())
    for (DiceController* die : activeDice) pool->Return(die->GetObject());
}

std::vector<DiceInstanceData*> DiceRollSystem::GetAllDiceData() const {
  std::vector<DiceInstanceData*> data;
  for (DiceController* die : activeDice) data.push_back(die->Get<DiceInstanceData>());
  return data;
}

void DiceRollSystem::HideAllDice() {
  for (DiceController* die : activeDice) {
    if (!die->GetObject().IsActive()) continue;
    die->Get<DiceAnimationController>()->PlayScale({{Vec3(0), hideDuration, Ease::InCubic}}, [hidden = Ref(die)] {
      if (hidden) hidden->GetObject().SetActive(false);
    });
  }
}

void DiceRollSystem::ShowAllDice() {
  for (DiceController* die : activeDice) {
    // A shrinking begun by HideAllDice must stop first, or its end would switch the die off again.
    die->Get<DiceAnimationController>()->KillAnimation();
    die->GetObject().SetActive(true);
  }
}

DiceInstanceData* DiceRollSystem::AddNewDice() {
  DiceController& added = MakeDice();
  numberOfDice = static_cast<int>(activeDice.size());
  RollIn(added);
  return added.Get<DiceInstanceData>();
}

void DiceRollSystem::RollIn(DiceController& die) {
  // Kept in expected, so that the next newcomer can leave this place free while the die is still
  // on its way.
  const Vec3 place = expected[&die] = FindRoom(die);
  // From the side on which nothing lies in its way.
  const float side = place.x < 0 ? -1 : 1;
  Random& chance = ShowRandom();
  // The turn about z has the sign of side, so that the die tumbles the way it flies: for a place
  // at x = 1.6 it starts at x = 9.6 and is thrown towards smaller x.
  const Vec3 tumble(chance.Range(-0.4f, 0.4f), chance.Range(-0.4f, 0.4f), side);
  die.ThrowDice(place + Vec3(8 * side, 5, 0), chance.Rotation(), 0.6f * baseThrowForce * Vec3(-side, 0, 0),
                0.2f * baseTorqueForce * tumble);
  StartRoutine(this, Accompany(&die, place));
}

// Until it lies there, or the player is quicker and takes it with him.
Routine DiceRollSystem::Accompany(Ref<DiceController> newcomer, Vec3 place) {
  // Asked anew after every step, as the die may be gone, hidden or part of a roll by then.
  const auto isAlone = [&] { return newcomer && newcomer->IsActive() && AreAllDiceSettled(); };
  while (isAlone() && (newcomer->IsRolling() || IsBeingRead(*newcomer))) {
    if (newcomer->IsRolling()) Lead(*newcomer, place);
    co_await NextStep();
  }
  // A kinematic die has been set in a row or taken to the shop meanwhile, and must keep that
  // place.
  if (isAlone() && !newcomer->GetBody().IsKinematic()) DiceLandingZoneManager::Instance().CorrectNewcomer(*newcomer);
}

// A lucky hand: by itself, a die that tumbles comes to rest anywhere within three of its widths.
void DiceRollSystem::Lead(const DiceController& newcomer, Vec3 place) {
  Body& body = newcomer.GetBody();
  // Once it is slow, it would glide.
  if (glm::length(body.Velocity()) < 1) return;
  // The speed wanted falls with the distance: 2 away from the place it is 8. A die that does 5
  // lacks 3 and gets a push of 0.9 in this step. Height is left out, so that it falls and bounces
  // by itself.
  const Vec3 lacking = 4.0f * (place - newcomer.GetObject().Position()) - body.Velocity();
  body.Push(0.3f * Vec3(lacking.x, 0, lacking.z));
}

// The first place in the row where it touches no other die, or the one with the most room.
Vec3 DiceRollSystem::FindRoom(const DiceController& newcomer) const {
  // Below the cards of the table screen.
  constexpr float Row = -3;
  constexpr float Enough = 1.6f;
  // Room beyond Enough doesn't count, so all places with enough are equal and max takes the first
  // of them. With one die lying at x = 0 in the row, 0 has no room, and 1.6 wins over -1.6.
  const auto room = [&](float x) {
    float nearest = Enough;
    for (const DiceController* die : activeDice) {
      if (die == &newcomer || !die->IsActive()) continue;
      const auto coming = expected.find(die);
      // Entries in expected outlive the arrival, so they count only while the die rolls;
      // afterwards it is taken where it lies.
      const Vec3 taken = die->IsRolling() && coming != expected.end() ? coming->second : die->GetObject().Position();
      nearest = std::min(nearest, glm::distance(Vec3(x, 0.5f, Row), taken));
    }
    return nearest;
  };
  return {std::ranges::max({0.0f, 1.6f, -1.6f, 3.2f, 0.8f, -0.8f, 2.4f}, {}, room), 0.5f, Row};
}

bool DiceRollSystem::RollAllDice() {
  if (!AreAllDiceSettled()) return false;
  if (activeDice.empty()) InitializeDice();
  if (activeDice.empty()) return false;
  Throw(activeDice);
  return true;
}

bool DiceRollSystem::RollSelectedDice(const std::vector<DiceInstanceData*>& diceToReroll) {
  // Going through activeDice keeps the table's order, throws a die only once if it is named twice,
  // and passes over data that belongs to no die here.
  std::vector<DiceController*> thrown;
  for (DiceController* die : activeDice)
    if (std::find(diceToReroll.begin(), diceToReroll.end(), die->Get<DiceInstanceData>()) != diceToReroll.end())
      thrown.push_back(die);
  if (thrown.empty() || !AreAllDiceSettled()) {
    Log::Warning("[DiceRollSystem] RollSelectedDice: Cannot reroll (no dice or already rolling)");
    return false;
  }
  Throw(thrown);
  return true;
}

void DiceRollSystem::Throw(const std::vector<DiceController*>& thrown) {
  ShowAllDice();
  for (DiceController* die : activeDice) {
    die->StopAnimation();
    die->ResetRollingState();
    Body& body = die->GetBody();
    body.SetKinematic(false);
    // Dice that aren't thrown can be struck without moving, and so keep their sides. BringToRest
    // frees them again.
    body.SetFrozen(std::find(thrown.begin(), thrown.end(), die) == thrown.end() ? Freeze::Everything : Freeze::Nothing);
  }
  // The same throw must end in the same way, however long the player has thought before it.
  World::Current().Service<Physics>().Forget();
  Play(&SoundManager::PlayDiceRollSound);
  OnRollStarted.Raise();
  for (size_t i = 0; i < thrown.size(); ++i) ThrowDiceTowardCenter(*thrown[i], static_cast<int>(i));
  // Comes after the throws, as FollowRoll takes dice that neither roll nor are being read for
  // finished.
  roll = StartRoutine(this, FollowRoll());
}

void DiceRollSystem::ThrowDiceTowardCenter(DiceController& die, int index) {
  // The hardest throws come from farthest away, so that all end near the middle.
  float vigour = RulesRandom().Value();
  Vec3 start = CalculateOffScreenSpawnPosition(index, vigour);
  Vec3 direction = CalculateThrowDirection(start);
  direction = DiceLandingZoneManager::Instance().BiasThrowDirectionTowardSafeZone(direction, start);
  float force = baseThrowForce * Lerp(throwForceVariation.x, throwForceVariation.y, vigour);
  Vec3 axis = CalculateTorqueDirection();
  float torque = baseTorqueForce * RulesRandom().Range(torqueForceVariation.x, torqueForceVariation.y);
  die.ThrowDice(start, RulesRandom().Rotation(), force * direction, torque * axis);
}

Vec3 DiceRollSystem::CalculateOffScreenSpawnPosition(int index, float vigour) const {
  // Evenly around the ring, give or take 15 degrees: three dice come from about 0, 120 and 240.
  // The index counts only thrown dice, so two of three come from about 0 and 120.
  float degrees =
      RulesRandom().Range(-15.0f, 15.0f) + 360.0f / static_cast<float>(numberOfDice) * static_cast<float>(index);
  float distance = Lerp(minSpawnDistance, spawnDistance, vigour);
  float lift = RulesRandom().Range(0.0f, 2.0f);
  float angle = glm::radians(degrees);
  return {distance * std::cos(angle), minSpawnHeight + lift, distance * std::sin(angle)};
}

Vec3 DiceRollSystem::CalculateThrowDirection(Vec3 spawnPosition) const {
  Vec3 toCenter = targetCenter - spawnPosition;
  Vec3 level = Normalized({toCenter.x, 0, toCenter.z});
  // At most 9 degrees to either side with the preset 0.1. The height was dropped before, so each
  // direction rises at the same angle, about 17 degrees with the preset 0.3, wherever the die
  // starts.
  float turn = RulesRandom().Range(-directionVariation, directionVariation) * 90;
  return Normalized(AngleAxis(turn, Up) * level + Up * arcHeightMultiplier);
}

Vec3 DiceRollSystem::CalculateTorqueDirection() const {
  float x = RulesRandom().Range(-1.0f, 1.0f);
  float y = RulesRandom().Range(-1.0f, 1.0f);
  float z = RulesRandom().Range(-1.0f, 1.0f);
  return Normalized({x, y, z});
}

bool DiceRollSystem::IsAnyDice(bool (*is)(DiceController&)) const {
  return std::any_of(activeDice.begin(), activeDice.end(), [is](DiceController* die) { return is(*die); });
}

// In physics steps until every die has its place: the same throw must always end in the same way, however long frames
// take.
Routine DiceRollSystem::FollowRoll() {
  while (IsAnyDice(IsRolling) || IsAnyDice(IsBeingRead)) co_await NextStep();
  BringToRest();
  DiceLandingZoneManager::Instance().CorrectAllDice();
  while (DiceLandingZoneManager::Instance().IsCorrecting()) co_await NextStep();
  // From now on time changes nothing.
  for (DiceController* die : activeDice) die->GetBody().SetFrozen(Freeze::Everything);
  DiceLandingZoneManager::Instance().ArrangeDice();
  co_await ShowSides();
  // Last of all, as a listener may start the next roll from in there.
  AnnounceResults();
}

// A die counts as still a little before it is.
void DiceRollSystem::BringToRest() {
  for (DiceController* die : activeDice) {
    die->GetBody().SetFrozen(Freeze::Nothing);
    if (!die->IsMovedByAnimation()) die->GetBody().Stop();
  }
}

Routine DiceRollSystem::ShowSides() {
  // Many dice follow each other more quickly, so that nobody waits for more than this.
  constexpr float longestShow = 0.5f;
  // Up to four dice keep the preset 0.12; with ten it is 0.05.
  float delay = std::min(revealDelay, longestShow / static_cast<float>(activeDice.size()));
  // By index, as a new die may be added to the list while this waits.
  for (size_t i = 0; i < activeDice.size(); ++i) {
    if (!activeDice[i]->Get<DiceRevealSystem>()->IsWaitingForRevealTrigger()) continue;
    activeDice[i]->Get<DiceRevealSystem>()->TriggerReveal();
    co_await Seconds(delay);
  }
  co_await Until([this] { return !IsAnyDice(IsBeingShown); });
}

void DiceRollSystem::AnnounceResults() {
  // Whoever hears the results may throw again.
  roll = {};
  std::vector<DiceRollResult> landed;
  for (DiceController* die : activeDice) {
    DiceInstanceData& data = *die->Get<DiceInstanceData>();
    int side = DiceResultReader::BestSideIndex(die->GetObject());
    // A listener must not add or clear dice here, as the loop still goes over them; by the time of
    // OnAllDiceSettled it has ended.
    OnDiceLanded.Raise(data, side);
    landed.emplace_back(data, side);
  }
  OnAllDiceSettled.Raise(landed);
  Play(&SoundManager::PlayAllDiceSettledSound);
}

void DiceRollSystem::HandleSettled(DiceController&) {
  // A new die may roll in by itself, between two rolls.
  if (!AreAllDiceSettled()) Play(&SoundManager::PlayDiceSettledSound);
}

void DiceRollSystem::RearrangeDiceOnTable() {
  ShowAllDice();
  // With the preset spacing, three dice stand at -1.5, 0 and 1.5 from the centre, four at -2.25,
  // -0.75, 0.75 and 2.25.
  const float middle = static_cast<float>(activeDice.size() - 1) / 2;
  for (size_t i = 0; i < activeDice.size(); ++i) {
    activeDice[i]->StopAnimation();
    activeDice[i]->GetBody().SetKinematic(true);
    const float place = spawnSpacing * (static_cast<float>(i) - middle);
    activeDice[i]->GetObject().SetPosition(targetCenter + Vec3(place, 0.5f, 0));
  }
}

void DiceRollSystem::ArrangeDiceForShop(const std::vector<Vec3>& places) {
  ShowAllDice();
  for (size_t i = 0; i < std::min(places.size(), activeDice.size()); ++i) {
    DiceController& die = *activeDice[i];
    Object& object = die.GetObject();
    die.StopAnimation();
    die.ResetRollingState();
    object.GetInChildren<DiceFaceRenderer>()->LieAsPrinted(shopArrangementDuration);
    // Before the animation, so that the die is held still after it, too.
    die.GetBody().SetKinematic(true);
    Sequence sequence(&object);
    sequence.Append(MoveTo(object, places[i], shopArrangementDuration).With(Ease::OutCubic))
        .Join(RotateTo(object, NoRotation, shopArrangementDuration).With(Ease::OutCubic));
    // Each die starts 0.03 seconds after the one before: with the preset duration, the third
    // begins at 0.06 and arrives at 0.41.
    die.MoveByAnimation(sequence.After(0.03f * static_cast<float>(i)));
  }
}

void DiceRollSystem::RestoreDicePhysicsAfterShop() {
  for (DiceController* die : activeDice) {
    die->StopAnimation();
    die->ResetRollingState();
  }
}

}  // namespace DiceGame
