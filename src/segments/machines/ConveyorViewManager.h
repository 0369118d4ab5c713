/*
 * Ties the model of a belt to its view: Initialize connects the two, and Update drives the timers,
 * the upgrade hints and the arrival of new cargo.
 */
#pragma once
#include "gui/IGuiWindowQuery.h"
#include "playfield/SpecialEventSignals.h"
#include "playfield/cargo/ICargoManager.h"
#include "runtime/ITutorialManager.h"
#include "segments/machines/ConveyorView.h"
#include "segments/machines/IConveyorManager.h"
#include "segments/machines/IConveyorViewManager.h"

class ConveyorViewManager final : public IConveyorViewManager {
 public:
  void Initialize(SceneObject& root, Vector3 localPosition, IConveyorManager& shown) override;
  void Update(float deltaTime) override;
  CargoMono* GetCargo(CargoType cargoType, bool dragged) const override;
  CargoMono* GetCargo(bool dragged) const override { return GetCargo(CargoType::None, dragged); }

 private:
  bool IsInteractable() const;
  void ShowUpgrades();
  void SpawnCargo();

  Inject<ICargoManager> cargoManager;
  Inject<ITutorialManager> tutorial;
  Inject<IGuiWindowQuery> windows;
  Inject<ConveyorUpgradedSignal> upgraded;
  Inject<OpenConveyorUpgradeScreenSignal> openScreen;
  Inject<SpecialEventQuestTutorialScreenClosedSignal> eventIntroduced;

  // Not owned; set by Initialize and read without a check, so it must stay alive as long as the
  // belt runs.
  IConveyorManager* model = nullptr;
  Handle<ConveyorView> view;
  float advanceTime = 0;
  // Seconds until new cargo comes; counts only while isSpawning is set.
  float spawnTime = 0;
  bool isSpawning = false;
  bool isNewSpeedHidden = false;                       // a window still hides the belt whose speed it has sold
  std::vector<std::pair<CargoType, int>> cargoCounts;  // a member only to reuse its memory
  // The callbacks hold this, so the connections must not outlive it.
  Connections connections;
};
