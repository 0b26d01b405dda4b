#include <gtest/gtest.h>

#include "engine/sound/clip.h"
#include "engine/sound/recipe.h"
#include "game/presentation/sound_manager.h"
#include "tests/player/words.h"

using namespace DiceGame;
using namespace DiceGame::Scenarios;

namespace {

// Adds up all that a player hears, as the speaker does before it turns down what would clip.
class Recording {
 public:
  explicit Recording(Player& player) : sounds(player.World().Create("Sounds").Add<SoundManager>()) {
    player.afterFrame = [this, &player] { Listen(player.World().RealClock().now); };
  }
  float Peak() const {
    return std::abs(*std::ranges::max_element(sum, {}, [](float sample) { return std::abs(sample); }));
  }

 private:
  void Listen(double now) {
    if (!hasMusic && sounds.IsMusicPlaying()) {
      hasMusic = true;
      Add(sounds.MusicVoice(), now);
    }
    for (; last != sounds.NextVoice(); last = (last + 1) % static_cast<int>(sounds.Voices().size()))
      Add(sounds.Voices()[last], now);
  }
  void Add(const Engine::Voice& voice, double now) {
    auto& takes = clips[voice.GetClip()];
    if (takes.empty()) takes = voice.GetClip()->MakeTakes();
    const Engine::Clip::Samples& samples = takes[count++ % takes.size()];
    const size_t start = static_cast<size_t>(now * Engine::SampleRate);
    const size_t length = static_cast<size_t>(static_cast<float>(samples.size() / 2) / voice.Pitch());
    sum.resize(std::max(sum.size(), start + length));
    for (size_t i = 0; i < length; ++i)
      sum[start + i] +=
          voice.Volume() / 32768 * samples[2 * static_cast<size_t>(static_cast<float>(i) * voice.Pitch())];
  }

  SoundManager& sounds;
  std::map<const Engine::Clip*, std::vector<Engine::Clip::Samples>> clips;
  // The left channel.
  std::vector<float> sum;
  size_t count = 0;
  int last = 0;
  bool hasMusic = false;
};

// The loudest 50 ms of a sound, without what small speakers can't play: all below 300 Hz.
float OnSmallSpeaker(void (SoundManager::*sound)()) {
  SoundManager& sounds = SoundManager::Instance();
  const Engine::Voice& voice = sounds.Voices()[sounds.NextVoice()];
  (sounds.*sound)();
  constexpr size_t Window = Engine::SampleRate / 20;
  const float keeps = 1 / (1 + 2 * Engine::Pi * 300 / Engine::SampleRate);
  float last = 0, high = 0, sum = 0, loudest = 0;
  std::vector<float> powers;
  const Engine::Clip::Samples samples = voice.GetClip()->MakeTakes()[0];
  for (size_t i = 0; i < samples.size(); i += 2) {
    const float sample = voice.Volume() / 32768 * samples[i];
    high = keeps * (high + sample - std::exchange(last, sample));
    powers.push_back(high * high);
    sum += powers.back();
    if (powers.size() > Window) sum -= powers[powers.size() - Window - 1];
    loudest = std::max(loudest, sum);
  }
  return 10 * std::log10(loudest / Window);
}

TEST(Loudness, SmallSpeakersLetTheGamesAnswersBeHeardAndAWonRunMostOfAll) {
  Engine::World world;
  auto& sounds = world.Create("Sounds").Add<SoundManager>();
  sounds.usePitchVariation = false;
  // With the volume that a new player finds, the table's music lies at -33 dB there.
  constexpr float HeardOverMusic = -26;
  for (const auto answer : {&SoundManager::PlayGameplaySubmitSound, &SoundManager::PlayAllDiceSettledSound,
                            &SoundManager::PlayDiceSettledSound, &SoundManager::PlayCantAffordSound,
                            &SoundManager::PlayDialogCloseSound, &SoundManager::PlayNewTableSound})
    EXPECT_GT(OnSmallSpeaker(answer), HeardOverMusic) << sounds.Voices()[sounds.NextVoice() - 1].GetClip()->Name();
  EXPECT_GT(OnSmallSpeaker(&SoundManager::PlayTableCompletedSound), OnSmallSpeaker(&SoundManager::PlayGameOverSound));
}

TEST(Loudness, SixDiceAJackpotAndFiveBrokenFacesStayBelowFullScale) {
  Player player;
  player.Play(Json::parse(R"({
    "faces": {
      "Ten": { "coinValue": 10 },
      "Quake": { "coinValue": 10, "effectData": { "type": "ShatterAllFacesOnDiceEffect", "multiplierBonus": 2 } } },
    "dice": [ { "0": "Quake", "1": "Ten", "2": "Ten", "3": "Ten", "4": "Ten", "5": "Ten" },
              { "0": "Ten" }, { "0": "Ten" }, { "0": "Ten" }, { "0": "Ten" }, { "0": "Ten" } ],
    "steps": [] })"));
  Recording recording(player);
  player.RunUntil("the dice lie", [&] { return Step::All().at("roll")(player, {0, 0, 0, 0, 0, 0}).empty(); });
  player.RunUntil("the roll is counted", [&] { return Step::All().at("submit")(player, true).empty(); });
  EXPECT_LT(recording.Peak(), 1);
  EXPECT_GT(recording.Peak(), 0.5f) << "nothing was heard";
}

}  // namespace
