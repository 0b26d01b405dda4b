/*
 * Turns events of the game into a stack of notice cards with sounds. Activated subscribes to the
 * events, and what they report goes through LogNotificationDetailed, which counts up a card with
 * the same notice or plays a sound and adds a new card. Cards end their own lives, so the list
 * holds references that may have run out, and IsShown must be asked before one is used.
 */
#include "game/ui/feed/effect_activation_logger.h"

#include <ranges>

#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/presentation/sound_manager.h"
#include "game/run/impatience.h"
#include "game/run/loan_shark_system.h"
#include "game/scoring/face_evolution_system.h"
#include "game/scoring/sequential_effect_processor.h"
#include "game/ui/feed/scoring_notices.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units between two cards, their shadow included.
constexpr float Spacing = 14;

// A card that is gone, or that can no longer go by itself, holds nobody up.
bool IsShown(const Ref<EffectActivationNotificationUI>& card) { return card && card->IsActive(); }

}  // namespace

void BuildFeed(Widget& canvas) {
  AddWidget(canvas, "Feed", Place::At({0, 0}, {40, 40}, {320, 600})).GetObject().Add<EffectActivationLogger>();
}

void EffectActivationLogger::Activated() {
  Impatience::Instance().OnClick.SubscribeWhileActive(this, &EffectActivationLogger::ClearAllNotifications);
  OnFaceNotice().SubscribeWhileActive(this, &EffectActivationLogger::LogNotificationDetailed);
  SequentialEffectProcessor::Instance().OnFaceProcessed.SubscribeWhileActive(
      this, [this](const DiceRollResult& result, const RollTotals&, RollResults all) {
        for (const FaceNotice& notice : NoticesOf(result, all)) LogNotificationDetailed(notice);
      });
  auto& evolution = FaceEvolutionSystem::Instance();
  evolution.OnFaceEvolved.SubscribeWhileActive(
      this, [this](DiceInstanceData& die, int side, const DiceFaceData& oldFace, const DiceFaceData&) {
        // Two ways to no card: the side has no face instance, or the effect has no words for the
        // change.
        const FaceInstancePtr newFace = die.GetFaceInstanceOnSideIndex(side);
        if (const auto notice = newFace ? NoticeOfEvolution(oldFace, *newFace) : std::nullopt)
          LogNotificationDetailed(*notice);
      });
  evolution.OnFaceBroke.SubscribeWhileActive(
      this, [this](DiceInstanceData&, int, const DiceFaceData& face) { LogNotificationDetailed(NoticeOfBreak(face)); });
  LoanSharkSystem::Instance().OnEarlySettlement.SubscribeWhileActive(
      this, [this](int pips) { LogNotificationDetailed(NoticeOfEarlySettlement(pips)); });
}

bool EffectActivationLogger::HasActiveNotifications() const { return std::ranges::any_of(cards, IsShown); }

void EffectActivationLogger::ClearAllNotifications() {
  // Remove only starts the fade. As the list is emptied at once, HasActiveNotifications says no
  // while the old cards are still fading.
  for (const Card& card : cards)
    if (IsShown(card)) card->Remove();
  // What happens while they fade is news: it gets a card of its own.
  cards.clear();
}

void EffectActivationLogger::LogNotificationDetailed(const FaceNotice& notice) {
  // This comes first: the search below reads through each reference, and the limit should count
  // only cards that are still there.
  std::erase_if(cards, std::not_fn(IsShown));
  const auto same = std::ranges::find_if(cards, [&](const Card& card) { return card->Notice() == notice; });
  // A repeat makes no sound, and it is counted even in fast forward.
  if (same != cards.end()) return (*same)->IncrementStackCount();
  PlaySound(notice.type);
  if (fastForwardMode) return;
  if (cards.size() >= maxNotifications) {
    // The oldest fades where it is: once out of the list, it no longer slides up with the others.
    cards.front()->Remove();
    cards.erase(cards.begin());
  }
  AddCard(notice);
}

// The others make room.
void EffectActivationLogger::AddCard(const FaceNotice& notice) {
  // Heights add up from the newest card to the oldest. If the new card is 80 high and the one
  // before it 70, that one slides to 80 + 14 = 94 and the next to 94 + 70 + 14 = 178. The new card
  // joins the list after the loop, so it stays at the bottom.
  EffectActivationNotificationUI& added = AddNotificationCard(*Get<Widget>(), notice);
  float height = added.Get<Widget>()->Size().y + Spacing;
  for (const Card& card : std::views::reverse(cards)) {
    Widget& widget = *card->Get<Widget>();
    SlideTo(widget, {0, height}, 0.2f).With(Ease::OutCubic);
    height += widget.Size().y + Spacing;
  }
  cards.push_back(&added);
}

void EffectActivationLogger::PlaySound(NotificationType type) {
  // Sounds are stored in the order of their times, so the old ones are all at the front.
  const double now = World::Current().GameClock().now;
  while (!recentSounds.empty() && now - recentSounds.front().time > 1) recentSounds.pop_front();
  const bool isTooSoon = std::ranges::any_of(recentSounds, [&](const PlayedSound& sound) {
    return sound.type == type && now - sound.time < soundCooldownPerType;
  });
  // The type is the index, so the array must keep the order of the enum and have a place for each
  // type.
  const Clip* clip = sounds[static_cast<size_t>(type)];
  auto* player = SoundManager::Find();
  // A sound that is held back isn't recorded and doesn't prolong the wait. After one at 0 s, the
  // same type is refused at 0.06 s but plays at 0.12 s.
  if (!player || !clip || isTooSoon || recentSounds.size() >= maxSoundsPerSecond) return;
  player->PlayCustomSound(clip, 1, false);
  recentSounds.push_back({type, now});
}

}  // namespace DiceGame
