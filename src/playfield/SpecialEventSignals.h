#pragma once
#include "base/Signal.h"

class SpecialEventItem;

// A special event will begin soon, or has begun.
struct SpecialEventCountdownStarted : Signal<SpecialEventItem&> {};
struct SpecialEventRunningStartedSignal : Signal<SpecialEventItem&> {};
// The player has read what the event's quests are about: its location comes to life.
struct SpecialEventQuestTutorialScreenClosedSignal : Signal<> {};
