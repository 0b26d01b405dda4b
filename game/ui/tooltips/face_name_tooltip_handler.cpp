#include "game/ui/tooltips/face_name_tooltip_handler.h"

#include "engine/input/input.h"
#include "engine/widgets/label.h"
#include "engine/widgets/pointer.h"
#include "game/faces/dice_face_database.h"
#include "game/ui/tooltips/tooltip_input_helper.h"
#include "game/ui/tooltips/tooltip_manager.h"

namespace DiceGame {

using namespace Engine;

void FaceNameTooltipHandler::Created() {
  Label& label = *Get<Label>();
  label.SetOnlyLinksTakePointer();
  // A finger clicks as soon as it is there.
  label.OnEnter.Subscribe(this, &FaceNameTooltipHandler::Frame);
}

void FaceNameTooltipHandler::Frame() {
  const Label& label = *Get<Label>();
  const Input& input = Input::Current();
  const std::string name = Pointer::Current().IsOver(label) ? label.LinkAt(input.PointerPosition()) : "";
  const bool opensOnClick = TooltipInputHelper::UseClickForFaceTooltips();
  TakeClicksOn(opensOnClick ? name : "");
  const bool isClickedBeside = name.empty() && input.IsClicking();
  // A name that has come to lie under a resting pointer isn't asked about.
  const bool isAskedFor = name.empty() || name == shown || !Pointer::Current().IsResting();
  if (isClickedBeside || (!opensOnClick && isAskedFor)) Show(name);
}

// Beside the names a click means what the label stands on, such as a card of the shop.
void FaceNameTooltipHandler::TakeClicksOn(const std::string& name) {
  if (std::exchange(clickable, name) == name) return;
  Label& label = *Get<Label>();
  label.OnClick.Unsubscribe(this);
  if (!name.empty()) label.OnClick.Subscribe(this, [this, name] { Show(name == shown ? "" : name); });
}

void FaceNameTooltipHandler::Show(const std::string& name) {
  if (std::exchange(shown, name) == name) return;
  const DiceFaceData* face = name.empty() ? nullptr : DiceFaceDatabase::Instance().GetFaceByName(name);
  if (face)
    TooltipManager::Instance().ShowSecond(FaceInfoTooltip(face), GetObject(),
                                          Get<Label>()->ParentWidget()->GetObject());
  else if (auto* manager = TooltipManager::Find())
    manager->HideTooltipOf(GetObject());
}

}  // namespace DiceGame
