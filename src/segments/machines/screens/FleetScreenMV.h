#pragma once
#include "architecture/items/IOfferController.h"
#include "architecture/items/OfferItemsCollectionContext.h"
#include "configuration/catalogue/BookingSignals.h"
#include "engine/ITexts.h"
#include "gui/ScreenMV.h"
#include "gui/widgets/StatUpgradeMV.h"
#include "segments/machines/VehicleFleet.h"

struct FleetScreenContext final : OfferItemsCollectionContext {
  Property<std::string> HeaderText{this, "HeaderText"};
  Property<bool> UpgradeMenuEnabled{this, "UpgradeMenuEnabled"};
  Property<bool> PurchaseMenuEnabled{this, "PurchaseMenuEnabled"};
  Property<bool> MaxItemsReached{this, "MaxItemsReached"};
  // The vehicle's looks, as far as its kind has any
  Property<std::string> Thumbnail{this, "Thumbnail"};
  Property<std::string> ThumbnailShadow{this, "ThumbnailShadow"};
  Property<Color> CargoColor{this, "CargoColor"};
  Property<int32_t> TrolleyCount{this, "TrolleyCount"};
  Action Close{this, "Close"};
  Action SelectPrevious{this, "SelectPrevious"};
  Action SelectNext{this, "SelectNext"};
};

// Something of a vehicle that has levels: a row of its page. All of it speaks of the vehicle in focus, and is only
// asked while there is one.
struct VehicleStat {
  std::string nameKey;
  std::function<int()> level;
  std::function<bool()> isMaxed;
  std::function<int64_t(int level)> price;  // in full
  std::function<bool()> tryUpgrade;
  std::vector<ParameterBinding> parameters;
};

// The base of the screens of all vehicles that are bought one by one. The player steps through a ring: a page for each
// vehicle, which sells its levels, and one that sells the next vehicle. Each kind only describes itself:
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
    std::string_view vehicle;   // its number follows
    std::string_view purchase;  // none: the vehicles come by themselves, and there is no such page
  };
  static constexpr int purchasePage = -1;

  explicit FleetScreenMV(const Headers& keys) : headers(keys) {}
  // On the page of the vehicle with this place in the fleet. Without one, on a page with something that the player can
  // pay: that is what arrows promise.
  void AttachTo(VehicleFleet& shown, int vehicle);
  template <class Vehicles, class Vehicle>
  static int PageOf(const Vehicles& vehicles, const Vehicle* vehicle) {
    for (size_t i = 0; i < vehicles.size(); ++i)
      if (&*vehicles[i] == vehicle) return int(i);
    return purchasePage;
  }
  size_t Focused() const { return size_t(page); }

  // ---- What a kind of vehicle describes

  // The rows, in the order of the template's. Asked once.
  virtual std::vector<VehicleStat> Stats() = 0;
  // Whenever a page is shown, and when a level was bought.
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
  StatUpgradeMV* cargoStatMV = nullptr;  // for kinds with two
  Headers headers;
  std::vector<VehicleStat> stats;
  std::shared_ptr<FleetScreenContext> menu;
  Handle<VehicleFleet> fleet;  // segments, and with them their vehicles, can be made anew at any time
  int page = purchasePage;
  int offeredAt = -1;  // how many vehicles there were when the offers were made
};
