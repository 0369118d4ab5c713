/*
 * Reads the whole list of looks from the template on each call and returns a copy of the matching
 * one, so the result doesn't depend on the list's lifetime.
 */
#include "segments/airport/AirplaneLook.h"

#include <algorithm>

#include "base/Log.h"
#include "engine/Templates.h"

namespace {

struct AirplaneLooks {
  std::vector<AirplaneLook> looks;
  void Describe(Members& m) { m("looks", looks, "Airplane"); }
};

}  // namespace

void AirplaneLook::Describe(Members& m) {
  m("type", type);
  m("front", front);
  m("back", back);
  m("side", side);
  m("open", open);
}

AirplaneLook FindAirplaneLook(Templates& templates, int type) {
  AirplaneLooks all;
  templates.Fill("Playfield/Airport/AirplaneLooks", all);
  const auto found =
      std::find_if(all.looks.begin(), all.looks.end(), [type](const AirplaneLook& look) { return look.type == type; });
  if (found != all.looks.end()) return *found;
  LogError("FindAirplaneLook: there are no pictures of the airplane type " + std::to_string(type) + ".");
  // An empty list has no first look, so the caller then gets type 0 without picture names.
  return all.looks.empty() ? AirplaneLook() : all.looks.front();
}
