/*
 * Lets a tester pick faces from cards, land them together and read the score round by round.
 * Clicks fill facesToTest, and RunTest hands them either to a FaceSimulationRunner or to the
 * integrator with the real game systems. A simulated round comes back at once, a real one later
 * through OnTestComplete, and both end in Show, which keeps the history and the running score. A
 * change to the faces or to the kind of run goes through ResetSimulation, so that a history
 * doesn't mix different tests.
 */
#include "game/devtools/face_display_tester.h"

#include "engine/base/numbers.h"
#include "engine/objects/destroy_children.h"
#include "engine/widgets/build.h"
#include "engine/widgets/drop_down.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/toggle.h"
#include "game/devtools/results_text.h"
#include "game/devtools/testing_game_systems_integrator.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/rarity_color_config.h"
#include "game/look/look.h"
#include "game/ui/tooltips/rules_text.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Two cards and the gap of 16 make 976 units, which fits into the 1000 that the board has between
// its margins.
constexpr Vec2 CardSize{480, 160};
constexpr float Tile = 100;
// Of one face in a test: enough for all that pairs and triplets do.
constexpr int MostCopies = 3;

}  // namespace

void FaceDisplayTester::Created() {
  // Both halves have to stand before the rest: Populate fills the list from AddBoard, and
  // ResetSimulation writes to the labels and buttons from AddResults.
  AddBoard();
  AddResults();
  Populate(DiceFaceDatabase::Instance().GetAllFaces());
  ResetSimulation();
  TestingGameSystemsIntegrator::Instance().OnTestComplete.Subscribe(this, &FaceDisplayTester::Show);
}

void FaceDisplayTester::AddBoard() {
  Image& board = AddWidget<Image>(*Get<Widget>(), "Board", Place::At({0, 0.5f}, {40, 0}, {1080, 1000}), Look::Panel());
  std::vector<std::string> rarities{"All"};
  for (std::string_view name : NamesOf(FaceRarity{})) rarities.emplace_back(name);
  AddDropDown(board, "Rarity", Place::At({0, 1}, {40, -40}, {400, 72}), rarities)
      .OnChanged.Subscribe(this, [this](int choice) {
        const DiceFaceDatabase& faces = DiceFaceDatabase::Instance();
        // "All" takes place 0, so the rarities are shifted by one: choice 3 is the rarity with the
        // value 2. This needs NamesOf to list them in the order of their values, from 0 on.
        Populate(choice == 0 ? faces.GetAllFaces() : faces.GetFacesByRarity(static_cast<FaceRarity>(choice - 1)));
      });
  AddWidget<Label>(board, "Hint", Place::At({1, 1}, {-40, -40}, {560, 72}), "A click adds one more, after three none.",
                   TextStyle{.size = 28, .align = Align::Right});
  cards = &AddWidget<ScrollView>(board, "Faces", Place::Fill({40, 40, 140, 40}),
                                 Layout{.kind = Layout::Kind::Grid, .spacing = 16, .columns = 2, .cell = CardSize});
}

void FaceDisplayTester::AddResults() {
  Image& panel = AddWidget<Image>(*Get<Widget>(), "Panel", Place::At({1, 0.5f}, {-40, 0}, {720, 1000}), Look::Panel());
  auto& scroll = AddWidget<ScrollView>(panel, "Scroll", Place::Fill({40, 40, 40, 240}),
                                       Layout{.kind = Layout::Kind::Column, .spacing = 28, .stretches = true});
  // Fills both members through their addresses; results comes first and so stands above details.
  for (Label** text : {&results, &details}) {
    *text = &AddWidget<Label>(scroll, "Results", Place{}, "", TextStyle{.size = 28});
    (*text)->SetWraps(true);
  }
  AddWidget<Label>(panel, "Real", Place::At({0, 0}, {40, 140}, {400, 60}), "In a real run", TextStyle{.size = 32});
  auto& real = AddWidget<Toggle>(panel, "Real run", Place::At({1, 0}, {-40, 144}, Toggle::UsualSize));
  // Set before the subscription, so the starting state doesn't set off a reset.
  real.SetOn(isReal);
  real.OnChanged.Subscribe(this, [this](bool isOn) {
    // Clears the simulation and the real dice alike, so it doesn't matter that isReal changes only
    // afterwards.
    ResetSimulation();
    isReal = isOn;
  });
  AddButton(panel, "Start test", Place::At({0, 0}, {40, 40}, {210, 80}), Look::ButtonKind::Brass, "Start Test", 30)
      .OnClick.Subscribe(this, [this] { RunTest(); });
  nextRound = &AddButton(panel, "Next round", Place::At({0.5f, 0}, {0, 40}, {210, 80}), Look::ButtonKind::Plain,
                         "Next Round", 30);
  nextRound->OnClick.Subscribe(this, [this] { RunNextRound(); });
  reset = &AddButton(panel, "Reset", Place::At({1, 0}, {-40, 40}, {210, 80}), Look::ButtonKind::Plain, "Reset", 30);
  reset->OnClick.Subscribe(this, [this] { ResetSimulation(isReal ? "Test reset. " : "Simulation reset. "); });
}

