#pragma once
#include <string>

#include "base/Members.h"

class Templates;

// The pictures of the airplanes of one type, from "Playfield/Airport/AirplaneLooks". Each picture has a mask for the
// airplane's own colour, such as "PlaneBack_Tint" for "PlaneBack".
struct AirplaneLook {
  int32_t type = 0;
  std::string front;
  std::string back;  // from behind; also shown on screens
  std::string side;  // flying to the right
  std::string open;  // from behind, with its bay open
  void Describe(Members& m);
};

// Returns the look of an airplane type. For an unknown type it logs an error and returns the first look.
AirplaneLook FindAirplaneLook(Templates& templates, int type);
