/*
 * Connects a park segment with its scene object, its view and a shade mesh. Initialize has to run
 * before the other methods are useful, because the model and the root are null until then. Changes
 * of the playfield, not Update, drive the shade.
 */
#pragma once
#include "engine/MeshView.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/ISegmentViewMediator.h"
#include "segments/buildings/BuildingSegmentView.h"
#include "segments/buildings/BuildingViewProvider.h"

// Shows a park. It lies in the shade while the nearest segments on both sides are locked.
class ParkSegmentViewMediator final : public ISegmentViewMediator {
 public:
  ~ParkSegmentViewMediator() override;

  void Initialize(ISegment& segment, SceneObject& locationRoot) override;
  void Update(float) override {}

  ISegment& Segment() const override { return *model; }
  Vector3 Position() const override { return root->Position(); }
  void SetPosition(Vector3 position) override { root->SetPosition(position); }
  // Without a view the park takes up no width.
  float WidthX() const override { return view ? view->Width() : 0; }

 private:
  // The playfield that the park belongs to: event or generic, by the location type of the model.
  IPlayfieldQuery& Query() const;
  void UpdateOverlay();

  Inject<BuildingViewProvider> views;
  Inject<IPlayfieldQuery, LocationType::Generic> genericQuery;
  Inject<IPlayfieldQuery, LocationType::Event> eventQuery;

  ISegment* model = nullptr;
  Handle<SceneObject> root;
  Handle<BuildingSegmentView> view;
  Handle<MeshView> shade;
  Connection segmentsChanged;
};
