#pragma once

#include <vector>

#include "engine/objects/event.h"
#include "engine/widgets/image.h"
#include "game/faces/dice_face_instance.h"

namespace DiceGame {

// Offers the reward for a skipped debt or an accepted curse: two faces, or some pips. One of them can be had.
class SkipRewardPanel final : public Engine::Component {
 public:
  // Seconds.
  float fadeInDuration = 0.2f;

  // What waits in SkipRewards.
  void Show();
  void Hide();

  // A face has its own way from here, to the dice.
  Engine::Event<> OnPipsTaken;

  // Builds the panel on this component's widget.
  void Created() override;

 private:
  Engine::Image& AddCard(const std::string& name, Engine::Color edge, std::function<void()> choose);
  void AddTakeButton(Engine::Image& card);
  void AddFaceCard(const FaceInstancePtr& face);
  void AddPipCard(int pips);

  Engine::Widget* cards = nullptr;
};

}  // namespace DiceGame
