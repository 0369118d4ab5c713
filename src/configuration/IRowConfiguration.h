#pragma once
#include "configuration/ConfigurationTypes.h"

// Columns that are read by row, from 0. Past the end of a column its last row counts; the fallback is the answer when
// there is none.
template <class T>
class IRowConfiguration {
 public:
  virtual ~IRowConfiguration() = default;
  virtual double GetValue(int row, T type, double fallback) const = 0;
  // The number of rows, 0 for a column that the sheets lack.
  virtual int GetValueMax(T type) const = 0;
};

// These log what they can't find ...
using IResearchConfiguration = IRowConfiguration<ResearchConfigType>;
using IRainbowBoosterConfiguration = IRowConfiguration<RainbowBoosterConfigType>;
using IIapPackagesConfiguration = IRowConfiguration<IapPackagesConfigTypes>;  // 9 rows when the sheets lack them

// ... and these stay silent.
using IShortTermContractConfiguration = IRowConfiguration<ShortTermContractConfigType>;
using ITropicalIslandEventConfiguration = IRowConfiguration<TropicalIslandEventConfigType>;
using IPlayerCompensationConfiguration = IRowConfiguration<PlayerCompensationConfigType>;
using IContractChallengeConfiguration = IRowConfiguration<ContractChallengeConfigType>;
using IUnlockCriteriaConfiguration = IRowConfiguration<UnlockCriteriaConfigType>;
using IMegaDoublerConfiguration = IRowConfiguration<MegaDoublerConfigType>;
using IDiscountForAdConfiguration = IRowConfiguration<DiscountForAdConfigType>;
using IBreakthroughsOfferConfiguration = IRowConfiguration<BreakthroughsOfferConfigType>;
using ISuperBuildingBoosterConfiguration = IRowConfiguration<SuperBuildingBoosterConfigTypes>;
