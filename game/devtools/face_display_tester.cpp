#include "game/devtools/face_display_tester.h"

#include "engine/base/numbers.h"
#include "engine/widgets/build.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/toggle.h"
#include "game/devtools/testing_game_systems_integrator.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/rarity_color_config.h"
#include "game/look/look.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr Vec2 CardSize{310, 150};
constexpr float Tile = 100;

std::string Describe(const DiceRollResult& result) {
  const std::string multiplier =
      result.multiplier > 0 ? fmt::format("  <color=#FF6B6B>+{:.2f}x</color>", result.multiplier) : "";
  return fmt::format("<b>{}</b>: {}{}\n", result.faceInstance->Title(), result.points, multiplier);
}

}  // namespace

void FaceDisplayTester::Created() {
  AddBoard();
  AddResults();
  Populate(DiceFaceDatabase::Instance().GetAllFaces());
  TestingGameSystemsIntegrator::Instance().OnTestComplete.Subscribe(this, &FaceDisplayTester::Show);
}

void FaceDisplayTester::AddBoard() {
  Image& board = AddWidget<Image>(*Get<Widget>(), "Board", Place::At({0, 0.5f}, {40, 0}, {1080, 1000}), Look::Panel());
  std::vector<std::string> rarities{"All"};
  for (std::string_view name : NamesOf(FaceRarity{})) rarities.emplace_back(name);
  AddDropDown(board, "Rarity", Place::At({0, 1}, {40, -40}, {400, 72}), rarities)
      .OnChanged.Subscribe(this, [this](int choice) {
        const DiceFaceDatabase& faces = DiceFaceDatabase::Instance();
        Populate(choice == 0 ? faces.GetAllFaces() : faces.GetFacesByRarity(static_cast<FaceRarity>(choice - 1)));
      });
  AddWidget<Label>(board, "Hint", Place::At({1, 1}, {-40, -40}, {560, 72}), "A click takes a face out, or back in.",
                   TextStyle{.size = 28, .align = Align::Right});
  cards = &AddWidget<ScrollView>(board, "Faces", Place::Fill({40, 40, 140, 40}),
                                 Layout{.kind = Layout::Kind::Grid, .spacing = 16, .columns = 3, .cell = CardSize});
}

void FaceDisplayTester::AddResults() {
  Image& panel = AddWidget<Image>(*Get<Widget>(), "Panel", Place::At({1, 0.5f}, {-40, 0}, {720, 1000}), Look::Panel());
  auto& scroll = AddWidget<ScrollView>(panel, "Scroll", Place::Fill({40, 40, 40, 240}),
                                       Layout{.kind = Layout::Kind::Column, .stretches = true});
  results = &AddWidget<Label>(scroll, "Results", Place{}, "", TextStyle{.size = 28});
  results->SetWraps(true);
  AddWidget<Label>(panel, "Real", Place::At({0, 0}, {40, 140}, {400, 60}), "In a real run", TextStyle{.size = 32});
  AddWidget<Toggle>(panel, "Real run", Place::At({1, 0}, {-40, 144}, Toggle::UsualSize))
      .OnChanged.Subscribe(this, [this](bool isOn) {
        ResetSimulation();
        isReal = isOn;
      });
  AddButton(panel, "Start test", Place::At({0, 0}, {40, 40}, {210, 80}), Look::ButtonKind::Brass, "Start Test", 30)
      .OnClick.Subscribe(this, [this] { RunTest(); });
  nextRound = &AddButton(panel, "Next round", Place::At({0.5f, 0}, {0, 40}, {210, 80}), Look::ButtonKind::Plain,
                         "Next Round", 30);
  nextRound->OnClick.Subscribe(this, [this] { RunNextRound(); });
  reset = &AddButton(panel, "Reset", Place::At({1, 0}, {-40, 40}, {210, 80}), Look::ButtonKind::Plain, "Reset", 30);
  reset->OnClick.Subscribe(this, [this] { ResetSimulation(); });
}

void FaceDisplayTester::Populate(FaceList found) {
  if (found.size() > MaxFacesToDisplay) found.resize(MaxFacesToDisplay);
  facesToTest = found;
  for (Object* card : cards->GetObject().Children()) card->Destroy();
  for (const DiceFaceData* face : found) AddCard(*face);
  ResetSimulation();
}

void FaceDisplayTester::AddCard(const DiceFaceData& face) {
  Widget& card = AddWidget(*cards, face.title, Place{.size = CardSize});
  const Color color = RarityColorConfig::GetColor(face.rarity);
  AddWidget<Image>(card, "Tile", Place::At({0, 0.5f}, {0, 0}, Vec2(Tile)),
                   Look::FaceTile(face.icon, color, Look::Ivory));
  const std::string text = fmt::format("<b>{}</b>\nValue: {}\n{}\nID: {}", face.title, face.coinValue,
                                       NameOf(face.rarity), face.GetFaceID());
  AddWidget<Label>(card, "Text", Place::At({1, 0.5f}, {0, 0}, {CardSize.x - Tile - 12, CardSize.y}), text,
                   TextStyle{.size = 22})
      .SetShrinks(true);
  card.SetPointerTarget(true);
  card.OnClick.Subscribe(&card, [this, &card, &face] {
    const bool wasIn = std::erase(facesToTest, &face) > 0;
    if (!wasIn) facesToTest.push_back(&face);
    card.SetOpacity(wasIn ? 0.35f : 1);
  });
}

void FaceDisplayTester::RunTest() {
  ResetSimulation();
  if (facesToTest.empty()) return results->SetText("No faces to test!");
  if (isReal)
    TestingGameSystemsIntegrator::Instance().InitializeTestDice(facesToTest);
  else
    simulation.emplace(facesToTest);
  RunNextRound();
}

void FaceDisplayTester::RunNextRound() {
  // One round at a time: a real one takes a moment.
  SetIsRunning(false);
  if (isReal) return TestingGameSystemsIntegrator::Instance().RunTest();
  const SimulationResult& round = simulation->RunSimulation();
  Show(round.rollResults, round.totals);
}

void FaceDisplayTester::ResetSimulation() {
  simulation.reset();
  TestingGameSystemsIntegrator::Instance().ClearTestDice();
  history.clear();
  currentRound = cumulativeScore = 0;
  results->SetText("Click 'Start Test' to begin.");
  SetIsRunning(false);
}

void FaceDisplayTester::Show(const std::vector<DiceRollResult>& roll, const RollTotals& totals) {
  cumulativeScore = SaturatingAdd(cumulativeScore, totals.Score());
  const std::string multiplier = totals.multiplierSum > 0 ? fmt::format(" (+{:.2f}x)", totals.multiplierSum) : "";
  history += fmt::format("Round {}: {}{} = <color=#00FF00>{}</color>\n", ++currentRound, totals.basePoints, multiplier,
                         totals.Score());
  std::string text = fmt::format("<b><size=36>ROUND {} RESULTS</size></b>\n\n{}<b>Cumulative Score: {}</b>\n\n",
                                 currentRound, history, cumulativeScore);
  for (const DiceRollResult& result : roll)
    if (result.faceInstance) text += Describe(result);
  results->SetText(text);
  SetIsRunning(true);
}

void FaceDisplayTester::SetIsRunning(bool isRunning) {
  nextRound->SetInteractable(isRunning);
  reset->SetInteractable(isRunning);
}

void BuildFaceBench() {
  AddTestingRun();
  AddCanvas("Faces").GetObject().Add<FaceDisplayTester>();
}

}  // namespace DiceGame
