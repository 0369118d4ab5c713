#pragma once
#include "architecture/items/IOfferController.h"
#include "architecture/items/OfferItemsCollectionContext.h"
#include "configuration/catalogue/BookingSignals.h"
#include "engine/ITexts.h"
#include "gui/ScreenMV.h"
#include "gui/widgets/StatUpgradeMV.h"
#include "segments/machines/VehicleColors.h"
#include "segments/machines/VehicleFleet.h"

struct FleetScreenContext final : OfferItemsCollectionContext {
  Property<std::string> HeaderText{this, "HeaderText"};
  Property<bool> UpgradeMenuEnabled{this, "UpgradeMenuEnabled"};
  Property<bool> PurchaseMenuEnabled{this, "PurchaseMenuEnabled"};
  Property<bool> MaxItemsReached{this, "MaxItemsReached"};
  // How the vehicle looks. Each kind of vehicle sets only what it has.
  Property<std::string> Thumbnail{this, "Thumbnail"};
  Property<std::string> ThumbnailShadow{this, "ThumbnailShadow"};
  Property<Color> VehicleColor{this, "VehicleColor"};
  Property<int32_t> TrolleyCount{this, "TrolleyCount"};
  Action Close{this, "Close"};
  Action SelectPrevious{this, "SelectPrevious"};
  Action SelectNext{this, "SelectNext"};
};

// A property of a vehicle that has levels, such as its speed. It is a row on the vehicle's page. The functions refer to
// the vehicle whose page is shown, and are only called while there is one.
struct VehicleStat {
  std::string nameKey;
  std::function<int()> level;
  std::function<bool()> isMaxed;
  std::function<int64_t(int level)> price;  // without discounts
  std::function<bool()> tryUpgrade;
  std::vector<ParameterBinding> parameters;
};

// The base of the screens of all vehicles that are bought one by one. The player steps through a ring of pages: one for
// each vehicle, which sells its levels, and one that sells the next vehicle. Each kind derives a class that only
// describes its vehicles:
//
//   TrainManagementScreenMV() : FleetScreenMV({"Train_Menu_Header", "Train_Menu_PurchaseHeader"}) {}
class FleetScreenMV : public ScreenMV {
 public:
  void Describe(Members& m) override;
  void Created() override;
  void Start() override;
  void Enabled() override;
  void ModelUpdate(float deltaTime) override;

 protected:
  struct Headers {
    std::string_view vehicle;   // a key; the vehicle's number follows the text
    std::string_view purchase;  // a key; empty when vehicles come by themselves, so that there is no purchase page
  };
  static constexpr int purchasePage = -1;

  explicit FleetScreenMV(const Headers& keys) : headers(keys) {}
  // Shows the page of a vehicle, by its place in the fleet. With purchasePage, shows the first vehicle that has a level
  // to pay for when the next vehicle is too dear: that is what the arrow on the playfield has promised. If `wantsNext`
  // is true, the player has tapped a place without an arrow, and always sees the purchase page.
  void AttachTo(VehicleFleet& shown, int vehicle, bool wantsNext = false);
  template <class Vehicles, class Vehicle>
  static int PageOf(const Vehicles& vehicles, const Vehicle* vehicle) {
    for (size_t i = 0; i < vehicles.size(); ++i)
      if (&*vehicles[i] == vehicle) return int(i);
    return purchasePage;
  }
  size_t Focused() const { return size_t(page); }

  // ---- What a kind of vehicle describes

  // Returns the rows of a vehicle's page, in the order of the template. Called once.
  virtual std::vector<VehicleStat> Stats() = 0;
  // Shows how the vehicle looks. Called whenever a page is shown, and after a level was bought.
  virtual void ShowLooks(FleetScreenContext&, bool /*isVehicle*/) {}

 private:
  bool IsVehicleShown() const { return fleet && page >= 0 && page < fleet->Count(); }
  int FindSomethingToBuy();
  void Show(int newPage);
  void Step(int pages);
  void ShowHeader();
  void ShowOffers();
  void BindRow(StatUpgradeMV& row, const VehicleStat& stat);
  bool CanAfford(const VehicleStat& stat, int level) const;
  void Upgrade(const VehicleStat& stat);
  void Buy(OfferDefinition& offer);

  Inject<IEconomyController> economy;
  Inject<IOfferController> offerController;
  Inject<ItemsStockChangedSignal> stockChanged;
  Inject<ITexts> texts;

  StatUpgradeMV* speedStatMV = nullptr;
  StatUpgradeMV* cargoStatMV = nullptr;  // null for kinds with one row
  VehicleColors vehicleColors;           // empty for kinds whose colour says something else
  Headers headers;
  std::vector<VehicleStat> stats;
  std::shared_ptr<FleetScreenContext> menu;
  Handle<VehicleFleet> fleet;  // segments, and with them their vehicles, can be made anew at any time
  int page = purchasePage;
  int offeredAt = -1;     // how many vehicles there were when the offers were made
  float untilRedraw = 0;  // seconds until the parameters are written again
};
