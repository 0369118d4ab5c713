#pragma once
#include <string>
#include <vector>

#include "engine/Renderer.h"
#include "engine/Visual.h"

// A burst of small pictures. An effect that is instantiated by path plays at once, and then destroys its object:
//
//   scene.Instantiate("Playfield/Particles/DollarBlastSmall", parent)->SetPosition(place);
//
// With `waits`, the effect is part of another template and stays. It plays whenever Play() is called.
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
  std::vector<std::string> pictures;  // used in turn
  std::vector<Color> tints;           // used in turn; white if empty
  int32_t count = 10;
  float life = 1;        // seconds
  float speed = 3;       // units per second
  float direction = 90;  // degrees; 90 is up
  float spread = 60;     // degrees to both sides
  float gravity = 6;     // units per second, each second
  float size = 0.3f;     // height in units
  float endSize = 1;     // the size at the end, as a share of the size at the start
  float fade = 0.4f;     // share of its life in which a particle fades out, at the end
  float spin = 180;      // the fastest rotation, in degrees per second
  bool waits = false;

  std::vector<Particle> particles;
};
