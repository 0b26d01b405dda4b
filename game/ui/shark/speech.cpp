/*
 * A coroutine that uncovers a label letter by letter against a due time, with a mutter and a pulse
 * of the portrait as each word begins. A pace of 0 skips the loop, so the whole text shows at
 * once.
 */
#include "game/ui/shark/speech.h"

#include "engine/widgets/widget_tweens.h"
#include "game/presentation/sound_manager.h"

namespace DiceGame {

using namespace Engine;

namespace {

float PauseAfter(char letter, const SpeechPace& pace) {
  if (letter == '.' || letter == '!' || letter == '?') return pace.sentenceEndPause;
  if (letter == ',') return pace.commaPause;
  if (letter == '\n') return pace.lineBreakPause;
  return letter == ';' || letter == ':' ? pace.punctuationPause : 0;
}

}  // namespace

Routine Speak(Label* text, SharkPortrait* shark, SpeechPace pace) {
  const Clock& clock = World::Current().GameClock();
  const int count = pace.charactersPerSecond > 0 ? text->LetterCount() : 0;
  double due = clock.now;
  bool isInWord = false;
  for (int letter = 1; letter <= count; ++letter) {
    text->SetShownLetters(letter);
    const char last = text->Shown().back();
    // He mutters a syllable for each word.
    if (std::exchange(isInWord, last != ' ' && last != '\n') != isInWord && isInWord) {
      Play(&SoundManager::PlaySharkVoiceSound);
      Pulse(*shark, 1.02f, 0.04f, 0.08f);
    }
    // Added to the previous due time and not to the current clock, so a late frame is caught up.
    // At 30 letters a second, a full stop with a pause of 0.4 holds the next letter for about 0.43
    // seconds.
    due += 1 / pace.charactersPerSecond + PauseAfter(last, pace);
    // Once everything is said, the next click goes on.
    while (letter < count && clock.now < due) co_await NextFrame();
  }
  text->SetShownLetters(RichText::AllLetters);
}

}  // namespace DiceGame
