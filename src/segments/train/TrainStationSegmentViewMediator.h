/*
 * Declares the view side of a train station, which ties the station's model to the scene objects
 * that show it. Initialize() has to come first, because the accessors for model and position
 * dereference pointers that are set there. Belt and cranes are drawn by injected helpers that this
 * class sets up.
 */
#pragma once
#include "engine/MeshView.h"
#include "playfield/ISegmentViewMediator.h"
#include "segments/machines/VehicleInfoBoard.h"
#include "segments/train/TrainCranesViewManager.h"

// Builds the view of a train station: ground, lanes, belt, cranes and board, and a shade while it is locked.
class TrainStationSegmentViewMediator final : public ISegmentViewMediator {
 public:
  ~TrainStationSegmentViewMediator() override;

  void Initialize(ISegment& segment, SceneObject& locationRoot) override;
  void Update(float deltaTime) override;

  ISegment& Segment() const override { return *model; }
  TrainStationSegment& SegmentModel() const { return *model; }
  const TrainLoadingOperationLogic::Lanes& TrainSlots() const { return lanes; }  // from left to right
  const TrainCranesViewManager& Cranes() const { return *cranes; }
  const IConveyorViewManager& ConveyorView() const { return *conveyor; }

  Vector3 Position() const override { return root->Position(); }
  void SetPosition(Vector3 position) override { root->SetPosition(position); }
  float WidthX() const override { return 8.7f; }

  std::optional<Vector3> NextPurchasableLanePosition() const override;

 private:
  void CreateSurroundings();
  void CreateLanes();
  void CreateBoard();
  void UpdateBoard();
  void ShowShade();

  Inject<IConveyorViewManager> conveyor;
  Inject<TrainCranesViewManager> cranes;
  Inject<OpenTrainManagementScreenSignal> openScreen;

  // Not owned, so the segment has to outlive this view.
  TrainStationSegment* model = nullptr;
  Handle<SceneObject> root;
  // Filled once by CreateLanes(); the index of a view is the index of its lane in the model.
  TrainLoadingOperationLogic::Lanes lanes;
  // Stays nullptr when the board can't be made.
  VehicleInfoBoard* board = nullptr;
  Handle<MeshView> shade;
  Connections connections;
};
