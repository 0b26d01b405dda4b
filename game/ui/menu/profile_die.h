#pragma once

#include "engine/drawing/mesh_renderer.h"
#include "engine/physics/body.h"
#include "engine/time/tween.h"
#include "game/profiles/dice_profile.h"

namespace DiceGame {

// The die on the profiles' pages. It falls onto the menu's own table, over which player and lamp lean meanwhile.
class ProfileDie final : public Engine::Component {
 public:
  // Takes on the colour that belongs to the die.
  Engine::MaterialRef felt;
  // Otherwise it just falls.
  bool enableDiceAnimations = true;

  // Puts the die of a profile on the table. It turns to the side from which the player comes: 1 for the next page, -1
  // for the previous one, 0 when the pages open.
  void Show(const DiceProfile& profile, int direction);
  // Its die may be the next one to be shown.
  void Expect(const DiceProfile& profile) const;
  // Off it goes, to the run.
  void Rise(float seconds);
  void Hide();

  void Created() override;
  void LateFrame() override;

 private:
  void Dress(const DiceProfile& profile);
  void TintFelt(Engine::Color color);
  void LeanOver(bool isClose);
  void Drop();

  Engine::Body* body = nullptr;
  Engine::MeshRenderer* picture = nullptr;
  Engine::Tween animation, tinting, leaning;
  Engine::Color feltBefore;
  // From 0, seen from the player's chair, to 1.
  float closeness = 0;
};

// Makes it, out of sight, with a table to fall on.
ProfileDie& AddProfileDie(Engine::MaterialRef felt);

}  // namespace DiceGame
