#pragma once
#include "architecture/items/IDefinitionManager.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/IEconomyController.h"
#include "economy/IOneTimeOfferProxy.h"
#include "engine/Clock.h"
#include "playfield/IPlayfieldQuery.h"
#include "profile/IProfileModel.h"
#include "runtime/ITutorialManager.h"

// Why a bundle is not for sale.
enum class OfferObstacle { None, Bought, TooFewLanes, NotNow };

// The bundles for real money: which ones exist, who may buy them, and for how long.
class OneTimeOfferProxy final : public IOneTimeOfferProxy {
 public:
  const std::vector<SpecialOfferDefinition*>& GetOneTimeOffers() const;
  std::vector<SpecialOfferDefinition*> GetGenericOneTimeOffers() const;
  std::vector<SpecialOfferDefinition*> GetOneTimeOffersForEvent(const SpecialEventDefinition& event) const;
  SpecialOfferDefinition* GetOneTimeOffer(std::string_view id) const override;

  bool IsOfferAvailable(std::string_view id) const override;
  bool FulfillsOfferRequirements(std::string_view id) const override;
  OfferObstacle GetObstacle(std::string_view id) const;
  int32_t GetRequiredLanes(std::string_view id) const;  // 0 when the bundle doesn't depend on lanes
  int32_t GetValueFactor(std::string_view id) const;

  // Starts the time of the offer at the first call. Later calls change nothing. The next save writes it to disk.
  void SetActivated(std::string_view id);
  // Returns ticks: the largest int64_t when the offer never ends, 0 when it is over or unknown.
  int64_t GetRemainingDuration(std::string_view id) const;

 private:
  const SpecialOfferState* FindState(std::string_view id) const;

  Inject<IDefinitionManager> definitions;
  Inject<IPlayfieldQuery, LocationType::Generic> query;
  Inject<ITutorialManager> tutorial;
  Inject<IEconomyController> economy;
  Inject<IProfileModel> profile;
  Inject<IClock> clock;
  mutable std::vector<SpecialOfferDefinition*> offers;  // empty until the first call
};
