#include "game/ui/tooltips/face_name_tooltip_handler.h"

#include "engine/input/input.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/label.h"
#include "engine/widgets/pointer.h"
#include "game/faces/dice_face_database.h"
#include "game/ui/tooltips/tooltip_manager.h"
#include "game/ui/tooltips/tooltip_view.h"

namespace DiceGame {

using namespace Engine;

void FaceNameTooltipHandler::Created() { Get<Label>()->SetPointerTarget(true); }

void FaceNameTooltipHandler::Frame() {
  const Label& label = *Get<Label>();
  bool isReached = Pointer::Current().IsOver(label);
  PointAt(isReached ? label.LinkAt(Input::Current().PointerPosition()) : "");
}

void FaceNameTooltipHandler::PointAt(const std::string& name) {
  if (name == pointed) return;
  pointed = name;
  CancelCall(opening);
  bool wasOpen = static_cast<bool>(tooltip);
  if (tooltip) tooltip->GetObject().Destroy();
  tooltip = nullptr;
  const DiceFaceData* face = name.empty() ? nullptr : DiceFaceDatabase::Instance().GetFaceByName(name);
  if (!face) return;
  auto& manager = TooltipManager::Instance();
  // From one name to the next there is nothing to wait for.
  opening = CallLaterInRealTime(this, wasOpen ? 0 : manager.tooltipDelay, [this, &manager, face] {
    Area panel = OnScreen(Get<Label>()->ParentWidget()->GetObject());
    tooltip = &OpenTooltip(*manager.Get<Canvas>(), FaceInfoTooltip(face), panel, {}, true);
  });
}

}  // namespace DiceGame
