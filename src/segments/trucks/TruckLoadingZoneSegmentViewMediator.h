/*
 * Joins the managers of lanes, belt, crane logic and drones behind one interface, and answers most
 * questions by asking them or the model. The accessors dereference the model and the root without
 * a check, so they may be called only after Initialize. The width is that of the lanes, and
 * background and shade are sized from it.
 */
#pragma once
#include "engine/MeshView.h"
#include "segments/trucks/ITruckLoadingZoneSegmentViewMediator.h"
#include "segments/trucks/TruckLoadingOperationLogic.h"
#include "segments/trucks/TruckLoadingZoneSegment.h"
#include "segments/trucks/drones/DroneViewManager.h"

// Builds what is seen of a truck area: ground, lanes, belt, crane and drone, and a shade while it is locked.
class TruckLoadingZoneSegmentViewMediator final : public ITruckLoadingZoneSegmentViewMediator {
 public:
  ~TruckLoadingZoneSegmentViewMediator() override;

  void Initialize(ISegment& segment, SceneObject& locationRoot) override;
  void Update(float deltaTime) override;

  ISegment& Segment() const override { return *model; }
  ITruckLoadingZoneSegment& SegmentModel() const override { return *model; }
  const IConveyorViewManager& ConveyorView() const override { return *conveyor; }

  const TruckLoadingAreaViewManager& Lanes() const { return *lanes; }

  Vector3 Position() const override { return root->Position(); }
  void SetPosition(Vector3 position) override { root->SetPosition(position); }
  float WidthX() const override { return lanes->SpaceXWidth(); }

  std::optional<Vector3> NextPurchasableLanePosition() const override;
  CargoMono* GetCargo(CargoType cargoType) const override { return conveyor->GetCargo(cargoType, false); }
  ITruckModel* GetTruckWaitingForCargo() const override;
  ICraneView* CraneView() const override { return craneView; }

 private:
  void CreateBackground();
  void CreateCrane();
  void ShowShade();

  Inject<TruckLoadingAreaViewManager> lanes;
  Inject<IConveyorViewManager> conveyor;
  Inject<TruckLoadingOperationLogic> craneLogic;
  Inject<DroneViewManager> drones;
  Inject<OpenCraneUpgradeScreenSignal> openCraneScreen;

  TruckLoadingZoneSegment* model = nullptr;
  Handle<SceneObject> root;
  // Null until Initialize has made the crane, and afterwards too if no view could be created.
  ICraneView* craneView = nullptr;
  Handle<MeshView> shade;
  // The callbacks kept here capture this. As the last member it is destroyed first, while the
  // other members still exist.
  Connections connections;
};
