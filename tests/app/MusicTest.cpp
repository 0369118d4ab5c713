#include <gtest/gtest.h>

#include "engine/Assets.h"
#include "runtime/sound/ISound.h"
#include "runtime/sound/SoundConfig.h"

namespace {

struct MusicHeard final : ISoundClipPlayer {
  std::string clips;
  void PlayClip(std::string_view, float) override {}
  void PlayMusic(std::string_view clip, float) override { clips += std::string(clip) + " "; }
  void StopMusic() override { clips += "- "; }
};

// The music changes with the location while it plays. After a stop it starts with the music of the current location.
TEST(Music, BelongsToTheLocation) {
  Assets assets("assets");
  MusicHeard heard;
  Context context;
  context.Bind<Assets>().ToValue(assets);
  context.AddConfig<SoundConfig>();
  context.Bind<ISoundClipPlayer>().ToValue(heard);
  const auto music = context.Get<IMusicPlayer>();
  music->SetLocation(LocationType::Event);
  EXPECT_EQ(heard.clips, "");
  music->PlayMusicClip();
  music->SetLocation(LocationType::Event);
  music->SetLocation(LocationType::Generic);
  music->Stop();
  music->SetLocation(LocationType::Event);
  music->PlayMusicClip();
  EXPECT_EQ(heard.clips, "Sound/IslandMusic Sound/Music - Sound/IslandMusic ");
  EXPECT_TRUE(assets.Find("Sound/IslandMusic", ".ogg"));
}

}  // namespace
