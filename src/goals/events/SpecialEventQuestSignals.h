#pragma once
#include "base/Signal.h"

class QuestItem;

// The quest to which the menu scrolls.
enum class SpecialEventQuestMenuOpenMode { CurrentActive, LastFinished, Beginning };
struct OpenSpecialEventQuestMenuSignal : Signal<SpecialEventQuestMenuOpenMode> {
  using OpenMode = SpecialEventQuestMenuOpenMode;
};

// A quest of the event's chain was completed and paid.
struct SpecialEventQuestFinishedSignal : Signal<QuestItem&> {};
