/*
 * Puts the pictures of a skin on a driver; without a skin the former pictures stay, and the
 * animation is optional.
 */
#include "segments/machines/CharacterSkinView.h"

void CharacterSkinView::Describe(Members& m) {
  m("head", head);
  m("body", body);
  m("animation", animation);
}

void CharacterSkinView::SetSkin(const CharacterSkinConfiguration* skin) {
  if (!skin) return;
  head->SetPicture(skin->head);
  body->SetPicture(skin->body);
  if (animation) animation->Advance(random->Float(0, 2));  // so that not all drivers nod alike
}
