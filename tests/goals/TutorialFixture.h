#pragma once
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/BoosterSignals.h"
#include "economy/EconomySignals.h"
#include "economy/IEconomyUpgradesController.h"
#include "goals/tutorial/TutorialConfig.h"
#include "gui/widgets/TutorialPoint.h"
#include "playfield/DeliverySignals.h"
#include "playfield/ICharacterNameController.h"
#include "playfield/ICharacterSkinController.h"
#include "playfield/PlayfieldFixture.h"
#include "segments/machines/IConveyorManager.h"
#include "segments/trucks/ITruckLoadingAreaManager.h"
#include "segments/trucks/TruckModel.h"
#include "standins/SpeedBoost.h"
#include "standins/TruckColumns.h"

// Services that a truck needs. These tests never use their answers.
struct TruckSurroundings final : ICharacterNameController, ICharacterSkinController, IEconomyUpgradesController {
  bool CheckIsNameValid(std::string_view, Gender) const override { return true; }
  bool CheckIsSurnameValid(std::string_view) const override { return true; }
  std::string GetRandomMaleName() override { return {}; }
  std::string GetRandomFemaleName() override { return {}; }
  std::string GetRandomSurname() override { return {}; }
  std::string GetNewKey() override { return {}; }
  bool CheckKeyIsValid(std::string_view) const override { return true; }
  void RecordKeyDesignation(std::string_view) override {}
  const CharacterSkinConfiguration* GetSkinConfig(std::string_view) const override { return nullptr; }
  int Count(const PriceColumn&, int) override { return 0; }
};

// A belt at a fixed upgrade price. ParentSegment dereferences `segment`, which must therefore be
// set before anything asks for the parent.
struct StandInBelt final : IConveyorManager {
  std::string name;
  CargoTypes cargo;
  SegmentItem* segment = nullptr;
  int64_t cost = 100;
  const std::string& WorkerNameKey() const override { return name; }
  const std::string& WorkerSurnameKey() const override { return name; }
  int Speed() const override { return 0; }
  int MaxSpeed() const override { return 0; }
  bool CanBeUpgraded() const override { return true; }
  double GetSpeed(int) const override { return 1; }
  double GetUpgradeCost(int) const override { return double(cost); }
  int64_t UpgradeCost() const override { return cost; }
  ResourceDefinition* UpgradeCostResource() const override { return nullptr; }
  // Buying through the belt fails here; a test reports an upgrade by sending
  // ConveyorUpgradedSignal instead.
  bool TryPurchaseSpeedLevel() override { return false; }
  void Initialize(SegmentItem&, const IConveyorConfiguration&, std::function<const CargoTypes&()>) override {}
  void SetState(const ConveyorState&) override {}
  ConveyorState GetState() const override { return {}; }
  void Update(float) override {}
  SegmentItem& ParentSegment() const override { return *segment; }
  const CargoTypes& GetAvailableCargo() const override { return cargo; }
  bool Enabled() const override { return true; }
  void SetEnabled(bool) override {}
  int GetAvailableUpgradesCount() const override { return 0; }
  float AdvanceDuration() const override { return 1; }
};

// The first truck area, with a truck, a belt and `lanes` lanes.
struct TruckArea final : StandInSegment, ITruckLoadingAreaManager {
  // Tests write this directly, since the purchase signals don't change it.
  int lanes = 1;
  TruckModel* truck = nullptr;
  StandInBelt* belt = nullptr;
  CargoMono* cargo = nullptr;
  ICraneView* crane = nullptr;

  int VehiclesCount() const override { return lanes; }
  bool HasPurchasableLane() const override { return lanes < MaximumLaneCount(); }
  // `truck` and `belt` must be set before a visit. The cast is needed because this method is const
  // while the area is offered as a mutable manager.
  void VisitParts(PartVisitor& visitor) const override {
    visitor.Offer<ITruckModel>(*truck);
    visitor.Offer<IConveyorManager>(*belt);
    visitor.Offer<ITruckLoadingAreaManager>(const_cast<TruckArea&>(*this));
  }

