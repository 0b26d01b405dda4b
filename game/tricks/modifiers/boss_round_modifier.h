#pragma once

#include "game/tricks/make_trick.h"

namespace DiceGame {

// A way to make the collector's debt harder.
class BossRoundModifier : public Trick {
 public:
  static constexpr std::string_view TypeKey = "modifierType";
  static std::unique_ptr<BossRoundModifier> Make(const std::string& type) {
    return MakeTrickOfKind<BossRoundModifier>(type);
  }

  // The kinds of faces that it doesn't allow now.
  std::string GetLocked() const override;

 protected:
  explicit BossRoundModifier(std::string name) : Trick(RuleSource::BossModifier, {.name = std::move(name)}) {
    // The shark's tie and the notice on the table have it.
    Bind(&text.color, "modifierColor");
  }
};

// Content's word for a modifier, and what content says of one.
using BossRoundModifierType = std::string;
using BossRoundModifierData = std::shared_ptr<const BossRoundModifier>;

// content/modifiers.json
class BossRoundModifierPool final : public Engine::Record {
 public:
  // Loaded at first use.
  static const BossRoundModifierPool& Instance();

  // How many a collector's debt has, all of different kinds.
  int modifiersPerDebt = Bind(&modifiersPerDebt, "modifiersPerDebt", 1, Engine::AtLeast(0));
  std::vector<BossRoundModifierData> availableModifiers = Bind(&availableModifiers, "availableModifiers");
};

}  // namespace DiceGame
