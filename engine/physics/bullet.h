#pragma once

// For the .cpp files of this folder alone: nobody else needs to know who computes the physics.
#include <btBulletDynamicsCommon.h>

#include "engine/base/math.h"

namespace Engine {

inline btVector3 ToBullet(Vec3 v) { return {v.x, v.y, v.z}; }
inline btQuaternion ToBullet(Quat q) { return {q.x, q.y, q.z, q.w}; }
inline Vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline Quat FromBullet(const btQuaternion& q) { return {q.w(), q.x(), q.y(), q.z()}; }

}  // namespace Engine
