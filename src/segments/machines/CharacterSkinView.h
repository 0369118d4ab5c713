#pragma once
#include "base/Random.h"
#include "engine/SkeletalPlayer.h"
#include "engine/Sprite.h"
#include "playfield/CharacterSkins.h"

// The driver in a vehicle on the playfield.
class CharacterSkinView final : public Component {
 public:
  // Does nothing when `skin` is null.
  void SetSkin(const CharacterSkinConfiguration* skin);
  void Describe(Members& m) override;

 private:
  Inject<Random> random;
  Sprite* head = nullptr;
  Sprite* body = nullptr;
  SkeletalPlayer* animation = nullptr;
};
