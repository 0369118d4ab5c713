#pragma once
#include "engine/Component.h"
#include "playfield/ILocationMediator.h"
#include "playfield/PlayfieldSignals.h"

// Keeps its object where the line on screen ends: the yard beside the last segment.
class LineEnd final : public Component {
 public:
  void Created() override;

 private:
  Inject<ILocationMediator> locationMediator;
  Inject<SegmentsPositionsChangedSignal> positionsChanged;
};
