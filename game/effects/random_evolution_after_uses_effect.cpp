/*
 * Turns a face into one from a configured list after enough uses. OnApplied draws it and stores it
 * as the instance's successor, and GetTransformation hands it out once the uses suffice. The texts
 * speak of the candidates only and don't reveal which one was drawn.
 */
#include "engine/base/random.h"
#include "game/effects/evolves_after_uses.h"

namespace DiceGame {

// Becomes one of several faces; which one was decided when it came onto its die.
class RandomEvolutionAfterUsesEffect final : public EvolvesAfterUsesEffect {
 public:
  RandomEvolutionAfterUsesEffect() : EvolvesAfterUsesEffect("Random Evolve", Engine::Between(1, 5)) {}

  void OnApplied(DiceFaceInstance& instance, DiceInstanceData&, int) const override {
    // A successor that is already set stays, so applying the face again doesn't draw anew. An
    // empty list has nothing to draw from.
    if (instance.Successor() || possibleEvolutions.empty()) return;
    // Range leaves out its upper end, so a list of three gives 0, 1 or 2, all valid indices.
    const int drawn = Engine::RulesRandom().Range(0, static_cast<int>(possibleEvolutions.size()));
    instance.SetSuccessor(possibleEvolutions[drawn]);
  }
  const DiceFaceData* GetTransformation(const DiceFaceInstance& instance) const override {
    return IsReady(instance.CurrentUses()) ? instance.Successor() : nullptr;
  }

  std::string GenerateDescription(const DiceFaceData*) const override {
    std::vector<std::string> names;
    for (const DiceFaceData* face : possibleEvolutions) names.push_back(LinkedFaceName(face));
    return BuildAfterSelectedTimesDescription(Becomes(OneOf(names)), maxUses);
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    if (possibleEvolutions.empty()) return 0;
    int sum = 0;
    for (const DiceFaceData* face : possibleEvolutions) sum += face->CalculateTotalFacePower();
    // A quarter of the average power, at least 3. Faces of 20, 30 and 40 sum to 90, and 90 / 3 / 4
    // gives 7, as integer division drops the rest. The empty list returned above, so the divisor
    // isn't zero.
    return std::max(3, sum / static_cast<int>(possibleEvolutions.size()) / 4);
  }
  std::string FindFault() const override {
    return possibleEvolutions.empty() ? "[RandomEvolutionAfterUsesEffect] No evolution faces configured!" : "";
  }

 private:
  // "A", "A or B", "A, B or C".
  static std::string OneOf(std::span<const std::string> names) {
    // Handled first because the join below needs a last name to set apart; with no names, size() -
    // 1 would wrap around.
    if (names.size() < 2) return names.empty() ? "" : names[0];
    return format("{} or {}", fmt::join(names.first(names.size() - 1), ", "), names.back());
  }
  std::string Goal() const override {
    if (possibleEvolutions.size() > 3) return "random face";
    std::vector<std::string_view> titles;
    for (const DiceFaceData* face : possibleEvolutions) titles.push_back(face->title);
    return format("random: {}", fmt::join(titles, ", "));
  }
  std::string GoalInRow(bool isReady) const override { return isReady ? "Random face" : "Random"; }
  std::string Announcement() const override { return "Evolves randomly"; }

  // One that is listed twice is twice as likely.
  FaceList possibleEvolutions = Bind(&possibleEvolutions, "possibleEvolutions");
};

template EffectPtr MakeEffect<RandomEvolutionAfterUsesEffect>();

}  // namespace DiceGame
