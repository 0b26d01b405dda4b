/*
 * Builds the tweens that move, turn and scale an object. Those with a goal hand Animate a getter,
 * a setter and the goal. The shakes and the punch go through Swing, which remembers the value it
 * found and sets it again with an offset for each moment. A shake draws its random points when the
 * tween is made, so its path is fixed from then on.
 */
#include "engine/time/motion.h"

#include "engine/base/random.h"

namespace Engine {

namespace {

// A tween that swings around the value it found and comes back to it, also when it is killed: nobody who ends it to
// move the object himself knows where that belongs. `offset` tells how far off it is on its way.
template <class Value, class Getter, class Setter>
Tween Swing(Object& object, float seconds, Getter get, Setter set, std::function<Value(const Value&, float)> offset) {
  // Empty until the start function fills it, and shared by all three callbacks.
  auto rest = std::make_shared<std::optional<Value>>();
  return Travel(
             &object, seconds, [rest, get] { *rest = get(); },
             [rest, set, offset](float way) { set(way >= 1 ? **rest : offset(**rest, way)); })
      .With(Ease::Linear)
      .OnKill([rest, set, still = Ref(&object)] {
        // Nothing to put back if the tween was killed before it read the value. The object is
        // asked for first, because the setter holds a plain reference to it.
        if (still && *rest) set(**rest);
      });
}

// Points to swing through, the first and the last at rest.
std::function<Vec3(float)> ShakeCurve(float seconds, Shake shake) {
  // 10 swings a second for 0.5 seconds make 5, which gives 6 points: rest, four offsets, rest. Two
  // is the least that leaves an offset between the ends.
  int swings = std::max(2, static_cast<int>(static_cast<float>(shake.vibrato) * seconds));
  std::vector<Vec3> points{Vec3(0)};
  float angle = ShowRandom().Range(0.0f, 360.0f);
  for (int i = 1; i < swings; ++i) {
    // Half a turn leads to the other side; with a randomness of 0 the swings stay on one line.
    angle += 180 + ShowRandom().Range(-shake.randomness, shake.randomness);
    float tilt = ShowRandom().Range(-shake.randomness, shake.randomness) / 2;
    Vec3 direction = FromEuler({0, tilt, angle}) * Right;
    // With 5 swings the offsets shrink from 0.8 to 0.2 of the strength.
    float left = shake.fadesOut ? 1 - static_cast<float>(i) / static_cast<float>(swings) : 1;
    points.push_back(direction * shake.strength * left);
  }
  points.push_back(Vec3(0));
  return [points](float way) {
    float place = way * static_cast<float>(points.size() - 1);
    // At the end of the way place is the last point itself, which has no next one. The limit keeps
    // the pair before it, mixed wholly towards its second point.
    size_t index = std::min(static_cast<size_t>(place), points.size() - 2);
    return Mix(points[index], points[index + 1], Eased(Ease::InOutSine, place - static_cast<float>(index)));
  };
}

// These helpers hold the object by reference, so what they return must not be called once it is
// gone.
auto LocalPositionOf(Object& object) {
  return [&object] { return object.LocalPosition(); };
}
auto LocalRotationOf(Object& object) {
  return [&object] { return object.LocalRotation(); };
}
auto LocalScaleOf(Object& object) {
  return [&object] { return object.LocalScale(); };
}
auto SetsLocalPosition(Object& object) {
  return [&object](Vec3 value) { object.SetLocalPosition(value); };
}
auto SetsLocalRotation(Object& object) {
  return [&object](Quat value) { object.SetLocalRotation(value); };
}
auto SetsLocalScale(Object& object) {
  return [&object](Vec3 value) { object.SetLocalScale(value); };
}

}  // namespace

Tween MoveTo(Object& object, Vec3 position, float seconds) {
  return Animate<Vec3>(
      &object, [&object] { return object.Position(); }, [&object](Vec3 value) { object.SetPosition(value); }, position,
      seconds);
}

Tween MoveLocalTo(Object& object, Vec3 position, float seconds) {
  return Animate<Vec3>(&object, LocalPositionOf(object), SetsLocalPosition(object), position, seconds);
}

Tween RotateTo(Object& object, Quat rotation, float seconds) {
  return Animate<Quat>(
      &object, [&object] { return object.Rotation(); }, [&object](Quat value) { object.SetRotation(value); }, rotation,
      seconds);
}

Tween RotateLocalTo(Object& object, Quat rotation, float seconds) {
  return Animate<Quat>(&object, LocalRotationOf(object), SetsLocalRotation(object), rotation, seconds);
}

Tween ScaleTo(Object& object, Vec3 scale, float seconds) {
  return Animate<Vec3>(&object, LocalScaleOf(object), SetsLocalScale(object), scale, seconds);
}

Tween ShakePosition(Object& object, float seconds, Shake shake) {
  return Swing<Vec3>(object, seconds, LocalPositionOf(object), SetsLocalPosition(object),
                     [curve = ShakeCurve(seconds, shake)](Vec3 rest, float way) { return rest + curve(way); });
}

Tween ShakeRotation(Object& object, float seconds, Shake shake) {
  return Swing<Quat>(
      object, seconds, LocalRotationOf(object), SetsLocalRotation(object),
      [curve = ShakeCurve(seconds, shake)](Quat rest, float way) { return rest * FromEuler(curve(way)); });
}

Tween PunchScale(Object& object, Vec3 punch, float seconds, int vibrato, float elasticity) {
  // Half waves of the sine, at least one. With 10 of them the first peak is at 0.05 of the way,
  // with 0.95 of the punch; the next, at 0.15, goes to the other side with 0.85 times the
  // elasticity.
  float swings = std::max(1.0f, static_cast<float>(vibrato) * seconds);
  return Swing<Vec3>(object, seconds, LocalScaleOf(object), SetsLocalScale(object),
                     [punch, swings, elasticity](Vec3 rest, float way) {
                       float swing = std::sin(way * swings * Pi) * (1 - way);
                       return rest + punch * (swing < 0 ? swing * elasticity : swing);
                     });
}

}  // namespace Engine
