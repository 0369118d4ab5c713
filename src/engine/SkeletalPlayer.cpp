#include "engine/SkeletalPlayer.h"

#include <algorithm>
#include <cmath>

#include "base/Log.h"
#include "engine/ILook.h"
#include "engine/Templates.h"

void SkeletalPlayer::Skin::Part::Describe(Members& m) {
  m("target", target);
  m("picture", picture);
}

void SkeletalPlayer::Skin::Describe(Members& m) {
  m("name", name);
  m("parts", parts, "Part");
}

void SkeletalPlayer::Skeleton::Describe(Members& m) {
  m("animations", animations, "Animation");
  m("skins", skins, "Skin");
}

void SkeletalPlayer::Describe(Members& m) {
  m("skeleton", skeletonPath);
  m("skin", skin);
  m("animation", animation);
  m("timeScale", timeScale);
}

void SkeletalPlayer::Created() {
  if (skeletonPath.empty()) return;
  SetSkeleton(std::exchange(skeletonPath, {}), std::string(skin));
  if (!animation.empty()) Play(0, animation, true);
}

void SkeletalPlayer::SetSkeleton(std::string_view path, std::string_view newSkin) {
  skin = newSkin;
  tracks.clear();
  if (path != skeletonPath) {
    skeletonPath = path;
    skeleton = {};
    poses.clear();
    if (!GetScene().GetTemplates().Fill(path, skeleton))
      LogError("SkeletalPlayer: there is no skeleton at " + skeletonPath);
    for (const NamedClip& clip : skeleton.animations) poses.emplace_back(clip.clip, Object());
  }
  Dress();
}

// Gives the parts the pictures of the skin. An unknown skin is replaced by the first one.
void SkeletalPlayer::Dress() {
  const auto& skins = skeleton.skins;
  if (skins.empty()) return;
  const auto named = std::find_if(skins.begin(), skins.end(), [this](const Skin& known) { return known.name == skin; });
  for (const Skin::Part& part : (named == skins.end() ? skins.front() : *named).parts) {
    if (SceneObject* object = Object().At(part.target)) SetPicture(*object, part.picture);
  }
}

int SkeletalPlayer::Find(std::string_view name) const {
  const auto& known = skeleton.animations;
  const auto found =
      std::find_if(known.begin(), known.end(), [name](const NamedClip& clip) { return clip.name == name; });
  if (found != known.end()) return int(found - known.begin());
  if (!name.empty()) LogWarning("SkeletalPlayer: " + skeletonPath + " has no animation '" + std::string(name) + "'.");
  return -1;
}

SkeletalPlayer::Track& SkeletalPlayer::TrackAt(int track) {
  if (tracks.size() <= size_t(track)) tracks.resize(size_t(track) + 1);
  return tracks[size_t(track)];
}

const std::string& SkeletalPlayer::Playing(int track) const {
  static const std::string nothing;
  if (size_t(track) >= tracks.size() || tracks[size_t(track)].empty()) return nothing;
  const int index = tracks[size_t(track)].front().animation;
  return index < 0 ? nothing : skeleton.animations[size_t(index)].name;
}

void SkeletalPlayer::Play(int track, std::string_view name, bool loop) {
  TrackAt(track) = {Entry{Find(name), loop}};
  Show();
}

void SkeletalPlayer::Queue(int track, std::string_view name, bool loop, float delay) {
  Track& entries = TrackAt(track);
  double begins = delay;
  if (delay <= 0 && !entries.empty()) {
    const Entry& before = entries.back();
    const float length = LengthOf(before);
    begins = before.loop && length > 0 ? length * (std::floor(before.time / length) + 1) : length;
  }
  entries.push_back({Find(name), loop, begins});
}

float SkeletalPlayer::LengthOf(const Entry& entry) const {
  return entry.animation < 0 ? 0 : skeleton.animations[size_t(entry.animation)].clip.length;
}

void SkeletalPlayer::Advance(float seconds) {
  for (Track& track : tracks) {
    if (track.empty()) continue;
    track.front().time += seconds;
    while (track.size() > 1 && track[0].time >= track[1].begins) {
      track[1].time = track[0].time - track[1].begins;
      track.pop_front();
    }
  }
  if (IsSeen()) Show();
}

void SkeletalPlayer::SetNormalizedTime(float share) {
  driven = true;
  const bool idle = std::all_of(tracks.begin(), tracks.end(), [](const Track& track) { return track.empty(); });
  if (idle && !skeleton.animations.empty()) TrackAt(0).push_back({0});
  for (Track& track : tracks)
    if (!track.empty()) track.front().time = LengthOf(track.front()) * share;
  Show();
}

void SkeletalPlayer::Update(float delta) {
  if (!driven && timeScale != 0) Advance(delta * timeScale);
}

void SkeletalPlayer::Show() const {
  for (const Track& track : tracks) {
    if (track.empty() || track.front().animation < 0) continue;
    const Entry& entry = track.front();
    const float length = LengthOf(entry);
    const double time = entry.loop && length > 0 ? std::fmod(entry.time, length) : std::min<double>(entry.time, length);
    poses[size_t(entry.animation)].Sample(float(time));
  }
}
