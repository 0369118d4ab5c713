#pragma once
#include "architecture/items/ItemContexts.h"
#include "base/Random.h"
#include "configuration/IContractConfigurations.h"
#include "configuration/catalogue/CatalogueContexts.h"
#include "economy/IResourceProxy.h"
#include "goals/GoalRewards.h"
#include "goals/contracts/IShortTermContractsProxy.h"
#include "goals/contracts/ShortTermContractSignals.h"
#include "gui/hud/HudSignals.h"
#include "playfield/ILocationMediator.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/camera/ICameraController.h"
#include "playfield/cargo/CargoAssets.h"
#include "runtime/IUpdateController.h"
#include "runtime/PopupSignals.h"

// The popup that offers a contract, and shows its demand while it runs.
struct ShortTermContractContext final : BindingContext {
  Property<int32_t> RequiredAmount{this, "RequiredAmount"};
  Property<CargoType> cargoType{this, "CargoType"};
  Property<SegmentType> segmentType{this, "SegmentType"};
  Property<std::string> CargoLocaTag{this, "CargoLocaTag"};
  Property<std::string> TransportLocaTag{this, "TransportLocaTag"};
  Property<std::string> LocationLocaTag{this, "LocationLocaTag"};  // where the cargo is; empty if that is here
  Property<std::string> CargoSprite{this, "CargoSprite"};
  Property<Color> CargoSpriteColor{this, "CargoSpriteColor"};
  Property<std::string> CargoLogoSprite{this, "CargoLogoSprite"};
  Property<bool> QuestDeclineIsAllowed{this, "QuestDeclineIsAllowed"};
  Property<bool> IsQuestRunning{this, "IsQuestRunning"};
  Action Accept{this, "Accept"};
  Action Decline{this, "Decline"};
  Action Continue{this, "Continue"};
};

// One of the rewards that the player can choose from.
struct ShortTermContractRewardMenuItemContext final : BindingContext {
  Property<std::shared_ptr<BoosterDefinitionContext>> Definition{this, "Definition"};  // boosters only
  Property<int64_t> RewardAmount{this, "RewardAmount"};                                // for money: seconds of income
  Property<std::string> RewardLocaTag{this, "RewardLocaTag"};
  Property<std::string> RewardAssetName{this, "RewardAssetName"};
  Property<bool> RewardIsBooster{this, "RewardIsBooster"};
  Property<bool> RewardIsSC{this, "RewardIsSC"};
  Property<int64_t> RewardMoney{this, "RewardMoney"};  // for money: what that income is worth now
  Property<bool> IsSingleItem{this, "IsSingleItem"};
  Action ExecuteOnAcceptClicked{this, "ExecuteOnAcceptClicked"};
  Connection income;  // keeps RewardMoney up to date while the popup is open
};

struct ShortTermContractRewardContext final : BindingContext {
  Property<int32_t> RequiredAmount{this, "RequiredAmount"};
  Property<std::string> cargoType{this, "CargoType"};
  Property<std::string> segmentType{this, "SegmentType"};
  List<std::shared_ptr<ShortTermContractRewardMenuItemContext>> RewardItemCollection{this, "RewardItemCollection"};
};

// Shows the current contract, and lets the player choose its reward.
class ShortTermContractsMediator {
 public:
  void PostConstruct();

 private:
  static constexpr size_t RewardAmount = 3;

  void OpenPrompt();
  void AskForAcceptance();
  bool HandlesCargo(const ISegment& segment) const;
  const ISegmentViewMediator* FindCargoHere() const;
  std::string TagOfLocationWithCargo() const;
  void LeadToCargo();
  void OfferRewards();
  std::vector<OfferDefinition*> DrawRewards(const QuestItem& contract) const;
  std::shared_ptr<ShortTermContractRewardMenuItemContext> MakeEntry(OfferDefinition& offer);
  void Open(ContextPointer context, const char* name);

  Inject<IShortTermContractsProxy> contracts;
  Inject<IShortTermContractConfiguration> configuration;
  Inject<IResourceProxy> resources;
  Inject<GoalRewards> rewards;
  Inject<ILocationMediator> locations;
  Inject<IPlayfieldQuery> query;
  Inject<ICameraController> camera;
  Inject<CargoAssetsConfigurationCollection> cargoLooks;
  Inject<OpenShortTermContractPromptSignal> openPrompt;
  Inject<ShortTermContractWaitsForCollectRewardSignal> waitsForCollectReward;
  Inject<AcceptShortTermContractSignal> accept;
  Inject<DeclineShortTermContractSignal> decline;
  Inject<CollectShortTermContractRewardSignal> collect;
  Inject<CreatePopupSignal> createPopup;
  Inject<OpenWorldMapMenuSignal> openMap;
  Inject<IUpdateController> updates;

  Connections connections;
};

struct WeightedOffer {
  OfferDefinition* offer = nullptr;
  float weight = 1;
};
// Draws up to `amount` offers that share no reward. Offers with more weight are drawn more often, even more so after a
// heavy one was drawn.
std::vector<OfferDefinition*> DrawByWeight(const std::vector<WeightedOffer>& offers, size_t amount, Random& random);
