#include "game/dice/dice_landing_zone_manager.h"

#include "engine/time/tween.h"
#include "game/dice/dice_face_visibility.h"
#include "game/dice/dice_result_reader.h"
#include "game/dice/dice_reveal_system.h"
#include "game/dice/making_room.h"

namespace DiceGame {

using namespace Engine;

namespace {

// So far from the zone a die may lie until the others are there, too, or until the next throw.
constexpr float NearEnough = 2;
// So far a die can step aside by itself.
constexpr float LongestStep = 1.5f;
// Two dice whose middles are that far apart don't touch, however they are turned.
constexpr float AlwaysApart = 1.4143f + LeastGap;

LyingDie AsItLies(const Object& die) { return {die.Position(), die.Rotation()}; }

// In an arc through the air, never through the table, and flat in the end.
Tween Carry(Object& die, Vec3 target, const DiceLandingZoneManager& zone) {
  Vec3 start = die.Position();
  Quat startRotation = die.Rotation();
  Quat flat = DiceResultReader::LaidFlat(startRotation, DiceResultReader::BestSideIndex(die));
  float height = zone.repositionBounceHeight;
  return Travel(&die, zone.repositionDuration, {},
                [=, &die](float way) {
                  Vec3 position = Mix(start, target, way);
                  position.y =
                      Lerp(start.y, target.y, std::min(way, 1.0f)) + 4 * height * std::max(0.0f, way * (1 - way));
                  die.SetPose(way == 1 ? target : position, glm::slerp(startRotation, flat, std::min(way, 1.0f)));
                })
      .With(zone.repositionEase);
}

}  // namespace

void DiceLandingZoneManager::RegisterDice(DiceController& die) {
  places.push_back({&die, {}, {}});
  die.OnDiceSettled.Subscribe(this, &DiceLandingZoneManager::ManuallyCorrectDice);
}

void DiceLandingZoneManager::UnregisterDice(DiceController& die) {
  die.OnDiceSettled.Unsubscribe(this);
  std::erase_if(places, [&](Place& place) {
    if (place.dice == &die) place.correction.Stop();
    return !place.dice || place.dice == &die;
  });
}

Vec2 DiceLandingZoneManager::Reach() const {
  return (landingZoneSize + static_cast<float>(places.size()) * roomPerDie) * 0.5f - edgePadding;
}

std::array<Vec3, 8> DiceLandingZoneManager::CornersOfDice() const {
  constexpr float HalfDiagonal = 0.7071f;
  const Vec2 reach = Reach() + HalfDiagonal;
  std::array<Vec3, 8> corners;
  for (size_t i = 0; i < corners.size(); ++i)
    corners[i] =
        landingZoneCenter + Vec3(i & 1 ? reach.x : -reach.x, groundLevel + (i & 2 ? 1 : 0), i & 4 ? reach.y : -reach.y);
  return corners;
}

bool DiceLandingZoneManager::IsPositionInSafeZone(Vec3 position) const {
  Vec3 nearest = GetNearestSafePosition(position);
  return nearest.x == position.x && nearest.z == position.z;
}

bool DiceLandingZoneManager::IsUnderNotices(Vec3 position) const {
  constexpr Vec2 Share{0.31f, 0.27f};
  const Vec2 fromCenter(position.x - landingZoneCenter.x, position.z - landingZoneCenter.z);
  return glm::all(glm::lessThan(fromCenter, -Share * Reach()));
}

Vec3 DiceLandingZoneManager::GetNearestSafePosition(Vec3 position) const {
  const Vec2 reach = Reach();
  return {std::clamp(position.x, landingZoneCenter.x - reach.x, landingZoneCenter.x + reach.x),
          std::max(position.y, groundLevel + diceHeightOffset),
          std::clamp(position.z, landingZoneCenter.z - reach.y, landingZoneCenter.z + reach.y)};
}

Vec3 DiceLandingZoneManager::BiasThrowDirectionTowardSafeZone(Vec3 originalDirection, Vec3 spawnPosition) const {
  if (throwBiasStrength <= 0) return originalDirection;
  Vec3 toCenter = Normalized(landingZoneCenter - spawnPosition);
  return Normalized(Mix(originalDirection, toCenter, std::min(throwBiasStrength, 1.0f)));
}

void DiceLandingZoneManager::ManuallyCorrectDice(DiceController& die) {
  Vec3 position = die.GetObject().Position();
  Place* place = Find(&die);
  const Vec3 nearest = GetNearestSafePosition(position);
  const bool isOutside = glm::distance(Vec2(position.x, position.z), Vec2(nearest.x, nearest.z)) > NearEnough;
  if (place && (isOutside || position.y < groundLevel)) Correct(*place);
}

void DiceLandingZoneManager::CorrectNewcomer(DiceController& die) {
  const bool isInTheWay = std::ranges::any_of(places, [&](const Place& other) { return Touches(die, other); });
  if (Place* place = Find(&die); place && (isInTheWay || !LiesFlat(die))) Correct(*place);
}

void DiceLandingZoneManager::CorrectAllDice() {
  for (Place& place : places)
    if (place.dice && place.dice->IsActive() && !LiesWell(*place.dice) && !CanStepAside(*place.dice)) Correct(place);
}

bool DiceLandingZoneManager::IsCorrecting() const {
  return std::any_of(places.begin(), places.end(), [](const Place& place) { return place.correction.IsRunning(); });
}

void DiceLandingZoneManager::Correct(Place& place) {
  if (!IsActive() || place.correction.IsRunning()) return;
  // Taken at once, so that the next die looks for another one.
  place.target = FindFreePosition(*place.dice);
  place.correction = StartRoutine(this, CarryBack(place.dice));
}

Routine DiceLandingZoneManager::CarryBack(Ref<DiceController> dice) {
  co_await Steps(correctionDelay);
  Place* place = Find(dice.Get());
  if (!place) co_return;
  if (dice->IsActive() && !dice->IsRolling() && !LiesWell(*dice)) {
    // Others may have come to rest there meanwhile.
    place->target = FindFreePosition(*dice);
    // The others may still roll. What they meet must not depend on the length of frames, so the die is out of their way
    // for a fixed number of steps; the pause keeps the animation from being over before.
    Sequence carrying(&dice->GetObject());
    carrying.Append(Carry(dice->GetObject(), *place->target, *this)).AppendPause(1);
    // Also when the run ends on the way: the next one is played with the same dice.
    dice->MoveByAnimation(carrying, [dice] {
      if (dice) dice->GetBody().SetEnabled(true);
    });
    dice->GetBody().SetEnabled(false);
    co_await Steps(repositionDuration);
    carrying.Complete();
    place = Find(dice.Get());
  }
  if (place) place->target.reset();
}

DiceLandingZoneManager::Place* DiceLandingZoneManager::Find(const DiceController* die) {
  auto found = std::find_if(places.begin(), places.end(), [die](const Place& place) { return place.dice == die; });
  return die && found != places.end() ? &*found : nullptr;
}

bool DiceLandingZoneManager::LiesFlat(const DiceController& die) const {
  const Object& body = die.GetObject();
  // Within 3 degrees, and within a few hundredths of the table.
  return DiceResultReader::DetectSideIndex(body, 0.9986f) >= 0 &&
         std::abs(body.Position().y - groundLevel - diceHeightOffset) < 0.05f;
}

// One that is being carried away touches nothing.
bool DiceLandingZoneManager::Touches(const DiceController& die, const Place& other) const {
  return other.dice && other.dice != &die && other.dice->IsActive() && !other.target &&
         GapBetween(AsItLies(die.GetObject()), AsItLies(other.dice->GetObject())) < LeastGap;
}

bool DiceLandingZoneManager::LiesWell(const DiceController& die) const {
  if (!LiesFlat(die) || !IsPositionInSafeZone(die.GetObject().Position())) return false;
  // The others will make room where they can.
  return std::ranges::none_of(places,
                              [&](const Place& other) { return Touches(die, other) && !CanStepAside(*other.dice); });
}

bool DiceLandingZoneManager::CanStepAside(const DiceController& die) const {
  const Vec3 position = die.GetObject().Position();
  return die.Get<DiceRevealSystem>()->IsWaitingForRevealTrigger() && LiesFlat(die) &&
         glm::distance(position, GetNearestSafePosition(position)) < LongestStep;
}

void DiceLandingZoneManager::ArrangeDice() {
  std::vector<DiceRevealSystem*> reveals;
  std::vector<LyingDie> dice;
  for (const Place& place : places) {
    if (!place.dice || !place.dice->IsActive()) continue;
    const Object& die = place.dice->GetObject();
    auto* reveal = place.dice->Get<DiceRevealSystem>();
    dice.emplace_back(AsItLies(die)).stays = !reveal->IsWaitingForRevealTrigger();
    reveals.push_back(reveal);
  }
  MakeRoom(dice, [this](Vec3 position) {
    return !IsPositionInSafeZone(position) ? 10.0f : IsUnderNotices(position) ? 3.0f : 0.0f;
  });
  for (size_t i = 0; i < dice.size(); ++i)
    if (!dice[i].stays) reveals[i]->StepAside(dice[i].position, dice[i].rotation);
}

Vec3 DiceLandingZoneManager::FindFreePosition(const DiceController& die) const {
  Vec3 nearest = GetNearestSafePosition(die.GetObject().Position());
  nearest.y = groundLevel + diceHeightOffset;
  // In growing circles around the nearest point: the first free one is the nearest free one.
  for (float distance = 0; distance < landingZoneSize.x + landingZoneSize.y; distance += 0.25f)
    for (int degrees = 0; degrees < 360; degrees += 15) {
      Vec3 position = nearest + AngleAxis(static_cast<float>(degrees), Up) * Vec3(distance, 0, 0);
      if (IsPositionInSafeZone(position) && IsFree(position, die)) return position;
    }
  return nearest;
}

bool DiceLandingZoneManager::IsFree(Vec3 position, const DiceController& die) const {
  return std::none_of(places.begin(), places.end(), [&](const Place& place) {
    if (!place.dice || place.dice == &die || !place.dice->IsActive()) return false;
    Vec3 taken = place.target.value_or(place.dice->GetObject().Position());
    return glm::length(Vec2(taken.x - position.x, taken.z - position.z)) < AlwaysApart;
  });
}

}  // namespace DiceGame
