#pragma once

#include "game/effects/effect.h"

namespace DiceGame {

// For rules whose targets stand in two lists of content: those of both, each once.
inline FaceList Together(const FaceList& faces, const FaceList& more) {
  FaceList all;
  for (const FaceList* list : {&faces, &more})
    for (const DiceFaceData* face : *list)
      if (!Contains(all, *face)) all.push_back(face);
  return all;
}

}  // namespace DiceGame
