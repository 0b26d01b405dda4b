/*
 * Answers a press that can't be granted, with a sideways shake or with a shaken pips icon and a
 * sound.
 */
#include "game/ui/table/refusal.h"

#include "engine/time/motion.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/table/pips_display_ui.h"

namespace DiceGame {

using namespace Engine;

void ShakeHead(const Widget& pressed, float reach) {
  Object& object = pressed.GetObject();
  // Otherwise a quick second press would shake from a displaced position.
  CompleteTweens(&object);
  ShakePosition(object, 0.3f, {.strength = {reach, 0, 0}, .vibrato = 25, .randomness = 0});
}

void ShowLackOfPips() {
  if (auto* pips = World::Current().Find<PipsDisplayUI>()) pips->ShakeIcon();
  Play(&SoundManager::PlayCantAffordSound);
}

}  // namespace DiceGame
