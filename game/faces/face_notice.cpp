/*
 * Keeps the single notice event, created at the first call.
 */
#include "game/faces/face_notice.h"

namespace DiceGame {

Engine::Event<const FaceNotice&>& OnFaceNotice() {
  static Engine::Event<const FaceNotice&> event;
  return event;
}

}  // namespace DiceGame
