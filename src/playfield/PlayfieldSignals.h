#pragma once
#include <memory>

#include "base/Signal.h"
#include "engine/Geometry.h"
#include "states/Enumerations.h"

class CanvasFacadeBase;
class IPlayfieldQuery;
class ISegment;

// Segments

// The segments of a location type were created or rearranged. The query facades update first, then the views.
struct SegmentsChangedSignal : Signal<> {};
// The views on a line have new positions.
struct SegmentsPositionsChangedSignal : Signal<> {};
// A transport segment got its first lane or vehicle. The segment dispatches it.
struct SegmentUnlockedSignal : Signal<ISegment&> {};
// Removes all generic segments without saving them: the player starts anew, with a compensation.
struct ClearSegmentsSignal : Signal<> {};
// The state of a building has changed. The building dispatches it.
struct BuildingStateChangedSignal : Signal<> {};
// The generic segments were created. Dispatched once in a session.
struct GenericPlayfieldInitializedSignal : Signal<> {};

// Locations

// Shows another location.
struct SwitchLocationSignal : Signal<LocationType, int> {};
// The location proxy has changed its location; the location mediator now shows it.
struct LocationSwitchedSignal : Signal<LocationType, int> {};
// Another location is on screen: its type, index, dimensions and query facade.
struct ActiveLocationChangedSignal : Signal<LocationType, int, const Rectangle&, IPlayfieldQuery&> {};
// The player sees the location of a running event for the first time: its quests introduce themselves.
struct LocationVisitedFirstTimeSignal : Signal<LocationType> {};
// The player may travel to another location of the world map: its index.
struct WorldMapLocationUnlockedSignal : Signal<int> {};
// The player has tapped the event's island on the world map.
struct OpenWorldMapLocationIslandSignal : Signal<> {};

// Creates or removes the segments of the special event. With `true`, an event without a saved state starts from the
// beginning.
struct InitializeSpecialEventPlayfieldSignal : Signal<bool> {};
struct RemoveSpecialEventPlayfieldStateSignal : Signal<> {};

// A canvas that floats over the segments was built. The receiver must keep the facade: the canvas is destroyed with it.
struct OverlayUICreatedSignal : Signal<const std::shared_ptr<CanvasFacadeBase>&> {};
