#pragma once
#include "base/Signal.h"

class QuestItem;

// Which quest of the chain the menu scrolls to.
enum class SpecialEventQuestMenuOpenMode { CurrentActive, LastFinished, Beginning };
struct OpenSpecialEventQuestMenuSignal : Signal<SpecialEventQuestMenuOpenMode> {
  using OpenMode = SpecialEventQuestMenuOpenMode;
};

// A quest of the chain is completed and paid.
struct SpecialEventQuestFinishedSignal : Signal<QuestItem&> {};
