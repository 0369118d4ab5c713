#pragma once
#include <cstdint>
#include <string_view>

#include "base/Signal.h"
#include "economy/EconomyTypes.h"
#include "engine/Geometry.h"

class ResourceDefinition;

// Income that was credited, and where on the playfield the player sees it.
struct MoneyGainedSignalParameters {
  int64_t BoostedGainAmount = 0;
  const ResourceDefinition* GainedResource = nullptr;
  int64_t StockAmount = 0;  // after it
  Vector2 ViewPosition;
  MoneyGainType GainType = MoneyGainType::None;
};

struct IEconomySignals {
  Signal<> Purchase;  // any purchase succeeded
  Signal<const MoneyGainedSignalParameters&> MoneyGained;
  Signal<int64_t, const ResourceDefinition&, PurchaseType, std::string_view> MoneySpent;  // with the context of reports
};
