#include "game/tricks/trick.h"

namespace DiceGame {

TrickText Trick::Text() const {
  TrickText told = text;
  if (told.description.empty()) told.description = GetDescription();
  return told;
}

Trick& Trick::Prepare(const Engine::Component& owner) const {
  Trick* prepared = nullptr;
  Engine::World::Current().Create("Trick", &owner.GetObject(), [&, told = Text()](Engine::Object& object) {
    prepared = &addCopy(object, *this);
    prepared->text = told;
    prepared->SetEnabled(false);
  });
  return *prepared;
}

}  // namespace DiceGame
