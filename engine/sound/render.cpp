#include "engine/base/random.h"
#include "engine/sound/recipe.h"

namespace Engine {
namespace {

// Pitches and filters move in steps of this many samples: under a millisecond, so nobody hears them.
constexpr int StepSamples = 32;
// An exponential decay over its given seconds falls by 60 dB.
constexpr float DecayExponent = 6.9f;

using Track = std::vector<float>;

struct Strike {
  int start;
  float pitch;  // factor
  float volume;
};

float Semitones(float count) { return std::exp2(count / 12); }
int Samples(float seconds) { return static_cast<int>(seconds * SampleRate); }

float Attack(int sample, float seconds) {
  const float progress = seconds <= 0 ? 1 : std::min(1.0f, sample / (seconds * SampleRate));
  return progress * progress * (3 - 2 * progress);
}

// Where it differs from a bare sine, the bend makes the pitch fall onto its value.
float Bend(const Recipe::Layer& layer, int sample) {
  if (layer.bend == 0) return 1;
  return Semitones(layer.bend * std::exp(-sample / (layer.settle * SampleRate)));
}

void AddMode(Track& track, const Recipe::Layer& layer, const Recipe::Mode& mode, Strike strike) {
  const int attack = Samples(layer.attack);
  const int length = std::min<int>(attack + Samples(mode.decay), static_cast<int>(track.size()) - strike.start);
  const float fall = std::exp(-DecayExponent / (mode.decay * SampleRate));
  // A point that turns on a shrinking circle: far cheaper than asking for sines.
  float x = strike.volume * mode.level, y = 0;
  for (int step = 0; step < length; step += StepSamples) {
    const float angle = 2 * Pi * mode.frequency * strike.pitch * Bend(layer, step) / SampleRate;
    const float shrink = step < attack ? 1 : fall;
    const float turnX = shrink * std::cos(angle), turnY = shrink * std::sin(angle);
    for (int i = step; i < std::min(step + StepSamples, length); ++i) {
      const float nextX = x * turnX - y * turnY;
      y = x * turnY + y * turnX;
      x = nextX;
      track[strike.start + i] += i < attack ? y * Attack(i, layer.attack) : y;
    }
  }
}

// Lets through what lies below its frequency (Low) or above it (High), 12 dB an octave.
class Filter {
 public:
  void Set(float frequency) {
    const float g = std::tan(Pi * std::clamp(frequency, 10.0f, 0.45f * SampleRate) / SampleRate);
    a1 = 1 / (1 + g * (g + Damping));
    a2 = g * a1;
    a3 = g * a2;
  }
  float Low(float input) { return Run(input), low; }
  float High(float input) { return Run(input), input - Damping * band - low; }

