#include "engine/Audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <map>

#include "base/Log.h"
#include "engine/Assets.h"

namespace {

constexpr int fadeOut = 200;  // milliseconds
constexpr int fadeIn = 100;

int MixerVolume(float volume) { return int(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME); }

}  // namespace

struct Audio::Device {
  const Assets& assets;
  std::map<std::string, Mix_Chunk*, std::less<>> effects;  // by path; null for sounds that can't be played
  Mix_Music* music = nullptr;
  std::string musicClip;

  explicit Device(const Assets& files) : assets(files) { Mix_AllocateChannels(24); }
  ~Device() {
    Mix_HaltChannel(-1);
    Mix_HaltMusic();
    Mix_FreeMusic(music);
    for (const auto& [path, chunk] : effects) Mix_FreeChunk(chunk);
    Mix_CloseAudio();
    Mix_Quit();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }

  static std::unique_ptr<Device> Open(const Assets& assets) {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return Silence();
    if (Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) == 0) return std::make_unique<Device>(assets);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return Silence();
  }
  static std::unique_ptr<Device> Silence() {
    LogInformation(std::string("Audio: no sound: ") + SDL_GetError());
    return nullptr;
  }

  std::string FileOf(std::string_view clip) const {
    for (std::string_view extension : {".ogg", ".wav"})
      if (const auto file = assets.Find(clip, extension)) return file->string();
    LogError("Audio: there is no sound at " + std::string(clip));
    return {};
  }

  static void LogUnreadable(const std::string& file) {
    LogError("Audio: " + file + " can't be played: " + Mix_GetError());
  }

  void PlayOnce(std::string_view clip, float volume) {
    auto known = effects.find(clip);
    if (known == effects.end()) {
      const std::string file = FileOf(clip);
      known = effects.emplace(clip, file.empty() ? nullptr : Mix_LoadWAV(file.c_str())).first;
      if (!file.empty() && !known->second) LogUnreadable(file);
    }
    if (!known->second) return;
    const int channel = Mix_PlayChannel(-1, known->second, 0);
    if (channel >= 0) Mix_Volume(channel, MixerVolume(volume));
  }

  void PlayMusic(const std::string& clip, float volume) {
    if (clip != musicClip) {
      Mix_FreeMusic(music);
      const std::string file = FileOf(clip);
      music = file.empty() ? nullptr : Mix_LoadMUS(file.c_str());
      if (!file.empty() && !music) LogUnreadable(file);
      musicClip = clip;
    }
    Mix_VolumeMusic(MixerVolume(volume));
    if (music) Mix_FadeInMusic(music, -1, fadeIn);
  }
};

Audio::Audio(const Assets& assets, bool headless) : device(headless ? nullptr : Device::Open(assets)) {}
Audio::~Audio() = default;

void Audio::PlayOnce(std::string_view clip, float volume) {
  if (device && effectsEnabled) device->PlayOnce(clip, volume);
}

void Audio::PlayMusic(std::string_view clip, float volume) {
  musicClip = clip;
  musicVolume = volume;
  musicStopped = false;
  ApplyMusic(false);
}

void Audio::StopMusic() {
  const bool wasPlaying = IsMusicPlaying();
  musicStopped = true;
  ApplyMusic(wasPlaying);
}

void Audio::ResumeMusic() {
  const bool wasPlaying = IsMusicPlaying();
  musicStopped = musicClip.empty();
  ApplyMusic(wasPlaying);
}

void Audio::EnableMusic(bool enabled) {
  const bool wasPlaying = IsMusicPlaying();
  musicEnabled = enabled;
  ApplyMusic(wasPlaying);
}

void Audio::ApplyMusic(bool wasPlaying) {
  if (!device || wasPlaying == IsMusicPlaying()) return;
  Mix_FadeOutMusic(fadeOut);
  musicWaits = IsMusicPlaying();
  Update();
}

void Audio::Update() {
  if (!musicWaits || Mix_PlayingMusic()) return;
  musicWaits = false;
  device->PlayMusic(musicClip, musicVolume);
}
