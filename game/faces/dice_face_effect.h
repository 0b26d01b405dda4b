#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/storage/record.h"
#include "game/faces/effect_category.h"
#include "game/faces/face_notice.h"
#include "game/faces/roll_results.h"

namespace DiceGame {

enum class Amount;
class DiceFaceData;
class DiceFaceInstance;
class DiceInstanceData;

// What a passive effect may ask about the roll that it pays for.
struct PassiveRoll {
  std::span<DiceInstanceData* const> allDice;
  // How many landed faces share their kind with another one.
  int matchingFaces = 0;
};

// Rules that the player's records count by themselves.
enum class CountedRule { None, Pair, Match, Comeback, YinYang };

// A rule that a face carries. One object serves every face of a definition, so it keeps no state of its own: whatever
// belongs to one face lies in that face's named values.
//
// To add an effect: one class in one file of game/effects (debt_collector_effect.cpp shows how), and one line in
// all_effects.cpp.
class DiceFaceEffect : public Engine::Record {
 public:
  static constexpr std::string_view PERMANENT_COIN_VALUE_BONUS_KEY = "permanentCoinValueBonus";
  static constexpr std::string_view CHARGE_COUNT_KEY = "chargeCount";

  // Scoring. Asked any number of times for one roll, in preview and in earnest: answer without changing anything.
  // The face's coins with whatever the effect adds; its own value unless overridden.
  virtual int CalculatePoints(const DiceRollResult& result, RollResults allResults) const;
  // What the face adds to the roll's multiplier, which starts at 1.
  virtual float CalculateMultiplierBonus(const DiceRollResult& result, RollResults allResults) const;
  // Coins for a roll in which the face needn't land.
  virtual int GetPassiveBonus(const DiceFaceInstance& instance, const PassiveRoll& roll) const;
  // Replaces coin value, gold and permanent bonus where the effect alone says what the face is worth.
  virtual std::optional<int> GetOwnCoinValue(const DiceFaceInstance* instance) const;
  // Whether the face's own coins are among its points: only then does it help to give it more of them.
  virtual bool PaysOwnCoins() const { return !GetOwnCoinValue(nullptr); }

  // Bends the run's figures while the face lies on a die, landed or not: asked afresh each time, so answer without
  // changing anything. `placed` are all faces on the dice, for rules that don't add up.
  virtual int Change(Amount amount, int value, const DiceFaceInstance& self,
                     std::span<const std::shared_ptr<DiceFaceInstance>> placed) const;

  // Moments of a face's life. The turn's come after scoring: what they gain counts from the next roll on.
  virtual void OnApplied(DiceFaceInstance& instance, DiceInstanceData& die, int sideIndex) const;
  virtual void OnTurnStart(DiceFaceInstance& instance) const;
  virtual void OnLanded(DiceFaceInstance& instance, const DiceRollResult& result, RollResults allResults) const;
  virtual void OnNotLanded(DiceFaceInstance& instance) const;
  virtual void OnTurnEnd(DiceFaceInstance& instance) const;
  virtual void OnRemoved(DiceFaceInstance& instance, DiceInstanceData& die, int sideIndex) const;
  // Whether the face still has its turn when another one has just taken its place, as what it brings isn't lost with
  // it.
  virtual bool ActsWhenReplaced() const { return GetCategory() == EffectCategory::Economy; }
  // Whether a face that may not be used goes on with what it does, as it needn't land for that: only then is there
  // something to tell of its state.
  virtual bool WorksWhenLocked() const { return false; }
  // Faces with a higher priority have their turn first.
  virtual int GetProcessingPriority() const { return 0; }

  // Asked at the end of a turn.
  virtual bool ShouldDestroy(const DiceFaceInstance& instance) const;
  // What the face turns into; nothing while it stays what it is. Beats a break. Previews ask as well, any number of
  // times, so it draws nothing: where chance decides, one of the moments above draws the face and keeps it in the
  // instance (SetSuccessor).
  virtual const DiceFaceData* GetTransformation(const DiceFaceInstance& instance) const;
  virtual bool ShouldBeCharged(const DiceFaceInstance& instance) const;

