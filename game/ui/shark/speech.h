#pragma once

#include "engine/time/routine.h"
#include "engine/widgets/label.h"
#include "game/ui/shark/shark_portrait.h"

namespace DiceGame {

// How fast the shark talks.
struct SpeechPace {
  // 0 shows the text at once.
  float charactersPerSecond = 30;
  // Extra seconds after a letter.
  float sentenceEndPause = 0.4f;
  float commaPause = 0.15f;
  float punctuationPause = 0.2f;
  float lineBreakPause = 0.2f;
};

// Shows the text letter by letter, in his voice.
Engine::Routine Speak(Engine::Label* text, SharkPortrait* shark, SpeechPace pace);

}  // namespace DiceGame
