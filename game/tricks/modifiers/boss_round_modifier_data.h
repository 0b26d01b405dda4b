#pragma once

#include "engine/storage/record.h"

namespace DiceGame {

enum class BossRoundModifierType { LockedFaces, SingleUseFaces, RotationTax, LockedDice, BreathingTax, FaceMemory };
std::span<const std::string_view> NamesOf(BossRoundModifierType);

// A way to make the collector's debt harder.
class BossRoundModifierData final : public Engine::Record {
 public:
  BossRoundModifierType modifierType = Bind(&modifierType, "modifierType");
  // The shark's tie and the notice on the table have it.
  Engine::Color modifierColor = Bind(&modifierColor, "modifierColor");
  // LockedFaces: how many kinds of faces lose one face each.
  int lockedFacesCount = Bind(&lockedFacesCount, "lockedFacesCount", 2, Engine::AtLeast(1));
  // RotationTax: dice that may be turned in one roll.
  int maxRotationsCount = Bind(&maxRotationsCount, "maxRotationsCount", 2, Engine::AtLeast(0));
  // BreathingTax: seconds until the first pip is lost, and between any two after that, which are at least 1.
  int breathingTaxInitialSeconds =
      Bind(&breathingTaxInitialSeconds, "breathingTaxInitialSeconds", 8, Engine::AtLeast(0));
  int breathingTaxSubsequentSeconds =
      Bind(&breathingTaxSubsequentSeconds, "breathingTaxSubsequentSeconds", 5, Engine::AtLeast(0));

  std::string GetDisplayName() const;
  std::string GetDescription() const;
};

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
