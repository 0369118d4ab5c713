/*
 * Ties three signals to the screens that answer them: the arguments of a dispatched signal become
 * those of the function given here, which fills the screen.
 */
#include "segments/seaport/screens/SeaPortScreensConfig.h"

#include "gui/Screens.h"
#include "segments/machines/screens/VehicleUnlockScreenMV.h"
#include "segments/seaport/ISeaPortSegment.h"
#include "segments/seaport/screens/SeaPortForkliftManagementScreenMV.h"
#include "segments/seaport/screens/SeaPortShipManagementScreenMV.h"

void SeaPortScreensConfig::Configure(Context& context) {
  AddScreen<OpenSeaPortShipManagementScreenSignal>(context, &SeaPortShipManagementScreenMV::Attach);
  AddScreen<OpenSeaPortForkliftManagementScreenSignal>(context, &SeaPortForkliftManagementScreenMV::Attach);
  AddScreen<OpenSeaPortSegmentUnlockScreenSignal, VehicleUnlockScreenMV>(
      context,
      [](VehicleUnlockScreenMV& screen, ISegment& port, const OfferItems& offers) {
        // The signal carries a plain ISegment, so the cast finds its ships; a segment of another
        // type would throw std::bad_cast.
        screen.AttachTo(dynamic_cast<ISeaPortSegment&>(port).Ships(), offers);
      },
      {.name = "SeaPortUnlockScreenMV"});
}
