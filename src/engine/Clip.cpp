#include "engine/Clip.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/Log.h"

void Clip::Picture::Describe(Members& m) {
  m("time", time);
  m("path", path);
}

void Clip::Track::Describe(Members& m) {
  m("target", target);
  m("property", property);
  m("pictures", pictures, "Picture");
  curve.Describe(m);
}

void Clip::Describe(Members& m) {
  m("length", length);
  m("tracks", tracks, "Track");
}

void NamedClip::Describe(Members& m) {
  m("name", name);
  m("loop", loop);
  m("asset", clip);
  clip.Describe(m);
}

// ---- ClipPose

ClipPose::ClipPose(const Clip& clip, SceneObject& root) {
  for (const Clip::Track& track : clip.tracks) {
    SceneObject* object = root.At(track.target);
    if (!object) {
      LogError("ClipPose: there is no object '" + track.target + "' below " + root.name + ".");
      continue;
    }
    const bool changesLook = track.property == ClipProperty::Picture || track.property == ClipProperty::Alpha;
    targets.push_back({&track, *object, changesLook ? object->Get<ILook>() : nullptr});
  }
}

void ClipPose::Sample(float time) const {
  for (const auto& [track, handle, heldLook] : targets) {
    SceneObject* object = handle.Get();
    if (!object) continue;
    ILook* look = heldLook.Get();
    if (track->property == ClipProperty::Picture) {
      const auto next = std::upper_bound(track->pictures.begin(), track->pictures.end(), time,
                                         [](float at, const Clip::Picture& picture) { return at < picture.time; });
      if (next == track->pictures.begin()) continue;
      const std::string& path = std::prev(next)->path;
      if (look)
        look->SetPicture(path);
      else
        SetPicture(*object, path);
      continue;
    }
    const float value = track->curve.Evaluate(time);
    switch (track->property) {
      case ClipProperty::X:
        object->SetLocalPosition({value, object->LocalPosition().y, object->LocalPosition().z});
        break;
      case ClipProperty::Y:
        object->SetLocalPosition({object->LocalPosition().x, value, object->LocalPosition().z});
        break;
      case ClipProperty::Z:
        object->SetLocalPosition({object->LocalPosition().x, object->LocalPosition().y, value});
        break;
      case ClipProperty::Rotation:
        object->SetRotation(value);
        break;
      case ClipProperty::Scale:
        object->SetScale({value, value});
        break;
      case ClipProperty::ScaleX:
        object->SetScale({value, object->Scale().y});
        break;
      case ClipProperty::ScaleY:
        object->SetScale({object->Scale().x, value});
        break;
      case ClipProperty::Alpha:
        if (look)
          look->SetAlpha(value);
        else
          SetAlpha(*object, value);
        break;
      case ClipProperty::Picture:
        break;
    }
  }
}

// ---- ClipPlayer

void ClipPlayer::Describe(Members& m) {
  m.Shared("clips", clips, "Clip");
  m("playOnEnable", playOnEnable);
}

void ClipPlayer::Created() {
  SetResting(!playing);
  for (const NamedClip& clip : *clips) poses.emplace_back(clip.clip, Object());
}

void ClipPlayer::Enabled() {
  if (!playOnEnable.empty()) Play(playOnEnable);
}

const NamedClip* ClipPlayer::Find(std::string_view clip) const {
  const auto found = std::find_if(clips->begin(), clips->end(),
                                  [clip](const NamedClip& known) { return clip.empty() || known.name == clip; });
  return found == clips->end() ? nullptr : &*found;
}

float ClipPlayer::Length(std::string_view clip) const {
  const NamedClip* known = Find(clip);
  return known ? known->clip.length : 0;
}

void ClipPlayer::Show(const NamedClip& clip, float at) { poses[size_t(&clip - clips->data())].Sample(at); }

void ClipPlayer::Sample(std::string_view clip, float at) {
  if (const NamedClip* known = Find(clip)) Show(*known, at);
}

void ClipPlayer::Play(std::string_view clip) {
  playing = Find(clip);
  time = 0;
  SetResting(!playing);
  if (playing)
    Show(*playing, 0);
  else
    LogError("ClipPlayer: " + Object().name + " has no clip '" + std::string(clip) + "'.");
}

void ClipPlayer::JumpToEnd() {
  if (!playing) return;
  const NamedClip& clip = *std::exchange(playing, nullptr);
  SetResting(true);
  Show(clip, clip.clip.length);
  Finished.Dispatch(clip.name);
}

void ClipPlayer::Update(float delta) {
  if (!playing) return;
  time += delta;
  const float length = playing->clip.length;
  if (playing->loop && length > 0)
    time = std::fmod(time, length);
  else if (time >= length)
    return JumpToEnd();
  if (!playing->loop || IsSeen()) Show(*playing, time);
}
