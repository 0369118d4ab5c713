#pragma once
#include <memory>
#include <string>
#include <string_view>

class Assets;

// Plays sound effects, which may overlap, and one piece of music, which repeats. Clips are asset paths, such as
// "Sound/Click". Without a sound device, and in headless runs, everything works but is silent.
class Audio {
 public:
  Audio(const Assets& assets, bool headless);
  ~Audio();

  // Does nothing while effects are switched off. `volume` is a share from 0 to 1.
  void PlayOnce(std::string_view clip, float volume);

  // Plays a clip from its beginning, again and again until StopMusic(). While music is switched off, the clip is
  // remembered and starts as soon as music is switched on.
  void PlayMusic(std::string_view clip, float volume);
  void StopMusic();
  // Starts the last clip from its beginning, unless it is playing.
  void ResumeMusic();

  void EnableEffects(bool enabled) { effectsEnabled = enabled; }
  void EnableMusic(bool enabled);
  bool IsMusicEnabled() const { return musicEnabled; }
  bool IsMusicPlaying() const { return musicEnabled && !musicStopped; }
  // Must be called in each frame: new music waits until the old one has faded out.
  void Update();

 private:
  struct Device;
  void ApplyMusic(bool wasPlaying);

  std::unique_ptr<Device> device;  // null when there is no sound
  bool effectsEnabled = true;
  bool musicEnabled = true;
  bool musicStopped = true;
  bool musicWaits = false;
  std::string musicClip;
  float musicVolume = 0;
};
