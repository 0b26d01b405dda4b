/*
 * Builds a row of cards from what SkipRewards holds, and hands the player's choice back to it.
 * Show makes the cards anew on each call; a click on one runs the closure stored with it, which
 * makes the choice and hides the panel. Taking pips also raises OnPipsTaken, which sends the table
 * screen on its way, while taking a face doesn't. Created has to run before Show, since it makes
 * the row that the cards go into.
 */
#include "game/ui/table_screen/skip_reward_panel.h"

#include "engine/objects/destroy_children.h"
#include "engine/sprites/icons.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/faces/rarity_color_config.h"
#include "game/look/look.h"
#include "game/persistence/save_system.h"
#include "game/presentation/sound_manager.h"
#include "game/shop/rewards/skip_rewards.h"
#include "game/ui/cards/choice_card.h"
#include "game/ui/cards/face_card.h"

namespace DiceGame {

using namespace Engine;

void SkipRewardPanel::Created() {
  Widget& panel = *Get<Widget>();
  AddWidget<Image>(panel, "Veil", Place::Fill(), nullptr, Look::Veil);
  AddWidget<Label>(panel, "Title", Place::At({0.5f, 0.5f}, {0, 352}, {1200, 100}), "Choose a Reward",
                   TextStyle{.font = Font::Display, .size = 84, .align = Align::Center})
      .SetShadow(7);
  cards = &AddWidget(panel, "Cards", Place::At({0.5f, 0.5f}, {0, -30}, {1300, FaceCard::Size.y}));
  cards->SetLayout({.kind = Layout::Kind::Row, .spacing = 36, .align = {0.5f, 0.5f}});
  SetShown(panel, false, 0);
}

void SkipRewardPanel::Show() {
  // Without this, the cards of an earlier offer would stand beside the new ones.
  DestroyChildren(cards->GetObject());
  const auto& rewards = SkipRewards::Instance();
  for (const FaceInstancePtr& face : rewards.GetFaces()) AddFaceCard(face);
  AddPipCard(rewards.GetPips());
  SetShown(*Get<Widget>(), true, fadeInDuration);
  Play(&SoundManager::PlayShopItemSelectedSound);
}

void SkipRewardPanel::Hide() { SetShown(*Get<Widget>(), false, fadeInDuration); }

// The whole card can be clicked, and its button says so.
Image& SkipRewardPanel::AddCard(const std::string& name, Color edge, std::function<void()> choose) {
  // The closure sits in the card's own event, so its reference to the card lasts as long as it can
  // be called.
  Image& card = AddChoiceCard(*cards, name, FaceCard::Size, edge);
  LiftUnderPointer(card);
  card.OnClick.Subscribe(this, [&card, choose = std::move(choose)] {
    ScaleTo(card.GetObject(), Vec3(1.1f), 0.2f).With(Ease::OutBack);
    choose();
  });
  return card;
}

// The button has no effect of its own: it clicks the card, so both ways of choosing run the same
// closure.
void SkipRewardPanel::AddTakeButton(Image& card) {
  const Place corner = Place::At({1, 0}, {-FaceCard::Margin, FaceCard::Margin}, {0, FaceCard::FooterHeight});
  AddButton(card, "Take", corner, Look::ButtonKind::Brass, "Take", 29).OnClick.Subscribe(&card, [&card] {
    card.Click();
  });
}

void SkipRewardPanel::AddFaceCard(const FaceInstancePtr& face) {
  SaveSystem::Instance().MarkAsSeen(*face);
  Image& card = AddCard(face->Title(), RarityColorConfig::GetColor(face->FaceData().rarity), [this, face] {
    // A refused face leaves the panel open with its cards, so the player can still choose again.
    if (!SkipRewards::Instance().ChooseFace(face)) return Play(&SoundManager::PlayErrorSound);
    Play(&SoundManager::PlayShopItemSelectedSound);
    Hide();
  });
  FaceCard(card).Show(*face);
  AddTakeButton(card);
}

void SkipRewardPanel::AddPipCard(int pips) {
  Image& card = AddCard("Take Pips", Look::Pips, [this] {
    // The choice comes before the event: the listener runs Proceed, which asks SkipRewards whether
    // a reward still waits and would open this panel again.
    SkipRewards::Instance().ChoosePips();
    Play(&SoundManager::PlayShopItemSelectedSound);
    Hide();
    OnPipsTaken.Raise();
  });
  const TextStyle large{.font = Font::Display, .size = 110, .align = Align::Center};
  const TextStyle small{.font = Font::Display, .size = 44, .align = Align::Center};
  AddWidget<Image>(card, "Icon", Place::At({0.5f, 1}, {0, -44}, Vec2(130)), Icon("two-coins"), Look::Pips);
  AddWidget<Label>(card, "Amount", Place::Top(206, 120), fmt::format("+{}", pips), large, Look::Pips);
  AddWidget<Label>(card, "Label", Place::Top(330, 56), "Pips", small);
  AddTakeButton(card);
}

}  // namespace DiceGame