  // What the effect is.
  virtual EffectCategory GetCategory() const { return EffectCategory::Basic; }
  virtual CountedRule GetCountedRule() const { return CountedRule::None; }
  virtual bool IsOnBreakEffect() const { return false; }
  // How many faces it would break in this roll, so that the player is warned.
  virtual int CountFacesToBreak(const DiceFaceInstance&, RollResults) const { return 0; }
  // At the end of a roll in which it landed, none of the roll's faces breaks.
  virtual bool SavesLandedFaces() const { return false; }
  // Pays for a die that wasn't turned; has a sound of its own.
  virtual bool RewardsNaturalLanding() const { return false; }
  virtual bool UsesUsesSystem() const { return false; }
  virtual int GetMaxUses() const { return 0; }
  // Whether this landing counts as a use.
  virtual bool GainsUse(const DiceRollResult&) const { return UsesUsesSystem(); }
  virtual bool UsesChargeSystem() const { return false; }
  // 0: no limit.
  virtual int GetMaxCharges() const { return 0; }
  virtual int ChargesPerSelection(const DiceFaceInstance&) const { return 1; }
  // Added to the face's power in the designers' report.
  virtual int GetPowerBonus(const DiceFaceData& face) const;
  // Why the designer's settings contradict each other; empty when they don't. Reported when content loads.
  virtual std::string FindFault() const { return ""; }

  // Texts.
  virtual std::string GenerateDescription(const DiceFaceData* face = nullptr) const;
  // Whether the rule itself says that nothing can break the face.
  virtual bool TellsOfProtection() const { return false; }
  virtual std::string GetStateDescription(const DiceFaceInstance& instance) const;
  // `bonus` and `multiplier` are what the notice shows, 0 for the one that it doesn't.
  virtual std::string GetNotificationMessage(const DiceRollResult& result, RollResults allResults, int bonus,
                                             float multiplier) const;
  // What the player reads when a face with this effect has turned into another; empty for nothing.
  virtual std::string GetEvolutionMessage(const DiceFaceData& from, const DiceFaceInstance& to) const;
  // The face's extra line in the score breakdown; empty for none.
  virtual std::string GetBreakdownText(const DiceRollResult& result, RollResults allResults) const;
  virtual std::string GetKeyword() const;
  // The class's own name, as content writes it.
  const std::string& TypeName() const { return typeName; }

  static int GetPermanentCoinValueBonus(const DiceFaceInstance* instance);
  static int GetChargeCount(const DiceFaceInstance* instance);

  // Makes the effect that content names; nothing for an unknown name.
  static std::unique_ptr<DiceFaceEffect> Make(const std::string& type);

 protected:
  // The default keyword is the effect's own word; content may give another one by either key.
  explicit DiceFaceEffect(std::string_view defaultKeyword = "") : keyword(defaultKeyword) {
    Bind(&keyword, "keyword");
    Bind(&keyword, "effectKeyword");
  }

  // The landed face's coins with gold and permanent bonus; 0 for an empty side.
  static int GetEffectiveCoinValue(const DiceRollResult& result);

  // Answers the new bonus, which never ends below 0: any gain makes up for what a drain has taken beyond that.
  static int AddPermanentCoinValueBonus(DiceFaceInstance& instance, int amount);
  // Charges stay between 0 and the maximum; both answer the new count.
  int SetChargeCount(DiceFaceInstance& instance, int charges) const;
  int AddCharges(DiceFaceInstance& instance, int amount) const;
  // False, and nothing changes, when there are too few.
  bool SpendCharges(DiceFaceInstance& instance, int amount) const;
  static bool HasEnoughCharges(const DiceFaceInstance& instance, int required);

  // Tells the player about this face.
  void Notify(const DiceFaceInstance& instance, NotificationType type, std::string description,
              std::string value = "") const;

 private:
  std::string typeName;
  std::string keyword;
};

}  // namespace DiceGame
