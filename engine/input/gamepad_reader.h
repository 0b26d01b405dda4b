#pragma once

struct _SDL_GameController;

namespace Engine {

struct Gamepad;

// Reads the first gamepad that is connected, also one that comes later or comes back.
class GamepadReader {
 public:
  GamepadReader();
  ~GamepadReader();
  GamepadReader(const GamepadReader&) = delete;

  // Once a frame, after the window's events.
  void Read(Gamepad& gamepad);

 private:
  void FindOne();

  _SDL_GameController* controller = nullptr;
};

}  // namespace Engine
