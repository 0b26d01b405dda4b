/*
 * Spreads dice that lie too close or hide each other. Each die that may move is turned and then
 * tries places in widening rings around its start; each place has a price, and the cheapest wins.
 * Since one move changes what suits the others, this repeats until nothing moves or the rounds run
 * out.
 */
#include "game/dice/making_room.h"

#include "game/dice/dice_face_visibility.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Across the table, if there is no room anywhere else.
constexpr float LongestStep = 6;
// A step has to be worth its way: so much of a side.
constexpr float PriceOfWay = 0.05f;
constexpr float PriceOfTouching = 10;

float HiddenAt(Vec3 position, const LyingDie& die, const std::vector<LyingDie>& dice) {
  float hidden = 0;
  // Dice are told apart by address, so die must be an element of dice.
  for (const LyingDie& other : dice)
    if (&other != &die) hidden += HiddenShare(position, other.position) + HiddenShare(other.position, position);
  return hidden;
}

bool LiesAlone(const LyingDie& die, const std::vector<LyingDie>& dice) {
  return std::ranges::all_of(
      dice, [&](const LyingDie& other) { return &other == &die || GapBetween(die, other) >= LeastGap; });
}

// In growing circles around the place where it came to rest. Answers whether it moves.
bool FindBetterPlace(LyingDie& die, Vec3 start, const std::vector<LyingDie>& dice,
                     const std::function<float(Vec3)>& drawbackOf) {
  const Vec3 before = die.position;
  const auto priceAt = [&](Vec3 position) {
    return drawbackOf(position) + HiddenAt(position, die, dice) + PriceOfWay * glm::distance(position, start);
  };
  Vec3 best = before;
  // A new place must be better by more than 0.01, or dice could go on swapping between places that
  // are nearly equal.
  float least = priceAt(before) + (LiesAlone(die, dice) ? 0 : PriceOfTouching) - 0.01f;
  constexpr float Step = 0.15f;
  // Ends where the way alone costs as much as the best so far: with a price of 0.1, at a distance
  // of 2.
  for (float distance = 0; distance <= LongestStep && distance * PriceOfWay < least; distance += Step)
    for (int degrees = 0; degrees < 360; degrees += 20) {
      // LiesAlone measures from the die itself, so it is moved to each place for the trial.
      die.position = start + AngleAxis(static_cast<float>(degrees), Up) * Vec3(distance, 0, 0);
      const float price = priceAt(die.position);
      if (price >= least || !LiesAlone(die, dice)) continue;
      least = price;
      best = die.position;
    }
  die.position = best;
  return best != before;
}

}  // namespace

float GapBetween(const LyingDie& a, const LyingDie& b) {
  const Vec3 between = b.position - a.position;
  float gap = -1;
  for (const LyingDie* die : {&a, &b}) {
    const LyingDie* other = die == &a ? &b : &a;
    for (Vec3 local : {Right, Up, Forward}) {
      const Vec3 edge = die->rotation * local;
      if (std::abs(edge.y) > 0.5f) continue;
      float reach = 0.5f;
      for (Vec3 axis : {Right, Up, Forward}) reach += 0.5f * std::abs(glm::dot(edge, other->rotation * axis));
      // Unturned dice 1.2 apart along an edge have a reach of 1 and a gap of 0.2; if one is turned
      // by 45 degrees, the reach is 1.207 and they touch.
      gap = std::max(gap, std::abs(glm::dot(between, edge)) - reach);
    }
  }
  return gap;
}

void MakeRoom(std::vector<LyingDie>& dice, const std::function<float(Vec3)>& drawbackOf) {
  const std::vector<LyingDie> start = dice;
  // Each answers to where the others have gone meanwhile.
  constexpr int MostRounds = 6;
  bool hasMoved = true;
  for (int round = 0; round < MostRounds && std::exchange(hasMoved, false); ++round)
    for (size_t i = 0; i < dice.size(); ++i) {
      if (dice[i].stays) continue;
      // The turn is found from the place, so it is done anew in each round.
      dice[i].rotation = ShowingSides(dice[i].position, dice[i].rotation);
      hasMoved |= FindBetterPlace(dice[i], start[i].position, dice, drawbackOf);
    }
}

}  // namespace DiceGame
