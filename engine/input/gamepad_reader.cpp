/*
 * Polls the game controllers that SDL knows and copies the state of the first in its list into a
 * Gamepad. The order within Read matters: lost devices are closed before anything is read from
 * them, new ones are opened next, and a fresh touch then moves its device to the front, so that
 * the same call already reports it.
 */
#include "engine/input/gamepad_reader.h"

#include <SDL.h>

#include <algorithm>

#include "engine/base/quiet_errors.h"
#include "engine/input/gamepad.h"

namespace Engine {
namespace {

// A part of its way. A worn stick that nobody holds trembles by less, or rests so far off its middle.
constexpr float LeastTilt = 0.25f;

float Way(SDL_GameController* controller, int axis) {
  // SDL's axes reach from -32768 to 32767, so the lowest value would come out slightly below -1
  // and is cut off there.
  return std::max(SDL_GameControllerGetAxis(controller, static_cast<SDL_GameControllerAxis>(axis)) / 32767.0f, -1.0f);
}

bool IsHeld(SDL_GameController* controller, int button) {
  return SDL_GameControllerGetButton(controller, static_cast<SDL_GameControllerButton>(button));
}

Vec2 LeftStick(SDL_GameController* controller) {
  // SDL counts the vertical axis downwards, hence the minus.
  const Vec2 stick(Way(controller, SDL_CONTROLLER_AXIS_LEFTX), -Way(controller, SDL_CONTROLLER_AXIS_LEFTY));
  // One axis past the limit lets both through unchanged: (0.3, 0.1) stays as it is, while (0.2,
  // 0.2) becomes 0.
  return std::max(std::abs(stick.x), std::abs(stick.y)) > LeastTilt ? stick : Vec2(0);
}

bool IsTouched(SDL_GameController* controller) {
  for (int axis = 0; axis < SDL_CONTROLLER_AXIS_MAX; ++axis)
    if (std::abs(Way(controller, axis)) > LeastTilt) return true;
  for (int button = 0; button < SDL_CONTROLLER_BUTTON_MAX; ++button)
    if (IsHeld(controller, button)) return true;
  return false;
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
  // The controllers have to be closed while SDL's controller part still runs.
  for (const Device& device : devices) SDL_GameControllerClose(device.controller);
  SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER);
}

void GamepadReader::Read(Gamepad& gamepad) {
  CloseLost();
  OpenNew();
  NoticeTouch();
  gamepad.SetConnected(!devices.empty());
  if (devices.empty()) return;
  SDL_GameController* controller = devices.front().controller;
  gamepad.number = SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(controller));
  gamepad.stick = LeftStick(controller);
  gamepad.isSouthHeld = IsHeld(controller, SDL_CONTROLLER_BUTTON_A);
  gamepad.southSign = SouthSign(controller);
}

void GamepadReader::CloseLost() {
  std::erase_if(devices, [](const Device& device) {
    const bool isLost = !SDL_GameControllerGetAttached(device.controller);
    if (isLost) SDL_GameControllerClose(device.controller);
    return isLost;
  });
}

void GamepadReader::OpenNew() {
  for (int i = 0; i < SDL_NumJoysticks(); ++i) {
    // SDL finds a controller by its instance only once it is open, so a device that is already in
    // the list isn't added again.
    const bool isKnown = SDL_GameControllerFromInstanceID(SDL_JoystickGetDeviceInstanceID(i));
    if (isKnown || !SDL_IsGameController(i)) continue;
    if (SDL_GameController* controller = SDL_GameControllerOpen(i)) devices.push_back({controller, false});
  }
}

// Only the moment of touching counts: one that lies under a book keeps nobody from playing with another.
void GamepadReader::NoticeTouch() {
  const auto touched = std::ranges::find_if(devices, [](Device& device) {
    // The search ends at the first new touch. Devices behind it keep their old state, so a touch
    // there is noticed by the next Read.
    const bool wasTouched = std::exchange(device.isTouched, IsTouched(device.controller));
    return device.isTouched && !wasTouched;
  });
  // Keeps the order of the others: if c is touched in a, b, c, the list becomes c, a, b.
  if (touched != devices.end()) std::rotate(devices.begin(), touched, touched + 1);
}

}  // namespace Engine
