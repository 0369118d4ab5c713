#pragma once
#include "base/Signal.h"

class SpecialEventItem;

// A special event will begin soon, or has begun.
struct SpecialEventCountdownStarted : Signal<SpecialEventItem&> {};
struct SpecialEventRunningStartedSignal : Signal<SpecialEventItem&> {};
// The event is over: expired without its main reward, finished with it.
struct SpecialEventExpiredSignal : Signal<SpecialEventItem&> {};
struct SpecialEventFinishedSignal : Signal<SpecialEventItem&> {};

// Open the screens that explain the event: the first one when the player first visits its location, the second one when
// it is running and the player hasn't been there yet.
struct OpenSpecialEventQuestTutorialScreenSignal : Signal<> {};
struct OpenSpecialEventMainScreenTutorialSignal : Signal<> {};
// One of these two screens was closed at the event's location, where trucks and belts now start to move.
struct SpecialEventQuestTutorialScreenClosedSignal : Signal<> {};
