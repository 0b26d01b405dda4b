#pragma once

#include "engine/time/routine.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/faces/dice_face_instance.h"

namespace DiceGame {

// The face on its way with its rules, and the one line that says what to do.
class PlacementHeader final : public Engine::Component {
 public:
  // Seconds of real time in which a reason can be read.
  float reasonDuration = 2;

  void Refresh();
  // The face on its way breathes until it lands, or until this.
  void Rest();
  // In place of the instructions, for a moment.
  void ShowReason(const std::string& reason);

  // Builds the header on this component's widget.
  void Created() override;

 private:
  void DrawTheEye();

  Engine::Image* pendingFaceIcon = nullptr;
  Engine::Label* pendingFaceTitle = nullptr;
  Engine::Label* pendingFaceDescription = nullptr;
  Engine::Label* instructionsText = nullptr;
  FaceInstancePtr shownFace;
  Engine::Call reasonEnd = 0;
};

}  // namespace DiceGame
