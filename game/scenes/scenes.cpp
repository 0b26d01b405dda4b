#include "game/scenes/scenes.h"

#include <fmt/ranges.h>

#include <stdexcept>

#include "engine/objects/world.h"
#include "engine/storage/ownership.h"
#include "engine/storage/paths.h"
#include "game/devtools/control_bench.h"
#include "game/devtools/debug_aids.h"
#include "game/devtools/face_display_tester.h"
#include "game/devtools/log_printer.h"
#include "game/faces/dice_face_database.h"
#include "game/flow/bootstrap_manager.h"
#include "game/flow/scene_loader.h"
#include "game/scenes/menu_scene.h"
#include "game/scenes/table_scene.h"

namespace DiceGame {

void AddScenes() {
  auto& world = Engine::World::Current();
  world.AddScene(SceneLoader::SceneNames::Bootstrap, [&world] { world.Create("Bootstrap").Add<BootstrapManager>(); });
  world.AddScene(SceneLoader::SceneNames::Menu, BuildMenuScene);
  world.AddScene(SceneLoader::SceneNames::Game, BuildTableScene);
  world.AddScene("Controls", BuildControlBench);
  world.AddScene("Faces", BuildFaceBench);
}

void ShowControls() {
  AddScenes();
  Engine::World::Current().LoadScene("Controls");
}

void ShowFaceBench() {
  AddScenes();
  AddLogPrinter();
  Engine::World::Current().LoadScene("Faces");
}

void BeginWithTools() {
  BeginAtTheStart();
  AddDebugAids();
  AddLogPrinter();
}

void BeginAtTheStart() {
  if (DiceFaceDatabase::Instance().GetAllFaces().empty())
    throw std::runtime_error(fmt::format("{}\ngives the dice no faces.\n{}\n{}", Engine::ContentPath("faces").string(),
                                         fmt::join(DiceFaceDatabase().LoadShipped(), "\n"),
                                         Engine::HowToRead(Engine::ContentPath(""))));
  AddScenes();
  Engine::World::Current().LoadScene(SceneLoader::SceneNames::Bootstrap);
}

}  // namespace DiceGame
