#pragma once

#include <array>
#include <string>
#include <vector>

namespace Engine {

// How a sound is made: layers of struck things and of noise, in a small room. See assets/sounds/README.md.
struct Recipe {
  // One ringing tone of a struck thing.
  struct Mode {
    float frequency = 0;  // Hz
    float level = 1;
    float decay = 0.1f;  // seconds until it can't be heard any more
  };
  // A layer can sound several times.
  struct Hit {
    float at = 0;     // in units of the layer
    float pitch = 0;  // semitones up
    float volume = 1;
  };
  // Hits at random times, for things that rattle.
  struct Scatter {
    int count = 0;
    float over = 0;  // seconds
    float fall = 1;  // volume of the last hit, where the first has 1
  };

  struct Layer {
    std::vector<Mode> modes;
    // Noise between two frequencies in Hz, each moving from its first to its second value while the layer decays.
    std::array<float, 2> low{0, 0}, high{0, 0};
    float decay = 0.1f;  // seconds, of the noise

    float volume = 1;
    float at = 0;          // seconds
    float attack = 0;      // seconds until the full volume
    float bend = 0;        // semitones above its pitch at the start; a drop makes a thing heavy
    float settle = 0.02f;  // seconds until the bend is mostly gone
    float vary = 0.03f;    // how far pitch and volume differ from hit to hit, as a share
    float unit = 1;        // seconds in one unit of the hits' times
    std::vector<Hit> hits;
    Scatter scatter;
  };

  std::vector<Layer> layers;
  int takes = 1;         // how many versions there are, so that repetition never sounds like a machine
  float loudness = -20;  // dB of the loudest moment: what balances the sounds against each other
  float room = 0.1f;     // share of the room's echo
  float echo = 0.4f;     // seconds until the echo is gone
  float loop = 0;        // seconds until it begins again; 0 for sounds that end
};

// Throws std::runtime_error naming the key when the text isn't a recipe.
Recipe ParseRecipe(const std::string& json);

inline constexpr int SampleRate = 44100;

// Two channels, left and right by turns. The same take sounds the same each time.
std::vector<float> Render(const Recipe& recipe, int take);

}  // namespace Engine
