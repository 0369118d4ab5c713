#pragma once
#include "base/Signal.h"

class SpecialEventItem;

// A special event will begin soon, or has begun.
struct SpecialEventCountdownStarted : Signal<SpecialEventItem&> {};
struct SpecialEventRunningStartedSignal : Signal<SpecialEventItem&> {};
// The event is over: expired without its main reward, finished with it.
struct SpecialEventExpiredSignal : Signal<SpecialEventItem&> {};
struct SpecialEventFinishedSignal : Signal<SpecialEventItem&> {};

// Open the screens that explain the event: the first at the first visit to its location, the second when it has begun,
// wherever the player is.
struct OpenSpecialEventQuestTutorialScreenSignal : Signal<> {};
struct OpenSpecialEventMainScreenTutorialSignal : Signal<> {};
// The player has closed the introduction to the event's quests: the event's location now starts to move.
struct SpecialEventQuestTutorialScreenClosedSignal : Signal<> {};
