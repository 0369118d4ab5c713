#pragma once
#include "segments/trucks/TruckLoadingSlotView.h"
#include "segments/trucks/TruckPurchasableLaneView.h"

class TruckLoadingZoneSegment;

// The row of lanes that is seen of an area, bought or for sale. Knows where trucks wait.
class TruckLoadingAreaViewManager {
 public:
  // Both must outlive it.
  void Initialize(SceneObject& root, TruckLoadingZoneSegment& shown);

  float SpaceXWidth() const;
  const std::vector<TruckLoadingSlotView*>& SlotViews() const { return slotViews; }  // from left to right
  // The first one that fits, or none.
  template <class Condition>
  TruckLoadingSlotView* GetTruckSlot(Condition fits) const {
    for (TruckLoadingSlotView* view : slotViews)
      if (fits(view->Slot())) return view;
    return nullptr;
  }
  // None when all are bought.
  const TruckPurchasableLaneView* NextPurchasableLane() const {
    return laneViews.empty() ? nullptr : laneViews.front();
  }

 private:
  void MatchLanes();
  void OpenMenu(TruckModel* truck, TruckLoadingSlotView& view);
  TruckModel* OwnerOf(const TruckLoadingSlotView& view) const;
  template <class View>
  View* Make(std::string_view path) const;

  Inject<OpenTruckMenuSignal> openMenu;

  SceneObject* root = nullptr;
  TruckLoadingZoneSegment* segment = nullptr;
  std::vector<TruckLoadingSlotView*> slotViews;
  std::vector<TruckPurchasableLaneView*> laneViews;
  Connections connections;
};
