/*
 * Implements the sound services in two layers. The music and UI players choose a clip and its
 * volume from a configuration that they load in PostConstruct, and hand both to the clip player,
 * which alone talks to the audio engine. The clip player also follows the player's sound settings
 * and the end of a pause. The concrete classes stay private to this file, and other code reaches
 * them through the bound interfaces.
 */
#include "runtime/sound/SoundConfig.h"

#include "base/Members.h"
#include "engine/Assets.h"
#include "engine/Audio.h"
#include "engine/Canvas.h"
#include "engine/Xml.h"
#include "runtime/UpdateSignals.h"
#include "runtime/sound/ISound.h"

namespace {

struct MusicConfiguration {
  std::string mMusicClip, islandMusicClip;
  void Describe(Members& m) {
    m("mMusicClip", mMusicClip);
    m("islandMusicClip", islandMusicClip);
  }
};

struct UISoundConfiguration {
  std::string mMenuClose, mMenuOpen, mUpgradeSuccessful, mCraneUnlock, mClickClip;
  void Describe(Members& m) {
    m("mMenuClose", mMenuClose);
    m("mMenuOpen", mMenuOpen);
    m("mUpgradeSuccessful", mUpgradeSuccessful);
    m("mCraneUnlock", mCraneUnlock);
    m("mClickClip", mClickClip);
  }
};

// Reads the clips' paths, for example from "Sound/UISoundConfiguration". If the file can't be read, the game runs
// without these sounds.
template <class Configuration>
Configuration Load(const Assets& assets) {
  Configuration configuration;
  // The type's name is part of the path, so renaming a configuration struct also changes which
  // asset is read.
  const std::string name(NameOf<Configuration>());
  try {
    FromXml(assets.Read("Sound/" + name, ".xml").value_or(""), name, configuration);
  } catch (const std::exception& failure) {
    // The exception ends here, and the caller gets the configuration as far as it was filled.
    LogError("Sound/" + name + ": " + failure.what());
  }
  return configuration;
}

class SoundClipPlayer final : public ISoundClipPlayer {
 public:
  void PostConstruct() {
    connections += stateChanged->Add([this](bool effects, bool music) {
      audio->EnableEffects(effects);
      audio->EnableMusic(music);
    });
    // Only the end of a real pause resumes the music, and only if the player hasn't switched it
    // off. Other sources of idle time are ignored.
    connections += unPaused->Add([this](int64_t, IdleTimeSource source) {
      if (source == IdleTimeSource::Pause && audio->IsMusicEnabled()) audio->ResumeMusic();
    });
  }
  void PlayClip(std::string_view clip, float volume) override { audio->PlayOnce(clip, volume); }
  void PlayMusic(std::string_view clip, float volume) override { audio->PlayMusic(clip, volume); }
  void StopMusic() override { audio->StopMusic(); }

 private:
  Inject<Audio> audio;
  Inject<SoundStateChangedSignal> stateChanged;
  Inject<ApplicationUnPausedSignal> unPaused;
  Connections connections;
};

class MusicPlayer final : public IMusicPlayer {
 public:
  void PostConstruct() { configuration = Load<MusicConfiguration>(*assets); }
  void PlayMusicClip() override {
    // Remembered so that a later SetLocation knows whether it must change the clip or just note
    // the location.
    isPlaying = true;
    // Event is the only location with a clip of its own; all others share mMusicClip.
    player->PlayMusic(location == LocationType::Event ? configuration.islandMusicClip : configuration.mMusicClip, 0.3f);
  }
  void SetLocation(LocationType locationType) override {
    // The exchange stores the new location before PlayMusicClip reads it. Going from Generic to
    // Event while music plays starts islandMusicClip; setting Event again does nothing.
    if (std::exchange(location, locationType) != locationType && isPlaying) PlayMusicClip();
  }
  void Stop() override {
    // The location is kept, so PlayMusicClip can later start the right music without another
    // SetLocation.
    isPlaying = false;
    player->StopMusic();
  }

 private:
  Inject<ISoundClipPlayer> player;
  Inject<Assets> assets;
  MusicConfiguration configuration;
  LocationType location = LocationType::Generic;
  bool isPlaying = false;
};

class UISoundPlayer final : public IUISoundPlayer {
 public:
  void PostConstruct() {
    configuration = Load<UISoundConfiguration>(*assets);
    // Connected after loading, so a click can't ask for a clip before the paths are read. Controls
    // that raise this signal need no call to PlayButtonClick of their own.
    clicked = controlClicked->Add([this] { PlayButtonClick(); });
  }
  void PlayButtonClick() override { player->PlayClip(configuration.mClickClip, 0.2f); }
  void PlayCloseMenu() override { player->PlayClip(configuration.mMenuClose, 0.25f); }
  void PlayOpenMenu() override { player->PlayClip(configuration.mMenuOpen, 0.25f); }
  void PlayPurchaseSound() override { player->PlayClip(configuration.mUpgradeSuccessful, 0.45f); }
  void PlayCraneUnlockSound() override { player->PlayClip(configuration.mCraneUnlock, 0.45f); }

 private:
  Inject<ISoundClipPlayer> player;
  Inject<Assets> assets;
  Inject<ControlClickedSignal> controlClicked;
  UISoundConfiguration configuration;
  Connection clicked;
};

}  // namespace

void SoundConfig::Configure(Context& context) {
  // Each service is one instance across contexts, so the location and the playing state of the
  // music survive a change of context.
  context.Bind<ISoundClipPlayer>().To<SoundClipPlayer>().AsSingleton().CrossContext();
  context.Bind<IMusicPlayer>().To<MusicPlayer>().AsSingleton().CrossContext();
  context.Bind<IUISoundPlayer>().To<UISoundPlayer>().AsSingleton().CrossContext();
}
