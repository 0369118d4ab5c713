#pragma once
#include "economy/IResourceProxy.h"
#include "gui/ScreenMV.h"
#include "profile/IProfileController.h"
#include "segments/buildings/screens/ConstructionPanel.h"

// Sells the construction of an unlocked building, and shows its progress. Closes when the building is finished.
class BuildingConstructionScreenMV final : public ScreenMV {
 public:
  Property<bool> UseHC{this, "UseHC"};                   // the price is in hard currency
  Property<std::string> BenefitKey{this, "BenefitKey"};  // of the text that says what the building is good for
  Action OnStartConstructionClicked{this, "OnStartConstructionClicked", [this] { StartConstruction(); }};
  Action OnCloseClicked{this, "OnCloseClicked", [this] { CloseWindow(); }};
  Action OnProgressCompleted{this, "OnProgressCompleted", [this] { WindowClosed.Dispatch(); }};

  void AttachTo(IBuilding& building);

  void Describe(Members& m) override;
  void Start() override;
  void ModelUpdate(float deltaTime) override;

 private:
  void StartConstruction();

  Inject<IEconomyController> economy;
  Inject<IResourceProxy> resources;
  Inject<IProfileController> profile;

  ConstructionPanel panel{this};
  std::vector<SceneObject*> buildingHeaderImages;
  bool isAsking = false;  // the player is asked whether to buy the missing currency
};
