#pragma once
#include "segments/trucks/TruckLoadingSlotView.h"
#include "segments/trucks/TruckPurchasableLaneView.h"

class TruckLoadingZoneSegment;

// The row of lanes of a truck area on the playfield, both bought and for sale.
class TruckLoadingAreaViewManager {
 public:
  // `root` and `shown` must outlive the manager.
  void Initialize(SceneObject& root, TruckLoadingZoneSegment& shown);

  float SpaceXWidth() const;
  const std::vector<TruckLoadingSlotView*>& SlotViews() const { return slotViews; }  // from left to right
  // Returns the first lane whose slot meets the condition, or nullptr.
  template <class Condition>
  TruckLoadingSlotView* GetTruckSlot(Condition fits) const {
    for (TruckLoadingSlotView* view : slotViews)
      if (fits(view->Slot())) return view;
    return nullptr;
  }
  // Returns nullptr when all lanes are bought.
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
