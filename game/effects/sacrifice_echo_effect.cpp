/*
 * Marks its own face to break when it is selected, and gives a permanent coin bonus to one random
 * face selected with it. OnLanded sets a flag on the instance first, and the texts read that flag
 * and the stored heir to tell a face that is still ready from one that has been used and saved.
 * FindHeirs serves both the real choice and the warnings before it, so they follow the same rules.
 */
#include "engine/base/random.h"
#include "game/effects/choosing.h"
#include "game/effects/effect.h"
#include "game/scoring/landed_faces.h"

namespace DiceGame {

// Breaks, and leaves its value to another selected face.
class SacrificeEchoEffect final : public EffectWithSelfValue {
 public:
  SacrificeEchoEffect() : EffectWithSelfValue("Sacrifice") {}

  // Only once, even if something saves the face.
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults allResults) const override {
    if (HasTriggered(instance)) return;
    instance.SetState(HasTriggeredKey, true);
    // Comes before the search for heirs, so the face breaks even if nobody can take its value.
    instance.MarkToBreak();
    const std::vector<FaceInstancePtr> heirs = FindHeirs(instance, allResults);
    if (heirs.empty()) return;
    // The upper bound has to be exclusive, as the result is an index: 3 heirs need 0 to 2. The
    // check for an empty list above keeps the range from being empty.
    DiceFaceInstance& heir = *heirs[Engine::RulesRandom().Range(0, static_cast<int>(heirs.size()))];
    AddPermanentCoinValueBonus(heir, permanentBonusToGrant);
    // Kept as a title, so the state line can still name the heir after that face is gone.
    instance.SetState(HeirKey, heir.Title());
    Notify(instance, NotificationType::Bonus, format("{} gained {}", heir.Title(), Gain()));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Grants {} {} {}, then {}", Bold("random selected face"),
                                   FormatCoins(permanentBonusToGrant), Bold("permanent"), Bold("breaks")));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    if (!HasTriggered(instance)) {
      // While the player chooses, no results have been handed over, so they are gathered from the
      // dice as they lie now.
      if (IsChoosing() && FindHeirs(instance, CollectOthers(instance)).empty()) return "Would break for nothing";
      return format("Ready to sacrifice (grants {} to random selected face)", Gain());
    }
    // Something has saved the face, or it would be gone.
    const std::string heir = instance.GetState<std::string>(HeirKey);
    return heir.empty() ? "💥 Triggered" : format("💥 Buffed {} (+{})", heir, Money(permanentBonusToGrant));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults allResults) const override {
    // Once it has triggered, it grants nothing more, so a missing heir is no longer worth a
    // warning.
    if (!result.faceInstance || HasTriggered(*result.faceInstance)) return "";
    return WarnIfNone(FindHeirs(*result.faceInstance, allResults));
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    // Divided as a float and then rounded: 10 gives 3.33, so 3.
    return Engine::Round(static_cast<float>(permanentBonusToGrant) / 3);
  }

 private:
  static constexpr std::string_view HasTriggeredKey = "hasTriggered";
  static constexpr std::string_view HeirKey = "buffedFaceName";
  // What the player would hand in now on the other dice.
  static std::vector<DiceRollResult> CollectOthers(const DiceFaceInstance& own) {
    std::vector<DiceRollResult> results = CollectLandedFaces();
    // The own die may show another side at the moment. Choosing this face would replace that side,
    // so it can't be an heir.
    std::erase_if(results, [&](const DiceRollResult& result) { return result.dice == own.ParentDice(); });
    return results;
  }
  static std::vector<FaceInstancePtr> FindHeirs(const DiceFaceInstance& own, RollResults allResults) {
    std::vector<FaceInstancePtr> heirs = ReceiversOf(own, allResults);
    // A face of the same kind is no heir, as it breaks itself when it triggers and the bonus could
    // be lost with it. Faces without an effect stay in the list, because dynamic_cast turns a null
    // pointer into null.
    std::erase_if(heirs, [](const FaceInstancePtr& face) {
      return dynamic_cast<const SacrificeEchoEffect*>(face->Effect()) != nullptr;
    });
    return heirs;
  }
  std::string Gain() const { return EffectLogFormatter::FormatPermanentGain(permanentBonusToGrant); }
  // False for a face that has never stored the flag, so a fresh one is ready.
  static bool HasTriggered(const DiceFaceInstance& instance) { return instance.GetState(HasTriggeredKey, false); }

  int permanentBonusToGrant = Bind(&permanentBonusToGrant, "permanentBonusToGrant", 10, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<SacrificeEchoEffect>();

}  // namespace DiceGame
