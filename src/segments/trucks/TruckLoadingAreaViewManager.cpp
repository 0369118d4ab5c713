/*
 * Keeps a row of lane objects on the playfield in step with the slots and lanes for sale of the
 * segment's loading area. Initialize builds the row and then repeats the matching at each lane
 * count change, which adds slot views and removes sale views. Taps on a slot view go to OpenMenu,
 * which decides which truck, if any, gets its menu.
 */
#include "segments/trucks/TruckLoadingAreaViewManager.h"

#include <algorithm>

#include "base/Log.h"
#include "segments/machines/LocationVariant.h"
#include "segments/trucks/TruckLoadingZoneSegment.h"

namespace {

constexpr const char* slotTemplate = "Playfield/Trucks/TruckSlot";
constexpr const char* laneTemplate = "Playfield/Trucks/TruckPurchasableLane";
constexpr float spaceBetweenLanes = 1.03f;
constexpr float widthBesideLanes = 0.3f;
constexpr Vector2 firstLane{0.75f, -2.5f};

// Lanes stand in a row to the right, so index 2 is at x = 0.75 + 2 * 1.03 = 2.81, with y kept at
// -2.5.
Vector3 PlaceOfLane(size_t index) { return firstLane + Vector2{spaceBetweenLanes * float(index), 0}; }

}  // namespace

void TruckLoadingAreaViewManager::Initialize(SceneObject& areaRoot, TruckLoadingZoneSegment& shown) {
  root = &areaRoot;
  segment = &shown;
  MatchLanes();
  connections += segment->LoadingArea().LaneCountChanged.Add([this] { MatchLanes(); });
}

float TruckLoadingAreaViewManager::SpaceXWidth() const {
  return float(segment->LoadingArea().MaximumLaneCount()) * spaceBetweenLanes + widthBesideLanes;
}

template <class View>
View* TruckLoadingAreaViewManager::Make(std::string_view path) const {
  Scene& scene = root->GetScene();
  const std::string name = VariantFor(segment->GetLocationType(), scene, path);
  SceneObject* made = scene.Instantiate(name, *root);
  View* view = made ? made->template Get<View>() : nullptr;
  if (!view) LogError("TruckLoadingAreaViewManager: there is no lane at " + name);
  return view;
}

void TruckLoadingAreaViewManager::MatchLanes() {
  const TruckLoadingAreaManager& area = segment->LoadingArea();
  const auto& slots = area.TruckLoadingSlots();
  // Slot views are only appended here, so the size of slotViews is the index of the next slot
  // without a view. Stopping on a failed Make keeps null views out of the list, which the loops
  // below dereference.
  while (slotViews.size() < slots.size()) {
    auto* view = Make<TruckLoadingSlotView>(slotTemplate);
    if (!view) return;
    view->Initialize(*slots[slotViews.size()]);
    connections +=
        view->Interacted.Add([this](TruckModel* truck, TruckLoadingSlotView& tapped) { OpenMenu(truck, tapped); });
    slotViews.push_back(view);
  }

  const auto& lanes = area.LanesForSale();
  // Sale views go from the front, because the leftmost place for sale is the one that a new slot
  // takes over.
  for (; laneViews.size() > lanes.size(); laneViews.erase(laneViews.begin())) laneViews.front()->Object().Destroy();
  while (laneViews.size() < lanes.size()) {
    auto* view = Make<TruckPurchasableLaneView>(laneTemplate);
    if (!view) return;
    view->Initialize(*lanes[laneViews.size()], area);
    laneViews.push_back(view);
  }

  for (size_t i = 0; i < slotViews.size(); ++i) slotViews[i]->Object().SetLocalPosition(PlaceOfLane(i));
  for (size_t i = 0; i < laneViews.size(); ++i)
    laneViews[i]->Object().SetLocalPosition(PlaceOfLane(slotViews.size() + i));
}

void TruckLoadingAreaViewManager::OpenMenu(TruckModel* truck, TruckLoadingSlotView& view) {
  const TruckLoadingAreaManager& area = segment->LoadingArea();
  if (!area.Enabled()) return;
  // Trucks with lanes of their own can be upgraded wherever they are.
  if (area.TrucksLockedToLanes())
    truck = truck ? truck : OwnerOf(view);
  else if (truck && truck->ModelState() != TruckModelState::LoadingZoneParked)
    truck = nullptr;
  if (truck) openMenu->Dispatch(*truck, view);
}

// Matches by the position in slotViews, which counts from 0 within this area, not by the slot's
// number, which counts from 1 across areas.
TruckModel* TruckLoadingAreaViewManager::OwnerOf(const TruckLoadingSlotView& view) const {
  const auto lane = int(std::find(slotViews.begin(), slotViews.end(), &view) - slotViews.begin());
  for (const auto& truck : segment->Trucks())
    if (truck->LaneIndex() == lane) return truck.get();
  LogError("TruckManager: Unable to locate associated truck for slot index " + std::to_string(lane));
  return nullptr;
}
