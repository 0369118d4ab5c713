#pragma once
#include <map>

#include "engine/Scene.h"
#include "playfield/ILocationMediator.h"
#include "playfield/ISegmentsController.h"

// Shows the locations of one type; at most one of them is on screen. Owns the views of all segments that were ever
// shown, and places those of the current location side by side.
class SegmentMediatorsHandler {
 public:
  SegmentMediatorsHandler(const ISegmentsController& shownSegments, Context& binder, SceneObject& contextRoot);

  // Dispatched after the views on the line have new positions.
  Signal<> SegmentsChanged;

  // Called when the player switches to a location, of this type or another.
  void LocationSwitch(LocationType locationType, int locationIndex);
  // Creates and removes views to match the segments controller.
  void HandleSegmentsChanged();
  void Update(float deltaTime);

  const SegmentLineData& Line() const { return line; }
  std::span<ISegmentViewMediator* const> Views() const { return views; }
  std::span<ISegmentViewMediator* const> ActiveViews() const { return activeViews; }
  SceneObject& GetLocationRoot(int locationIndex);

 private:
  struct Entry {
    const ISegment* segment;
    std::shared_ptr<ISegmentViewMediator> view;
    Connection widthChanged;
  };
  void RemoveViewsWithoutSegment();
  bool IsVisible(const ISegment& segment) const;
  void Show(ISegment& segment);
  void ListViews();
  void PlaceViews();

  const ISegmentsController& segments;
  Context& context;
  SceneObject& root;
  SegmentLineData line;
  std::map<int, Handle<SceneObject>> rootByLocationIndex;
  Handle<SceneObject> environment;
  bool isOnScreen = false;
  int activeLocationIndex = 0;

  std::vector<Entry> entries;  // in order of creation
  std::vector<ISegmentViewMediator*> views;
  std::vector<ISegmentViewMediator*> activeViews;
};
