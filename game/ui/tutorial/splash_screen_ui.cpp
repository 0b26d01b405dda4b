/*
 * Leads a new player through a row of slides, drawn over a veil. Begin decides whether they are
 * due, blocks the game's input and shows the first; each click or key then goes through
 * OnNextClicked to the next slide, and after the last to Complete, which lifts the block and
 * records that they were seen. The panel is built once, in Created, and each slide only replaces
 * its texts and the things in its image row. Begin must therefore come after Created.
 */
#include "game/ui/tutorial/splash_screen_ui.h"

#include "engine/base/numbers.h"
#include "engine/objects/destroy_children.h"
#include "engine/sprites/icons.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/face_tile.h"
#include "game/look/look.h"
#include "game/persistence/game_settings.h"
#include "game/persistence/save_system.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/screen_orders.h"
#include "game/ui/shark/shark_portrait.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Among the tutorials that the player has seen.
constexpr const char* SPLASH_SCREEN_TUTORIAL_ID = "SplashScreen";

// Canvas units.
constexpr Vec2 PanelSize{1100, 760};
constexpr float ThingSize = 190, SharkSize = 380;

// Adds up the coins of those things in the image that are faces; all else counts nothing. Two
// faces worth 2 and 3 give "= " and the money text for 5.
std::string Total(const SplashScreenSlide& slide) {
  int coins = 0;
  for (const std::string& thing : slide.image)
    if (const DiceFaceData* face = DiceFaceDatabase::Instance().GetFaceByName(thing)) coins += face->coinValue;
  return fmt::format("= {}", Money(coins));
}

const std::vector<SplashScreenSlide>& Slides() { return Tutorials::Instance().slides; }

}  // namespace

void BuildSplashScreen(const Widget& canvas) {
  AddWidget(canvas, "Slides", Place::Fill()).GetObject().Add<SplashScreenUI>();
}

void SplashScreenUI::Created() {
  screen = &AddWidget<Image>(*Get<Widget>(), "Veil", Place::Fill(), nullptr, Look::Veil);
  screen->SetOrder(ScreenOrder::Speech);
  Image& panel = AddWidget<Image>(*screen, "Slide", Place{.size = PanelSize}, Look::Panel());
  slideImage = &AddWidget(panel, "Image", Place::Top(50, SharkSize, 40));
  slideImage->SetLayout({.kind = Layout::Kind::Row, .spacing = 34, .align = Vec2(0.5f)});
  // The shark stands on it.
  AddWidget<Image>(panel, "Line", Place::Top(50 + SharkSize, 3, 60), Look::Divider()).SetPointerTarget(false);
  titleText = &AddWidget<Label>(panel, "Title", Place::Top(452, 90, 40), "",
                                TextStyle{.font = Font::Display, .size = 68, .align = Align::Center});
  titleText->SetShadow(6);
  descriptionText = &AddWidget<Label>(panel, "Description", Place::Top(550, 60, 40), "",
                                      TextStyle{.size = 34, .align = Align::Center});
  slideCounterText = &AddWidget<Label>(panel, "Counter", Place::At({0, 0}, {44, 44}, {200, 72}), "",
                                       TextStyle{.size = 28}, Look::QuietText);
  nextButton = &AddButton(panel, "Next", Place::At({1, 0}, {-40, 40}, {240, 80}), Look::ButtonKind::Brass, "Next", 40);
  nextButton->OnClick.Subscribe(this, &SplashScreenUI::OnNextClicked);
  nextAction.performed.Subscribe(this, &SplashScreenUI::OnNextClicked);
  // Built but hidden at once: it waits for Begin.
  SetShown(*screen, false, 0);
}

// Returns false, with nothing changed, if the slides aren't to be shown, and true once they are up
// and input is blocked. The check for an empty list also protects ShowSlide(0), which reads the
// first slide.
bool SplashScreenUI::Begin() {
  const GameSettings& settings = GameSettings::Instance();
  if (!settings.AreTutorialsEnabled() || !settings.IsSplashScreenEnabled() || Slides().empty() ||
      SaveSystem::Instance().HasViewedTutorial(SPLASH_SCREEN_TUTORIAL_ID))
    return false;
  isShowing = true;
  // Held as a member, because the block has to last until Complete lets go of it.
  inputBlock = TurnState::Instance().BlockInput();
  nextAction.Enable();
  SetShown(*screen, true, fadeInDuration);
  ShowSlide(0);
  return true;
}

