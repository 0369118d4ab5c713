#pragma once
#include <memory>

#include "base/Signal.h"
#include "engine/Geometry.h"
#include "states/Enumerations.h"

class CanvasFacadeBase;
class IPlayfieldQuery;
class ISegment;

// Segments

// The segments of a location type were made, or arranged anew. First the query facades follow, then the views.
struct SegmentsChangedSignal : Signal<> {};
// The views of a line were placed anew.
struct SegmentsPositionsChangedSignal : Signal<> {};
// A transport segment got its first lane or vehicle. The segment dispatches it.
struct SegmentUnlockedSignal : Signal<ISegment&> {};
// All generic segments go, and nothing of them is saved: the player starts anew, with a compensation.
struct ClearSegmentsSignal : Signal<> {};
// A building got another state. The building dispatches it.
struct BuildingStateChangedSignal : Signal<> {};
// The generic segments stand. Once in a session.
struct GenericPlayfieldInitializedSignal : Signal<> {};

// Locations

// Shows another location.
struct SwitchLocationSignal : Signal<LocationType, int> {};
// The location proxy holds another location; the location mediator follows.
struct LocationSwitchedSignal : Signal<LocationType, int> {};
// Another location is on screen: its type, index, dimensions and query facade.
struct ActiveLocationChangedSignal : Signal<LocationType, int, const Rectangle&, IPlayfieldQuery&> {};
// The player sees the location of a running event for the first time: its quests introduce themselves.
struct LocationVisitedFirstTimeSignal : Signal<LocationType> {};
// The player may travel to another location of the world map: its index.
struct WorldMapLocationUnlockedSignal : Signal<int> {};
// The world map's button for the event's location.
struct OpenWorldMapLocationIslandSignal : Signal<> {};

// The special event's playfield. With true, one that was never saved begins anew.
struct InitializeSpecialEventPlayfieldSignal : Signal<bool> {};
struct RemoveSpecialEventPlayfieldStateSignal : Signal<> {};

// A canvas that floats over the segments was built. Who keeps the facade has the canvas.
struct OverlayUICreatedSignal : Signal<const std::shared_ptr<CanvasFacadeBase>&> {};
