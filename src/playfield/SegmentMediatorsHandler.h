#pragma once
#include <map>

#include "engine/Scene.h"
#include "playfield/ILocationMediator.h"
#include "playfield/ISegmentsController.h"

// What is seen of the locations of one type, of which one is on screen or none. Owns the views of all segments that
// were ever shown, and places those of its present location side by side.
class SegmentMediatorsHandler {
 public:
  SegmentMediatorsHandler(const ISegmentsController& shownSegments, Context& binder, SceneObject& contextRoot);

  // The line was placed anew.
  Signal<> SegmentsChanged;

  // The player looks at this location, or at one of another type.
  void LocationSwitch(LocationType locationType, int locationIndex);
  // Follows the segments controller.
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

  std::vector<Entry> entries;  // in the order of their making
  std::vector<ISegmentViewMediator*> views;
  std::vector<ISegmentViewMediator*> activeViews;
};
