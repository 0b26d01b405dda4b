#pragma once

#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/faces/dice_roll_result.h"

namespace DiceGame {

class SimpleTooltip;

// One die in the preview: its face, what that does, and its coins. What a click has changed moves a little.
class DiceResultItemUI final : public Engine::Component {
 public:
  // Seconds before a use that this turn will add appears, and between two of them.
  float usesAnimationDelay = 0.3f;
  float useInterval = 0.28f;

  void Setup(const DiceRollResult& result, RollResults allResults);
  // The next face's uses count up again from what it has.
  void ResetPreviewState();
  // In a low row everything stands in one line.
  void SetHeight(float height);

  // Builds the row on this component's widget.
  void Created() override;

 private:
  void Explain(const std::string& sentence, Engine::Color color);
  void SetIcon(Engine::SpriteRef sprite);
  void SetValue(int points, const std::string& text);
  void SetupUses(const DiceRollResult& result);
  void ShowUses(int uses);
  // With as many sentences as there is room for.
  void WriteFace();
  bool Fits(std::string text);

  Engine::Widget* face = nullptr;
  SimpleTooltip* faceTooltip = nullptr;
  Engine::Image* iconImage = nullptr;
  Engine::Label* faceText = nullptr;
  Engine::Label* valueText = nullptr;

  // Parts of the face's text.
  std::string faceName, uses;
  std::vector<std::string> sentences;
  bool isLow = false;

  int previousValue = -1;
  std::string trackedFaceInstanceID;
  int shownUses = -1;
  int lastPredictedUses = -1;
  int maxUses = 0;
};

}  // namespace DiceGame
