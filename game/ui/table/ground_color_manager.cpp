/*
 * Recolours the table's ground material as tables and debts change. LoanSharkSystem's event leads
 * to HandleTableChanged, which draws a pair for a new table, lets the collector's pair take
 * precedence on the debt numbered DebtsPerTable, and does nothing if the wanted pair stays the
 * same. The first pair is applied at once, later ones fade in after a delay. Draws empty a list of
 * indices that is refilled once nothing is left in it.
 */
#include "game/ui/table/ground_color_manager.h"

#include <numeric>

#include "engine/base/random.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr const char* Base = "_BaseColor";
constexpr const char* Iridescent = "_IridescenceColor1";

// Shares of light, not of the display's brightness.
struct Lights {
  Vec3 base, iridescent;
};
// Darker than any red table.
constexpr Lights Collectors{{0.05f, 0.0035f, 0.0035f}, {0.13f, 0.017f, 0.033f}};
constexpr Lights Tables[] = {
    {{0.02f, 0.02f, 0.1f}, {0.1f, 0.15f, 0.3f}},    {{0.05f, 0.02f, 0.08f}, {0.2f, 0.1f, 0.25f}},
    {{0.01f, 0.03f, 0.08f}, {0.05f, 0.1f, 0.2f}},   {{0.1f, 0.01f, 0.02f}, {0.3f, 0.05f, 0.1f}},
    {{0.12f, 0.02f, 0.03f}, {0.35f, 0.08f, 0.12f}}, {{0.08f, 0.01f, 0.03f}, {0.25f, 0.05f, 0.1f}},
    {{0.01f, 0.08f, 0.05f}, {0.1f, 0.3f, 0.2f}},    {{0.02f, 0.1f, 0.06f}, {0.15f, 0.35f, 0.25f}},
    {{0.01f, 0.06f, 0.04f}, {0.08f, 0.25f, 0.15f}}, {{0.1f, 0.05f, 0.01f}, {0.3f, 0.2f, 0.1f}},
    {{0.12f, 0.06f, 0.01f}, {0.35f, 0.25f, 0.15f}}, {{0.08f, 0.04f, 0.01f}, {0.25f, 0.18f, 0.1f}},
    {{0.01f, 0.05f, 0.08f}, {0.1f, 0.25f, 0.3f}},   {{0.01f, 0.06f, 0.09f}, {0.12f, 0.3f, 0.35f}},
    {{0.02f, 0.08f, 0.1f}, {0.15f, 0.35f, 0.4f}},   {{0.08f, 0.01f, 0.08f}, {0.3f, 0.1f, 0.3f}},
    {{0.1f, 0.02f, 0.06f}, {0.35f, 0.15f, 0.25f}},  {{0.06f, 0.01f, 0.05f}, {0.25f, 0.1f, 0.2f}},
    {{0.1f, 0.08f, 0.01f}, {0.4f, 0.35f, 0.2f}},    {{0.09f, 0.07f, 0.01f}, {0.35f, 0.3f, 0.15f}},
    {{0.08f, 0.06f, 0.02f}, {0.3f, 0.25f, 0.18f}},  {{0.05f, 0.05f, 0.05f}, {0.15f, 0.15f, 0.2f}},
    {{0.04f, 0.04f, 0.06f}, {0.12f, 0.12f, 0.25f}}, {{0.06f, 0.06f, 0.04f}, {0.2f, 0.2f, 0.15f}}};

// Raises each channel to the power 1/2.2 for display: a light of 0.05 comes out as about 0.26.
Color OnDisplay(Vec3 light) {
  const Vec3 shown = glm::pow(light, Vec3(1 / 2.2f));
  return {shown.x, shown.y, shown.z};
}

GroundColorPair PairOf(const Lights& lights) { return {OnDisplay(lights.base), OnDisplay(lights.iridescent)}; }

}  // namespace

size_t GroundColorManager::PairCount() { return std::size(Tables); }

GroundColorPair GroundColorManager::CurrentColorPair() const {
  return {groundMaterial->GetColor(Base), groundMaterial->GetColor(Iridescent)};
}

void GroundColorManager::Created() {
  LoanSharkSystem::Instance().OnTableChanged.Subscribe(this, &GroundColorManager::HandleTableChanged);
}

void GroundColorManager::HandleTableChanged(int table, int debt) {
  // Has to be read before the next line overwrites lastTable; 0 means that no table has been
  // announced yet.
  const bool isFirst = lastTable == 0;
  // Draws only when the table's number changes. Another debt at the same table keeps ofTable, so a
  // table never uses up two pairs here.
  if (std::exchange(lastTable, table) != table) ofTable = DrawColorPair();
  const GroundColorPair target = debt == LoanSharkSystem::DebtsPerTable ? PairOf(Collectors) : ofTable;
  // Compares with the pair last asked for, not with the material, so a repeated target doesn't
  // restart a fade that is still under way.
  if (std::exchange(wanted, target) == target) return;
  isFirst ? Apply(target) : TransitionTo(target);
}

GroundColorPair GroundColorManager::DrawColorPair() {
  if (availableColorIndices.empty()) {
    availableColorIndices.resize(PairCount());
    std::iota(availableColorIndices.begin(), availableColorIndices.end(), 0);
    // Leaves out the pair drawn last, so a refill can't bring the same colours twice in a row. At
    // first the index is -1 and all 24 pairs remain; later refills hold 23.
    std::erase(availableColorIndices, currentColorIndex);
  }
  const auto drawn =
      availableColorIndices.begin() + ShowRandom().Range(0, static_cast<int>(availableColorIndices.size()));
  currentColorIndex = *drawn;
  // The index is copied out first, because erasing invalidates the iterator.
  availableColorIndices.erase(drawn);
  return PairOf(Tables[currentColorIndex]);
}

void GroundColorManager::TransitionTo(const GroundColorPair& target) {
  // Two fades at once would both write to the same material.
  transition.Kill();
  // Shared by both callbacks: the first stores the material's colours here, the second blends from
  // them to the target.
  auto from = std::make_shared<GroundColorPair>();
  transition = Travel(
      this, transitionDuration, [this, from] { *from = CurrentColorPair(); },
      [this, from, target](float way) {
        Apply(
            {Lerp(from->baseColor, target.baseColor, way), Lerp(from->iridescentColor1, target.iridescentColor1, way)});
      });
  transition.With(Ease::InOutQuad).After(transitionDelay);
}

void GroundColorManager::Apply(const GroundColorPair& pair) {
  groundMaterial->SetColor(Base, pair.baseColor);
  groundMaterial->SetColor(Iridescent, pair.iridescentColor1);
}

}  // namespace DiceGame
