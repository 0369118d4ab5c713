#pragma once
#include "architecture/MVCSSConfigurableContext.h"
#include "configuration/IControlConfiguration.h"
#include "playfield/ILocationMediator.h"
#include "playfield/ILocationProxy.h"
#include "playfield/ISegmentsController.h"
#include "playfield/ISpecialEventProxy.h"
#include "playfield/PlayfieldSignals.h"
#include "playfield/SpecialEventSignals.h"
#include "playfield/TrafficKind.h"
#include "profile/IProfileModel.h"
#include "runtime/ScreenSignals.h"

// The first three commands are steps of the session's start, in this order. They need the profile, the catalogue, the
// player's items and the camera.

// Builds the segments from the profile.
class InitializePlayfieldCommand {
 public:
  void Execute();

 private:
  Inject<ISegmentsController> segments;
  Inject<ILocationMediator> locationMediator;
  Inject<IProfileModel> profile;
  Inject<IControlConfiguration> configuration;
  Inject<InitializeSpecialEventPlayfieldSignal> initializeSpecialEvent;
  Inject<GenericPlayfieldInitializedSignal> initialized;
};

// Shows the last location where the player has trucks.
class SwitchToGenericLocationCommand {
 public:
  void Execute();

 private:
  bool HasLanes(int locationIndex) const;

  Inject<ISegmentsController> segments;
  Inject<SwitchLocationSignal> switchLocation;
};

// Builds the canvases that float over the segments.
class CreateUIOverlaysCommand {
 public:
  void Execute();

 private:
  void Create(std::string_view name);

  Inject<TrafficKinds> traffic;
  Inject<SceneObject, ContextElement::ContextView> contextView;
  Inject<OverlayUICreatedSignal> created;
};

// Runs when the player chooses the event's island on the world map.
class OpenSpecialEventLocationCommand {
 public:
  void Execute();

 private:
  Inject<ISpecialEventProxy> specialEvents;
  Inject<ISegmentsController, LocationType::Event> segments;
  Inject<InitializeSpecialEventPlayfieldSignal> initialize;
  Inject<SwitchLocationSignal> switchLocation;
};

// Builds the event's segments from the profile.
class InitializeSpecialEventPlayfieldCommand {
 public:
  void Execute(bool createNewStateIfNotExists);

 private:
  Inject<ISegmentsController, LocationType::Event> segments;
  Inject<IProfileModel> profile;
  Inject<IControlConfiguration> configuration;
};

// Removes the segments of an event that is over. If the player is at its location, the game switches to a generic one.
class RemoveSpecialEventPlayfieldStateCommand {
 public:
  void Execute();

 private:
  Inject<Context> context;
  Inject<ISegmentsController, LocationType::Event> segments;
  Inject<ILocationProxy> location;
  Inject<IProfileModel> profile;
  Inject<CloseAllUiScreensSignal> closeScreens;
  Inject<SegmentsChangedSignal> segmentsChanged;
};

// Opens the screen that explains the event's quests. The event's location stands still until the player has read it.
class LocationVisitedFirstTimeCommand {
 public:
  void Execute(LocationType) { openTutorial->Dispatch(); }

 private:
  Inject<OpenSpecialEventQuestTutorialScreenSignal> openTutorial;
};
