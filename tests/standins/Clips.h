#pragma once
#include <string>
#include <vector>

#include "runtime/sound/ISound.h"

// Records the sound effects that were played.
struct StandInClips final : ISoundClipPlayer {
  std::vector<std::string> played;
  void PlayClip(std::string_view clip, float) override { played.emplace_back(clip); }
  void PlayMusic(std::string_view, float) override {}
  void StopMusic() override {}
};
