#pragma once
#include <span>
#include <vector>

#include "engine/Geometry.h"
#include "playfield/SegmentConditions.h"

// One place on a location's line.
struct SegmentLayoutInstruction {
  SegmentType segmentType = SegmentType::None;
  SegmentConditions spawnConditions;        // when the segment appears
  SegmentConditions unlockConditions;       // when the player may acquire it
  SegmentType context = SegmentType::None;  // the transport kind that a building or park serves
};

// The rows of each location by its index, from left to right.
using LayoutInstructions = std::vector<std::vector<SegmentLayoutInstruction>>;

LayoutInstructions BuildLayoutInstructions(LocationType locationType, bool isBankEnabled);

// Where the line of a location type begins in the world.
Vector3 LineStartPoint(LocationType locationType);
