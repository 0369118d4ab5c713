/*
 * Adds up the per-minute rates of the other locations on each timer tick, raises the sum by the
 * running boosters and books it as soft currency.
 */
#include "economy/InactiveLocationsIncome.h"

#include "architecture/items/Entities.h"

void InactiveLocationsIncome::PostConstruct() {
  timer = updates->Register([this](float) { Pay(); }, 1);
}

// Pays the plain income plus the boosters' share. Fractions are dropped.
void InactiveLocationsIncome::Pay() {
  if (locations->CurrentLocationType() != LocationType::Generic) return;
  ResourceDefinition& soft = resources->SoftCurrency();
  double plain = 0;
  for (int location = 0; location < MaxSupportedLocations; ++location)
    if (location != locations->CurrentLocationIndex())
      plain += double(idleEconomy->GetResourceGainPerIdleMinuteForLocation(soft, location)) / 60;
  if (plain <= 0) return;
  // Each factor applies to the plain income, so factors add up: a plain 10 with factors 2 and 3
  // gives 10 + 20 + 30 = 60.
  double gain = plain;
  for (const EntityItem* booster : boosters->GetRunningBoosters(clock->Ticks()))
    if (boosters->IsBoosterOf(*booster->Definition(), soft))
      gain += plain * double(boosters->GetBoostFactor(*booster->Definition()));
  economy->AddMoney(Truncate(gain), soft);
}
