/*
 * Pays coins for matching faces in two separate ways. The passive bonus is worked out from the
 * number of matching faces the roll reports, whereas landing counts the matches in the results
 * itself, adds the coins to the score and stores the matches for the state text. Both use the same
 * rule for turning a number of faces into matches.
 */
#include "game/effects/choosing.h"
#include "game/effects/etched_effect.h"
#include "game/run/score_system.h"

namespace DiceGame {

// Coins for matching faces in every roll; once more after a roll in which its own face was selected.
class EtchedOnMatchEffect final : public EtchedEffect {
 public:
  int GetPassiveBonus(const DiceFaceInstance&, const PassiveRoll& roll) const override {
    return coinsPerMatch * MatchesAmong(roll.matchingFaces);
  }
  // Needed because landing writes the count just when it pays; otherwise the text would repeat an
  // earlier turn's matches.
  void OnTurnStart(DiceFaceInstance& instance) const override { instance.SetState(MatchesKey, 0); }
  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults allResults) const override {
    const int matches = CountMatches(allResults), coins = coinsPerMatch * matches;
    // Also leaves when coinsPerMatch is 0, so the stored count keeps its 0 and the text claims no
    // gain.
    if (coins == 0) return;
    ScoreSystem::Instance().AddPoints(coins);
    instance.SetState(MatchesKey, matches);
    Notify(instance, NotificationType::Passive, format("+${}", coins));
  }
  int GetProcessingPriority() const override { return BeforeAllChanges; }

  std::string GenerateDescription(const DiceFaceData*) const override {
    const std::string match =
        minMatchCount == 2 ? "pair of matching faces" : format("{}+ matching faces", minMatchCount);
    return format("Passive: {} {}{} selected", FormatCoins(coinsPerMatch), grantPerPair ? "for each " : "",
                  Bold(match));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    // While choosing, a stored count is taken as 0, which brings back the general text.
    const int matches = IsChoosing() ? 0 : instance.GetState(MatchesKey, 0);
    if (matches == 0) return EtchedEffect::GetStateDescription(instance);
    return format(" ACTIVE - Gained {} coin(s) from {} match(es) this turn", coinsPerMatch * matches, matches);
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 5 * coinsPerMatch; }

 private:
  static constexpr std::string_view MatchesKey = "matchesThisTurn";

  // With a minimum of 2, five faces make 5 / 2 = 2 matches, or just 1 without grantPerPair, where
  // the comparison turns into 1 or 0. The minimum is at least 2, so the division can't be by zero.
  int MatchesAmong(int faces) const { return grantPerPair ? faces / minMatchCount : faces >= minMatchCount; }

  // Each kind by itself: of three and three, two pairs can be made, not three.
  int CountMatches(RollResults results) const {
    // The keys are views of the faces' IDs, so the map must not outlive the faces.
    std::map<std::string_view, int> kinds;
    for (const DiceRollResult& result : results)
      if (result.landedFace) ++kinds[result.landedFace->GetFaceID()];
    int matches = 0;
    // Four of one kind and three of another make 2 + 1 = 3 matches, worth 9 coins by default.
    for (const auto& [kind, faces] : kinds) matches += MatchesAmong(faces);
    return matches;
  }

  int coinsPerMatch = Bind(&coinsPerMatch, "coinsPerMatch", 3, Engine::AtLeast(0));
  int minMatchCount = Bind(&minMatchCount, "minMatchCount", 2, Engine::AtLeast(2));
  // Otherwise more faces than needed bring nothing more.
  bool grantPerPair = Bind(&grantPerPair, "grantPerPair", true);
};

template EffectPtr MakeEffect<EtchedOnMatchEffect>();

}  // namespace DiceGame
