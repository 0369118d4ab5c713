/*
 * Declares the builder that turns the sheets and the game's input into a list of definitions. A
 * caller constructs it, calls Build once and then reads the payment rewards; the rest is private,
 * the base class included. The steps hand results on through member pointers, which are null until
 * the step that sets them has run. A step can therefore rely only on what stands before it in the
 * table.
 */
#pragma once
#include "base/Context.h"
#include "configuration/catalogue/CatalogueInput.h"
#include "configuration/catalogue/DefinitionFactory.h"
#include "configuration/catalogue/PaymentRewards.h"

// Makes every definition of the game from the sheets, in steps. Their order gives the definitions their ids, and later
// steps use what earlier ones made.
class CatalogueBuilder final : DefinitionFactory {
 public:
  // The context and the input are kept as references, so both must outlive the builder.
  CatalogueBuilder(Context& context, const CatalogueInput& gameInput, int64_t now, int64_t& lastId);
  std::vector<std::unique_ptr<DefinitionBase>> Build();
  // To be read after Build; before that it has the zeros it starts with.
  const PaymentRewards& GetPaymentRewards() const { return paymentRewards; }

 private:
  using Step = void (CatalogueBuilder::*)();
  // The size must match the table. With fewer entries the last ones would be null, and Build would
  // still call them.
  static const Step steps[27];

  // Currencies and the shop
  void ResolveCurrencies();
  void ResolveShop();
  void ResolveHardCurrencyOffers();
  void ResolveInstantCashOffers();
  void ResolveBreakthroughsOffers();
  void ResolveSkipAds();
  // Makes an offer of the shop. Without a currency it is sold by the store for real money.
  OfferDefinition& CreatePackage(const std::string& key, int32_t sortIndex, ResourceDefinition& offered, int64_t amount,
                                 const CategoryDefinition& category, ResourceDefinition* currency = nullptr,
                                 double cost = 0);

  // Segments with their vehicles and machines
  void ResolveTrucks() { ResolveTrucks(nullptr); }
  // The event is null when this runs as the ordinary step.
  void ResolveTrucks(SpecialEventDefinition* event);
  void ResolveTrainStation();
  void ResolveSeaPort();
  void ResolveAirport();
  // Only declared here. ResolveLevels names its Machine type, so SegmentKind must be defined
  // before that template is instantiated.
  template <class T>
  struct SegmentKind;
  template <class T>
  void ResolveSegments(const SegmentKind<T>& kind, int32_t locationIndex, SpecialEventDefinition* event = nullptr);
  template <class T>
  void ResolveLevels(const SegmentDefinition& segment, std::string_view segmentName,
                     const typename SegmentKind<T>::Machine& machine);

  // Boosters and discounts
  void ResolveProfitBooster();
  void ResolveRainbowBoosters();
  void ResolveMegaDoublers();
  void KeepSavedMegaDoublers();
  void ResolveProfitDoublers();
  void ResolveSubscriptionDoublers();
  // A step must return void, so this wrapper drops the reference that the other function returns.
  void ResolveSuperBuildingBooster() { CreateDefaultSuperBuildingBooster(); }
  void ResolveSoftCurrencyDiscount();
  // The caller works out the row from the type and the location; this function doesn't check that
  // they fit together.
  void CreateRainbowBooster(RainbowBoosterType type, int32_t locationIndex, int row);
  void CreateProfitBooster(double boostFactor, double boostDuration, int32_t boostDurationLimit,
                           const std::string& nameEnd, ResourceDefinition& boostedResource,
                           const CategoryDefinition& boosterCategory, const CategoryDefinition& offerCategory,
                           int32_t sortIndex);
  SuperBuildingBoosterDefinition& CreateDefaultSuperBuildingBooster();
  void CreateDiscount(std::string name, const ResourceDefinition& currency, int32_t locationIndex, double percent,
                      double seconds);

  // Offers, rewards and unlocks
  void ResolveSpecialOffers();
  void ResolveDailyRewards();
  void ResolveWatchAds();
  void ResolvePlayerCompensation();
  void ResolveUnlockCriteria();
  bool WasOffered(std::string_view bundle) const;
  SpecialOfferDefinition& CreateSpecialOfferDefinition(int row, const std::string& bundle,
                                                       const CategoryDefinition& category);
  void CreateSpecialOfferReward(SpecialOfferDefinition& offer, int row);
  // Only id 1 stands for an event; 2, for example, gives null. Id 1 gives null as well until
  // tropicalEvent is set.
  SpecialEventDefinition* GetSpecialEventByRequirementId(int64_t id) const { return id == 1 ? tropicalEvent : nullptr; }

  // Contracts and the challenge
  void ResolveShortTermContracts();
  void ResolveContractChallenge();
  std::vector<OfferDefinition*> CreateShortTermContractOffers();
  void ResolveContractChallengeData();
  const ContractChallengeDeliveryDefinition& ResolveContractChallengeDelivery();
  void ResolveContractChallengeBots(int64_t runningDuration);
  void ResolveContractChallengeThreshold(const CategoryDefinition& category);
  void ResolveContractChallengeBoosters(const CategoryDefinition& category);

  // The tropical island
  void ResolveSpecialEvent();
  void ResolveTropicalIslandEventBasics();
  void CreateEventDates();
  void ResolveTropicalIslandEvent();
  void ResolveTropicalIslandMegaDoublers();
  void ResolveTropicalIslandLandmarkRewards();
  void ResolveTropicalIslandEventQuests();
  struct EventQuest;
  std::vector<OfferDefinition*> CreateEventRewards(int32_t quest, const std::vector<int>& rows,
                                                   EntityDefinition& entity, const CategoryDefinition& category);
  QuestDefinition& CreateEventQuest(const EventQuest& prepared, int64_t previousQuest);
  TaskDefinition* CreateEventTask(int32_t quest, int row);
  ConfiguredReward ReadEventReward(int row, int mainRewardRow);
  DefinitionBase* GetTropicalIslandEventRewardDefinition(int32_t rewardType, int32_t param1, int32_t param2);

  // Returns the values of the sheets through one of the configuration's interfaces.
  template <class Sheets>
  const Sheets& Read() const {
    // Dereferences the context's result without a check, so the interface must be bound before
    // Build runs.
    return *context.Get<Sheets>();
  }

  Context& context;
  const CatalogueInput& input;
  // Handed in once and constant, so the steps work with the same moment however long Build takes.
  const int64_t buildTicks;
  PaymentRewards paymentRewards{0, 0};

  // The pointers here own nothing; the definitions belong to the list that Build returns.
  // ResolveCurrencies sets this one for ResolveBreakthroughsOffers.
  ResourceDefinition* breakthroughs = nullptr;
  // Set by ResolveProfitBooster. The offers of the profit and subscription doublers are attached
  // to it.
  ProfitBoosterDefinition* profitBooster = nullptr;
  SpecialEventDefinition* tropicalEvent = nullptr;
  const CategoryDefinition* trucksSegmentCategory = nullptr;
  const CategoryDefinition* trucksLanesCategory = nullptr;
  const CategoryDefinition* trucksCranesCategory = nullptr;
};
