#pragma once
#include "engine/Component.h"
#include "playfield/ILocationMediator.h"
#include "playfield/PlayfieldSignals.h"

// Keeps its object at the right end of the line on screen. The yard beside the last segment uses it.
class LineEnd final : public Component {
 public:
  void Created() override;

 private:
  Inject<ILocationMediator> locationMediator;
  Inject<SegmentsPositionsChangedSignal> positionsChanged;
};
