/*
 * Moves its object when positions change, using the current line and keeping z.
 */
#include "playfield/LineEnd.h"

#include "engine/Scene.h"

void LineEnd::Created() {
  Keep(positionsChanged->Add([this] {
    const SegmentLineData& line = locationMediator->CurrentLine();
    Object().SetPosition({line.Dimensions.x, line.StartPoint.y, Object().Position().z});
  }));
}
