#include "playfield/SegmentsConfig.h"

#include "playfield/EnvironmentBackground.h"
#include "playfield/LineEnd.h"
#include "playfield/LocationMediator.h"
#include "playfield/PlayfieldCommands.h"
#include "playfield/PlayfieldQueryManager.h"
#include "playfield/SegmentLight.h"
#include "playfield/SegmentLock.h"
#include "playfield/SegmentView.h"
#include "playfield/SegmentsController.h"
#include "playfield/SegmentsProxy.h"
#include "playfield/UpgradeIndicator.h"

namespace {

class LocationProxy final : public ILocationProxy {
 public:
  void PostConstruct() {
    connection = switchLocation->Add([this](LocationType type, int index) {
      locationIndex = index;
      locationType = type;
      switched->Dispatch(type, index);
    });
  }
  int CurrentLocationIndex() const override { return locationIndex; }
  LocationType CurrentLocationType() const override { return locationType; }

 private:
  Inject<SwitchLocationSignal> switchLocation;
  Inject<LocationSwitchedSignal> switched;
  int locationIndex = 0;
  LocationType locationType = LocationType::Generic;
  Connection connection;
};

// The segments controller and the query exist once for each type of location.
template <LocationType Type>
struct SegmentsControllerOf final : SegmentsController {
  SegmentsControllerOf() : SegmentsController(Type) {}
};
template <LocationType Type>
struct PlayfieldQueryOf final : PlayfieldQueryManager {
  PlayfieldQueryOf() : PlayfieldQueryManager(Type) {}
};

}  // namespace

void SegmentsConfig::Configure(Context& context) {
  RegisterComponents<UpgradeIndicator, EnvironmentBackground, LineEnd, SegmentView, SegmentLight>();
  context.Bind<ILocationProxy>().To<LocationProxy>().AsSingleton();
  context.Bind<ILocationMediator>().To<LocationMediator>().AsSingleton();
  context.Bind<ISegmentLock>().To<SegmentLock>();
  context.Bind<TrafficKinds>().To<TrafficKinds>().AsSingleton();
  context.Bind<ISegmentsProxy>().To<SegmentsProxy>().AsSingleton();
  context.Bind<ISegmentsController>()
      .To<SegmentsControllerOf<LocationType::Generic>>()
      .AlsoNamed(LocationType::Generic)
      .AsSingleton();
  context.Bind<ISegmentsController>(LocationType::Event).To<SegmentsControllerOf<LocationType::Event>>().AsSingleton();
  context.Bind<IPlayfieldQuery>()
      .To<PlayfieldQueryOf<LocationType::Generic>>()
      .AlsoNamed(LocationType::Generic)
      .AsSingleton();
  context.Bind<IPlayfieldQuery>(LocationType::Event).To<PlayfieldQueryOf<LocationType::Event>>().AsSingleton();
  context.OnSignal<OpenWorldMapLocationIslandSignal>().Run<OpenSpecialEventLocationCommand>();
  context.OnSignal<InitializeSpecialEventPlayfieldSignal>().Run<InitializeSpecialEventPlayfieldCommand>();
  context.OnSignal<RemoveSpecialEventPlayfieldStateSignal>().Run<RemoveSpecialEventPlayfieldStateCommand>();
  context.OnSignal<LocationVisitedFirstTimeSignal>().Run<LocationVisitedFirstTimeCommand>();
}
