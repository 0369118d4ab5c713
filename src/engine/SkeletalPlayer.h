#pragma once
#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Clip.h"

// Animated figures and machines: workers, cranes, forklifts. A skeleton is an asset with animations, which are clips
// over the parts of the player's object, and skins, which give the parts their pictures:
//
//   <Skeleton>
//     <Animation name="Move" length="2.667"><Track target="Arm" property="Rotation"> ... </Track></Animation>
//     <Skin name="Default"><Part target="Arm" picture="Playfield/Crane/Arm"/></Skin>
//   </Skeleton>
class SkeletalPlayer final : public Component {
 public:
  // A skeleton of another path is loaded; tracks are emptied.
  void SetSkeleton(std::string_view path, std::string_view skin);

  // Animations on higher tracks are laid over those below. An empty name, like an unknown one, lets a track stand
  // still.
  void Play(int track, std::string_view animation, bool loop);
  // Follows what the track plays: `delay` seconds after that one began, without delay when it ends, be it a loop's
  // round.
  void Queue(int track, std::string_view animation, bool loop, float delay = 0);
  const std::string& Playing(int track) const;

  float timeScale = 1;
  // Out of sight the parts rest.
  void Advance(float seconds);
  // Shows what is playing, or else the first animation, at a share of its length. Time no longer moves it from now on:
  // for owners that drive it themselves.
  void SetNormalizedTime(float share);

  void Describe(Members& m) override;
  void Created() override;
  void Update(float delta) override;

 private:
  struct Skin {
    struct Part {
      std::string target;
      std::string picture;
      void Describe(Members& m);
    };
    std::string name;
    std::vector<Part> parts;
    void Describe(Members& m);
  };
  struct Skeleton {
    std::vector<NamedClip> animations;
    std::vector<Skin> skins;
    void Describe(Members& m);
  };
  struct Entry {
    int animation = -1;  // -1 stands still
    bool loop = false;
    double begins = 0;  // on the clock of the one before
    double time = 0;    // loops may run for days
  };
  using Track = std::deque<Entry>;  // the first is playing

  int Find(std::string_view animation) const;
  Track& TrackAt(int track);
  float LengthOf(const Entry& entry) const;
  void Dress();
  void Show() const;

  std::string skeletonPath;
  std::string skin;
  std::string animation;  // what it begins with, in a loop on track 0
  Skeleton skeleton;
  std::vector<ClipPose> poses;
  std::vector<Track> tracks;
  bool driven = false;
};
