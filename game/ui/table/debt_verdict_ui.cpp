/*
 * Stamps the outcome of a debt across the screen. Begin reads what is missing, writes the verdict
 * and starts the routine Show, which lets the stamp fall, marks the impact with shake, sound and
 * the bar's Settle, waits, and puts it away. A click ends this early. Music is turned down for
 * that time, and each way out turns it up again.
 */
#include "game/ui/table/debt_verdict_ui.h"

#include "engine/base/numbers.h"
#include "engine/drawing/camera.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/middle_on_screen.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"
#include "game/presentation/camera_shake_manager.h"
#include "game/presentation/particle_effect_manager.h"
#include "game/presentation/sound_manager.h"
#include "game/run/impatience.h"
#include "game/run/loan_shark_system.h"
#include "game/ui/table/debt_progress_bar_ui.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr float Tilt = 7;
// World units and seconds.
constexpr float ShakeStrength = 0.12f, ShakeDuration = 0.15f;

void SetMusicPresence(float share) {
  if (auto* sounds = SoundManager::Find()) sounds->SetMusicPresence(share);
}

auto SoundOf(bool isPaid) {
  const auto& shark = LoanSharkSystem::Instance();
  if (!isPaid) return &SoundManager::PlayPointsDownSound;
  // The last one's fanfare belongs to the screen that tells of the victory.
  const bool isTablePaid = shark.IsCollectorsDebt() && !shark.IsLastDebtOfRun();
  return isTablePaid ? &SoundManager::PlayTableCompletedSound : &SoundManager::PlayTotalRevealSound;
}

}  // namespace

void DebtVerdictUI::Created() {
  stamp = &AddWidget<Image>(*Get<Widget>(), "Stamp", Place::Fill(), Look::Stamp());
  stamp->SetPointerTarget(false);
  stamp->GetObject().SetLocalRotation(FromEuler({0, 0, Tilt}));
  text = &AddWidget<Label>(*stamp, "Verdict", Place::Fill(Insets::All(50)), "",
                           TextStyle{.font = Font::Display, .size = 150, .align = Align::Center});
  text->SetShrinks(true);
  SetShown(*stamp, false, 0);
}

void DebtVerdictUI::Activated() {
  Impatience::Instance().OnClick.SubscribeWhileActive(this, [this] {
    if (IsOver()) return;
    // The routine has to stop first, or it would go on after the stamp is gone. A click during the
    // fall also leaves out sound, shake and the bar's reaction, which come after it.
    show.Stop();
    PutAway();
  });
}

// Whoever leaves the run meanwhile hears the next scene's music as loud as ever.
void DebtVerdictUI::Deactivated() { SetMusicPresence(1); }

void DebtVerdictUI::Begin() {
  const int missing = LoanSharkSystem::Instance().GetMissingMoney();
  text->SetText(missing > 0 ? fmt::format("{} short", Money(missing)) : "Paid!");
  const Color color = missing > 0 ? Look::Bad : Look::Good;
  text->SetColor(color);
  stamp->SetTint(color);
  // Exactly nothing missing counts as paid, as it does for text and colour above.
  show = StartRoutine(this, Show(missing <= 0));
}

Routine DebtVerdictUI::Show(bool isPaid) {
  SetMusicPresence(musicPresence);
  Fall();
  co_await Seconds(fallDuration);
  if (auto* camera = CameraShakeManager::Find()) camera->Shake(ShakeStrength, ShakeDuration);
  Play(SoundOf(isPaid));
  if (auto* bar = World::Current().Find<DebtProgressBarUI>()) bar->Settle(isPaid);
  if (isPaid) ThrowSparks();
  co_await Seconds(standDuration);
  PutAway();
}

// Out from below the stamp, wherever it lies.
void DebtVerdictUI::ThrowSparks() {
  auto* particles = ParticleEffectManager::Find();
  const auto* camera = World::Current().Find<Camera>();
  if (!particles || !camera) return;
  // The stamp lies on the canvas but sparks belong to the world, so a ray through its middle is
  // followed down to height 0.
  particles->PlayBurst("feast", camera->ScreenRay(MiddleOnScreen(*stamp)).AtHeight(0));
}

void DebtVerdictUI::Fall() {
  // Fading in takes half the fall, so the stamp is in full sight before it hits.
  SetShown(*stamp, true, 0.5f * fallDuration);
  CompleteTweens(&stamp->GetObject());
  stamp->GetObject().SetLocalScale(Vec3(fallScale));
  ScaleTo(stamp->GetObject(), Vec3(1), fallDuration).With(Ease::InQuad);
}

// Used by the routine's end and by a click alike.
void DebtVerdictUI::PutAway() {
  SetShown(*stamp, false, 0.15f);
  SetMusicPresence(1);
}

}  // namespace DiceGame
