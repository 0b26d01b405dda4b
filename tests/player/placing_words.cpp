#include "game/ui/placement/face_slot_ui.h"
#include "tests/engine/widgets/screen_texts.h"
#include "tests/player/words.h"

// Putting faces on dice.
namespace DiceGame::Scenarios {

namespace {

const Step slot("slot", [](Player&, const Json& place) -> std::string {
  const std::string name = "Slot " + place.get<std::string>();
  const auto* slot = dynamic_cast<const FaceSlotUI*>(Engine::FindOnScreen(name));
  if (!slot) return "there is no such slot on the screen";
  const std::string reason = slot->WhyNot();
  return reason.empty() ? Engine::ClickControl(name) : reason;
});

}  // namespace

}  // namespace DiceGame::Scenarios
