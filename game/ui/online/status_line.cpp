#include "game/ui/online/status_line.h"

#include "engine/sprites/icons.h"
#include "engine/widgets/build.h"
#include "game/look/look.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr float WheelSize = 40;
// Degrees in a second of real time.
constexpr double WheelSpeed = 270;

}  // namespace

StatusLine& AddStatusLine(const Widget& parent, const Place& place) {
  return AddWidget(parent, "Status", place).GetObject().Add<StatusLine>();
}

void StatusLine::Created() {
  Widget& line = *Get<Widget>();
  line.SetLayout({.kind = Layout::Kind::Row, .spacing = 16, .align = {0.5f, 0.5f}});
  loadingIndicator = &AddWidget<Image>(line, "Waiting", Place{.size = Vec2(WheelSize)}, Icon("cycle"), Look::Coins);
  loadingIndicator->GetObject().SetActive(false);
  statusText =
      &AddWidget<Label>(line, "Message", Place{}, "", TextStyle{.size = 28, .isLiteral = true}, Look::QuietText);
  statusText->SetWraps(true);
}

void StatusLine::Frame() {
  if (!IsWaiting()) return;
  const double degrees = std::fmod(World::Current().RealClock().now * WheelSpeed, 360);
  loadingIndicator->GetObject().SetLocalRotation(AngleAxis(-static_cast<float>(degrees), Forward));
}

void StatusLine::Tell(const std::string& message, Color color) {
  statusText->SetText(message);
  statusText->SetColor(color);
  loadingIndicator->GetObject().SetActive(false);
}

void StatusLine::TellWaiting(const std::string& message) {
  Tell(message);
  loadingIndicator->GetObject().SetActive(true);
}

bool StatusLine::IsWaiting() const { return loadingIndicator->GetObject().IsSwitchedOn(); }

}  // namespace DiceGame
