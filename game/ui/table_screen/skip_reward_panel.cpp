#include "game/ui/table_screen/skip_reward_panel.h"

#include "engine/sprites/icons.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/faces/rarity_color_config.h"
#include "game/look/look.h"
#include "game/persistence/save_system.h"
#include "game/presentation/sound_manager.h"
#include "game/shop/skip_rewards.h"
#include "game/ui/tooltips/tooltip_content.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr Vec2 CardSize{500, 400};

}  // namespace

void SkipRewardPanel::Created() {
  Widget& panel = *Get<Widget>();
  AddWidget<Image>(panel, "Veil", Place::Fill(), nullptr, Look::Veil);
  AddWidget<Label>(panel, "Title", Place::At({0.5f, 0.5f}, {0, 300}, {1200, 100}), "Choose a Reward",
                   TextStyle{.font = Font::Display, .size = 84, .align = Align::Center})
      .SetShadow(7);
  cards = &AddWidget(panel, "Cards", Place::At({0.5f, 0.5f}, {0, 0}, {3 * CardSize.x + 2 * 36, CardSize.y}));
  cards->SetLayout({.kind = Layout::Kind::Row, .spacing = 36, .align = {0.5f, 0.5f}});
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

Image& SkipRewardPanel::AddCard(const std::string& name, Color edge, std::function<void()> choose) {
  Image& card = AddWidget<Image>(*cards, name, Place{.size = CardSize}, Look::Panel(edge));
  card.SetPreferredSize(CardSize);
  card.SetLayout({.kind = Layout::Kind::Column, .spacing = 16, .padding = Insets::All(34)});
  card.OnClick.Subscribe(this, std::move(choose));
  card.OnEnter.Subscribe(this, [&card] {
    Play(&SoundManager::PlayShopOfferHoverSound);
    ScaleTo(card.GetObject(), Vec3(1.04f), 0.1f);
  });
  card.OnExit.Subscribe(this, [&card] { ScaleTo(card.GetObject(), Vec3(1), 0.1f); });
  card.SetOpacity(0);
  FadeTo(card, 1, itemRevealDuration).After(itemRevealStagger * static_cast<float>(card.GetObject().SiblingIndex()));
  return card;
}

void SkipRewardPanel::AddFaceCard(const FaceInstancePtr& face) {
  SaveSystem::Instance().MarkAsSeen(*face);
  const TooltipContent content = FaceInfoTooltip(&face->FaceData(), face);
  Image& card = AddCard(face->Title(), content.edge, [this, face] {
    if (!SkipRewards::Instance().ChooseFace(face)) return Play(&SoundManager::PlayErrorSound);
    Play(&SoundManager::PlayShopItemSelectedSound);
    Hide();
  });
  content.fill(card);
}

void SkipRewardPanel::AddPipCard(int pips) {
  Image& card = AddCard("Take Pips", Look::Pips, [this] {
    SkipRewards::Instance().ChoosePips();
    Play(&SoundManager::PlayShopItemSelectedSound);
    Hide();
    OnPipsTaken.Raise();
  });
  card.SetLayout({.kind = Layout::Kind::Column, .spacing = 10, .padding = Insets::All(34), .align = {0.5f, 0.5f}});
  AddWidget<Image>(card, "Icon", Place{.size = Vec2(130)}, Icon("two-coins"), Look::Pips);
  AddWidget<Label>(card, "Amount", Place{}, fmt::format("+{}", pips), TextStyle{.font = Font::Display, .size = 90},
                   Look::Pips);
  AddWidget<Label>(card, "Label", Place{}, "Pips", TextStyle{.font = Font::Display, .size = 44});
}

}  // namespace DiceGame
