/*
 * Connects the signals that open the train screens with the screens themselves, one for managing
 * trains and one for unlocking a station.
 */
#include "segments/train/screens/TrainScreensConfig.h"

#include "gui/Screens.h"
#include "segments/machines/screens/VehicleUnlockScreenMV.h"
#include "segments/train/ITrainStationSegment.h"
#include "segments/train/screens/TrainManagementScreenMV.h"

void TrainScreensConfig::Configure(Context& context) {
  AddScreen<OpenTrainManagementScreenSignal>(context, &TrainManagementScreenMV::Attach);
  AddScreen<OpenTrainSegmentUnlockScreenSignal, VehicleUnlockScreenMV>(
      context,
      [](VehicleUnlockScreenMV& screen, ISegment& station, const OfferItems& offers) {
        // The signal carries a general segment; the cast throws std::bad_cast if it isn't a train
        // station.
        screen.AttachTo(dynamic_cast<ITrainStationSegment&>(station).Trains(), offers);
      },
      {.name = "TrainStationUnlockScreenMV"});
}
