#pragma once

#include "game/tricks/trick.h"

namespace DiceGame {

// Each trick's file ends with `template TrickPtr MakeTrick<ItsClass>();`.
template <class T>
TrickPtr MakeTrick() {
  auto trick = std::make_unique<T>();
  trick->addCopy = [](Engine::Object& object, const Trick& original) -> Trick& {
    return object.Add<T>(static_cast<const T&>(original));
  };
  return trick;
}

// Nothing for a type that isn't of this kind, such as a curse among boss modifiers.
template <class Kind>
std::unique_ptr<Kind> MakeTrickOfKind(const std::string& type) {
  TrickPtr trick = Trick::Make(type);
  auto* ofKind = dynamic_cast<Kind*>(trick.get());
  if (ofKind) static_cast<void>(trick.release());
  return std::unique_ptr<Kind>(ofKind);
}

}  // namespace DiceGame
