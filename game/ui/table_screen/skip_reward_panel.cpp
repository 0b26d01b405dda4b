#include "game/ui/table_screen/skip_reward_panel.h"

#include "engine/sprites/icons.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"
#include "game/persistence/save_system.h"
#include "game/presentation/sound_manager.h"
#include "game/shop/skip_rewards.h"
#include "game/ui/shop/shop_offer_panel.h"

namespace DiceGame {

using namespace Engine;

namespace {
constexpr float CardGap = 36;
}  // namespace

void SkipRewardPanel::Created() {
  Widget& panel = *Get<Widget>();
  AddWidget<Image>(panel, "Veil", Place::Fill(), nullptr, Look::Veil);
  AddWidget<Label>(panel, "Title", Place::At({0.5f, 0.5f}, {0, 336}, {1200, 100}), "Choose a Reward",
                   TextStyle{.font = Font::Display, .size = 84, .align = Align::Center})
      .SetShadow(7);
  const Vec2 size = ShopOfferPanel::Size;
  cards = &AddWidget(panel, "Cards", Place::At({0.5f, 0.5f}, {0, -40}, {3 * size.x + 2 * CardGap, size.y}));
  cards->SetLayout({.kind = Layout::Kind::Row, .spacing = CardGap, .align = {0.5f, 0.5f}});
  SetShown(panel, false, 0);
}

void SkipRewardPanel::Show() {
  for (Object* card : std::vector(cards->GetObject().Children())) card->Destroy();
  const auto& rewards = SkipRewards::Instance();
  for (const FaceInstancePtr& face : rewards.GetFaces()) AddFaceCard(face);
  AddPipCard(rewards.GetPips());
  SetShown(*Get<Widget>(), true, fadeInDuration);
  Play(&SoundManager::PlayShopItemSelectedSound);
}

void SkipRewardPanel::Hide() { SetShown(*Get<Widget>(), false, fadeInDuration); }

// The same card as in the shop, for nothing.
void SkipRewardPanel::AddFaceCard(const FaceInstancePtr& face) {
  SaveSystem::Instance().MarkAsSeen(*face);
  Widget& place = AddWidget(*cards, face->Title(), Place{.size = ShopOfferPanel::Size});
  place.SetPreferredSize(ShopOfferPanel::Size);
  auto& card = place.GetObject().Add<ShopOfferPanel>();
  card.DisplayOffer(face, itemRevealStagger * static_cast<float>(place.GetObject().SiblingIndex()));
  card.Refresh({face}, 0, true);
  card.OnClick.Subscribe(this, [this, face] {
    if (!SkipRewards::Instance().ChooseFace(face)) return Play(&SoundManager::PlayErrorSound);
    Play(&SoundManager::PlayShopItemSelectedSound);
    Hide();
  });
}

void SkipRewardPanel::AddPipCard(int pips) {
  Image& card = AddWidget<Image>(*cards, "Take Pips", Place{.size = ShopOfferPanel::Size}, Look::Panel(Look::Pips));
  card.OnClick.Subscribe(this, [this] {
    SkipRewards::Instance().ChoosePips();
    Play(&SoundManager::PlayShopItemSelectedSound);
    Hide();
    OnPipsTaken.Raise();
  });
  card.OnEnter.Subscribe(this, [&card] {
    Play(&SoundManager::PlayShopOfferHoverSound);
    ScaleTo(card.GetObject(), Vec3(1.03f), 0.12f);
  });
  card.OnExit.Subscribe(this, [&card] { ScaleTo(card.GetObject(), Vec3(1), 0.12f); });
  card.SetOpacity(0);
  FadeTo(card, 1, itemRevealDuration).After(itemRevealStagger * static_cast<float>(card.GetObject().SiblingIndex()));
  card.SetPreferredSize(ShopOfferPanel::Size);
  card.SetLayout({.kind = Layout::Kind::Column, .spacing = 10, .align = {0.5f, 0.5f}});
  AddWidget<Image>(card, "Icon", Place{.size = Vec2(130)}, Icon("two-coins"), Look::Pips);
  AddWidget<Label>(card, "Amount", Place{}, fmt::format("+{}", pips), TextStyle{.font = Font::Display, .size = 90},
                   Look::Pips);
  AddWidget<Label>(card, "Label", Place{}, "Pips", TextStyle{.font = Font::Display, .size = 44});
}

}  // namespace DiceGame
