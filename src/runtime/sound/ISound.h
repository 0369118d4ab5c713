#pragma once
#include <string_view>

#include "base/Signal.h"
#include "states/Enumerations.h"

// The player has switched effects (first) or music (second) on or off.
struct SoundStateChangedSignal : Signal<bool, bool> {
  static constexpr bool shared = true;
};

// Plays clips by their asset paths.
class ISoundClipPlayer {
 public:
  virtual ~ISoundClipPlayer() = default;
  virtual void PlayClip(std::string_view clip, float volume = 0.7f) = 0;
  virtual void PlayMusic(std::string_view clip, float volume = 0.7f) = 0;
  virtual void StopMusic() = 0;
};

class IMusicPlayer {
 public:
  virtual ~IMusicPlayer() = default;
  // Plays the music of the location that was set last.
  virtual void PlayMusicClip() = 0;
  // Changes the music if it is playing.
  virtual void SetLocation(LocationType locationType) = 0;
  virtual void Stop() = 0;
};

// The sounds of buttons and menus.
class IUISoundPlayer {
 public:
  virtual ~IUISoundPlayer() = default;
  virtual void PlayButtonClick() = 0;
  virtual void PlayCloseMenu() = 0;
  virtual void PlayOpenMenu() = 0;
  virtual void PlayPurchaseSound() = 0;
  virtual void PlayCraneUnlockSound() = 0;
};
