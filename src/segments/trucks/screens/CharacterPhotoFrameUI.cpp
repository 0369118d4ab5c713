/*
 * Shows a driver's head and body pictures and moves their animation ahead by a random amount of up
 * to two.
 */
#include "segments/trucks/screens/CharacterPhotoFrameUI.h"

void CharacterPhotoFrameUI::Describe(Members& m) {
  m("head", head);
  m("body", body);
  m("animation", animation);
}

void CharacterPhotoFrameUI::SetSkin(const CharacterSkinConfiguration* skin) {
  if (!skin) return;
  head->picture = skin->head;
  body->picture = skin->body;
  animation->Advance(random->Float(0, 2));  // so that not all drivers nod alike
}
