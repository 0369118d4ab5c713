#pragma once
#include <deque>

#include "configuration/IOfferConfigurations.h"
#include "configuration/ISubscriptionConfiguration.h"
#include "economy/EconomySignals.h"
#include "economy/IdleCashSignals.h"
#include "goals/challenge/ContractChallengeSignals.h"
#include "goals/challenge/IContractChallengeProxy.h"
#include "gui/IGuiWindowQuery.h"
#include "playfield/ISpecialEventProxy.h"
#include "playfield/SpecialEventSignals.h"
#include "profile/IProfileController.h"
#include "runtime/IInAppStoreAdapter.h"
#include "runtime/ISubscriptionsController.h"
#include "runtime/IUpdateController.h"
#include "runtime/ScreenSignals.h"
#include "runtime/reachability/IInternetReachabilityProbe.h"
#include "shop/offers/OneTimeOfferProxy.h"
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
    Subscription,
    OneTimeOffer,
    ContractChallengeTeaser,
    ContractChallengeReward
  };
  struct Job {
    PopupType type;
    int64_t order;
    std::string offer;  // payment identifier of the bundle; empty unless `type` is OneTimeOffer
  };

  void Greet(IdleTimeSource source, bool isIdleCashBlocked);
  void Add(Job job);
  bool IsEventNews() const;
  static bool IsOffer(const Job& job) { return job.type == PopupType::OneTimeOffer; }
  void AddOffer(std::string_view id);
  int64_t OrderOf(const SpecialOfferDefinition& offer) const;
  void Update();
  void Show(const Job& job);

  void AddOffers();
  bool CanOpenByItself(const SpecialOfferDefinition& offer) const;
  void BookAutomaticOpening(const std::string& id);
  bool CanShowSubscription() const;
  bool BookSubscription();

  Inject<ISpecialOfferConfiguration> offerConfiguration;
  Inject<ISubscriptionConfiguration> subscriptionConfiguration;
  Inject<ISubscriptionsController> subscriptions;
  Inject<OneTimeOfferProxy> bundles;
  Inject<ISpecialEventProxy> events;
  Inject<IContractChallengeProxy> challenge;
  Inject<IInAppStoreAdapter> store;
  Inject<IInternetReachabilityProbe> reachability;
  Inject<IGuiWindowQuery> windows;
  Inject<IProfileModel> profile;
  Inject<IProfileController> progress;
  Inject<IClock> clock;
  Inject<IUpdateController> updates;

  Inject<ExecuteStartupPopupChainSignal> playerIsBack;
  Inject<AddSubscriptionToStartupPopupChainSignal> addSubscription;
  Inject<AddOneTimeOfferToStartupPopupChainSignal> addOffer;
  Inject<AddContractChallengeTeaserPopupChainSignal> addTeaser;
  Inject<AddContractChallengeRewardPopupChainSignal> addReward;

  Inject<OpenIdleCashSignal> openIdleCash;
  Inject<OpenSubscriptionMenuSignal> openSubscription;
  Inject<OpenOneTimeOfferSignal> openOffer;
  Inject<OpenSpecialEventMainScreenTutorialSignal> openAnnouncement;
  Inject<OpenContractChallengeTeaserSignal> openTeaser;
  Inject<OpenContractChallengeMenuSignal> openReward;

  Inject<IdleGainsProcessedSignal> idleGainsPaid;
  Inject<IEconomySignals> economy;

  std::deque<Job> jobs;
  int quietSteps = 0;  // updates to wait, while coins fly into the purse or a bought vehicle arrives
  Connections connections;
};
