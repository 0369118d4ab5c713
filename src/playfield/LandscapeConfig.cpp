/*
 * Recolours the pictures for the new location each time LocationSwitchedSignal is dispatched. The
 * command reads the colour table afresh from its template, pairs each home colour with its
 * replacement, and hands the whole list to Pictures in one call.
 */
#include "playfield/LandscapeConfig.h"

#include "base/Log.h"
#include "engine/Pictures.h"
#include "engine/Scene.h"
#include "engine/Templates.h"
#include "playfield/PlayfieldSignals.h"

namespace {

// A colour in the pictures of location 1, and its replacements at the other locations.
struct LandscapeColor {
  std::string home;
  std::string second;
  std::string third;
  void Describe(Members& m) {
    m("Location1", home);
    m("Location2", second);
    m("Location3", third);
  }
};

struct LandscapeColors {
  std::vector<LandscapeColor> colors;
  void Describe(Members& m) { m("Colors", colors, "Color"); }
};

class ShowLandscapeCommand {
 public:
  void Execute(LocationType locationType, int locationIndex) {
    LandscapeColors landscape;
    if (!scene->GetTemplates().Fill("Playfield/LandscapeColors", landscape))
      return LogError("ShowLandscapeCommand: there is no Playfield/LandscapeColors.");
    ColorChanges changes;
    // At a generic location, index 2 takes the second colour and a higher index the third. Index 1
    // and the event's locations leave the list empty, and ChangeColors is still called.
    if (locationType == LocationType::Generic && locationIndex > 1)
      for (const LandscapeColor& color : landscape.colors)
        changes.emplace_back(color.home, locationIndex == 2 ? color.second : color.third);
    pictures->ChangeColors(changes);
  }

 private:
  Inject<Scene> scene;
  Inject<Pictures> pictures;
};

}  // namespace

void LandscapeConfig::Configure(Context& context) {
  context.OnSignal<LocationSwitchedSignal>().Run<ShowLandscapeCommand>();
}
