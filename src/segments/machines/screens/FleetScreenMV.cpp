/*
 * Turns one screen into a ring of vehicle pages, with a page of offers for the next vehicle.
 * Show() sets `page`, switches menus, header, looks and rows to it, and runs ModelUpdate(), which
 * then keeps either the stat rows or the offers current. Created() must come first, because it
 * makes `menu` and fills `stats`. Start() then binds the rows to references into `stats`, so that
 * vector must not be changed afterwards.
 */
#include "segments/machines/screens/FleetScreenMV.h"

#include "architecture/items/Entities.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "engine/ContextHolder.h"

namespace {

constexpr float redrawInterval = 0.1f;  // seconds

}  // namespace

void FleetScreenMV::Describe(Members& m) {
  m("speedStatMV", speedStatMV);
  m("cargoStatMV", cargoStatMV);
  m("vehicleColors", vehicleColors);
}

void FleetScreenMV::Created() {
  stats = Stats();
  menu = std::make_shared<FleetScreenContext>();
  menu->Close = [this] { CloseWindow(); };
  menu->SelectPrevious = [this] { Step(-1); };
  menu->SelectNext = [this] { Step(1); };
  ContextHolder::Of(Object()).SetContext(menu);
  Keep(menu->OfferSelected.Add([this](const OfferItemContext& selected) { Buy(*selected.model->Definition()); }));
  Keep(stockChanged->Add([this](auto&&...) {
    if (IsActive()) menu->UpdateOffers(*offerController);
  }));
}

void FleetScreenMV::Start() {
  StatUpgradeMV* const rows[] = {speedStatMV, cargoStatMV};
  // Goes by `stats`, so a kind with one stat leaves the null second row alone. More than two stats
  // would run past `rows`.
  for (size_t i = 0; i < stats.size(); ++i) BindRow(*rows[i], stats[i]);
  Keep(texts->Changed.Add([this] { ShowHeader(); }));
}

void FleetScreenMV::Enabled() {
  ScreenMV::Enabled();
  Show(page);
}

void FleetScreenMV::AttachTo(VehicleFleet& shown, int vehicle, bool wantsNext) {
  fleet = shown;
  // Forces new offers even if this fleet has as many vehicles as the one shown before.
  offeredAt = -1;
  Show(vehicle == purchasePage && !wantsNext ? FindSomethingToBuy() : vehicle);
}

int FleetScreenMV::FindSomethingToBuy() {
  if (fleet->CanAffordNewItem()) return purchasePage;
  for (page = 0; page < fleet->Count(); ++page)  // `stats` are those of the vehicle that `page` names
    for (const VehicleStat& stat : stats)
      if (!stat.isMaxed() && CanAfford(stat, stat.level())) return page;
  // `page` now equals the count and names no vehicle; Show() in AttachTo() then sets the purchase
  // page.
  return purchasePage;
}

// ---- The ring

void FleetScreenMV::Step(int pages) {
  if (!fleet) return;
  // The purchase page is the last, if there is one.
  const int vehicles = fleet->Count();
  const int count = vehicles + !headers.purchase.empty();
  const int current = page == purchasePage ? vehicles : page;
  // With 3 vehicles and a purchase page, `count` is 4: a step back from page 0 gives (0 - 1 + 4) %
  // 4 = 3, the purchase page, and a step forward from there gives 0. Adding `count` keeps the sum
  // from going negative. The test for 0 avoids a division by zero when there are no pages.
  const int next = count ? (current + pages + count) % count : vehicles;
  Show(next == vehicles ? purchasePage : next);
}

void FleetScreenMV::Show(int newPage) {
  page = newPage;
  const bool isVehicle = IsVehicleShown();
  menu->UpgradeMenuEnabled = isVehicle;
  menu->PurchaseMenuEnabled = !isVehicle;
  ShowHeader();
  if (fleet) {
    // The purchase page takes the colour at index Count(), the place after the last vehicle.
    menu->VehicleColor = vehicleColors.Of(isVehicle ? page : fleet->Count());
    ShowLooks(*menu, isVehicle);
  }
  for (StatUpgradeMV* row : {speedStatMV, cargoStatMV})
    if (row) row->ResetState();
  ModelUpdate(0);
}

void FleetScreenMV::ShowHeader() {
  if (IsVehicleShown())
    menu->HeaderText = texts->GetText(headers.vehicle) + " " + std::to_string(page + 1);
  else
    menu->HeaderText = texts->GetText(headers.purchase);
}

void FleetScreenMV::ModelUpdate(float deltaTime) {
  if (!fleet) return;
  if (!IsVehicleShown()) return ShowOffers();
  // Boosts, boosters and hotels also change the parameters. Writing them in every frame would cost too much.
  untilRedraw -= deltaTime;
  const bool isDue = untilRedraw <= 0;
  if (isDue) untilRedraw = redrawInterval;
  StatUpgradeMV* const rows[] = {speedStatMV, cargoStatMV};
  for (size_t i = 0; i < stats.size(); ++i) {
    rows[i]->UpdateState(deltaTime, stats[i].level(), stats[i].isMaxed());
    if (isDue) rows[i]->RedrawParameters();
  }
}

// ---- A vehicle's levels

void FleetScreenMV::BindRow(StatUpgradeMV& row, const VehicleStat& stat) {
  const auto price = [this, &stat](int level) {
    const ResourceDefinition* currency = fleet->ParentSegment().Definition()->mainResource;
    return StatUpgradeMV::Price{double(economy->GetFinalPrice(stat.price(level), currency)), currency};
  };
  const auto canAfford = [this, &stat](int level) { return CanAfford(stat, level); };
  std::vector<ParameterBinding> parameters = stat.parameters;
  for (ParameterBinding& parameter : parameters) {  // also read when the language changes
    parameter.value = [this, value = std::move(parameter.value)](int level) {
      return IsVehicleShown() ? value(level) : 0;
    };
    // An empty `missing` must stay empty: a wrapper around it would look set and fail when called.
    if (parameter.missing)
      parameter.missing = [this, missing = std::move(parameter.missing)] {
        return IsVehicleShown() ? missing() : nullptr;
      };
  }
  row.Initialize({stat.nameKey, price, canAfford}, std::move(parameters));
  Keep(row.OnClicked.Add([this, &stat] { Upgrade(stat); }));
}

bool FleetScreenMV::CanAfford(const VehicleStat& stat, int level) const {
  return economy->CanAfford(stat.price(level), fleet->ParentSegment().Definition()->mainResource);
}

void FleetScreenMV::Upgrade(const VehicleStat& stat) {
  if (!IsVehicleShown()) return;
  if (stat.tryUpgrade()) sounds->PlayPurchaseSound();
  Show(page);
}

// ---- The next vehicle

void FleetScreenMV::ShowOffers() {
  menu->MaxItemsReached = fleet->MaxItemsReached();
  // exchange() stores the new count and returns the old one, so offers are made once per change of
  // the count, not in each frame.
  if (std::exchange(offeredAt, fleet->Count()) != fleet->Count())
    menu->SetOffers(offerController->Create(fleet->NewItemOffers()));
}

void FleetScreenMV::Buy(OfferDefinition& offer) {
  if (!fleet) return;
  // The answer comes late when the player is asked first.
  fleet->TryPurchaseItem(offer, [screen = Handle<FleetScreenMV>(*this), seller = fleet](bool isBought) {
    // A late answer is also dropped when the screen has meanwhile been attached to another fleet,
    // whose pages it must not change.
    if (!isBought || !screen || screen->fleet != seller) return;
    screen->sounds->PlayPurchaseSound();
    screen->Show(seller->Count() - 1);
  });
}
