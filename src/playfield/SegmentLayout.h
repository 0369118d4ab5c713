#pragma once
#include <span>
#include <vector>

#include "engine/Geometry.h"
#include "playfield/SegmentConditions.h"

// A row of the layout: one place for a segment on a location's line.
struct SegmentLayoutInstruction {
  SegmentType segmentType = SegmentType::None;
  SegmentConditions spawnConditions;        // when the segment appears
  SegmentConditions unlockConditions;       // when the player may acquire it
  SegmentType context = SegmentType::None;  // the transport kind that a building or park serves
};

// The rows of each location, from left to right. The outer index is the location's.
using LayoutInstructions = std::vector<std::vector<SegmentLayoutInstruction>>;

LayoutInstructions BuildLayoutInstructions(LocationType locationType, bool isBankEnabled);

// The world position where the line of a location type begins.
Vector3 LineStartPoint(LocationType locationType);
