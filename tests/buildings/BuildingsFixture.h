#pragma once
#include "economy/CargoManager.h"
#include "economy/EconomyConfig.h"
#include "economy/IIdleTimeExtendProxy.h"
#include "economy/IdleEconomyManager.h"
#include "economy/ResourceProxy.h"
#include "playfield/SegmentsFixture.h"
#include "playfield/cargo/CargoConfig.h"
#include "runtime/UpdateSignals.h"
#include "segments/buildings/BankBuildingSegment.h"
#include "segments/buildings/BankController.h"
#include "segments/buildings/BuildingsConfig.h"
#include "segments/buildings/HotelBuildingSegment.h"
#include "segments/buildings/ResearchLabSegment.h"
#include "segments/buildings/RestaurantBuildingSegment.h"
#include "segments/buildings/SalesOfficeSegment.h"
#include "standins/BuildingBooster.h"
#include "standins/Economy.h"
#include "standins/Membership.h"
#include "standins/Tutorial.h"

// Tests the models of all buildings with the default sheets. Truck areas and train stations are simple stand-ins, where
// cargo worth 100 waits for each vehicle and five vehicles complete a segment.
class BuildingsFixture : public SegmentsFixture {
 protected:
  // Keeps the questions of purchases until the test answers them.
  struct Economy final : StandInEconomy {
    bool asksFirst = false;
    std::vector<std::function<void(bool)>> questions;
    using StandInEconomy::TryPurchase;
    // With asksFirst off, the purchase is made and reported within this call. With it on, nothing
    // is paid until the stored question is answered, and a refusal reports false without trying to
    // pay.
    void TryPurchase(int64_t price, ResourceDefinition* currency, PurchaseType purchaseType, std::string_view context,
                     std::function<void(bool)> completed) override {
      if (!asksFirst) return completed(TryPurchase(price, currency, purchaseType, context));
      // The context is copied into a string, because the view may no longer be valid when the
      // question is answered.
      questions.push_back([=, this, what = std::string(context)](bool confirmed) {
        completed(confirmed && TryPurchase(price, currency, purchaseType, what));
      });
    }
  };
  struct Surroundings final : StandInMembership, IIdleTimeExtendProxy {
    // Counted in ticks of the clock, not in seconds.
    int64_t extension = 0;
    int64_t GetTotalExtendDuration() const override { return extension; }
  };

  BuildingsFixture() {
    context.AddConfig<CargoConfig>();
    context.AddConfig<NoShopConfig>();
    context.AddConfig<BuildingsConfig>();
    context.Bind<IResourceProxy>().To<ResourceProxy>().AsSingleton();
    context.Bind<IIdleEconomyManager>().To<IdleEconomyManager>().AsSingleton();
    context.Bind<ICargoManager>().To<CargoManager>().AsSingleton();
    context.Bind<IEconomyController>().ToValue<IEconomyController>(economy);
    context.Bind<ITutorialManager>().ToValue(tutorial);
    context.Bind<ISuperBuildingBoosterProxy>().ToValue(booster);
    context.Bind<ISubscriptionsController, IIdleTimeExtendProxy>().ToValue(surroundings);
    BindKinds<SegmentType::TruckLoadingArea, SegmentType::TrainStation, SegmentType::SeaPort, SegmentType::Airport>();
    for (const SegmentType kind : {SegmentType::SalesOffice, SegmentType::Hotel, SegmentType::RestaurantBuilding,
                                   SegmentType::Park, SegmentType::Bank, SegmentType::ResearchLab})
      context.Bind<ISegmentViewMediator>(kind).To<SimpleView>();
    economy.money = 1'000'000;
  }

  // Hotels stand at train stations, so their tests have to pass the line. Buildings at other
  // locations than the current one are found too. If none matches, the exception ends the test
  // with a clear reason.
  template <class Building>
  Building& The(int locationIndex, SegmentType line = SegmentType::TruckLoadingArea) const {
    for (ISegment* segment : segments->Segments())
      if (auto* building = dynamic_cast<Building*>(segment))
        if (building->LocationIndex() == locationIndex && building->ContextType() == line) return *building;
    throw std::logic_error("no such building");
  }
  // The cast relies on the line being one of the vehicle kinds that the constructor binds to
  // simple segments, so a kind of building must not be passed.
  void Complete(SegmentType line, int locationIndex) {
    for (ISegment* segment : segments->Segments())
      if (segment->GetSegmentType() == line && segment->LocationIndex() == locationIndex)
        static_cast<SimpleSegment*>(segment)->SetVehicles(5);
    Frame();
    Frame();
  }
  // Advances in steps of at most one second with the remainder last: 1.1 becomes 1 and 0.1. Small
  // steps matter, because a restaurant pays out at most once per update. Zero or less does
  // nothing.
  void Wait(double seconds) {
    for (; seconds > 0; seconds -= 1) segments->Update(float(std::min(seconds, 1.)));
  }
  // Appends one word per answer, each followed by a space, so a test can compare several answers
  // and their order at once, such as "no yes ".
  std::function<void(bool)> Note() {
    return [this](bool succeeded) { answers += succeeded ? "yes " : "no "; };
  }
  // Also clears the record, so the next check sees only newer answers.
  std::string Answers() { return std::exchange(answers, {}); }

  Economy economy;
  StandInTutorial tutorial;
  StandInBuildingBooster booster;
  Surroundings surroundings;
  std::string answers;
};
