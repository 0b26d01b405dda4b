#include "tests/player/careless_player.h"

#include <sys/time.h>

#include "engine/drawing/screen.h"
#include "engine/input/input.h"
#include "engine/storage/preferences.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/label.h"
#include "engine/widgets/pointer.h"
#include "game/dice/dice_roll_system.h"
#include "game/flow/scene_loader.h"
#include "game/scenes/scenes.h"
#include "game/tricks/modifiers/boss_round_modifier_manager.h"
#include "tests/player/leftovers.h"
#include "tests/player/words.h"

namespace DiceGame::Scenarios {

using Engine::Input;
using Engine::Vec2;

namespace {

// Words of scenarios that tell how a run stands.
const std::vector<std::string> FigureWords = {"coins", "pips", "debt", "table", "debtNumber", "rounds", "preview"};
// While the turn is in these states it goes on by itself, unless something is to be read first.
const std::set<std::string> BusyStates = {"Rolling", "WaitingForSettle", "CalculatingResults", "Dialog"};

// Seconds of real time in which everything must look the same before it counts as being at rest.
constexpr double Rest = 1.5;
constexpr double RestWhileBusy = 20;
// Seconds of real time without anything to click.
constexpr double LongestWithoutOffer = 60;
// Far more than it takes to click everything on a screen.
constexpr int MostStepsWithoutChange = 400;
// Seconds of computing, a thousand times what the slowest machine needs.
constexpr int LongestFrame = 20;

// Ends the program when this frame isn't over in time: it hangs. The whole game may take as long as it likes.
void WatchFrame() {
  const itimerval limit{{}, {LongestFrame, 0}};
  setitimer(ITIMER_PROF, &limit, nullptr);
}

bool IsSomebodyTalking() {
  return std::ranges::any_of(Engine::Interface::Current().Items(), [](const auto& item) {
    const auto* label = dynamic_cast<const Engine::Label*>(item.widget);
    return label && item.opacity > 0 && label->IsTyping();
  });
}

// Clicking it ends the program.
bool IsLeftAlone(std::string_view control) { return control.ends_with("Quit"); }

// The keys that do something now, as scenarios name them.
std::vector<std::string> Keys() {
  const std::string keyboard = "<Keyboard>/";
  std::vector<std::string> keys;
  for (const std::string& control : Input::Current().AwaitedControls())
    if (control.starts_with(keyboard)) keys.push_back(control.substr(keyboard.size()));
  return keys;
}

}  // namespace

CarelessPlayer::CarelessPlayer(std::uint64_t seed) : mood(seed) {
  Engine::RulesRandom().Seed(seed);
  // Every other one has the game explained to him.
  for (const char* explanation : {"GameSettings_TutorialsEnabled", "GameSettings_IntroDialogEnabled"})
    Engine::Preferences::Current().SetInteger(explanation, seed % 2);
  player.World().On(Engine::Phase::Input, WatchFrame);
  player.World().OnSceneLoaded.Subscribe(this, [this](const std::string&) { hasSceneChanged = true; });
  BeginAtTheStart();
}

void CarelessPlayer::PlayHastily(int steps) {
  for (int step = 0; step < steps; ++step) {
    // Short waits are the rule, so that much happens while something else is still moving.
    const float haste = mood.Value();
    Wait(2 * haste * haste * haste);
    mood.Value() < 0.01f ? LeaveTheRun() : Act();
  }
  LookAround();
}

std::vector<std::string> CarelessPlayer::PlayWithThought(int steps, std::uint64_t thoughts) {
  // What only looks or sounds different must not matter either.
  Engine::ShowRandom().Seed(thoughts);
  curiosity.Seed(thoughts);
  Engine::Random patience(thoughts);
  // Where thinking itself costs pips, two thinkers can't agree.
  player.World().OnSceneLoaded.Subscribe(this, [](const std::string&) {
    if (!CollectorPlan::Find()) return;
    std::erase_if(BossRoundModifierManager::Instance().availableModifiers,
                  [](const BossRoundModifierData& modifier) { return modifier->GetPriceOfThinking(60) > 0; });
  });
  std::vector<std::string> sights;
  for (int step = 0; step < steps; ++step) {
    TakeHandAway();
    WaitForRest();
    Wait(patience.Range(0.0f, 2.0f));
    LookForLeftovers();
    sights.push_back(Sight());
    Act();
    // Whoever only points changes nothing.
    PointAround(patience.Range(0.0f, 2.0f));
  }
  return sights;
}

// What he does.

void CarelessPlayer::Act() {
  struct Habit {
    int weight;
    void (CarelessPlayer::*act)();
  };
  // The weights add up to 100.
  static constexpr Habit habits[] = {
      {50, &CarelessPlayer::TakeAnOffer}, {15, &CarelessPlayer::ClickADie}, {10, &CarelessPlayer::PressAKey},
      {8, &CarelessPlayer::BeCurious},    {2, &CarelessPlayer::LookAround}, {3, &CarelessPlayer::Fumble},
      {3, &CarelessPlayer::LoseFocus},    {2, &CarelessPlayer::Stutter},    {1, &CarelessPlayer::ResizeWindow},
      {6, &CarelessPlayer::HaveLuck},
  };
  int whim = mood.Range(0, 100);
  const Habit* habit = habits;
  while (whim >= habit->weight) whim -= habit++->weight;
  (this->*habit->act)();
  LookForFaults();
}

void CarelessPlayer::TakeAnOffer() {
  std::vector<Offer> offers = Offers();
  std::erase_if(offers, [](const Offer& offer) { return IsLeftAlone(offer.name); });
  // What ended a run is used rarely from then on, or he would never get far.
  std::vector<Offer> harmless = offers;
  std::erase_if(harmless, [this](const Offer& offer) { return regrets.contains(offer.name); });
  if (!harmless.empty() && mood.Value() < 0.95f) offers = harmless;
  // Where there is no choice, something better may come soon.
  if (offers.empty() || (offers.size() == 1 && mood.Value() < 0.6f)) return Wait(0.1);

  const Offer* chosen = &OneOf(offers);
  if (mood.Value() < 0.5f)
    chosen = &*std::ranges::min_element(offers, {}, [this](const Offer& offer) { return uses[offer.name]; });
  ++uses[chosen->name];
  const bool wasInRun = IsInRun();
  hasSceneChanged = false;
  if (chosen->canDrag && (!chosen->canClick || mood.Value() < 0.5f)) {
    Tell("drags " + chosen->name);
    Drag(chosen->place, Anywhere());
  } else {
    Tell("clicks " + chosen->name);
    Click(chosen->place);
  }
  if (wasInRun && hasSceneChanged) regrets.insert(chosen->name);
}

void CarelessPlayer::ClickADie() {
  // What covers it may breathe a little, and would be hit in one run and missed in the next.
  const std::string side = PointAtADie(mood);
  if (side.empty()) return;
  Tell("clicks side " + side);
  Click(Input::Current().PointerPosition());
}

void CarelessPlayer::PressAKey() {
  const std::vector<std::string> keys = Keys();
  if (keys.empty()) return;
  const std::string& key = OneOf(keys);
  if (mood.Value() < 0.8f) {
    Tell("presses " + key);
    return Do("press", key);
  }
  Hold(key, mood.Range(0.1f, 3.0f));
}

void CarelessPlayer::BeCurious() { PointAround(mood.Range(0.0f, 3.0f)); }

void CarelessPlayer::LookAround() {
  Tell("looks around");
  TakeHandAway();
  Wait(1);
  LookForLeftovers();
}

// Whatever is going on, and perhaps once more as soon as the next one has begun.
void CarelessPlayer::LeaveTheRun() {
  do {
    Wait(mood.Range(0.0f, 3.0f));
    if (!IsInRun()) return;
    mood.Value() < 0.5f ? Hold("x", 2.1f) : LeaveByTheMenu();
    LookForFaults();
  } while (mood.Value() < 0.6f);
}

// Time stands still there.
void CarelessPlayer::LeaveByTheMenu() {
  Tell("wants to leave");
  Do("press", "escape");
  // Some ask whether it is meant.
  for (int times = 0; times < 2; ++times) {
    Wait(0.6);
    std::vector<Offer> ways = Offers();
    std::erase_if(ways, [this](const Offer& offer) { return !regrets.contains(offer.name); });
    if (!ways.empty()) Click(OneOf(ways).place);
  }
}

void CarelessPlayer::Fumble() {
  const Vec2 place = Anywhere();
  const Engine::Widget* hit = Engine::ClickHandler(Engine::Interface::Current().TargetAt(place));
  if (hit && IsLeftAlone(hit->GetObject().name)) return;
  const std::string there = fmt::format("at {:.0f}, {:.0f}", place.x, place.y);
  if (const float whim = mood.Value(); whim < 0.4f) {
    Tell("drags something " + there);
    Drag(place, Anywhere());
  } else if (whim < 0.7f) {
    Tell("turns the wheel " + there);
    Input::Current().Add({.kind = Engine::Feed::Kind::Wheel, .position = place, .notches = mood.Range(-5.0f, 5.0f)});
  } else {
    Tell("writes something");
    Input::Current().Add({.kind = Engine::Feed::Kind::Text, .text = "<b>Zoë {0} \"7\""});
  }
}

void CarelessPlayer::LoseFocus() {
  const float seconds = mood.Value() < 0.5f ? mood.Range(0.0f, 0.2f) : mood.Range(0.2f, 2.0f);
  Tell(fmt::format("looks at another window for {:.2f} s", seconds));
  player.World().OnFocusChanged.Raise(false);
  Wait(seconds);
  player.World().OnFocusChanged.Raise(true);
}

// The machine is busy, and a frame takes long.
void CarelessPlayer::Stutter() {
  const float seconds = mood.Range(0.1f, 1.0f);
  Tell(fmt::format("has a frame of {:.2f} s", seconds));
  player.World().RunFrame(seconds);
}

void CarelessPlayer::ResizeWindow() {
  static const std::vector<Vec2> sizes = {{1920, 1080}, {800, 600}, {1280, 720}, {2560, 1080}};
  const Vec2 size = OneOf(sizes);
  Tell(fmt::format("makes the window {} x {}", size.x, size.y));
  player.World().Service<Engine::Screen>().size = size;
  Engine::Interface::Current().SetScreenSize(size);
}

// Without it no careless player would see more than the first debt.
void CarelessPlayer::HaveLuck() {
  if (!IsInRun() || Figure("state") != "SelectingFace") return;
  if (mood.Value() < 0.3f) {
    Tell("gets far");
    // Half of the time at the last table, since that is where a run ends.
    Do("set", {{"table", std::min(10, mood.Range(1, 20))}, {"debtNumber", mood.Range(1, 4)}});
  }
  Tell("finds money");
  Do("set", {{"coins", std::max(std::stoi(Figure("coins")), std::stoi(Figure("debt")))},
             {"pips", std::stoi(Figure("pips")) + mood.Range(0, 10)},
             {"rounds", 1}});
}

// His hands.

// Into a corner where there is nothing to point at.
void CarelessPlayer::TakeHandAway() { Input::Current().Add({.position = Vec2(1)}); }

void CarelessPlayer::Hold(const std::string& key, float seconds) {
  Tell(fmt::format("holds {} for {:.2f} s", key, seconds));
  const std::string control = "<Keyboard>/" + key;
  Input::Current().Add({Engine::Feed::Kind::Press, control});
  PointAround(seconds);
  Input::Current().Add({Engine::Feed::Kind::Release, control});
}

// For exactly so long, wherever he points: what follows must find the same moment when he plays it again.
void CarelessPlayer::PointAround(double seconds) {
  const double end = player.World().RealClock().now + seconds;
  while (player.World().RealClock().now < end) {
    PointAtSomething();
    Wait(std::min<double>(curiosity.Range(0.02f, 0.6f), end - player.World().RealClock().now));
  }
}

void CarelessPlayer::PointAtSomething() {
  const std::vector<Hint> hints = Hints();
  if (hints.empty() || curiosity.Value() < 0.4f) {
    if (const std::string side = PointAtADie(curiosity); !side.empty()) Tell("points at side " + side);
    return;
  }
  // What he has never seen.
  const Hint& hint = *std::ranges::min_element(hints, {}, [this](const Hint& one) { return looks[one.name]; });
  ++looks[hint.name];
  Tell("points at " + hint.name);
  Input::Current().Add({.position = hint.place});
}

// Answers which side, or nothing where something covers it.
std::string CarelessPlayer::PointAtADie(Engine::Random& choice) {
  const auto* dice = player.World().Find<DiceRollSystem>();
  const int count = dice ? static_cast<int>(dice->GetAllDiceData().size()) : 0;
  if (count == 0) return "";
  const std::string side = fmt::format("{}.{}", choice.Range(0, count), choice.Range(0, DICE_SIDE_COUNT));
  return Step::All().at("point")(player, side).empty() ? side : "";
}

void CarelessPlayer::Click(Vec2 place) {
  const char* control = mood.Value() < 0.9f ? "<Mouse>/leftButton" : "<Touchscreen>/primaryTouch/tap";
  Input::Current().Add({.position = place});
  Input::Current().Add({Engine::Feed::Kind::Press, control, place});
  player.Frame();
  Input::Current().Add({Engine::Feed::Kind::Release, control, place});
  player.Frame();
}

void CarelessPlayer::Drag(Vec2 from, Vec2 to) {
  Input::Current().Add({Engine::Feed::Kind::Press, "<Mouse>/leftButton", from});
  for (int part = 1; part <= 4; ++part) {
    player.Frame();
    Input::Current().Add({.position = glm::mix(from, to, part / 4.0f)});
  }
  Input::Current().Add({Engine::Feed::Kind::Release, "<Mouse>/leftButton", to});
  player.Frame();
}

Vec2 CarelessPlayer::Anywhere() { return Engine::Interface::Current().ScreenSize() * Vec2(mood.Value(), mood.Value()); }

void CarelessPlayer::Do(const std::string& word, const Json& value) { Step::All().at(word)(player, value); }

void CarelessPlayer::Wait(double seconds) {
  const double end = player.World().RealClock().now + seconds;
  while (player.World().RealClock().now < end) player.Frame();
}

void CarelessPlayer::WaitForRest() {
  const Engine::Clock& clock = player.World().RealClock();
  std::string before;
  double since = clock.now, lastLook = 0;
  auto isAtRest = [&] {
    // Looking takes far longer than a frame of the game.
    if (clock.now < lastLook + 0.1) return false;
    lastLook = clock.now;
    std::string now = Sight();
    const bool isPaused = player.World().TimeScale() == 0;
    const bool isBusy = IsInRun() && !isPaused && BusyStates.contains(Figure("state"));
    // A click would complete the sentence, and a moment later answer it.
    if (now != before || (!isPaused && IsSomebodyTalking())) since = clock.now;
    before = std::move(now);
    return clock.now - since > (isBusy ? RestWhileBusy : Rest);
  };
  player.RunUntil("the game waits for the player", isAtRest, 120);
}

// What he sees.

void CarelessPlayer::Tell(const std::string& what) {
  fmt::print("{:7.2f} s  {:<90} {}\n", player.World().RealClock().now, Figures(), what);
  std::fflush(stdout);
}

void CarelessPlayer::LookForLeftovers() {
  if (const std::string leftover = FindLeftover([this] { player.Frame(); }); !leftover.empty()) throw Failure(leftover);
}

void CarelessPlayer::LookForFaults() {
  const double now = player.World().RealClock().now;
  for (const auto& [line, isExpected] : std::exchange(player.LogLines(), {}))
    if (line.level != Engine::Log::Level::Info) throw Failure("in the log: " + line.text);
  if (player.World().IsQuitting()) throw Failure("the program ends, though nobody chose Quit");
  if (const std::string die = FindIdleDie(); !die.empty()) throw Failure(die);
  if (!Offers().empty()) lastOffer = now;
  if (now - lastOffer > LongestWithoutOffer) throw Failure("nothing can be clicked any more");
  if (!IsInRun()) return;
  for (const std::string& word : FigureWords)
    if (Figure(word).starts_with('-')) throw Failure(fmt::format("{} fell to {}", word, Figure(word)));
  const std::string before = std::exchange(lastFigures, Figures());
  stepsWithoutChange = lastFigures == before ? stepsWithoutChange + 1 : 0;
  if (stepsWithoutChange > MostStepsWithoutChange) throw Failure("nothing gets the run on any more");
}

bool CarelessPlayer::IsInRun() { return SceneLoader::IsInGameScene(); }

// What an expectation of a scenario finds.
std::string CarelessPlayer::Figure(const std::string& word) {
  std::string found = Expectation::All().at(word)(player, nullptr);
  std::erase(found, '"');
  return found;
}

std::string CarelessPlayer::Figures() {
  if (!IsInRun()) return player.World().SceneName();
  std::string figures = Figure("state");
  for (const std::string& word : FigureWords) figures += fmt::format(", {} {}", word, Figure(word));
  return figures;
}

std::string CarelessPlayer::Sight() {
  std::string sight = Figures();
  for (const Offer& offer : Offers()) sight += "\n  " + offer.name;
  return sight;
}

}  // namespace DiceGame::Scenarios
