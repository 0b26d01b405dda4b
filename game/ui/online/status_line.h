#pragma once

#include "engine/widgets/image.h"
#include "engine/widgets/label.h"

namespace DiceGame {

// What a page is doing or what has become of it, on one line, with a wheel that turns while somebody is waited for.
class StatusLine final : public Engine::Component {
 public:
  // Shown as it is: others may have written it.
  void Tell(const std::string& message, Engine::Color color = Engine::Look::QuietText);
  void TellWaiting(const std::string& message);
  bool IsWaiting() const;

  // Builds the line on this component's widget.
  void Created() override;
  void Frame() override;

 private:
  void SetWaiting(bool isWaiting);

  Engine::Label* statusText = nullptr;
  Engine::Image* loadingIndicator = nullptr;
};

StatusLine& AddStatusLine(const Engine::Widget& parent, const Engine::Place& place);

}  // namespace DiceGame