void FaceDisplayTester::Populate(const FaceList& found) {
  // Only the cards go. facesToTest is kept, and Describe puts the numbers back on the new cards.
  DestroyChildren(cards->GetObject());
  for (const DiceFaceData* face : found) AddCard(*face);
}

void FaceDisplayTester::AddCard(const DiceFaceData& face) {
  Widget& card = AddWidget(*cards, face.title, Place{.size = CardSize});
  AddWidget<Image>(card, "Tile", Place::At({0, 0.5f}, {0, 0}, Vec2(Tile)),
                   Look::FaceTile(face.icon, RarityColorConfig::GetColor(face.rarity), Look::Ivory));
  // The text gets what the tile and a gap of 16 leave: 480 - 100 - 16 = 364 units.
  Label& text = AddWidget<Label>(card, "Text", Place::At({1, 0.5f}, {0, 0}, {CardSize.x - Tile - 16, CardSize.y}),
                                 Describe(face), TextStyle{.size = 20});
  text.SetWraps(true);
  card.SetPointerTarget(true);
  // Subscribed in the name of the card and not of the bench, because the handler holds the card's
  // own label, which goes when Populate clears the list.
  card.OnClick.Subscribe(&card, [this, &face, &text] {
    // Before Describe, which counts the copies anew.
    AddCopy(face);
    text.SetText(Describe(face));
  });
}

std::string FaceDisplayTester::Describe(const DiceFaceData& face) const {
  // Compares addresses, so two faces with the same title are counted apart. The pointers have to
  // be those of the database.
  const auto copies = std::ranges::count(facesToTest, &face);
  const std::string rules = RulesText(face);
  return fmt::format("{}<b>{}</b>   ID: {}\nValue: {}   Rarity: {}\n{}",
                     copies > 0 ? fmt::format("<color=#FFD700><b>{} ×</b></color> ", copies) : "", face.title,
                     face.GetFaceID(), face.coinValue, NameOf(face.rarity),
                     rules.empty() ? "No description available." : rules);
}

void FaceDisplayTester::AddCopy(const DiceFaceData& face) {
  // Clicks lead from none to 1, 2 and 3 copies; the fourth erases all three at once.
  if (std::ranges::count(facesToTest, &face) < MostCopies)
    facesToTest.push_back(&face);
  else
    std::erase(facesToTest, &face);
  // Dice already made still carry the old choice, so a running test can't go on with the new one.
  ResetSimulation();
}

void FaceDisplayTester::RunTest() {
  ResetSimulation();
  // The reset above has switched off the button for the next round, and without faces it stays
  // off.
  if (facesToTest.empty()) return Tell("No faces to test! Click those that shall land.");
  if (isReal)
    TestingGameSystemsIntegrator::Instance().InitializeTestDice(facesToTest);
  else
    simulation.emplace(facesToTest);
  RunNextRound();
}

void FaceDisplayTester::RunNextRound() {
  // RunTest has just set up the simulation, or an earlier Show has switched the button on.
  if (!isReal) return Show(simulation->RunSimulation());
  // One round at a time: a real one takes a moment.
  SetIsRunning(false);
  // The history holds finished rounds only: after two of them this is round 3.
  const int round = static_cast<int>(history.size()) + 1;
  Tell(fmt::format("Running {} using REAL game systems...\n(Please wait for processing to complete)",
                   round == 1 ? "test" : fmt::format("round {}", round)));
  // Returns without a result; Show gets it from OnTestComplete and switches the buttons on again.
  TestingGameSystemsIntegrator::Instance().RunTest(round);
}

void FaceDisplayTester::ResetSimulation(std::string_view news) {
  simulation.reset();
  TestingGameSystemsIntegrator::Instance().ClearTestDice();
  history.clear();
  std::string chosen;
  // A face chosen three times is listed on three lines.
  for (const DiceFaceData* face : facesToTest) chosen += face->title + "\n";
  Tell(fmt::format("{}Click 'Start Test' to begin.", news), chosen);
  SetIsRunning(false);
}

void FaceDisplayTester::Show(const TestResult& result) {
  // Read before the new round is added, which then becomes the last one.
  const int earned = history.empty() ? 0 : history.back().cumulativeScore;
  TestResult& round = history.emplace_back(result);
  // Worked out from the bench's own history, whatever the result brought along: 120 so far and 80
  // now give 200. The sum stops at the limit of the type instead of overflowing.
  round.cumulativeScore = SaturatingAdd(earned, round.totals.Score());
  Tell(DescribeScore(round), DescribeDetails(history));
  SetIsRunning(true);
}

void FaceDisplayTester::Tell(const std::string& text, const std::string& more) {
  results->SetText(text);
  details->SetText(more);
}

// True means that a round has been shown and another may follow; until then neither button can be
// pressed.
void FaceDisplayTester::SetIsRunning(bool isRunning) {
  nextRound->SetInteractable(isRunning);
  reset->SetInteractable(isRunning);
}

void BuildFaceBench() {
  // Comes before the component, whose Created already calls the face database and the integrator.
  AddTestingRun();
  AddCanvas("Faces").GetObject().Add<FaceDisplayTester>();
}

}  // namespace DiceGame
