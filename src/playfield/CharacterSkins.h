#pragma once
#include <string>

#include "base/Members.h"

enum class Gender { Man, Woman, None };

// How one driver looks.
struct CharacterSkinConfiguration {
  std::string key;   // as it is saved
  std::string head;  // `head` and `body` are pictures of the same size, drawn over each other
  std::string body;
  Gender gender = Gender::Man;
  void Describe(Members& m);
};
