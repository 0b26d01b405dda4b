/*
 * Draws one side of a die as a button and keeps it in step with the die and with the placement
 * rules. The slot holds the face it last saw; when the die reports a change of this side, it
 * fetches the current one, updates the tooltip and the pictures, and lets a new face snap in.
 * Pointer, highlight and refresh all end in UpdateVisualState, which derives every picture from
 * the present state, so no caller has to undo what another one showed. The landing animation has
 * precedence over the scaling for hover and highlight.
 */
#include "game/ui/placement/face_slot_ui.h"

#include "engine/sprites/icons.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/faces/face_tile.h"
#include "game/look/look.h"
#include "game/profiles/dice_profile_manager.h"
#include "game/run/run_rule.h"
#include "game/shop/placing/face_layout_viewer.h"
#include "game/shop/placing/face_placement_system.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr float Dimmed = 0.3f;
// A face that the one on its way would replace.
constexpr Color Threatened{1, 0.62f, 0.58f, 1};
constexpr float GhostOpacity = 0.6f;
constexpr float HoverScale = 1.06f;
// Seconds of real time until it has grown so far, and of each breath while the player decides about it.
constexpr float Swelling = 0.12f;
constexpr float Breath = 0.6f;

}  // namespace

void FaceSlotUI::Created() {
  const Place middle{{0.25f, 0.25f}, {0.75f, 0.75f}, {0.5f, 0.5f}, {0, 0}, {0, 0}};
  const std::string& icon = DiceProfileManager::Instance().GetCurrentProfile().menuIcon;
  background = &AddWidget<Image>(*this, "Dice", middle, Icon(icon), Look::PanelEdge.WithAlpha(0.45f));
  ghost = &AddWidget<Image>(*this, "Preview", Place::Fill());
  lock = &AddWidget<Image>(*this, "Lock", middle, Icon("padlock"), Look::Text);
  for (Image* picture : {background, ghost, lock}) picture->SetPointerTarget(false);
  ghost->SetOpacity(GhostOpacity);
  OnEnter.Subscribe(this, [this] {
    isHovered = true;
    UpdateVisualState();
  });
  OnExit.Subscribe(this, [this] {
    isHovered = false;
    UpdateVisualState();
  });
  GetObject().Add<SimpleTooltip>();
  side.dice->OnSideChanged.Subscribe(this, [this](int changed) {
    if (changed == side.sideIndex) RefreshDisplay();
  });
  // Taken before the first refresh, which then finds no difference: faces that were there already
  // don't snap in when the nets are built.
  face = side.dice->GetFaceInstanceOnSideIndex(side.sideIndex);
  RefreshDisplay();
}

std::string FaceSlotUI::WhyNot() const {
  const auto& placing = FacePlacementSystem::Instance();
  // During a placement the question is whether the pending face may go here, otherwise whether the
  // face here may be taken. An empty answer means that a click is allowed.
  if (placing.IsPlacementActive()) return placing.WhyNotPlace(*side.dice, side.sideIndex);
  if (FaceLayoutViewer::Instance().IsViewingLayout()) return placing.WhyNotTake(*side.dice, side.sideIndex);
  return "The face has just been placed";
}

bool FaceSlotUI::IsLocked() const {
  const auto& placing = FacePlacementSystem::Instance();
  if (placing.IsPlacementActive()) return !placing.WhyNotPlace(*side.dice, side.sideIndex).empty();
  // An empty side has nothing to take. It counts as locked only if no face may be placed on it.
  return face ? !placing.WhyNotTake(*side.dice, side.sideIndex).empty() : !MayPlace(*side.dice, side.sideIndex);
}

void FaceSlotUI::SetHighlighted(bool highlighted) {
  isHighlighted = highlighted;
  UpdateVisualState();
}

void FaceSlotUI::RefreshDisplay() {
  const FaceInstancePtr before = std::exchange(face, side.dice->GetFaceInstanceOnSideIndex(side.sideIndex));
  auto& tooltip = *GetObject().Get<SimpleTooltip>();
  if (face)
    tooltip.SetFaceData(&face->FaceData(), face);
  else
    tooltip.SetContent({});
  // What was just clicked isn't pointed at for the next click.
  if (face != before) isHovered = false;
  UpdateVisualState();
  if (face && face != before) SnapIn();
}

// Pressed down from the player's hand, and a little too far.
void FaceSlotUI::SnapIn() {
  Object& tile = GetObject();
  // Brings a hover animation to its end first, so that it doesn't work on the same scale as the
  // snap.
  CompleteTweens(&tile);
  tile.SetLocalScale(Vec3(1.7f));
  Sequence snap(&tile);
  snap.Append(ScaleTo(tile, Vec3(0.88f), 0.06f).With(Ease::InQuad))
      .Append(ScaleTo(tile, Vec3(1), 0.18f).With(Ease::OutBack));
  snap.InRealTime();
  // Kept so that UpdateVisualState can tell that the snap is running, for 0.06 + 0.18 = 0.24 s,
  // and leaves the scale alone.
  landing = snap;
}

void FaceSlotUI::UpdateVisualState() {
  const auto& placing = FacePlacementSystem::Instance();
  const FaceInstancePtr& pending = placing.GetPendingInstance();
  // The pending face can still be lying on this very side. The slot then looks empty, with the
  // face as a ghost.
  const bool isLifted = face && face == pending;
  const bool isLocked = IsLocked();
  const bool isLit = (isHovered || isHighlighted) && WhyNot().empty();
  if (face && !isLifted) {
    SetSprite(TileOf(face->FaceData(), face.get()));
    // Locked goes first. The warning tint needs a pending face, as without one nothing would be
    // replaced.
    SetTint(isLocked ? Color() * Dimmed : isLit && pending ? Threatened : Color());
  } else {
    SetSprite(Look::EmptySlot(isLit ? Look::Coins : Look::PanelEdge));
    SetTint({});
  }
  // The ghost shows on the side that the face was lifted from, and on an empty side that is lit.
  // With no face pending, this is null in both cases.
  const FaceInstancePtr shown = isLifted || (!face && isLit) ? pending : nullptr;
  ghost->GetObject().SetActive(shown != nullptr);
  if (shown) ghost->SetSprite(TileOf(shown->FaceData(), shown.get()));
  lock->GetObject().SetActive(isLocked);
  background->GetObject().SetActive(!face && !shown && !isLocked);
  if (!GetObject().IsActive() || landing.IsRunning()) return;
  KillTweens(&GetObject());
  ScaleTo(GetObject(), Vec3(isLit ? HoverScale : 1), Swelling).InRealTime();
  // Waits until the swelling is over, as both change the scale.
  if (isHighlighted) Breathe(*this, 1, Breath).After(Swelling).InRealTime();
}

}  // namespace DiceGame
