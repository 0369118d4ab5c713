#pragma once
#include "base/Random.h"
#include "engine/Controls.h"
#include "engine/SkeletalPlayer.h"
#include "playfield/CharacterSkins.h"

// A driver's portrait on a screen.
class CharacterPhotoFrameUI final : public Component {
 public:
  // Does nothing when `skin` is null.
  void SetSkin(const CharacterSkinConfiguration* skin);
  void Describe(Members& m) override;

 private:
  Inject<Random> random;
  Image* head = nullptr;
  Image* body = nullptr;
  SkeletalPlayer* animation = nullptr;
};
