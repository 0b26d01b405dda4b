/*
 * Shows a card with two answers over a veil, and lets the shark's pose and the veil's colour
 * follow the pointer. Created builds everything hidden and, if there is a link, schedules Show.
 * "Wishlist" opens the link and hides the prompt at once, while "Not Now" first leaves the shark
 * beaten for a moment. The delays and fades run in real time, so they don't depend on the game
 * clock.
 */
#include "game/ui/menu/wishlist_popup_ui.h"

#include "engine/application/link.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/main_button.h"
#include "game/ui/menu/menu_links.h"
#include "game/ui/screen_orders.h"
#include "game/ui/solid_panel.h"

namespace DiceGame {

using namespace Engine;

namespace {

// The veil while the player points at the wish.
const Color Hopeful = Color::FromHex(0x3D310A, Look::Veil.a);

}  // namespace

void WishlistPopupUI::Created() {
  veil = &AddWidget<Image>(*Get<Widget>(), "Wishlist prompt", Place::Fill(), nullptr, Look::Veil);
  veil->SetOrder(ScreenOrder::Speech);
  AddCard();
  // A duration of 0 hides the finished prompt without a fade. Without a link it stays that way.
  SetShown(*veil, false, 0);
  if (ShouldShow()) CallLaterInRealTime(this, openingDelay, [this] { Show(); });
}

bool WishlistPopupUI::ShouldShow() const { return !MenuLinks::Instance().wishlistUrl.empty(); }

void WishlistPopupUI::AddCard() {
  card = &AddWidget<Image>(*veil, "Card", Place::At({0.5f, 0.5f}, {0, -100}, {800, 250}), Look::Panel());
  MakeSolid(*card);
  // The shark is 300 high and raised by 300 from the card's upper edge, so he stands on top of it.
  shark = &AddWidget<SharkPortrait>(*card, "Loan Shark", Place::At({0, 1}, {30, 300}, {300, 300}));
  shark->SetPointerTarget(false);
  Label& message = AddWidget<Label>(*card, "Message", Place::Top(30, 90, 36), MenuLinks::Instance().wishlistMessage,
                                    TextStyle{.size = 32});
  message.SetWraps(true);
  AddChoice("Wishlist", 36, Look::ButtonKind::Brass, SharkPose::Pleased, Hopeful)
      .OnClick.Subscribe(this, &WishlistPopupUI::OnWishlistClicked);
  AddChoice("Not Now", 290, Look::ButtonKind::Plain, SharkPose::Angry, Look::Veil)
      .OnClick.Subscribe(this, &WishlistPopupUI::OnCloseClicked);
}

Button& WishlistPopupUI::AddChoice(const char* text, float right, Look::ButtonKind kind, SharkPose poseWhenPointedAt,
                                   Color veilWhenPointedAt) {
  // The distance counts from the card's right edge. At 230 wide, "Wishlist" covers 36 to 266 and
  // "Not Now" begins at 290, which leaves 24 between them.
  Button& button = AddButton(*card, text, Place::At({1, 0}, {-right, 30}, {230, 78}), kind, text, 32);
  if (kind == Look::ButtonKind::Brass) button.GetObject().Add<MainButton>();
  button.OnEnter.Subscribe(this, [=, this] { Face(poseWhenPointedAt, veilWhenPointedAt); });
  button.OnExit.Subscribe(this, [this] { Face(SharkPose::Calm, Look::Veil); });
  return button;
}

void WishlistPopupUI::Face(SharkPose pose, Color veilColor) {
  // Once "Not Now" is clicked, the pointer leaving the button would otherwise turn the beaten
  // shark calm again.
  if (isClosing) return;
  shark->SetPose(pose);
  TintTo(*veil, veilColor, fadeDuration).With(Ease::OutQuad).InRealTime();
}

void WishlistPopupUI::Show() {
  SetShown(*veil, true, fadeDuration);
  card->GetObject().SetLocalScale(Vec3(0.8f));
  ScaleTo(card->GetObject(), Vec3(1), fadeDuration).With(Ease::OutBack).InRealTime();
}

void WishlistPopupUI::Hide() { SetShown(*veil, false, fadeDuration); }

void WishlistPopupUI::OnWishlistClicked() {
  Play(&SoundManager::PlayMenuButtonClickSound);
  OpenLink(MenuLinks::Instance().wishlistUrl);
  Hide();
}

void WishlistPopupUI::OnCloseClicked() {
  // Sets the flag and tests its old value in one step, so a second click neither plays the sound
  // again nor schedules another Hide.
  if (std::exchange(isClosing, true)) return;
  Play(&SoundManager::PlayDialogConfirmSound);
  shark->SetPose(SharkPose::Beaten);
  CallLaterInRealTime(this, sadSharkDelayBeforeClose, [this] { Hide(); });
}

}  // namespace DiceGame