 private:
  static constexpr float Damping = 1.41f;
  void Run(float input) {
    const float difference = input - state2;
    band = a1 * state1 + a2 * difference;
    low = state2 + a2 * state1 + a3 * difference;
    state1 = 2 * band - state1;
    state2 = 2 * low - state2;
  }
  float a1 = 0, a2 = 0, a3 = 0, state1 = 0, state2 = 0, band = 0, low = 0;
};

void AddNoise(Track& track, const Recipe::Layer& layer, Strike strike, Random& random) {
  const int length = std::min<int>(Samples(layer.attack + layer.decay), static_cast<int>(track.size()) - strike.start);
  Filter below, above;
  for (int i = 0; i < length; ++i) {
    const float progress = static_cast<float>(i) / length;
    if (i % StepSamples == 0) {
      below.Set(Lerp(layer.high[0], layer.high[1], progress) * strike.pitch);
      above.Set(Lerp(layer.low[0], layer.low[1], progress) * strike.pitch);
    }
    const float falling = std::max(0.0f, i - layer.attack * SampleRate) / (layer.decay * SampleRate);
    const float envelope = Attack(i, layer.attack) * std::exp(-DecayExponent * falling);
    track[strike.start + i] += above.High(below.Low(random.Range(-1.0f, 1.0f))) * envelope * strike.volume;
  }
}

std::vector<Strike> Strikes(const Recipe::Layer& layer, Random& random) {
  std::vector<Recipe::Hit> hits = layer.hits;
  for (int i = 0; i < layer.scatter.count; ++i) {
    const float progress = random.Value();
    hits.push_back({progress * layer.scatter.over / layer.unit, 0, Lerp(1, layer.scatter.fall, progress)});
  }
  if (hits.empty()) hits.push_back({});
  std::vector<Strike> strikes;
  for (const Recipe::Hit& hit : hits)
    strikes.push_back({Samples(layer.at + hit.at * layer.unit),
                       Semitones(hit.pitch) * (1 + layer.vary * random.Range(-1.0f, 1.0f)),
                       layer.volume * hit.volume * (1 + 2 * layer.vary * random.Range(-1.0f, 1.0f))});
  return strikes;
}

float LengthOf(const Recipe::Layer& layer) {
  float ring = layer.modes.empty() ? layer.decay : 0;
  for (const Recipe::Mode& mode : layer.modes) ring = std::max(ring, mode.decay);
  float last = layer.scatter.over;
  for (const Recipe::Hit& hit : layer.hits) last = std::max(last, hit.at * layer.unit);
  return layer.at + last + layer.attack + ring;
}

Track RenderDry(const Recipe& recipe, Random& random) {
  float length = 0;
  for (const Recipe::Layer& layer : recipe.layers) length = std::max(length, LengthOf(layer));
  Track track(Samples(length + recipe.echo));
  for (const Recipe::Layer& layer : recipe.layers)
    for (const Strike strike : Strikes(layer, random)) {
      for (const Recipe::Mode& mode : layer.modes) AddMode(track, layer, mode, strike);
      if (layer.high[0] > 0) AddNoise(track, layer, strike, random);
    }
  // Below what speakers can play there is only strain for them.
  Filter floor;
  floor.Set(30);
  for (float& sample : track) sample = floor.High(sample);
  return track;
}

// Four echoes that feed each other, duller with each round, as wood and cloth make them. Left and right hear
// different pairs.
std::vector<float> AddRoom(const Track& dry, const Recipe& recipe) {
  constexpr std::array<int, 4> Delays{509, 743, 1013, 1361};
  std::array<Track, 4> lines;
  std::array<float, 4> gains{}, dull{};
  for (size_t k = 0; k < lines.size(); ++k) {
    lines[k].resize(Delays[k]);
    gains[k] = std::exp(-DecayExponent * Delays[k] / (std::max(recipe.echo, 0.01f) * SampleRate));
  }
  std::vector<float> both(dry.size() * 2);
  for (size_t i = 0; i < dry.size(); ++i) {
    std::array<float, 4> out;
    for (size_t k = 0; k < 4; ++k) out[k] = lines[k][i % Delays[k]];
    const float half = (out[0] + out[1] + out[2] + out[3]) / 2;
    for (size_t k = 0; k < 4; ++k) {
      dull[k] += 0.45f * ((out[k] - half) * gains[k] - dull[k]);
      lines[k][i % Delays[k]] = dry[i] + dull[k];
    }
    both[2 * i] = dry[i] + recipe.room * (out[0] - out[2]);
    both[2 * i + 1] = dry[i] + recipe.room * (out[1] - out[3]);
  }
  return both;
}

// What still rings when the loop ends is heard at its beginning.
void Fold(std::vector<float>& both, float seconds) {
  const size_t length = 2 * static_cast<size_t>(Samples(seconds));
  if (both.size() < length) both.resize(length);
  for (size_t i = length; i < both.size(); ++i) both[i % length] += both[i];
  both.resize(length);
}

// The ear hears little below 100 Hz and judges short sounds by their loudest 50 ms.
float LoudestMoment(const std::vector<float>& both) {
  Filter rumble;
  rumble.Set(120);
  const size_t window = 2 * SampleRate / 20;
  float loudest = 0, energy = 0;
  Track squares(both.size() / 2);
  for (size_t i = 0; i < squares.size(); ++i) {
    const float heard = rumble.High((both[2 * i] + both[2 * i + 1]) / 2);
    squares[i] = heard * heard;
    energy += squares[i] - (i >= window / 2 ? squares[i - window / 2] : 0);
    loudest = std::max(loudest, energy);
  }
  return std::sqrt(loudest / (window / 2));
}

// Rounds off what would clip; quiet samples pass unchanged.
float Limit(float sample) {
  constexpr float Knee = 0.6f, Top = 0.95f;
  const float size = std::abs(sample);
  if (size <= Knee) return sample;
  return std::copysign(Knee + (Top - Knee) * std::tanh((size - Knee) / (Top - Knee)), sample);
}

void Level(std::vector<float>& both, float loudness) {
  const float factor = std::pow(10.0f, loudness / 20) / std::max(LoudestMoment(both), 0.000001f);
  for (float& sample : both) sample = Limit(sample * factor);
}

// Silence at the end costs memory, and a cut in the middle of a swing would click.
void TrimEnd(std::vector<float>& both) {
  constexpr float Silence = 0.0005f;
  size_t end = both.size();
  while (end > 2 && std::abs(both[end - 1]) < Silence) --end;
  both.resize(end / 2 * 2);
  const size_t fade = std::min<size_t>(both.size(), 2 * SampleRate / 100);
  for (size_t i = 0; i < fade; ++i) both[both.size() - 1 - i] *= static_cast<float>(i / 2) / (fade / 2);
}

}  // namespace

std::vector<float> Render(const Recipe& recipe, int take) {
  Random random(take + 1);
  std::vector<float> both = AddRoom(RenderDry(recipe, random), recipe);
  if (recipe.loop > 0) Fold(both, recipe.loop);
  Level(both, recipe.loudness);
  if (recipe.loop <= 0) TrimEnd(both);
  return both;
}

}  // namespace Engine
