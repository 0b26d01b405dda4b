#include "engine/sprites/new_pictures.h"

#include <chrono>
#include <deque>

#include "engine/sprites/surface.h"

namespace Engine {

namespace {

struct Waiting {
  std::shared_ptr<Texture> picture;
  std::function<void(cairo_t*)> draw;
};
std::deque<Waiting> waiting;
// Other threads draw, too, and need theirs at once.
thread_local bool mayWait = false;

}  // namespace

void BeginNewPictures() { mayWait = true; }

TextureRef NewPicture(int width, int height, std::function<void(cairo_t*)> draw) {
  if (!mayWait) return DrawTexture(width, height, draw);
  waiting.push_back({std::make_shared<Texture>(Texture{width, height, {}}), std::move(draw)});
  return waiting.back().picture;
}

bool FinishNewPictures(double seconds) {
  mayWait = false;
  const auto now = std::chrono::steady_clock::now;
  const auto end = now() + std::chrono::duration<double>(seconds);
  while (!waiting.empty()) {
    const auto [picture, draw] = std::move(waiting.front());
    waiting.pop_front();
    // Nobody may want it any more.
    if (picture.use_count() == 1) continue;
    picture->pixels = std::move(DrawTexture(picture->width, picture->height, draw)->pixels);
    if (now() >= end) break;
  }
  return waiting.empty();
}

}  // namespace Engine
