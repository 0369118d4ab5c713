#pragma once

class SegmentItem;

// A drone, as the rest of the game knows it.
class IDroneModel {
 public:
  using OfferedAs = IDroneModel;
  virtual ~IDroneModel() = default;
  virtual SegmentItem& ParentSegment() const = 0;
  virtual int Level() const = 0;
  virtual bool ReachedMaxLevel() const = 0;
  // Buys the next level. Returns false at the highest level, or when the player can't pay for the next one.
  virtual bool TryUpgrade() = 0;
};
