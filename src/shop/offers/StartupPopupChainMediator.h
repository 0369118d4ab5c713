#pragma once
#include <any>
#include <deque>
#include <optional>

#include "configuration/IOfferConfigurations.h"
#include "configuration/ISubscriptionConfiguration.h"
#include "economy/EconomySignals.h"
#include "economy/IdleCashSignals.h"
#include "engine/Input.h"
#include "goals/challenge/ContractChallengeSignals.h"
#include "goals/challenge/IContractChallengeProxy.h"
#include "gui/IGuiWindowQuery.h"
#include "gui/worldmap/WorldMapMenuProxy.h"
#include "playfield/ISpecialEventProxy.h"
#include "playfield/SpecialEventSignals.h"
#include "profile/IProfileController.h"
#include "runtime/AppRatingSignals.h"
#include "runtime/IInAppStoreAdapter.h"
#include "runtime/ISubscriptionsController.h"
#include "runtime/IUpdateController.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "shop/offers/OneTimeOfferProxy.h"
#include "shop/offers/OneTimeOfferSignals.h"
#include "shop/subscriptions/SubscriptionSignals.h"

// Shows the windows that greet a returning player, and offers that become due during play. Each window opens when the
// one before has closed, and never hides something that the player has just bought.
class StartupPopupChainMediator {
 public:
  void PostConstruct();

 private:
  // When several windows wait, Job::order decides which one opens first, not the order of these names.
  enum class PopupType {
    IdleCash,
    EventNotification,
    LocationNews,
    Subscription,
    OneTimeOffer,
    ContractChallengeTeaser,
    ContractChallengeReward,
    Rating
  };
  struct Job {
    PopupType type;
    int64_t order;
    std::string offer;  // payment identifier, empty for other windows
  };

  static constexpr int longestRest = 300;  // updates

  void Greet(IdleTimeSource source, bool isIdleCashBlocked);
  void Add(Job job);
  bool IsEventNews() const;
  static bool IsOffer(const Job& job) { return job.type == PopupType::OneTimeOffer; }
  static bool IsAdvert(const Job& job) { return IsOffer(job) || job.type == PopupType::Subscription; }
  void AddOffer(std::string_view id);
  int64_t OrderOf(const SpecialOfferDefinition& offer) const;
  static int RestBefore(const Job& job);
  bool HasWindow() const { return windows->HasPopup() || windows->HasOpenedScreen(); }
  void Update();
  bool Show(const Job& job);
  void Release(PopupType type);
  void HoldAdvertsBack(int64_t ticks);

  void AddOffers();
  bool BookAutomaticOpening(const SpecialOfferDefinition& offer);
  bool CanShowSubscription() const;
  bool BookSubscription();

  Inject<ISpecialOfferConfiguration> offerConfiguration;
  Inject<ISubscriptionConfiguration> subscriptionConfiguration;
  Inject<ISubscriptionsController> subscriptions;
  Inject<OneTimeOfferProxy> bundles;
  Inject<ISpecialEventProxy> events;
  Inject<IContractChallengeProxy> challenge;
  Inject<WorldMapMenuProxy> map;
  Inject<IInAppStoreAdapter> store;
  Inject<IGuiWindowQuery> windows;
  Inject<Input> input;
  Inject<ITutorialManager> tutorial;
  Inject<IProfileModel> profile;
  Inject<IProfileController> progress;
  Inject<IClock> clock;
  Inject<IUpdateController> updates;

  Inject<ExecuteStartupPopupChainSignal> playerIsBack;
  Inject<AddSubscriptionToStartupPopupChainSignal> addSubscription;
  Inject<AddOneTimeOfferToStartupPopupChainSignal> addOffer;
  Inject<AddContractChallengeTeaserPopupChainSignal> addTeaser;
  Inject<AddContractChallengeRewardPopupChainSignal> addReward;
  Inject<AddRatingToStartupPopupChainSignal> addRating;

  Inject<OpenIdleCashSignal> openIdleCash;
  Inject<OpenSubscriptionMenuSignal> openSubscription;
  Inject<OpenOneTimeOfferSignal> openOffer;
  Inject<OpenSpecialEventMainScreenTutorialSignal> openAnnouncement;
  Inject<OpenLocationNewsSignal> openLocationNews;
  Inject<OpenContractChallengeTeaserSignal> openTeaser;
  Inject<OpenContractChallengeMenuSignal> openReward;
  Inject<CreatePopupSignal> createPopup;

  Inject<IdleGainsProcessedSignal> idleGainsPaid;
  Inject<IEconomySignals> economy;
  Inject<IdleCashClosedSignal> idleCashClosed;
  Inject<CloseUIScreenSignal> screenClosed;
  Inject<OneTimeOfferClosedSignal> offerClosed;
  Inject<ContractChallengeTeaserClosedSignal> teaserClosed;
  Inject<ContractChallengeRewardCollectedSignal> rewardCollected;

  std::deque<Job> jobs;
  std::optional<PopupType> current;
  int64_t nextAdvert = 0;         // ticks
  int quietSteps = 0;             // updates to wait, while coins fly into the purse or a bought vehicle arrives
  int restedSteps = longestRest;  // updates without a window since the last touch on the playfield
  Connections connections;
};
