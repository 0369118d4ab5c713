#pragma once
#include "base/Signal.h"

class SpecialEventItem;

// A special event will begin soon, or has begun.
struct SpecialEventCountdownStarted : Signal<SpecialEventItem&> {};
struct SpecialEventRunningStartedSignal : Signal<SpecialEventItem&> {};
// It is over, without or with its main reward.
struct SpecialEventExpiredSignal : Signal<SpecialEventItem&> {};
struct SpecialEventFinishedSignal : Signal<SpecialEventItem&> {};

// Introduce the event: on its location at the first visit, and wherever the player is when it has begun.
struct OpenSpecialEventQuestTutorialScreenSignal : Signal<> {};
struct OpenSpecialEventMainScreenTutorialSignal : Signal<> {};
// The player has read what the event's quests are about: its location comes to life.
struct SpecialEventQuestTutorialScreenClosedSignal : Signal<> {};
