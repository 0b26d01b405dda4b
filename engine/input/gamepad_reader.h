#pragma once

#include <vector>

struct _SDL_GameController;

namespace Engine {

struct Gamepad;

// Reads the gamepad that was touched last, whichever are connected and whenever they come and go.
class GamepadReader {
 public:
  GamepadReader();
  ~GamepadReader();
  GamepadReader(const GamepadReader&) = delete;

  // Once a frame, after the window's events.
  void Read(Gamepad& gamepad);

 private:
  struct Device {
    _SDL_GameController* controller;
    bool isTouched;
  };

  void CloseLost();
  void OpenNew();
  void NoticeTouch();

  // The one touched last comes first.
  std::vector<Device> devices;
};

}  // namespace Engine