  int LaneCount() const override { return lanes; }
  int MaximumLaneCount() const override { return 5; }
  int SegmentIndex() const override { return 0; }
  SegmentItem& ParentSegment() const override { return truck->ParentSegment(); }
  const std::vector<OfferDefinition*>& NextLaneOffers() const override { return offers; }
  void TryPurchaseLaneExpansion(OfferDefinition&, std::function<void(bool)>) override {}
  int64_t GetIdleTruckManualValueSum() const override { return 0; }

  float WidthX() const override { return 5.3f; }
  // The position follows from the lanes owned: x is 1.78 with one lane and 2.81 with two. There is
  // a position even at the maximum of five lanes.
  std::optional<Vector3> NextPurchasableLanePosition() const override {
    return Vector3(0.75f + 1.03f * float(lanes), -2.48f);
  }
  CargoMono* GetCargo(CargoType) const override { return cargo; }
  ICraneView* CraneView() const override { return crane; }
  // Null unless the truck is parked in the loading zone, so the truck's own model state decides
  // the answer.
  ITruckModel* GetTruckWaitingForCargo() const override {
    return truck->ModelState() == TruckModelState::LoadingZoneParked ? truck : nullptr;
  }
};

// Tests the tutorial in a stand-in for the playfield.
class TutorialFixture : public PlayfieldFixture {
 protected:
  // The listeners are added before a test can call Start, so changes that happen while the manager
  // starts are recorded as well.
  TutorialFixture() {
    query.segments = {&area};
    query.views = {&area};
    area.truck = &truck;
    area.belt = &belt;
    context.Bind<IEconomySignals>().ToValue(economySignals);
    context.AddConfig<TutorialConfig>();
    manager = context.Get<TutorialManager>();
    connections += context.Get<TutorialStateChangedSignal>()->Add([this](TutorialState s) { changes.push_back(s); });
    connections += context.Get<CloseAllUiScreensSignal>()->Add([this] { ++screensClosed; });
  }
  // Fails the test if `errors` still holds a text when it ends.
  ~TutorialFixture() override { EXPECT_EQ(errors, std::vector<std::string>()); }

  // The state goes into the profile first, because that is where the manager finds the state to
  // resume from.
  void StartAt(TutorialState state) {
    profile.profile.tutorialState = state;
    manager->Start();
  }
  void DropCargo() { context.Get<TruckCargoPlacedManualSignal>()->Dispatch({}); }
  void BuyLane() { context.Get<TruckLanePurchasedSignal>()->Dispatch(segment, offer); }
  void CountLanes(int count) {
    context.Get<TruckLaneCountChangedSignal>()->Dispatch(count, true, LocationType::Generic);
  }
  void GainMoney() { economySignals.MoneyGained.Dispatch({}); }
  void UpgradeTruck() { context.Get<TruckUpgradedSignal>()->Dispatch(TruckUpgradeType::Speed, truck); }

  SegmentDefinition segmentDefinition{1};
  SegmentItem segment{1, segmentDefinition};
  OfferDefinition offerDefinition{2};
  OfferItem offer{2, offerDefinition};
  StandInTruckColumns columns{{100, 100}};
  TruckSurroundings surroundings;
  StandInSpeedBoost<ISpeedBoostManager> speedBoost;
  StandInSpeedBoost<IRainbowBoostManager> rainbowBoost;
  // Built from members above, so it must stay below them: members are initialised in the order of
  // their declaration. `surroundings` is passed three times because it implements three of the
  // interfaces.
  TruckModel truck{
      TruckState{}, segment, columns, {economy, surroundings, surroundings, surroundings, speedBoost, rainbowBoost}};
  StandInBelt belt;
  TruckArea area;
  IEconomySignals economySignals;
  std::shared_ptr<TutorialManager> manager;
  // In the order of announcement, which is the reverse of the order of entry when the manager
  // passes through several states at once.
  std::vector<TutorialState> changes;
  int screensClosed = 0;
  // Declared last and so destroyed first, while the members that the listeners write to still
  // exist.
  Connections connections;
};
