#pragma once

#include <optional>
#include <string>

#include "engine/input/feed.h"

union SDL_Event;
struct SDL_Keysym;

namespace Engine {

class Window;

// Call once, before the window opens: without it every tap would arrive a second time, as a click.
void PrepareWindowFeeds();

// As InputActions name it after "<Keyboard>/": "x", "leftShift", "pageUp".
std::string KeyName(const SDL_Keysym& key);

// What a window's event means to the game; nothing for events that aren't input.
std::optional<Feed> ToFeed(const SDL_Event& event, const Window& window);

}  // namespace Engine
