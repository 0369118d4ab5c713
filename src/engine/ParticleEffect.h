#pragma once
#include <string>
#include <vector>

#include "engine/Renderer.h"
#include "engine/Visual.h"

// A burst of small pictures. Instantiated by path it plays at once and then removes its object:
//
//   scene.Instantiate("Playfield/Particles/DollarBlastSmall", parent)->SetPosition(place);
//
// With `waits` it is a part of something else, which calls Play.
class ParticleEffect final : public Visual {
 public:
  void Play();

  void Describe(Members& m) override;
  void Start() override;
  void Update(float delta) override;
  void Disabled() override { particles.clear(); }
  Rectangle BoundsAt(const WorldPlace& place) const override;
  void Draw(const SceneView& view, const WorldPlace& place) const override;

 private:
  struct Particle {
    Vector2 place;  // in the world
    Vector2 speed;
    float rotation;
    float spin;
    float size;
    float age;
    float life;
    size_t picture;
  };

  Inject<IMeasures> measures;
  std::vector<std::string> pictures;  // taken in turn
  std::vector<Color> tints;           // taken in turn; none: white
  int32_t count = 10;
  float life = 1;        // seconds
  float speed = 3;       // units per second
  float direction = 90;  // degrees; 90 is up
  float spread = 60;     // degrees to both sides
  float gravity = 6;     // units per second, each second
  float size = 0.3f;     // height in units
  float endSize = 1;     // what is left of the size at the end
  float fade = 0.4f;     // the last part of its life in which a particle fades
  float spin = 180;      // most degrees per second
  bool waits = false;

  std::vector<Particle> particles;
};
