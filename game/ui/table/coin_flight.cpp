#include "game/ui/table/coin_flight.h"

#include "engine/base/random.h"
#include "engine/time/tween.h"
#include "engine/widgets/build.h"
#include "engine/widgets/middle_on_screen.h"
#include "game/look/look.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
constexpr float CoinSize = 40;
// Seconds between the first coin and the last, however many there are.
constexpr float Stream = 0.27f;
// How far a coin may leave the straight way, in parts of it.
constexpr float Spread = 0.25f;

void FlyCoin(Vec2 start, const Widget& to, float delay) {
  Image& coin = AddWidget<Image>(to.TopWidget(), "Coin", Place::At(Vec2(0.5f), {0, 0}, Vec2(CoinSize)), Look::Coin());
  coin.SetPointerTarget(false);
  coin.SetOpacity(0);
  const Vec2 way = MiddleOnScreen(to) - start, aside(-way.y, way.x);
  const float bend = ShowRandom().Range(-Spread, Spread);
  const auto fly = [&coin, start, way, aside, bend](float done) {
    coin.SetOpacity(1);
    coin.MoveToScreen(start + way * done + aside * (bend * 4 * done * (1 - done)));
  };
  Travel(&coin, CoinFlightSeconds, {}, fly).With(Ease::InOutQuad).After(delay).OnComplete([&coin] {
    coin.GetObject().Destroy();
  });
}

float DelayOf(int coin, int count) { return Stream * static_cast<float>(coin) / static_cast<float>(count); }

}  // namespace

void FlyCoins(const Widget& from, const Widget& to, int count) {
  for (int i = 0; i < count; ++i) {
    // From all over it, so that a number can still be read.
    const Vec2 part(ShowRandom().Value(), ShowRandom().Value());
    FlyCoin(from.ToScreen(from.LowerLeft() + part * from.Size()), to, DelayOf(i, count));
  }
}

void FlyCoins(Vec2 from, const Widget& to, int count) {
  for (int i = 0; i < count; ++i) FlyCoin(from, to, DelayOf(i, count));
}

}  // namespace DiceGame
