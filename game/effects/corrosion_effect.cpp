/*
 * Breaks other faces of the die on selection and puts copies of this one on their sides. OnLanded
 * finds the victims, picks some at random, replaces them and stores their titles in the state of
 * the instance. That list is the link to the rest: scoring, notice and state text read it back
 * through Corroded, so the bonus depends on what was stored before.
 */
#include "engine/base/random.h"
#include "game/effects/choosing.h"
#include "game/effects/effect.h"
#include "game/effects/replace_face.h"

namespace DiceGame {

// Eats other faces of its die and puts copies of itself in their place.
class CorrosionEffect final : public EffectWithSelfValue {
 public:
  CorrosionEffect() : EffectWithSelfValue("Corrosion") {}

  // A roll pays for what the one before it has corroded.
  int CalculatePoints(const DiceRollResult& result, RollResults allResults) const override {
    const int own = EffectWithSelfValue::CalculatePoints(result, allResults);
    // Three stored names with a bonus of 2 add 6 coins.
    return result.faceInstance ? Engine::SaturatingAdd(own, CorrodedCount(*result.faceInstance) * bonusPerCorroded)
                               : own;
  }
  void OnTurnStart(DiceFaceInstance& instance) const override { instance.SetState(CorrodedKey, Names()); }
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    // The list is complete before the first replacement, so the die is not changed while its faces
    // are being walked.
    std::vector<FaceInstancePtr> victims = FindVictims(instance);
    // Shuffling and then cutting the list picks victims at random and none of them twice.
    Engine::RulesRandom().Shuffle(victims);
    // The smaller size matters: asking for 3 with 2 victims must stay at 2, as a larger resize
    // would append empty entries that the loop dereferences.
    if (!corrodeAllFaces) victims.resize(std::min(victims.size(), static_cast<size_t>(facesToCorrode)));
    Names names;
    for (const FaceInstancePtr& victim : victims) {
      Corrode(*victim, instance.FaceData());
      names.push_back(victim->Title());
    }
    // Stored even when empty: otherwise a selection without victims could leave older names to be
    // paid again.
    instance.SetState(CorrodedKey, names);
    if (!names.empty())
      Notify(instance, NotificationType::Breaking, "Corroded " + Counted(CorrodedCount(instance), "face"));
  }
  int GetProcessingPriority() const override { return 12; }

  EffectCategory GetCategory() const override { return EffectCategory::Destructive; }
  std::string GenerateDescription(const DiceFaceData* face) const override {
    const bool isOne = !corrodeAllFaces && facesToCorrode == 1;
    std::string text = format("Spreads to {} {}, breaking {} and leaving {}",
                              Bold(corrodeAllFaces ? "all other faces" : Counted(facesToCorrode, "face")), OnThisDie,
                              isOne ? "it" : "them", face ? face->title : "Corrosion");
    if (bonusPerCorroded > 0)
      text += format(". Selected again next roll: {} per corroded face", FormatCoins(bonusPerCorroded));
    return BuildDescription(text);
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults, int, float) const override {
    return format("Corroded {} last turn", Counted(CorrodedCount(*result.faceInstance), "face"));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int count = CorrodedCount(instance);
    if (count == 0) return "Ready to corrode " + (corrodeAllFaces ? "all faces" : format("{} face(s)", facesToCorrode));
    return format("Corroded {} {} turn: {}{}", Counted(count, "face"), IsChoosing() ? "last" : "this",
                  fmt::join(Corroded(instance), ", "),
                  bonusPerCorroded > 0 ? format(" (+{})", Money(count * bonusPerCorroded)) : "");
  }
  int GetPowerBonus(const DiceFaceData& face) const override {
    const int faces = corrodeAllFaces ? 3 : facesToCorrode;
    // Worth 5 coins, with 2 faces and a bonus of 1: 5 * 2 * 0.6 + 2 * 1 = 8. For all faces, 3 are
    // assumed.
    return Engine::Round(static_cast<float>(face.coinValue * faces) * 0.6f) + faces * bonusPerCorroded;
  }

 private:
  // What the face has corroded in its last turn.
  using Names = std::vector<std::string>;
  static constexpr std::string_view CorrodedKey = "corrodedFaces";
  static Names Corroded(const DiceFaceInstance& instance) { return instance.GetState<Names>(CorrodedKey); }
  static int CorrodedCount(const DiceFaceInstance& instance) { return static_cast<int>(Corroded(instance).size()); }

  static std::vector<FaceInstancePtr> FindVictims(const DiceFaceInstance& own) {
    std::vector<FaceInstancePtr> victims;
    // Without a die there is nothing to corrode. The type test leaves out this face itself and
    // copies from earlier rolls, so a die full of them yields no victims.
    if (own.ParentDice())
      for (const FaceInstancePtr& face : own.ParentDice()->GetAllFaceInstances())
        if (face && !face->IsProtected() && !dynamic_cast<const CorrosionEffect*>(face->Effect()))
          victims.push_back(face);
    return victims;
  }
  static void Corrode(DiceFaceInstance& victim, const DiceFaceData& corrosion) {
    // Needs a face that lies on a die, since its parent is dereferenced; FindVictims takes them
    // from one. The side and the gold flag are handed on to the replacement.
    victim.MarkToBreak();
    ReplaceFace(*victim.ParentDice(), victim.SideIndex(), corrosion, victim.IsGold());
  }

  int facesToCorrode = Bind(&facesToCorrode, "facesToCorrode", 1, Engine::AtLeast(1));
  bool corrodeAllFaces = Bind(&corrodeAllFaces, "corrodeAllFaces", false);
  int bonusPerCorroded = Bind(&bonusPerCorroded, "bonusPerCorroded", 0, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<CorrosionEffect>();

}  // namespace DiceGame
