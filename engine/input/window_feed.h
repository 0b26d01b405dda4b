#pragma once

#include <optional>

#include "engine/input/feed.h"

struct SDL_Window;
union SDL_Event;

namespace Engine {

// Call once, before the window opens: without it every tap would arrive a second time, as a click.
void PrepareWindowFeeds();

// What a window's event means to the game; nothing for events that aren't input.
std::optional<Feed> ToFeed(const SDL_Event& event, SDL_Window* window);

}  // namespace Engine
