#pragma once

#include <fmt/format.h>

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "game/faces/dice_face_effect.h"
#include "game/faces/dice_roll_result.h"
#include "game/faces/effect_description_formatter.h"
#include "game/faces/effect_log_formatter.h"

// What the files of this folder share. Each ends with `template EffectPtr MakeEffect<ItsClass>();`.
namespace DiceGame {

using namespace EffectDescriptionFormatter;
using Engine::Money;
using fmt::format;

using EffectPtr = std::unique_ptr<DiceFaceEffect>;
template <class Effect>
EffectPtr MakeEffect() {
  return std::make_unique<Effect>();
}

// Priority of rules that pay for what lies on the dice: nothing there has changed yet since the roll was scored.
inline constexpr int BeforeAllChanges = 20;

// For rules whose face may be worth nothing by itself.
class EffectWithSelfValue : public DiceFaceEffect {
 public:
  using DiceFaceEffect::DiceFaceEffect;
  int CalculatePoints(const DiceRollResult& result, RollResults) const override {
    return includeSelfValue ? GetEffectiveCoinValue(result) : 0;
  }
  bool PaysOwnCoins() const override { return includeSelfValue; }

 protected:
  bool includeSelfValue = Bind(&includeSelfValue, "includeSelfValue", true);
};

inline auto IsOfKind(const DiceFaceData& kind) {
  return [&kind](const DiceFaceData& face) { return face.IsSameKind(kind); };
}

// How many of the roll's other faces qualify.
template <class Qualifies>
int CountOthers(const DiceRollResult& own, RollResults allResults, Qualifies qualifies) {
  int count = 0;
  for (const DiceRollResult& other : allResults)
    if (other.landedFace && !IsSameInstance(other, own) && qualifies(*other.landedFace)) ++count;
  return count;
}

inline int CountOthersOfKind(const DiceRollResult& own, RollResults allResults) {
  if (!own.landedFace) return 0;
  return CountOthers(own, allResults, IsOfKind(*own.landedFace));
}

// The roll's other faces themselves, as far as they still lie on the dice.
inline std::vector<FaceInstancePtr> OthersOf(const DiceFaceInstance& own, RollResults allResults) {
  std::vector<FaceInstancePtr> others;
  for (const DiceRollResult& other : allResults)
    if (other.faceInstance && other.faceInstance.get() != &own && other.faceInstance->IsPlaced())
      others.push_back(other.faceInstance);
  return others;
}

// Those of them that can be given coins for good: all that pay them.
inline std::vector<FaceInstancePtr> ReceiversOf(const DiceFaceInstance& giver, RollResults allResults) {
  std::vector<FaceInstancePtr> receivers = OthersOf(giver, allResults);
  std::erase_if(receivers, [](const FaceInstancePtr& face) { return !face->FaceData().PaysOwnCoins(); });
  return receivers;
}

// What others may copy or add up of a roll's face: nothing on an empty side.
inline int CoinsForOthers(const DiceRollResult& result) {
  return result.landedFace ? result.landedFace->GetCoinsForOthers(result.faceInstance.get()) : 0;
}

// For the preview of whoever gives coins to others.
inline std::string WarnIfNone(const std::vector<FaceInstancePtr>& receivers) {
  return receivers.empty() ? "No other face can gain" : "";
}

inline bool Contains(const FaceList& faces, const DiceFaceData& face) {
  return std::ranges::any_of(faces, [&](const DiceFaceData* listed) { return listed->IsSameKind(face); });
}

// The described face's linked name, or other words for a rule that stands alone.
inline std::string NameOr(const DiceFaceData* face, std::string_view otherwise) {
  return face && !face->title.empty() ? LinkedFaceName(face) : Bold(otherwise);
}

// For a face that becomes another one by chance.
inline std::string TurnedInto(const DiceFaceData& from, const DiceFaceInstance& to) {
  return format("{} turned into {}", from.title, to.Title());
}

// "1 face", "2 faces".
inline std::string Counted(int count, std::string_view thing) {
  return format("{} {}{}", count, thing, count == 1 ? "" : "s");
}
// "1 match", "2 matches".
inline std::string Matches(int count) { return format("{} match{}", count, count == 1 ? "" : "es"); }
inline std::string Pairs(int count) { return Counted(count, "pair"); }

// A multiplier in plain text: 0.5, 2.
inline std::string Short(float multiplier) { return Engine::Trimmed(multiplier, 1); }

}  // namespace DiceGame
