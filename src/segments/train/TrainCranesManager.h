#pragma once
#include "playfield/ISegmentsProxy.h"
#include "segments/machines/ICraneModel.h"

// The cranes of one station: those that the player has bought, and the next one for sale, at most two in all.
class TrainCranesManager {
 public:
  using Cranes = std::vector<std::shared_ptr<ICraneModel>>;
  static constexpr int MaxNumberOfCranes = 2;

  Signal<> CraneCountChanged;
  Signal<ICraneModel&> CraneUnlocked;

  void Initialize(SegmentItem& segment, const ICraneConfiguration& columns);
  void SetState(const std::vector<CraneState>& states);
  std::vector<CraneState> GetState() const;

  const Cranes& All() const { return cranes; }
  bool HasUnlockedCrane() const;
  // Whether at least one crane loads trains by itself.
  bool HasWorkingCrane() const;
  // Cranes are off while the station is locked.
  void SetEnabled(bool wanted);

 private:
  void Add(const CraneState& state);
  void OfferNextCrane();

  Inject<Context> context;
  Inject<ISegmentsProxy> segmentsProxy;

  SegmentItem* parentSegment = nullptr;
  const ICraneConfiguration* configuration = nullptr;
  Cranes cranes;
  bool enabled = false;
  Connections connections;
};
