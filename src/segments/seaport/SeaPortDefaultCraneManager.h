#pragma once
#include <memory>

#include "playfield/ISegmentsProxy.h"
#include "segments/machines/ICraneModel.h"

// The rail cranes of one port, in the order in which they were bought. There is always one more for sale, until the
// port has all of them.
class SeaPortDefaultCraneManager {
 public:
  Signal<> CraneCountChanged;

  // Both arguments must outlive the cranes.
  void Initialize(SegmentItem& segment, const ICraneConfiguration& columns);
  void SetState(const std::vector<CraneState>& states);
  std::vector<CraneState> GetState() const;

  const std::vector<std::shared_ptr<ICraneModel>>& Cranes() const { return cranes; }
  bool HasUnlockedCrane() const;
  // Cranes are off while the port is locked.
  void SetEnabled(bool wanted);

 private:
  void UpdateCraneCount();
  void AddCrane(const CraneState& state);

  Inject<Context> context;
  Inject<ISegmentsProxy> segmentsProxy;

  SegmentItem* parentSegment = nullptr;
  const ICraneConfiguration* configuration = nullptr;
  std::vector<std::shared_ptr<ICraneModel>> cranes;
  bool enabled = false;
  Connections connections;
};
