#pragma once
#include <array>
#include <functional>
#include <map>

#include "base/CountOf.h"
#include "configuration/IRowConfiguration.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "engine/Clock.h"

using ResourceList = std::vector<ResourceDefinition*>;

// Durations of the sheets, in ticks
inline constexpr int64_t ticksPerMinute = 60 * IClock::ticksPerSecond;
inline constexpr int64_t ticksPerHour = 60 * ticksPerMinute;
inline constexpr int64_t ticksPerDay = 24 * ticksPerHour;

// The values that a reward in the sheets can have besides its kind and amount.
enum class RewardParamType {
  BoostFactor,
  BoostDuration,
  ConstructionTimeBonus,
  SoftCurrencyProductionBonus,
  ConstructionDuration
};
using RewardParameters = std::function<double(RewardParamType)>;

// Reads the parameters of a reward as most sheets have them: in three columns, whose meaning depends on the reward.
template <class T>
RewardParameters ParametersOf(const IRowConfiguration<T>& sheet, int row, T param1, T param2, T param3) {
  return [&sheet, row, columns = std::array{param1, param2, param1, param2, param3}](RewardParamType type) {
    constexpr double fallbacks[] = {2, 60, 1, 1, 1};
    static_assert(std::size(fallbacks) == countOf<RewardParamType>);
    return sheet.GetValue(row, columns[size_t(type)], fallbacks[size_t(type)]);
  };
}

// The reward that one row of a reward table gives.
struct ConfiguredReward {
  DefinitionBase* gain = nullptr;
  double amount = 0;
};

// Holds the catalogue while it is being built. Gives the definitions their ids, and makes the offers, boosters and
// rewards that several steps need.
class DefinitionFactory {
 public:
  DefinitionFactory(const DefinitionFactory&) = delete;

 protected:
  explicit DefinitionFactory(int64_t& lastId) : idCounter(lastId) {}

  template <class T>
  T& CreateDefinition(std::string name = {}) {
    auto made = std::make_unique<T>(++idCounter);
    T& definition = *made;
    definition.name = std::move(name);
    definitions.push_back(std::move(made));
    return definition;
  }
  template <class T>
  T& CreateComponent(const EntityDefinition& entity) {
    T& component = CreateDefinition<T>();
    component.entityDefinitionId = entity.id;
    return component;
  }
  CategoryDefinition& CreateCategory(std::string name, std::string localizationTag = {}, std::string asset = {});
  // Puts the entity into the category.
  void SetCategory(const EntityDefinition& entity, const CategoryDefinition& category);
  ResourceDefinition& CreateResource(std::string name, std::string asset, std::string localizationTag,
                                     int32_t sortIndex);

  // Returns a component of the entity. Throws std::logic_error when it is missing. Searches from the entity on, since
  // components are made after their entity.
  template <class T>
  T& GetComponent(const EntityDefinition& entity) const {
    for (auto i = size_t(entity.id - definitions.front()->id); i < definitions.size(); ++i)
      if (auto* fitting = dynamic_cast<T*>(definitions[i].get()); fitting && fitting->entityDefinitionId == entity.id)
        return *fitting;
    throw std::logic_error(entity.name + " has no " + std::string(NameOf<T>()));
  }
  // Returns the first definition with this name and class, or nullptr.
  template <class T>
  T* FindDefinition(std::string_view name) const {
    for (const auto& definition : definitions)
      if (definition->name == name)
        if (auto* fitting = dynamic_cast<T*>(definition.get())) return fitting;
    return nullptr;
  }

  // Returns the charge for a price. Offers with the same price share one charge.
  ChargeDefinition& GetOrCreate(ResourceDefinition& currency, int64_t amount);
  // Makes an offer of a single `offered`. Without a currency it is free, or sold by the store for real money.
  OfferDefinition& CreateOffer(ResourceDefinition* currency, double cost, std::string name, DefinitionBase& offered,
                               const DefinitionBase& owner, const CategoryDefinition& category, int32_t sortIndex);
  SpecialOfferDefinition& CreateSpecialOffer(std::string name, DefinitionBase& offered, const DefinitionBase& owner,
                                             const CategoryDefinition& category, int32_t sortIndex);
  // Makes a free offer of the shop that gives these rewards. `offered` only provides its title.
  OfferDefinition& CreateRewardOffer(std::string name, DefinitionBase& offered, const CategoryDefinition& category,
                                     int32_t sortIndex, const std::vector<ConfiguredReward>& rewards);
  RewardDefinition& AddReward(OfferDefinition& offer, const ConfiguredReward& configured);

  // Returns the booster with this factor, duration (seconds), category and resources. Makes it when it is missing.
  EntityDefinition& GetOrCreateBooster(int32_t boostFactor, int32_t boostDuration, const CategoryDefinition& category,
                                       const ResourceList& boostedResources);
  // Returns the only building booster. The first call makes it; later calls ignore their arguments.
  SuperBuildingBoosterDefinition& CreateBuildingBooster(float constructionTimeBonus,
                                                        int32_t softCurrencyProductionBonus, float duration);
  // Returns the category of boosters that are won or bought.
  const CategoryDefinition& DoublerCategory() const;

  // Returns the definition for a reward kind of the sheets: 1 soft currency, 2 hard currency, 3 a booster, 4 skipped
  // adverts, 5 the building booster. Returns nullptr for other kinds.
  DefinitionBase* GetRewardedDefinition(int64_t rewardType, const RewardParameters& parameters,
                                        bool enableBuildingBoost = true);
  // Sets the pictures of rewards, by their size compared with the other rewards of these offers. An offer with a single
  // reward gets the reward's picture.
  void SetOfferDefinitions(const std::vector<OfferDefinition*>& offers);

  std::vector<std::unique_ptr<DefinitionBase>> definitions;

  // Definitions that later steps need
  ResourceDefinition* softCurrency = nullptr;
  ResourceDefinition* hardCurrency = nullptr;
  ResourceDefinition* skipAds = nullptr;
  ResourceDefinition* tropicalIslandCurrency = nullptr;
  ShopDefinition* shop = nullptr;

 private:
  template <class Offer>
  Offer& CreateOfferOf(ResourceDefinition* currency, double cost, std::string name, DefinitionBase& offered,
                       const DefinitionBase& owner, const CategoryDefinition& category, int32_t sortIndex);
  RewardDefinition& GetReward(int64_t id) const;

  struct Booster {
    EntityDefinition* entity;
    int32_t boostFactor;
    int32_t boostDuration;
    int64_t categoryId;
    ResourceList boostedResources;  // sorted
  };

  int64_t& idCounter;                                                // the last id that was used
  std::map<std::pair<int64_t, int64_t>, ChargeDefinition*> charges;  // by currency and amount
  std::vector<Booster> boosters;
  SuperBuildingBoosterDefinition* buildingBooster = nullptr;
  mutable const CategoryDefinition* doublerCategory = nullptr;
};
