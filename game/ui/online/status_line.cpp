/*
 * Shows a message, with a turning wheel while something is pending. Tell and TellWaiting set the
 * text, and the wheel's own active state is the only record of waiting, which Frame reads to turn
 * it.
 */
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
  statusText = &AddWidget<Label>(line, "Message", Place{}, "",
                                 TextStyle{.size = 28, .align = Align::Center, .isLiteral = true}, Look::QuietText);
  statusText->SetWraps(true);
  SetWaiting(false);
}

void StatusLine::Frame() {
  if (!IsWaiting()) return;
  // Taken from the clock rather than added up per frame, so the speed doesn't depend on the frame
  // rate: after 2 seconds 540 degrees become 180. The remainder is taken in double, before the
  // cast, to stay exact when the clock is large.
  const double degrees = std::fmod(World::Current().RealClock().now * WheelSpeed, 360);
  loadingIndicator->GetObject().SetLocalRotation(AngleAxis(-static_cast<float>(degrees), Forward));
}

void StatusLine::Tell(const std::string& message, Color color) {
  statusText->SetText(message);
  statusText->SetColor(color);
  SetWaiting(false);
}

void StatusLine::TellWaiting(const std::string& message) {
  // Tell has to come first, because it switches the wheel off.
  Tell(message);
  SetWaiting(true);
}

// Beside the wheel stand a few words; what others say may need the whole line, and a second one.
void StatusLine::SetWaiting(bool isWaiting) {
  loadingIndicator->GetObject().SetActive(isWaiting);
  statusText->SetIsFlexible(!isWaiting);
}

bool StatusLine::IsWaiting() const { return loadingIndicator->GetObject().IsSwitchedOn(); }

}  // namespace DiceGame
