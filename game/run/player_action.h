#pragma once

#include <span>
#include <string_view>

#include "engine/objects/single.h"

namespace DiceGame {

// What a tutorial may wait for.
enum class PlayerAction { None, ClickFace, ClickSubmit, PurchaseFace, PlaceFace, ViewLayout };

// As content/ names them.
inline std::span<const std::string_view> NamesOf(PlayerAction) {
  static constexpr std::string_view names[] = {"none",          "click_face", "click_submit",
                                               "purchase_face", "place_face", "view_layout"};
  return names;
}

// Whoever explains the game says meanwhile what the player may do.
class ActionGate : public Engine::Single<ActionGate> {
 public:
  virtual bool IsActionAllowed(PlayerAction action) const = 0;
  virtual bool IsExplaining() const = 0;
  // Whether Enter leads on in his words: it mustn't do anything else then.
  virtual bool TakesEnter() const = 0;
};

inline bool IsActionAllowed(PlayerAction action) {
  const ActionGate* gate = ActionGate::Find();
  return !gate || gate->IsActionAllowed(action);
}

inline bool IsBeingExplained() {
  const ActionGate* gate = ActionGate::Find();
  return gate && gate->IsExplaining();
}

inline bool IsEnterFree() {
  const ActionGate* gate = ActionGate::Find();
  return !gate || !gate->TakesEnter();
}

}  // namespace DiceGame
