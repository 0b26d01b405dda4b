#pragma once

#include <span>

namespace Engine {

class Clip;

// Plays one clip at a time; a new one replaces what still sounds. The mixer adds up all voices: a clip goes on as long
// as a device asks for more, and stands still while there is none.
class Voice {
 public:
  Voice();
  ~Voice();
  Voice(const Voice&) = delete;
  Voice& operator=(const Voice&) = delete;

  // Does nothing without a clip.
  void Play(const Clip* clip, float volume = 1, float pitch = 1);
  void Stop();
  void Pause();
  // Goes on after a pause.
  void Resume();
  bool IsPlaying() const;

  // Seconds from the clip's start.
  float Position() const;
  // Goes on from there; beyond the end of a clip that loops it counts from the start again.
  void SetPosition(float seconds);

  void SetLooping(bool loops);
  void SetVolume(float volume);
  float Volume() const { return volume; }
  float Pitch() const { return pitch; }
  const Clip* GetClip() const { return clip; }

 private:
  friend class Mixer;
  // Adds the next moment to the others'; left and right by turns.
  void AddTo(std::span<float> both);
  // What loops goes on from where it is, later; all else is over.
  void Interrupt();

  const Clip* clip = nullptr;
  size_t take = 0;
  float volume = 1;
  float pitch = 1;
  bool loops = false;
  enum class State { Stopped, Playing, Paused } state = State::Stopped;
  // In samples of one side.
  double position = 0;
  // Follows the volume within a moment, because a leap would click.
  float loudness = 0;
};

}  // namespace Engine
