/*
 * Copies everything of a picture but its quads, and compares that with a later picture. A changed
 * interface alone therefore doesn't count as a change of the room.
 */
#include "engine/drawing/drawn_room.h"

namespace Engine {

namespace {

std::vector<unsigned> RevisionsOf(const Picture& picture) {
  std::vector<unsigned> revisions;
  // One number for each material in drawing order, 0 for an empty place. The copied things share
  // their materials with the picture, so only numbers kept apart reveal a new colour.
  for (const Thing& thing : picture.things)
    for (const MaterialRef& material : thing.materials) revisions.push_back(material ? material->Revision() : 0);
  return revisions;
}

}  // namespace

DrawnRoom::DrawnRoom(const Picture& picture, Vec2 screenSize)
    : room{.view = picture.view,
           .lamp = picture.lamp,
           .isOnOldScreen = picture.isOnOldScreen,
           .things = picture.things,
           .particles = picture.particles,
           .trails = picture.trails,
           .quads = {}},
      revisions(RevisionsOf(picture)),
      screenSize(screenSize) {}

bool DrawnRoom::Shows(const Picture& picture, Vec2 size) const {
  return size == screenSize && picture.view == room.view && picture.lamp == room.lamp &&
         picture.isOnOldScreen == room.isOnOldScreen && picture.things == room.things &&
         picture.particles == room.particles && picture.trails == room.trails && RevisionsOf(picture) == revisions;
}

}  // namespace Engine
