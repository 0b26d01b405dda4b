#pragma once

namespace Engine {

class Clip;

// Plays one clip at a time; a new one replaces what still sounds. Remembers what it was told with or without a device.
class Voice {
 public:
  Voice() = default;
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

  // Seconds from the clip's start; 0 without a device.
  float Position() const;
  // Goes on from there; beyond the clip's end it counts from the start again.
  void SetPosition(float seconds);

  void SetLooping(bool loops);
  void SetVolume(float volume);
  float Volume() const { return volume; }
  float Pitch() const { return pitch; }
  const Clip* GetClip() const { return clip; }

 private:
  bool HasSource();

  const Clip* clip = nullptr;
  float volume = 1;
  float pitch = 1;
  bool loops = false;
  enum class State { Stopped, Playing, Paused } state = State::Stopped;
  unsigned source = 0;
};

}  // namespace Engine
