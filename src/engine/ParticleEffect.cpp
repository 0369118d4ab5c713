/*
 * Simulates a burst of particles in world coordinates and draws them as pictures. Play() adds
 * particles, Update() moves them and removes the old ones, and Draw() derives size and opacity
 * from their age. Since places are in the world, particles don't follow the object after they have
 * started. When the last one is gone, the effect rests or destroys its object, depending on
 * `waits`.
 */
#include "engine/ParticleEffect.h"

#include <cmath>
#include <numbers>

#include "engine/Extent.h"
#include "engine/Scene.h"

namespace {

// Returns a number from 0 to 1 that looks random. Effects must not change the sequence of the game's random numbers.
float Scattered(int index, float step) {
  // Keeps the fraction of a multiple: a step of 0.618 gives 0.618, then 0.236 (from 1.236), then
  // 0.854. The same index always gives the same number.
  const float value = float(index + 1) * step;
  return value - std::floor(value);
}

}  // namespace

void ParticleEffect::Describe(Members& m) {
  Visual::Describe(m);
  m("pictures", pictures);
  m("tints", tints);
  m("count", count);
  m("life", life);
  m("speed", speed);
  m("direction", direction);
  m("spread", spread);
  m("gravity", gravity);
  m("size", size);
  m("endSize", endSize);
  m("fade", fade);
  m("spin", spin);
  m("waits", waits);
}

void ParticleEffect::Start() {
  if (!waits)
    Play();
  else
    SetResting(particles.empty());
}

void ParticleEffect::Play() {
  SetResting(false);
  const Vector2 place = Object().Position().Flat();
  for (int i = 0; i < count; ++i) {
    // Maps 0 to 1 onto -1 to 1, so the defaults give angles from 30 to 150 degrees. Each property
    // has its own step; otherwise they would all vary together.
    const float angle = (direction + spread * (Scattered(i, 0.618034f) * 2 - 1)) * std::numbers::pi_v<float> / 180;
    const float start = speed * (0.5f + Scattered(i, 0.754878f) / 2);
    const float turn = Scattered(i, 0.569840f) * 2 - 1;
    // New particles join those of an earlier burst that still live. The size varies from 0.75 to
    // 1.25 of `size`, and the life from 0.7 to 1 of `life`.
    particles.push_back({place,
                         {std::cos(angle) * start, std::sin(angle) * start},
                         turn * 45,
                         turn * spin,
                         size * (0.75f + Scattered(i, 0.324718f) / 2),
                         0,
                         life * (0.7f + 0.3f * Scattered(i, 0.438579f)),
                         size_t(i)});
  }
}

void ParticleEffect::Update(float delta) {
  for (Particle& particle : particles) {
    particle.age += delta;
    particle.speed.y -= gravity * delta;
    particle.place = particle.place + particle.speed * delta;
    particle.rotation += particle.spin * delta;
  }
  std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.life; });
  if (!particles.empty()) return;
  if (waits)
    SetResting(true);
  else
    Object().Destroy();
}

Rectangle ParticleEffect::BoundsAt(const WorldPlace& place) const {
  // The object's own place is included, so there is a valid area even without particles.
  Extent extent(place.origin);
  for (const Particle& particle : particles) extent.Add(particle.place);
  return extent.Area(size);
}

void ParticleEffect::Draw(const SceneView& view, const WorldPlace&) const {
  if (pictures.empty()) return;
  for (const Particle& particle : particles) {
    const std::string& picture = pictures[particle.picture % pictures.size()];
    const Vector2 natural = measures->PictureSize(picture);
    // The width is derived by dividing by this height, which is 0 for a missing picture.
    if (natural.y <= 0) continue;
    const float share = particle.age / particle.life;
    const float height = particle.size * Lerp(1.f, endSize, share) * view.scale;
    const float width = height * natural.x / natural.y;
    const Vector2 at = view.ToPixels(particle.place);
    PictureOptions options;
    options.rotation = particle.rotation;
    if (!tints.empty()) options.tint = tints[particle.picture % tints.size()];
    // With a fade of 0.4, a particle is opaque until 60% of its life has passed and has half its
    // opacity at 80%.
    if (fade > 0) options.tint.a *= std::min(1.f, (1 - share) / fade);
    view.renderer.DrawPicture(picture, {at.x - width / 2, at.y - height / 2, width, height}, options);
  }
}
