#include "game/dice/dice_roll_system.h"
#include "game/profiles/make_die_effect.h"
#include "game/shop/shop_dice_manager.h"

namespace DiceGame {

// Extra dice as the shop sells them: without faces, and fewer are left to be bought.
class StartWithExtraDiceEffect final : public DieEffect {
 public:
  StartWithExtraDiceEffect() : DieEffect("Start With Extra Dice") {}

  std::string GenerateDescription() const override {
    return fmt::format("Start with {} dice (instead of 3)", extraDiceCount + 3);
  }
  void AddDice() const override {
    for (int i = 0; i < extraDiceCount; ++i) {
      DiceRollSystem::Instance().AddWaitingDice();
      ShopDiceManager::Instance().IncrementDicePurchaseCount();
    }
  }

 private:
  int extraDiceCount = Bind(&extraDiceCount, "extraDiceCount", 1, Engine::Between(1, 3));
};

template DieEffectPtr MakeDieEffect<StartWithExtraDiceEffect>();

}  // namespace DiceGame
