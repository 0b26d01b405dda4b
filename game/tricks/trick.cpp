/*
 * Settles what a trick tells of itself and makes the copies that can come into force. Prepare puts
 * a disabled copy on an object of its own, and GetTricksInForce picks the tricks out of the rules
 * in force.
 */
#include "game/tricks/trick.h"

namespace DiceGame {

TrickText Trick::Text() const {
  TrickText told = text;
  if (told.description.empty()) told.description = GetDescription();
  // Nobody could see it.
  if (told.color == Engine::Color{0, 0, 0, 0}) told.color = {};
  return told;
}

Trick& Trick::Prepare(const Engine::Component& owner) const {
  Trick* prepared = nullptr;
  // Text() is taken from the original before the copy exists. Written into the copy, it keeps the
  // description from changing later.
  Engine::World::Current().Create("Trick", &owner.GetObject(), [&, told = Text()](Engine::Object& object) {
    prepared = &addCopy(object, *this);
    prepared->text = told;
    prepared->SetEnabled(false);
  });
  return *prepared;
}

std::string Trick::GetPenaltyText() const {
  const std::string locked = GetLocked();
  return locked.empty() ? "" : "Locked: " + locked;
}

std::vector<const Trick*> GetTricksInForce() {
  std::vector<const Trick*> tricks;
  for (const RunRule* rule : GetRulesInForce())
    if (const auto* trick = dynamic_cast<const Trick*>(rule)) tricks.push_back(trick);
  return tricks;
}

}  // namespace DiceGame
