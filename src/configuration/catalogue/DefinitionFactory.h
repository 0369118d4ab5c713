#pragma once
#include <array>
#include <functional>
#include <map>

#include "configuration/IRowConfiguration.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "engine/Clock.h"

using ResourceList = std::vector<ResourceDefinition*>;

// Durations of the sheets, in ticks
inline constexpr int64_t ticksPerMinute = 60 * IClock::ticksPerSecond;
inline constexpr int64_t ticksPerHour = 60 * ticksPerMinute;
inline constexpr int64_t ticksPerDay = 24 * ticksPerHour;

// What a configured reward may need to know besides its kind.
enum class RewardParamType {
  BoostFactor,
  BoostDuration,
  ConstructionTimeBonus,
  SoftCurrencyProductionBonus,
  ConstructionDuration
};
using RewardParameters = std::function<double(RewardParamType)>;

// As most sheets give them: in three columns, whose meaning depends on the reward.
template <class T>
RewardParameters ParametersOf(const IRowConfiguration<T>& sheet, int row, T param1, T param2, T param3) {
  return [&sheet, row, columns = std::array{param1, param2, param1, param2, param3}](RewardParamType type) {
    constexpr double fallbacks[] = {2, 60, 1, 1, 1};
    return sheet.GetValue(row, columns[size_t(type)], fallbacks[size_t(type)]);
  };
}

// What one row of a reward table grants.
struct ConfiguredReward {
  DefinitionBase* gain = nullptr;
  double amount = 0;
};

// The catalogue while it is being built: numbers its definitions, and makes what several steps need in the same way.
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
  // The category component of an entity
  void SetCategory(const EntityDefinition& entity, const CategoryDefinition& category);
  ResourceDefinition& CreateResource(std::string name, std::string asset, std::string localizationTag,
                                     int32_t sortIndex);

  // A part that the entity has: parts are made after their entity.
  template <class T>
  T& GetComponent(const EntityDefinition& entity) const {
    for (auto i = size_t(entity.id - definitions.front()->id); i < definitions.size(); ++i)
      if (auto* fitting = dynamic_cast<T*>(definitions[i].get()); fitting && fitting->entityDefinitionId == entity.id)
        return *fitting;
    throw std::logic_error(entity.name + " has no " + std::string(NameOf<T>()));
  }
  // The first one with the name, if any.
  template <class T>
  T* FindDefinition(std::string_view name) const {
    for (const auto& definition : definitions)
      if (definition->name == name)
        if (auto* fitting = dynamic_cast<T*>(definition.get())) return fitting;
    return nullptr;
  }

  // Offers of the same price share one charge.
  ChargeDefinition& GetOrCreate(ResourceDefinition& currency, int64_t amount);
  // Offers one of `offered`. Without a currency it is free, or sold by the store.
  OfferDefinition& CreateOffer(ResourceDefinition* currency, double cost, std::string name, DefinitionBase& offered,
                               const DefinitionBase& owner, const CategoryDefinition& category, int32_t sortIndex);
  SpecialOfferDefinition& CreateSpecialOffer(std::string name, DefinitionBase& offered, const DefinitionBase& owner,
                                             const CategoryDefinition& category, int32_t sortIndex);
  // A free offer of the shop which stands for its rewards: `offered` is only what it is called.
  OfferDefinition& CreateRewardOffer(std::string name, DefinitionBase& offered, const CategoryDefinition& category,
                                     int32_t sortIndex, const std::vector<ConfiguredReward>& rewards);
  RewardDefinition& AddReward(OfferDefinition& offer, const ConfiguredReward& configured);

  // Boosters of equal factor, duration (seconds), category and resources are one.
  EntityDefinition& GetOrCreateBooster(int32_t boostFactor, int32_t boostDuration, const CategoryDefinition& category,
                                       const ResourceList& boostedResources);
  // There is only one: the first call decides about its values.
  SuperBuildingBoosterDefinition& CreateBuildingBooster(float constructionTimeBonus,
                                                        int32_t softCurrencyProductionBonus, float duration);
  // To which boosters belong that are won or bought.
  const CategoryDefinition& DoublerCategory() const;

  // What a reward kind of the sheets stands for: 1 soft currency, 2 hard currency, 3 a booster, 4 skipped adverts, 5
  // the building booster. Nothing for another kind.
  DefinitionBase* GetRewardedDefinition(int64_t rewardType, const RewardParameters& parameters,
                                        bool enableBuildingBoost = true);
  // Gives rewards the picture of their size among all of these offers, and offers that of their only reward.
  void SetOfferDefinitions(const std::vector<OfferDefinition*>& offers);

  std::vector<std::unique_ptr<DefinitionBase>> definitions;

  // What later steps build upon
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

  int64_t& idCounter;                                                // the last id given
  std::map<std::pair<int64_t, int64_t>, ChargeDefinition*> charges;  // by currency and amount
  std::vector<Booster> boosters;
  SuperBuildingBoosterDefinition* buildingBooster = nullptr;
  mutable const CategoryDefinition* doublerCategory = nullptr;
};
