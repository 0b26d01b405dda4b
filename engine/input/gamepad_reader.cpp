#include "engine/input/gamepad_reader.h"

#include <SDL.h>

#include "engine/base/quiet_errors.h"
#include "engine/input/gamepad.h"

namespace Engine {
namespace {

float Way(SDL_GameController* controller, SDL_GameControllerAxis axis) {
  return std::max(SDL_GameControllerGetAxis(controller, axis) / 32767.0f, -1.0f);
}

const char* SouthSign(SDL_GameController* controller) {
  switch (SDL_GameControllerGetType(controller)) {
    case SDL_CONTROLLER_TYPE_PS3:
    case SDL_CONTROLLER_TYPE_PS4:
    case SDL_CONTROLLER_TYPE_PS5: return "✕";
    case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_PRO:
    case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_PAIR: return "B";
    default: return "A";
  }
}

}  // namespace

GamepadReader::GamepadReader() {
  const QuietErrors quiet;
  // Buttons go by their place, whatever is printed on them.
  SDL_SetHint(SDL_HINT_GAMECONTROLLER_USE_BUTTON_LABELS, "0");
  SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);
}

GamepadReader::~GamepadReader() {
  if (controller) SDL_GameControllerClose(controller);
  SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER);
}

void GamepadReader::Read(Gamepad& gamepad) {
  if (controller && !SDL_GameControllerGetAttached(controller)) {
    SDL_GameControllerClose(controller);
    controller = nullptr;
  }
  if (!controller) FindOne();
  gamepad.isConnected = controller != nullptr;
  if (!controller) return;
  gamepad.stick = {Way(controller, SDL_CONTROLLER_AXIS_LEFTX), -Way(controller, SDL_CONTROLLER_AXIS_LEFTY)};
  gamepad.isSouthHeld = SDL_GameControllerGetButton(controller, SDL_CONTROLLER_BUTTON_A);
  gamepad.southSign = SouthSign(controller);
}

void GamepadReader::FindOne() {
  for (int device = 0; device < SDL_NumJoysticks() && !controller; ++device)
    if (SDL_IsGameController(device)) controller = SDL_GameControllerOpen(device);
}

}  // namespace Engine
