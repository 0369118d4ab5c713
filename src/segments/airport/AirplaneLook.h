#pragma once
#include <string>

#include "base/Members.h"

class Templates;

// The pictures of the airplanes of one type, from "Playfield/Airport/AirplaneLooks". Each has a mask beside it for the
// airplane's own colour: "PlaneBack_Tint".
struct AirplaneLook {
  int32_t type = 0;
  std::string front;
  std::string back;  // screens show this one
  std::string side;  // flying to the right
  std::string open;  // from behind, with its bay open
  void Describe(Members& m);
};

// As the sheets name the type. For an unknown one, the first look there is.
AirplaneLook FindAirplaneLook(Templates& templates, int type);
