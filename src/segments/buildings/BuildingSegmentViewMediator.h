#pragma once
#include "configuration/catalogue/BookingSignals.h"
#include "economy/EconomySignals.h"
#include "gui/IGuiWindowQuery.h"
#include "playfield/IBuildingView.h"
#include "playfield/ISegmentViewMediator.h"
#include "playfield/camera/ICameraTransformationProvider.h"
#include "runtime/ITutorialManager.h"
#include "runtime/ScreenSignals.h"
#include "runtime/sound/ISound.h"
#include "segments/buildings/BuildingSegmentView.h"
#include "segments/buildings/BuildingSignals.h"
#include "segments/buildings/BuildingViewProvider.h"

// Builds the view of a building of the city. A tap opens the screen that fits the building's state. Each kind has its
// own screen for a finished building.
class BuildingSegmentViewMediator : public ISegmentViewMediator, public IBuildingView {
 public:
  ~BuildingSegmentViewMediator() override;

  void Initialize(ISegment& segment, SceneObject& locationRoot) override;
  void Update(float deltaTime) override;

  ISegment& Segment() const override { return *model; }
  IBuilding& BuildingModel() const override { return *model; }

  Vector3 Position() const override { return root->Position(); }
  void SetPosition(Vector3 position) override { root->SetPosition(position); }
  float WidthX() const override;
  std::optional<Vector3> OverlayWorldPosition() const override;

 protected:
  virtual void OpenScreen() = 0;
  BuildingSegmentView* View() const { return view.Get(); }
  // Plays the sound only when the building is on screen.
  void PlaySound(std::string_view clip, float volume) const;

  Connections connections;

 private:
  void OnInteracted();
  void OnStateChanged();
  void Celebrate();

  Inject<BuildingViewProvider> views;
  Inject<ITutorialManager> tutorial;
  Inject<ItemsStockChangedSignal> stockChanged;
  Inject<ChargeModificationStartedSignal> discountStarted;
  Inject<ChargeModificationFinishedSignal> discountFinished;
  Inject<ICameraTransformationProvider> camera;
  Inject<IGuiWindowQuery> windows;
  Inject<ISoundClipPlayer> sounds;
  Inject<SpawnFloatingMessageSignal> say;
  Inject<OpenBuildingRequesitesScreenSignal> openRequirements;
  Inject<OpenBuildingConstructionScreenSignal> openConstruction;

  IBuilding* model = nullptr;
  Handle<SceneObject> root;
  Handle<BuildingSegmentView> view;
  bool countsAnew = true;  // affordable upgrades must be counted again
  int affordableUpgrades = 0;
  bool isJustFinished = false;  // the player hasn't been told yet
  float inSight = 0;            // seconds since a window hid the finished building
};
