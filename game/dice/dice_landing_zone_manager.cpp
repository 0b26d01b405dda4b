#include "game/dice/dice_landing_zone_manager.h"

#include "engine/time/tween.h"
#include "game/dice/dice_face_visibility.h"
#include "game/dice/dice_result_reader.h"
#include "game/dice/dice_reveal_system.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Less than this and two dice look as if they touched.
constexpr float LeastGap = 0.08f;
// So far a die can step aside by itself.
constexpr float LongestStep = 0.9f;
// Two dice whose middles are that far apart don't touch, however they are turned.
constexpr float AlwaysApart = 1.4143f + LeastGap;

// The gap between two dice that lie flat, from above: the widest one along any of their edges.
float GapBetween(const Object& a, const Object& b) {
  Vec3 between = b.Position() - a.Position();
  float gap = -1;
  for (const Object* die : {&a, &b}) {
    const Object* other = die == &a ? &b : &a;
    for (Vec3 local : {Right, Up, Forward}) {
      Vec3 edge = die->DirectionToWorld(local);
      if (std::abs(edge.y) > 0.5f) continue;
      float reach = 0.5f;
      for (Vec3 axis : {Right, Up, Forward}) reach += 0.5f * std::abs(glm::dot(edge, other->DirectionToWorld(axis)));
      gap = std::max(gap, std::abs(glm::dot(between, edge)) - reach);
    }
  }
  return gap;
}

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

void DiceLandingZoneManager::RegisterDice(DiceController& dice) {
  places.push_back({&dice, {}, {}});
  dice.OnDiceSettled.Subscribe(this, &DiceLandingZoneManager::ManuallyCorrectDice);
}

void DiceLandingZoneManager::UnregisterDice(DiceController& dice) {
  dice.OnDiceSettled.Unsubscribe(this);
  std::erase_if(places, [&](Place& place) {
    if (place.dice == &dice) place.correction.Stop();
    return !place.dice || place.dice == &dice;
  });
}

bool DiceLandingZoneManager::IsPositionInSafeZone(Vec3 position) const {
  Vec3 nearest = GetNearestSafePosition(position);
  return nearest.x == position.x && nearest.z == position.z;
}

Vec3 DiceLandingZoneManager::GetNearestSafePosition(Vec3 position) const {
  Vec2 reach = landingZoneSize * 0.5f - edgePadding;
  return {std::clamp(position.x, landingZoneCenter.x - reach.x, landingZoneCenter.x + reach.x),
          std::max(position.y, groundLevel + diceHeightOffset),
          std::clamp(position.z, landingZoneCenter.z - reach.y, landingZoneCenter.z + reach.y)};
}

Vec3 DiceLandingZoneManager::BiasThrowDirectionTowardSafeZone(Vec3 originalDirection, Vec3 spawnPosition) const {
  if (throwBiasStrength <= 0) return originalDirection;
  Vec3 toCenter = Normalized(landingZoneCenter - spawnPosition);
  return Normalized(Mix(originalDirection, toCenter, std::min(throwBiasStrength, 1.0f)));
}

void DiceLandingZoneManager::ManuallyCorrectDice(DiceController& dice) {
  Vec3 position = dice.GetObject().Position();
  Place* place = Find(&dice);
  if (place && (!IsPositionInSafeZone(position) || position.y < groundLevel)) Correct(*place);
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
    dice->MoveByAnimation(carrying);
    dice->GetBody().SetEnabled(false);
    co_await Steps(repositionDuration);
    carrying.Complete();
    if (dice) dice->GetBody().SetEnabled(true);
    place = Find(dice.Get());
  }
  if (place) place->target.reset();
}

DiceLandingZoneManager::Place* DiceLandingZoneManager::Find(const DiceController* dice) {
  auto found = std::find_if(places.begin(), places.end(), [dice](const Place& place) { return place.dice == dice; });
  return dice && found != places.end() ? &*found : nullptr;
}

bool DiceLandingZoneManager::LiesFlat(const DiceController& dice) const {
  const Object& die = dice.GetObject();
  // Within 3 degrees, and within a few hundredths of the table.
  return DiceResultReader::DetectSideIndex(die, 0.9986f) >= 0 &&
         std::abs(die.Position().y - groundLevel - diceHeightOffset) < 0.05f;
}

bool DiceLandingZoneManager::LiesWell(const DiceController& dice) const {
  const Object& die = dice.GetObject();
  if (!LiesFlat(dice) || !IsPositionInSafeZone(die.Position())) return false;
  return std::none_of(places.begin(), places.end(), [&](const Place& place) {
    if (!place.dice || place.dice == &dice || !place.dice->IsActive() || place.target) return false;
    return GapBetween(die, place.dice->GetObject()) < LeastGap;
  });
}

bool DiceLandingZoneManager::CanStepAside(const DiceController& dice) const {
  const Vec3 position = dice.GetObject().Position();
  return dice.Get<DiceRevealSystem>()->IsWaitingForRevealTrigger() && LiesFlat(dice) &&
         glm::distance(position, GetNearestSafePosition(position)) < LongestStep;
}

Vec3 DiceLandingZoneManager::FindOpenPosition(DiceController& dice) const {
  Object& die = dice.GetObject();
  const Vec3 start = die.Position();
  const auto hidden = [&](Vec3 position) {
    float sum = 0;
    for (const Place& place : places) {
      if (!place.dice || place.dice == &dice || !place.dice->IsActive()) continue;
      const Vec3 other = place.dice->GetObject().Position();
      sum += HiddenShare(position, other) + HiddenShare(other, position);
    }
    return sum;
  };
  // A step has to be worth its way, unless the die can't stay.
  constexpr float Step = 0.15f, PriceOfWay = 0.25f;
  Vec3 best = start;
  float least = LiesWell(dice) ? hidden(start) - 0.1f : 100;
  for (float distance = Step; distance <= 2 * LongestStep && distance * PriceOfWay < least; distance += Step)
    for (int degrees = 0; degrees < 360; degrees += 30) {
      const Vec3 position = start + AngleAxis(static_cast<float>(degrees), Up) * Vec3(distance, 0, 0);
      const float price = hidden(position) + PriceOfWay * distance;
      if (price >= least) continue;
      die.SetPosition(position);
      if (!LiesWell(dice)) continue;
      least = price;
      best = position;
    }
  die.SetPosition(start);
  return best;
}

Vec3 DiceLandingZoneManager::FindFreePosition(const DiceController& dice) const {
  Vec3 nearest = GetNearestSafePosition(dice.GetObject().Position());
  nearest.y = groundLevel + diceHeightOffset;
  // In growing circles around the nearest point: the first free one is the nearest free one.
  for (float distance = 0; distance < landingZoneSize.x + landingZoneSize.y; distance += 0.25f)
    for (int degrees = 0; degrees < 360; degrees += 15) {
      Vec3 position = nearest + AngleAxis(static_cast<float>(degrees), Up) * Vec3(distance, 0, 0);
      if (IsPositionInSafeZone(position) && IsFree(position, dice)) return position;
    }
  return nearest;
}

bool DiceLandingZoneManager::IsFree(Vec3 position, const DiceController& dice) const {
  return std::none_of(places.begin(), places.end(), [&](const Place& place) {
    if (!place.dice || place.dice == &dice || !place.dice->IsActive()) return false;
    Vec3 taken = place.target.value_or(place.dice->GetObject().Position());
    return glm::length(Vec2(taken.x - position.x, taken.z - position.z)) < AlwaysApart;
  });
}

}  // namespace DiceGame
