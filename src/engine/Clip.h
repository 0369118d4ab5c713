#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/Curve.h"
#include "engine/ILook.h"
#include "engine/Scene.h"

enum class ClipProperty { X, Y, Z, Rotation, Scale, ScaleX, ScaleY, Alpha, Picture };

// How parts of an object move together: each track changes one property of one named child over the clip's seconds.
//
//   <Clip length="2">
//     <Track target="Hull" property="X"><Key time="0" value="12"/><Key time="2" value="0" in="0"/></Track>
//     <Track target="Flag" property="Picture"><Picture time="0" path="Playfield/SeaPort/Flag1"/> ... </Track>
//   </Clip>
struct Clip {
  struct Picture {
    float time = 0;
    std::string path;
    void Describe(Members& m);
  };
  struct Track {
    std::string target;  // a path of object names; empty for the object itself
    ClipProperty property = ClipProperty::X;
    Curve curve;
    std::vector<Picture> pictures;
    void Describe(Members& m);
  };
  float length = 1;
  std::vector<Track> tracks;
  void Describe(Members& m);
};

// A clip as players list it: inline, or with its file as `asset`.
struct NamedClip {
  std::string name;
  bool loop = false;
  Clip clip;
  void Describe(Members& m);
};

// Puts objects into the pose that a clip has at a time, without playing it.
class ClipPose {
 public:
  ClipPose() = default;
  // Looks the clip's targets up below `root`, once. The clip must outlive the pose.
  ClipPose(const Clip& clip, SceneObject& root);
  void Sample(float time) const;

 private:
  struct Target {
    const Clip::Track* track;
    Handle<SceneObject> object;
    Handle<ILook> look;  // whose picture or alpha the track changes; none on a canvas
  };
  std::vector<Target> targets;
};

// Plays clips on the object that carries it and on its children: cargo that appears, ships that drive in, figures that
// blink. Whoever owns the time samples a clip instead. Loops rest where nobody sees them.
class ClipPlayer final : public Component {
 public:
  // From its start, replacing what is playing. Without a name, the first clip.
  void Play(std::string_view clip = {});
  // Shows the end of what is playing, and reports it.
  void JumpToEnd();
  bool IsPlaying() const { return playing != nullptr; }
  Signal<const std::string&> Finished;  // a clip that doesn't loop has come to its end

  bool Has(std::string_view clip) const { return Find(clip) != nullptr; }
  float Length(std::string_view clip = {}) const;  // 0 for an unknown one
  // The pose after so many seconds.
  void Sample(std::string_view clip, float time);

  void Describe(Members& m) override;
  void Created() override;
  void Enabled() override;
  void Update(float delta) override;

 private:
  const NamedClip* Find(std::string_view clip) const;
  void Show(const NamedClip& clip, float at);

  // All that one template makes share them.
  std::shared_ptr<const std::vector<NamedClip>> clips = std::make_shared<std::vector<NamedClip>>();
  std::vector<ClipPose> poses;
  std::string playOnEnable;
  const NamedClip* playing = nullptr;
  float time = 0;
};
