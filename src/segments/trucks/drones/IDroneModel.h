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
  // The next level. False at the last one, or without the money.
  virtual bool TryUpgrade() = 0;
};
