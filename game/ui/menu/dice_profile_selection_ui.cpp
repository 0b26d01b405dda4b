/*
 * Builds the screen on which the player picks a set of dice, and starts the run with it. Created
 * builds the widgets once and hides them; Show opens them at the chosen profile. Show and TurnPage
 * both set currentPage and end in DisplayCurrentDice, which brings page, die, vig, Play button and
 * page number in line with it. From there Close leads back to the menu, and PlayWithCurrentDice
 * leads through StartRun to the game scene.
 */
#include "game/ui/menu/dice_profile_selection_ui.h"

#include "engine/sprites/icons.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/flow/memory_manager.h"
#include "game/flow/scene_loader.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/profiles/dice_profile_manager.h"
#include "game/ui/main_button.h"
#include "game/ui/menu/main_menu_ui.h"
#include "game/ui/menu/profile_page.h"

namespace DiceGame {

using namespace Engine;

namespace {

// The die's place on the screen, from the middle in canvas units, and the room that it needs to each side.
constexpr Vec2 DiePlace{330, 88};
constexpr float DieRoom = 392;
constexpr float PageLock = 0.1f;

const std::vector<DiceProfile>& Profiles() { return DiceProfileManager::Instance().GetAllProfiles(); }

}  // namespace

void BuildProfileSelection(const Widget& canvas, ProfileDie& die) {
  // Created does without die, which is set only after Add has returned.
  AddWidget(canvas, "Dice profiles", Place::Fill()).GetObject().Add<DiceProfileSelectionUI>().die = &die;
  die.Expect(DiceProfileManager::Instance().GetCurrentProfile());
}

void DiceProfileSelectionUI::Created() {
  // Everything but the black overlay hangs below content, so that it can be shown, hidden and
  // faded as one.
  content = &AddWidget(*Get<Widget>(), "Content", Place::Fill());
  // The felt is lighter here than behind the menu, and there is more to read.
  AddWidget<Image>(*content, "Shade", Place{{0, 0}, {0, 1}, {0, 0.5f}, {0, 0}, {1000, 0}}, Look::SideShade())
      .SetPointerTarget(false);
  AddHeader();
  AddPaging();
  AddPlayButton();
  vigSelection = &AddWidget(*content, "Vig", Place::At({0.5f, 0.5f}, DiePlace - Vec2(0, 492), {880, 180}))
                      .GetObject()
                      .Add<VigSelectionUI>();
  // Beside content, not in it: StartRun fades content out while this one fades in.
  blackOverlay = &AddWidget<Image>(*Get<Widget>(), "Black", Place::Fill(), nullptr, Color{0, 0, 0, 1});
  blackOverlay->SetOpacity(0);
  // It fills the screen and loads the game scene when clicked, so it stays inactive until the
  // player has pressed Play.
  blackOverlay->GetObject().SetActive(false);
  // Whoever has seen the die rise often enough goes straight to the table.
  blackOverlay->OnClick.Subscribe(this, &SceneLoader::LoadGameScene);
  // Escape closes the screen only after Show has enabled the action. Close and the start of a run
  // disable it again.
  closeAction.performed.Subscribe(this, &DiceProfileSelectionUI::Close);
  // However long the player stays in the menu.
  if (auto* memory = MemoryManager::Find())
    memory->OnCleanupStarting.Subscribe(this, [this](const std::string&) { ExpectDice(); });
  SetShown(*content, false, 0);
}

void DiceProfileSelectionUI::AddHeader() {
  Button& close = AddArrowButton(*content, "Back", Place::At({0, 1}, {PageMargin, -52}, {64, 68}), "‹", 60);
  close.OnClick.Subscribe(this, [this] {
    Play(&SoundManager::PlayMenuButtonClickSound);
    Close();
  });
  AddWidget<Label>(*content, "Heading", Place::At({0, 1}, {PageMargin + 88, -62}, {500, 44}), "CHOOSE YOUR DICE",
                   TextStyle{.size = 29, .letterSpacing = 1}, Look::QuietText);
}

void DiceProfileSelectionUI::AddPaging() {
  const auto add = [this](const char* name, const char* text, int direction) {
    // For -1 this gives x = 330 - 392 = -62, for 1 it gives 722, both at the die's height of 88.
    const Vec2 place = DiePlace + Vec2(DieRoom * static_cast<float>(direction), 0);
    Button& button = AddArrowButton(*content, name, Place::At({0.5f, 0.5f}, place, {84, 90}), text, 84);
    button.OnClick.Subscribe(this, [this, direction] { TurnPage(direction); });
  };
  add("Previous Page", "‹", -1);
  add("Next Page", "›", 1);
  pageText = &AddWidget<Label>(*content, "Page number", Place::At({0.5f, 0.5f}, DiePlace - Vec2(0, 345), {300, 70}), "",
                               TextStyle{.font = Font::Display, .size = 50, .align = Align::Center});
  pageText->SetShadow(4);
}

void DiceProfileSelectionUI::AddPlayButton() {
  playButton = &AddButton(*content, "Play", Place::At({0, 0}, {PageMargin, 72}, {PageWidth, 118}),
                          Look::ButtonKind::Brass, "Play", 60);
  playButton->OnClick.Subscribe(this, &DiceProfileSelectionUI::PlayWithCurrentDice);
  playButton->GetObject().Add<MainButton>();
}

// Needs currentPage below the number of profiles, or at throws. Show and PageBeside keep it there.
const DiceProfile& DiceProfileSelectionUI::GetCurrentlyDisplayedProfile() const { return Profiles().at(currentPage); }

void DiceProfileSelectionUI::Show() {
  const std::string& chosen = DiceProfileManager::Instance().GetCurrentProfile().profileID;
  // Looked up by ID each time the screen opens. An ID that isn't in the list opens page 0.
  const auto found = std::ranges::find(Profiles(), chosen, &DiceProfile::profileID);
  currentPage = found == Profiles().end() ? 0 : found - Profiles().begin();
  SetShown(*content, true, 0.2f);
  closeAction.Enable();
  // Raised before the die is shown, so that listeners can have the table ready for it.
  OnShownChanged.Raise(true);
  DisplayCurrentDice(0);
}

void DiceProfileSelectionUI::Close() {
  closeAction.Disable();
  SetShown(*content, false, fadeOutDuration);
  die->Hide();
  OnShownChanged.Raise(false);
  // The menu waits until content has faded, 0.2 seconds by default, so that the two don't overlap.
  CallLaterInRealTime(this, fadeOutDuration, [] { MainMenuUI::Instance().ShowMenu(); });
}

void DiceProfileSelectionUI::TurnPage(int direction) {
  const double now = World::Current().SeenClock().now;
  // After a turn at 10.0 seconds, presses before 10.1 are dropped. They aren't kept for later, nor
  // do they prolong the wait.
  if (now < nextPageAt) return;
  nextPageAt = now + PageLock;
  currentPage = PageBeside(direction);
  Play(&SoundManager::PlayDiceSelectionNavigationSound);
  DisplayCurrentDice(direction);
}

size_t DiceProfileSelectionUI::PageBeside(int direction) const {
  // The size is added because a size_t can't go below zero. With 5 profiles, page 0 and -1 give (0
  // + 5 - 1) % 5 = 4, page 4 and 1 give 10 % 5 = 0.
  return (currentPage + Profiles().size() + direction) % Profiles().size();
}

void DiceProfileSelectionUI::DisplayCurrentDice(int direction) {
  const DiceProfile& profile = GetCurrentlyDisplayedProfile();
  // There is no page yet when the screen first opens. Later the old one goes at once, and only the
  // new one moves.
  if (page) page->GetObject().Destroy();
  page = &BuildProfilePage(*content, profile);
  // The new page follows the hand.
  page->SetAnchoredPosition({40 * static_cast<float>(direction), 0});
  // The next page starts 40 units to the right, the previous one 40 to the left. With direction 0
  // it merely fades in.
  SlideTo(*page, Vec2(0), 0.25f).With(Ease::OutBack).InRealTime();
  page->SetOpacity(0);
  // Its letters needn't be drawn within the same frame as all around them.
  FadeTo(*page, 1, 0.15f).After(0.04f).InRealTime();

  die->Show(profile, direction);
  // Each turn brings other neighbours in the ring, so their sides are asked for again.
  ExpectDice();
  vigSelection->ShowFor(profile);
  // A locked profile can be looked at but not played. With the button goes its hold on Enter, too.
  playButton->GetObject().SetActive(profile.IsUnlocked());
  pageText->SetText(fmt::format("{} / {}", currentPage + 1, Profiles().size()));
}

void DiceProfileSelectionUI::ExpectDice() const {
  // The chosen set is asked for as well, since Show opens with it, whatever page was seen last.
  die->Expect(DiceProfileManager::Instance().GetCurrentProfile());
  for (int beside : {1, -1}) die->Expect(Profiles()[PageBeside(beside)]);
}

void DiceProfileSelectionUI::PlayWithCurrentDice() {
  // If the profile can't be selected, the screen stays as it is and no run starts.
  if (!DiceProfileManager::Instance().SelectProfile(GetCurrentlyDisplayedProfile())) return;
  Play(&SoundManager::PlayDiceSelectionPlaySound);
  // Otherwise Escape could bring the menu back while the run is starting.
  closeAction.Disable();
  blackOverlay->GetObject().SetActive(true);
  StartRoutine(this, StartRun());
}

Routine DiceProfileSelectionUI::StartRun() {
  co_await RealSeconds(startDelay);
  FadeTo(*content, 0, fadeOutDuration).With(Ease::InQuad).InRealTime();
  // By default the die rises for 1 second and the black comes in from 0.5 to 1. Without the rise
  // it's 0.2 + 0.5 = 0.7 seconds, and the black starts at 0.2, when content has gone.
  const float duration = enableEnhancedTransition ? diceFloatDuration : fadeOutDuration + fadeToBlackDuration;
  FadeTo(*blackOverlay, 1, fadeToBlackDuration).With(Ease::InQuad).After(duration - fadeToBlackDuration);
  if (enableEnhancedTransition) die->Rise(duration);
  // The black is full when this ends, so the change of scene happens behind it.
  co_await Seconds(duration);
  SceneLoader::LoadGameScene();
}

}  // namespace DiceGame
