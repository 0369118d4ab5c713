/*
 * Ties each signal that opens an airport screen to the code that hands the screen its models.
 * Where the signal's arguments suit an Attach method, a pointer to it is enough. The unlock screen
 * is not tied to airports, so a lambda turns the segment into airplanes and a picture.
 */
#include "segments/airport/screens/AirportScreensConfig.h"

#include "base/Numbers.h"
#include "gui/Screens.h"
#include "segments/airport/AirplaneLook.h"
#include "segments/airport/AirportSegmentConfigurationReader.h"
#include "segments/airport/IAirportSegment.h"
#include "segments/airport/screens/AirplanesManagementScreenMV.h"
#include "segments/airport/screens/AirportLiftersManagementScreenMV.h"
#include "segments/airport/screens/AirportTransporterManagementScreenMV.h"
#include "segments/airport/screens/CargoDeliveryCarScreenMV.h"
#include "segments/machines/screens/VehicleUnlockScreenMV.h"

void AirportScreensConfig::Configure(Context& context) {
  constexpr ScreenTraits traits{.isWindow = false};
  AddScreen<OpenAirplanesManagementScreenSignal>(context, &AirplanesManagementScreenMV::Attach, traits);
  AddScreen<OpenLiftersManagementScreenSignal>(context, &AirportLiftersManagementScreenMV::Attach, traits);
  AddScreen<OpenAirportTransporterManagementScreenSignal>(context, &AirportTransporterManagementScreenMV::Attach,
                                                          traits);
  // Keeps the default traits, unlike the other screens here, which are declared as no windows.
  AddScreen<OpenCargoDeliveryCarManagementScreenSignal>(context, &CargoDeliveryCarScreenMV::Attach);
  AddScreen<OpenAirportSegmentUnlockScreenSignal, VehicleUnlockScreenMV>(
      context,
      [](VehicleUnlockScreenMV& screen, ISegment& segment, const OfferItems& offers) {
        // The reference cast throws std::bad_cast for a segment that is no airport.
        auto& airport = dynamic_cast<IAirportSegment&>(segment);
        const double type = airport.Configuration().GetValue(0, AirportConfigType::AirplaneType, 0);
        // The configured type is a double and is cut to a whole number for the look-up.
        const AirplaneLook look = FindAirplaneLook(screen.Object().GetScene().GetTemplates(), Truncate<int>(type));
        screen.AttachTo(airport.Airplanes(), offers, look.back);
      },
      {.name = "AirportUnlockScreenMV", .isWindow = false});
}
