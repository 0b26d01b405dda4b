#include <fmt/core.h>

#include "engine/application/application.h"
#include "game/faces/dice_face_database.h"
#include "game/faces/face_data_report.h"
#include "game/scenes/scenes.h"

namespace {
// For designers: what their faces come to, and a failure when anything is wrong with one.
int ReportFaces() {
  DiceGame::DiceFaceDatabase faces;
  const std::vector<std::string> faults = faces.LoadShipped();
  fmt::print("{}", DiceGame::FaceDataReport::GenerateReport(faces));
  // Below thousands of lines, where they are seen.
  fmt::print("\nFaults:{}\n", faults.empty() ? " none" : "");
  for (const std::string& fault : faults) fmt::print("  {}\n", fault);
  return faults.empty() ? 0 : 1;
}
}  // namespace

int main(int count, char** options) {
  const std::string_view option = count > 1 ? options[1] : "";
  if (option == "--faces") return ReportFaces();
  return Engine::RunApplication("Vantelo", option == "--controls" ? DiceGame::ShowControls
                                           : option == "--bench"  ? DiceGame::ShowFaceBench
                                           : option == "--tools"  ? DiceGame::BeginWithTools
                                                                  : DiceGame::BeginAtTheStart);
}
