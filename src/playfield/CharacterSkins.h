#pragma once
#include <string>

#include "base/Members.h"

enum class Gender { Man, Woman, None };

// How one driver looks.
struct CharacterSkinConfiguration {
  std::string key;   // as it is saved
  std::string head;  // pictures of the same size, one over the other
  std::string body;
  Gender gender = Gender::Man;
  void Describe(Members& m);
};
