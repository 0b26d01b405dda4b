#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/storage/record.h"
#include "game/faces/face_rarity.h"
#include "game/faces/roll_results.h"

namespace DiceGame {

enum class EffectCategory;
class DiceFaceEffect;
class DiceFaceInstance;

// When a face's own particles play.
enum class ParticleTriggerMode { OnLanded, OnEffectActivated, OnApplied, OnRemoved };
std::span<const std::string_view> NamesOf(ParticleTriggerMode);

// A picture and a rule that can stand on a side of a die. Written by a designer, constant while the game runs; what
// happens to one face on one die lives in its DiceFaceInstance.
class DiceFaceData final : public Engine::Record {
 public:
  static constexpr int GoldBonus = 5;

  DiceFaceData();
  ~DiceFaceData() override;

  std::string faceID = Bind(&faceID, "faceID");
  std::string title = Bind(&title, "title");
  std::string shortName = Bind(&shortName, "shortName");
  std::string description = Bind(&description, "description");
  // Names of icons; a look without one falls back to a plainer look's.
  std::string icon = Bind(&icon, "icon");
  std::string goldIcon = Bind(&goldIcon, "goldIcon");
  std::string chargedIcon = Bind(&chargedIcon, "chargedIcon");
  std::string goldChargedIcon = Bind(&goldChargedIcon, "goldChargedIcon");
  int coinValue = Bind(&coinValue, "coinValue", 1, Engine::Between(0, 10));
  FaceRarity rarity = Bind(&rarity, "rarity", FaceRarity::Common);
  bool canBeGold = Bind(&canBeGold, "canBeGold", false);
  // Kept out of ordinary draws and offers; only the back room hands these out.
  bool isIllegal = Bind(&isIllegal, "isIllegal", false);
  // The face's rule; without one it is worth its coins.
  std::unique_ptr<DiceFaceEffect> effectData;
  // Shown in the designers' report only; shop prices follow from the rarity.
  int cost = Bind(&cost, "cost", 0, Engine::AtLeast(0));
  std::string activationSound = Bind(&activationSound, "activationSound");
  std::string customParticleEffect = Bind(&customParticleEffect, "customParticleEffect");
  ParticleTriggerMode particleTriggerMode = Bind(&particleTriggerMode, "particleTriggerMode");

  const std::string& GetFaceID() const { return faceID; }
  const std::string& GetDisplayName() const { return shortName.empty() ? title : shortName; }
  const DiceFaceEffect* GetEffect() const { return effectData.get(); }
  // Faces of one kind match each other, gold or not.
  bool IsSameKind(const DiceFaceData& other) const { return this == &other || faceID == other.faceID; }

  // What the face is worth now: with gold and permanent bonuses, before its effect adds anything.
  int GetEffectiveCoinValue(const DiceFaceInstance* instance) const;
  // What others may copy or add up: coins that it never pays itself are none.
  int GetCoinsForOthers(const DiceFaceInstance* instance) const;
  // Whether its own coins are among what it earns.
  bool PaysOwnCoins() const;
  // Coins for this roll, before multipliers.
  int GetPoints(const DiceRollResult& result, RollResults allResults) const;
  const std::string& GetIconForInstance(const DiceFaceInstance* instance) const;

  EffectCategory GetCategory() const;
  int GetMaxUses() const;
  int CalculateTotalFacePower() const;
  // The rules text on the face's card.
  std::string GenerateDescription() const;
};

using FaceList = std::vector<const DiceFaceData*>;

}  // namespace DiceGame
