#include <fmt/core.h>

#include "engine/application/application.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/face_data_report.h"
#include "game/scenes/scenes.h"

namespace {
// For designers: what their faces come to, and a failure when anything is wrong with one.
int ReportFaces() {
  DiceGame::DiceFaceDatabase faces;
  const bool isSound = faces.LoadShipped().empty();
  fmt::print("{}", DiceGame::GenerateFaceReport(faces));
  return isSound ? 0 : 1;
}
}  // namespace

int main(int count, char** options) {
  if (count > 1 && std::string_view(options[1]) == "--faces") return ReportFaces();
  const bool showsControls = count > 1 && std::string_view(options[1]) == "--controls";
  return Engine::RunApplication("Vantelo", showsControls ? DiceGame::ShowControls : DiceGame::BeginAtTheStart);
}
