#pragma once
#include <memory>
#include <string>
#include <string_view>

class Assets;

// Two sources of sound: one for effects, which may overlap, and one for music, which repeats. Clips are asset paths:
// "Sound/Click". Without a device, and in headless runs, everything works but is silent.
class Audio {
 public:
  Audio(const Assets& assets, bool headless);
  ~Audio();

  // Nothing while effects are switched off.
  void PlayOnce(std::string_view clip, float volume);

  // Plays a clip from its beginning, until it is stopped. While music is switched off the clip is remembered, and plays
  // as soon as it is switched on.
  void PlayMusic(std::string_view clip, float volume);
  void StopMusic();
  // Starts the last clip again, if it isn't playing.
  void ResumeMusic();

  void EnableEffects(bool enabled) { effectsEnabled = enabled; }
  void EnableMusic(bool enabled);
  bool IsMusicEnabled() const { return musicEnabled; }
  bool IsMusicPlaying() const { return musicEnabled && !musicStopped; }
  // Call it in each frame: new music waits until the old one has faded away.
  void Update();

 private:
  struct Device;
  void ApplyMusic(bool wasPlaying);

  std::unique_ptr<Device> device;  // none in silence
  bool effectsEnabled = true;
  bool musicEnabled = true;
  bool musicStopped = true;
  bool musicWaits = false;
  std::string musicClip;
  float musicVolume = 0;
};
