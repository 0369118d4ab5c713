/*
 * Checks reward videos in a running game: the order of the answers, how long idle gains stay
 * blocked, and the music.
 */
#include "engine/Audio.h"
#include "play/Player.h"
#include "runtime/IAdsController.h"

namespace {

TEST(Videos, TellEverybodyBeforeTheOneWhoAskedAndMayFollowEachOther) {
  Player player("videos");
  ASSERT_TRUE(player.Arrive());
  const auto ads = player.Get<IAdsController>();
  const auto signals = player.Get<IAdsSignals>();
  std::string heard;
  const Connection watched =
      signals->rewardVideoWatchedSuccess.Add([&](RVContext context) { heard += std::string(ToName(context)) + " "; });
  const auto finished = [&heard](RVResult result) { heard += std::string(ToName(result)) + " "; };
  EXPECT_FALSE(ads->IdleGainsBlockActive());
  // The second video is requested from within the answer to the first. For each video the signal
  // writes the context before the callback writes the result.
  ads->ShowRV(RVContext::DoubleIdle, [&](RVResult result) {
    finished(result);
    ads->ShowRV(RVContext::Discounter, finished);
  });
  player.Wait(15);
  EXPECT_EQ(heard, "DoubleIdle Success Discounter Success ");

  ads->ShowRV(RVContext::WatchAds, finished);
  for (int frames = 0; frames < 60; ++frames) player.Frame();
  EXPECT_TRUE(ads->IdleGainsBlockActive());
  player.Frame();
  EXPECT_FALSE(ads->IdleGainsBlockActive());
}

TEST(Videos, CanBeAskedForBeforeTheProfileIsThere) {
  Player player("early");
  // After a single frame the profile isn't loaded yet; the answer has to be false, not a failure.
  player.Frame();
  EXPECT_FALSE(player.Get<IAdsController>()->GetRVAvailable(RVContext::BoostTime));
}

TEST(Videos, ThatNeverAnswerGiveTheMusicBackAfterAMinute) {
  Player player("silence");
  ASSERT_TRUE(player.Arrive());
  Audio& audio = *player.game->Shared().Get<Audio>();
  const auto begin = player.Get<RewardVideoWatchStartedSignal>();
  const auto playFor = [&player](int seconds) {
    // Frames of one second, because a single long one would count as an absence and hardly be
    // played.
    for (; seconds > 0; --seconds) player.game->Frame(1);
  };
  EXPECT_TRUE(audio.IsMusicPlaying());
  begin->Dispatch(RVContext::BoostTime);
  playFor(40);
  // The second start begins the minute anew: the music is still silent 99 seconds after the first
  // and returns 60 seconds after the second.
  begin->Dispatch(RVContext::BoostTime);
  playFor(59);
  EXPECT_FALSE(audio.IsMusicPlaying());
  playFor(1);
  EXPECT_TRUE(audio.IsMusicPlaying());
}

}  // namespace