// The index has to be below the number of slides; it isn't checked here. It counts from 0, the
// counter on the panel from 1: of 4 slides, index 3 reads "4 / 4" and its button "Start".
void SplashScreenUI::ShowSlide(size_t index) {
  currentSlideIndex = index;
  const SplashScreenSlide& slide = Slides()[index];
  slideCounterText->SetText(fmt::format("{} / {}", index + 1, Slides().size()));
  titleText->SetText(slide.title);
  descriptionText->SetText(slide.description);
  nextButton->SetText(index + 1 < Slides().size() ? "Next" : "Start");
  ShowImage(slide);
}

void SplashScreenUI::ShowImage(const SplashScreenSlide& slide) {
  DestroyChildren(slideImage->GetObject());
  // "Total" is a placeholder for the sum of the slide's own faces.
  for (const std::string& thing : slide.image) AddToImage(thing == "Total" ? Total(slide) : thing);
}

// The name decides what is drawn, and the first match wins: the shark, then a face, then an icon.
// Whatever matches none of them, such as a sum, appears as large text.
void SplashScreenUI::AddToImage(const std::string& thing) {
  const Place square{.size = Vec2(ThingSize)};
  Widget* widget = nullptr;
  if (thing == "Shark")
    widget = &AddWidget<SharkPortrait>(*slideImage, thing, Place{.size = Vec2(SharkSize)});
  else if (const DiceFaceData* face = DiceFaceDatabase::Instance().GetFaceByName(thing))
    widget = &AddWidget<Image>(*slideImage, thing, square, TileOf(*face));
  else if (HasIcon(thing))
    widget = &AddWidget<Image>(*slideImage, thing, Place{.size = Vec2(ThingSize) * 0.6f}, Icon(thing), Look::Pips);
  else
    widget = &AddWidget<Label>(*slideImage, thing, Place{}, thing, TextStyle{.font = Font::Display, .size = 110},
                               Look::Coins);
  // One after the other.
  const float delay = 0.12f * static_cast<float>(widget->GetObject().SiblingIndex());
  // Starts at nothing, so that it can't be seen while it waits for its turn. Each place in the row
  // adds 0.12 seconds: the thing with index 2 begins after 0.24.
  widget->GetObject().SetLocalScale(Vec3(0));
  ScaleTo(widget->GetObject(), Vec3(1), 0.3f).With(Ease::OutBack).After(delay).InRealTime();
}

void SplashScreenUI::OnNextClicked() {
  // The keys reach them behind the pause menu, too.
  if (!isShowing || !nextButton->IsInteractable() || World::Current().TimeScale() == 0) return;
  // Keys don't pass through the button, so the check above applies this pause to them too. It
  // keeps a quick double press from skipping a slide, and runs in real time.
  nextButton->SetInteractable(false);
  CallLaterInRealTime(this, nextButtonCooldown, [this] { nextButton->SetInteractable(true); });
  Play(&SoundManager::PlayMenuButtonClickSound);
  if (currentSlideIndex + 1 == Slides().size()) return Complete();
  ShowSlide(currentSlideIndex + 1);
  Pulse(*nextButton, 1.05f, 0.075f, 0.075f);
}

void SplashScreenUI::Complete() {
  // Comes before the fade, during which the button is still there: a further click then does
  // nothing.
  isShowing = false;
  inputBlock = {};
  nextAction.Disable();
  // Begin asks for this same ID, so the slides don't come up again.
  SaveSystem::Instance().MarkTutorialAsViewed(SPLASH_SCREEN_TUTORIAL_ID);
  GameSettings::Instance().MarkSplashScreenAsSeen();
  SetShown(*screen, false, fadeOutDuration);
}

}  // namespace DiceGame
