#pragma once

#include "game/ui/tooltips/tooltip_content.h"

namespace DiceGame {

// Explains the widget on whose object it stands:
//
//   AddTooltip(pauseButton, "Pause");
//
// A text that changes is set again, also while it is being read.
class SimpleTooltip final : public Engine::Component {
 public:
  // Seconds; below 0 it is the delay of all tooltips.
  float delay = -1;
  // A click on a control that does nothing else now shows it, instead of hiding it.
  bool answersClicks = false;

  void SetTooltipText(const std::string& text) { SetContent(TextTooltip(text)); }
  void SetFaceData(const DiceFaceData* face, const FaceInstancePtr& instance = {}) {
    SetContent(FaceInfoTooltip(face, instance));
  }
  // Any other kind; nothing ends it.
  void SetContent(const TooltipContent& newContent);

  void Created() override;
  void Deactivated() override { Hide(); }

 private:
  void ListenToPointer();
  bool OpensOnClick() const;
  void Show();
  void Hide();
  void Leave();
  void Toggle();
  bool IsShowing() const;

  TooltipContent content;
  // From the pointer's coming to its going.
  bool isWanted = false;
};

// Adds the tooltip where there is none yet.
SimpleTooltip& AddTooltip(const Engine::Widget& widget, const std::string& text);

}  // namespace DiceGame
