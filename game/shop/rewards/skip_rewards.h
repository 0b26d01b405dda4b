#pragma once

#include <map>
#include <vector>

#include "engine/objects/event.h"
#include "engine/objects/single.h"
#include "game/faces/dice_face_instance.h"
#include "game/run/currency_system.h"

namespace DiceGame {

// What the player gets for a debt that he skips or a curse that he accepts: one of two faces, or some pips. Faces are
// drawn once and stay the same, however often he changes his mind, until he has claimed one outcome.
class SkipRewards final : public Engine::Single<SkipRewards> {
 public:
  using Faces = std::vector<FaceInstancePtr>;
  // What skipping this debt would offer; drawn when first asked.
  const Faces& GetFacesFor(int table, int debt);
  // The pips that could be taken instead.
  static int GetPipsForSkip();
  static int GetPipsForCurse();
  // Legendary and mythic ones, to be offered with a curse.
  Faces DrawFacesForCurse();
  // Just these are drawn next, whatever for.
  void SetNextFaces(Faces faces) { nextFaces = std::move(faces); }

  void OfferForSkip(int table, int debt);
  void OfferForCurse(Faces faces);
  // Until the player has claimed something.
  bool IsWaiting() const { return isWaiting; }
  const Faces& GetFaces() const { return faces; }
  // What may be taken in place of a face.
  int GetPips() const { return CurrencySystem::GainOf(pips); }

  // Sends the face to the dice. Until it lies there, and for a moment after, the player can come back for another
  // choice. False when it can't be had now.
  bool ChooseFace(const FaceInstancePtr& face);
  void ChoosePips();

  void Created() override;

 private:
  void Offer(Faces newFaces, int newPips);
  Faces Draw(const std::map<FaceRarity, float>& weights);

  // By table and debt.
  std::map<std::pair<int, int>, Faces> drawn;
  Faces nextFaces;
  Faces faces;
  int pips = 0;
  bool isWaiting = false;
};

// The first of the rarest; nothing for an empty list.
FaceInstancePtr RarestOf(const SkipRewards::Faces& faces);

}  // namespace DiceGame
