/*
 * Draws a picture in two layers: the room, which is kept between frames, and the interface, which
 * is drawn anew on top. Draw compares the room with the last one and repeats shadows, things,
 * particles and filter only if it differs; either way the kept result is copied into the window.
 * HasDrawn uses the same memory of the last picture to tell whether Draw can be left out. WarmUp
 * sends made-up pictures through Draw, and Capture reads back what the window holds.
 */
#include "engine/drawing/renderer.h"

#include "engine/drawing/drawn_room.h"
#include "engine/drawing/glow_painter.h"
#include "engine/drawing/interface_painter.h"
#include "engine/drawing/old_screen.h"
#include "engine/drawing/room_painter.h"
#include "engine/drawing/room_target.h"

namespace Engine {

namespace {

TextureRef PlainTexture(int width, int height) {
  return std::make_shared<Texture>(
      Texture{width, height, std::vector<std::uint8_t>(static_cast<size_t>(width) * height * 4, 255)});
}

// Together, one of everything.
std::vector<Picture> FirstPictures() {
  Picture room;
  // Without a view, Draw would leave out the room.
  room.view = View{};
  // Copied before anything is added, so these two don't repeat the things of the first.
  Picture glow = room, oldScreen = room;
  const auto add = [&](Surface surface, Color color, const TextureRef& picture) {
    room.things.push_back({Plane(1, 1), {std::make_shared<Material>(surface, color, picture)}});
  };
  // Solid, see-through and printed things are drawn by different means.
  for (Surface surface : {Surface::Felt, Surface::Polished, Surface::Unlit})
    for (float alpha : {1.0f, 0.5f}) add(surface, {1, 1, 1, alpha}, {});
  add(Surface::Polished, {}, PlainTexture(1, 1));
  glow.particles.push_back({Vec3(0), 1, Color{}});
  // The interface's pictures share a page, but for those that are too large.
  for (const TextureRef& picture : {PlainTexture(1, 1), PlainTexture(3000, 3)})
    glow.quads.push_back({.corners = {{{0, 0}, {9, 0}, {9, 9}, {0, 9}}}, .tint = {}, .texture = picture, .clip = {}});
  oldScreen.isOnOldScreen = true;
  return {room, glow, oldScreen};
}

}  // namespace

// The order matters: the painters are given the textures declared before them, and members are
// destroyed in reverse, so the textures outlive them.
struct Renderer::Parts {
  RoomTextures roomTextures;
  RoomPainter room{roomTextures};
  GlowPainter glow;
  RoomTarget target;
  OldScreen oldScreen;
  InterfaceTextures interfaceTextures;
  InterfacePainter interface { interfaceTextures };
  int drawCalls = 0;
  Vec2 screenSize{0};
  // What was drawn last.
  DrawnRoom lastRoom;
  std::vector<Quad> lastQuads;
  std::vector<Picture> firstPictures = FirstPictures();
};

Renderer::Renderer() : parts(std::make_unique<Parts>()) {}
// Defined here because the pointer can only delete Parts where it is complete.
Renderer::~Renderer() = default;

bool Renderer::HasDrawn(const Picture& picture, Vec2 screenSize) const {
  return parts->lastRoom.Shows(picture, screenSize) && parts->lastQuads == picture.quads;
}

bool Renderer::WarmUp(Vec2 screenSize) {
  if (parts->firstPictures.empty()) return false;
  Draw(parts->firstPictures.back(), screenSize);
  // Waits until the driver is done, so that its work falls into this call and not into a later
  // frame.
  glFinish();
  parts->firstPictures.pop_back();
  // True for the last picture too: with three of them, the fourth call is the first to give false.
  return true;
}

void Renderer::Draw(const Picture& picture, Vec2 screenSize) {
  // While only the interface moves, the room stays as it was drawn.
  const bool isNewRoom = picture.view && !parts->lastRoom.Shows(picture, screenSize);
  // The comparison above needed the old room, so it is replaced only now.
  parts->lastRoom = DrawnRoom(picture, screenSize);
  parts->lastQuads = picture.quads;
  parts->screenSize = screenSize;
  parts->drawCalls = 0;
  parts->roomTextures.Sweep();
  parts->interfaceTextures.Sweep();
  // The room is drawn with these shadows, so they come first. The viewport is set after them,
  // whatever they leave it at.
  if (isNewRoom) parts->drawCalls += parts->room.DrawShadows(picture);
  glViewport(0, 0, static_cast<GLsizei>(screenSize.x), static_cast<GLsizei>(screenSize.y));
  // Everything hands over colours already multiplied by their alpha.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  // Beyond its far edge the table seems to go on in the dark.
  glClearColor(0, 0, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  if (isNewRoom) {
    parts->target.Begin(screenSize);
    // The height must not be 0, as the picture's proportions come from dividing by it.
    Mat4 toScreen = picture.view->Matrix(screenSize.x / screenSize.y);
    parts->drawCalls += parts->room.Draw(picture, toScreen);
    parts->drawCalls += parts->glow.Draw(picture, toScreen);
    // Reads the finished room, so the particles have to be in it by now.
    if (picture.isOnOldScreen) parts->oldScreen.Filter(parts->target.Framebuffer(), screenSize);
  }
  // Needed for a kept room too, as the window has just been cleared.
  if (picture.view) picture.isOnOldScreen ? parts->oldScreen.PutIntoWindow() : parts->target.PutIntoWindow();
  // Drawn after the copy, so the interface covers the room and never goes through the filter.
  parts->drawCalls += parts->interface.Draw(picture.quads, screenSize);
}

Texture Renderer::Capture() const {
  Texture captured{static_cast<int>(parts->screenSize.x), static_cast<int>(parts->screenSize.y), {}};
  const size_t row = static_cast<size_t>(captured.width) * 4;
  captured.pixels.resize(row * static_cast<size_t>(captured.height));
  // OpenGL starts with the lowest row.
  for (int y = 0; y < captured.height; ++y)
    glReadPixels(0, captured.height - 1 - y, captured.width, 1, GL_RGBA, GL_UNSIGNED_BYTE, &captured.pixels[row * y]);
  // What blending left in the window's alpha doesn't matter to a viewer, so the captured picture
  // is made opaque.
  for (size_t alpha = 3; alpha < captured.pixels.size(); alpha += 4) captured.pixels[alpha] = 255;
  return captured;
}

// For a kept room this counts the interface's calls alone.
int Renderer::DrawCalls() const { return parts->drawCalls; }

}  // namespace Engine
