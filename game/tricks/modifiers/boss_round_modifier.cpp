/*
 * Lists the face kinds a modifier forbids at the moment, and loads the modifier pool from content.
 */
#include "game/tricks/modifiers/boss_round_modifier.h"

#include <fmt/ranges.h>

#include <set>

#include "engine/storage/content_file.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

std::string BossRoundModifier::GetLocked() const {
  // The set sorts the titles and drops repeats, so three forbidden faces with one title show it
  // once.
  std::set<std::string> titles;
  for (const FaceInstancePtr& face : FaceApplicationSystem::Instance().GetAllFaces())
    if (!Allows(*face)) titles.insert(face->FaceData().title);
  return fmt::format("{}", fmt::join(titles, ", "));
}

const BossRoundModifierPool& BossRoundModifierPool::Instance() {
  static const auto pool = Engine::LoadContent<BossRoundModifierPool>("modifiers.json");
  return pool;
}

}  // namespace DiceGame
