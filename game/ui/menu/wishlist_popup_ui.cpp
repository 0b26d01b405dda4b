#include "game/ui/menu/wishlist_popup_ui.h"

#include "engine/application/link.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/menu/menu_links.h"

namespace DiceGame {

using namespace Engine;

void WishlistPopupUI::Created() {
  AddCard();
  SetShown(*card, false, 0);
  if (ShouldShow()) CallLaterInRealTime(this, openingDelay, [this] { Show(); });
}

bool WishlistPopupUI::ShouldShow() const { return !MenuLinks::Instance().wishlistUrl.empty(); }

void WishlistPopupUI::AddCard() {
  card = &AddWidget<Image>(*Get<Widget>(), "Wishlist card", Place::At({0.5f, 0.5f}, {56, -190}, {800, 250}),
                           Look::Panel());
  shark = &AddWidget<SharkPortrait>(*card, "Loan Shark", Place::At({0, 1}, {30, 300}, {300, 300}));
  shark->SetPointerTarget(false);
  Label& message = AddWidget<Label>(*card, "Message", Place::Top(30, 90, 36), popupMessage, TextStyle{.size = 32});
  message.SetWraps(true);
  AddChoice("Wishlist", 36, Look::ButtonKind::Brass, SharkPose::Pleased)
      .OnClick.Subscribe(this, &WishlistPopupUI::OnWishlistClicked);
  AddChoice("Not Now", 290, Look::ButtonKind::Plain, SharkPose::Angry)
      .OnClick.Subscribe(this, &WishlistPopupUI::OnCloseClicked);
}

Button& WishlistPopupUI::AddChoice(const char* text, float right, Look::ButtonKind kind, SharkPose poseWhenPointedAt) {
  Button& button = AddButton(*card, text, Place::At({1, 0}, {-right, 30}, {230, 78}), kind, text, 32);
  button.OnEnter.Subscribe(this, [this, poseWhenPointedAt] {
    if (!isClosing) shark->SetPose(poseWhenPointedAt);
  });
  button.OnExit.Subscribe(this, [this] {
    if (!isClosing) shark->SetPose(SharkPose::Calm);
  });
  return button;
}

void WishlistPopupUI::Show() {
  SetShown(*card, true, fadeDuration);
  card->GetObject().SetLocalScale(Vec3(0.8f));
  ScaleTo(card->GetObject(), Vec3(1), fadeDuration).With(Ease::OutBack).InRealTime();
}

void WishlistPopupUI::Hide() { SetShown(*card, false, fadeDuration); }

void WishlistPopupUI::OnWishlistClicked() {
  Play(&SoundManager::PlayMenuButtonClickSound);
  OpenLink(MenuLinks::Instance().wishlistUrl);
  Hide();
}

void WishlistPopupUI::OnCloseClicked() {
  if (std::exchange(isClosing, true)) return;
  Play(&SoundManager::PlayDialogConfirmSound);
  shark->SetPose(SharkPose::Beaten);
  CallLaterInRealTime(this, sadSharkDelayBeforeClose, [this] { Hide(); });
}

}  // namespace DiceGame
