/*
 * Decides when to ask the player for a rating, and what follows the answer. Once Initialize has
 * subscribed to spending, each expense is tested, and the rating popup is requested if the kind of
 * purchase, the player's history and two waiting times allow it. Rate then leads to the store or
 * to a survey, and SubmitFeedback starts a mail. The time of the last request and the fact of a
 * rating are kept in the player's profile, where the next test finds them.
 */
#include "app/rating/AppRatingConfig.h"

#include "architecture/items/Resources.h"
#include "configuration/IAppRatingConfiguration.h"
#include "configuration/ILocalizationController.h"
#include "economy/EconomySignals.h"
#include "engine/Clock.h"
#include "engine/Settings.h"
#include "profile/IProfileModel.h"
#include "runtime/AppRatingSignals.h"
#include "runtime/IAppController.h"
#include "runtime/PopupSignals.h"

// A declaration is enough, as the type only selects the popup's parameters. It must stay outside
// the unnamed namespace, or it would name a different type.
class PopupRateAppMV;

namespace {

constexpr double waitMinutes = 700;  // unless the sheets say otherwise
constexpr double bestRating = 5;

bool IsMomentOfProgress(PurchaseType purchase) {
  return purchase == PurchaseType::PurchaseTrain || purchase == PurchaseType::TruckLanePurchase ||
         purchase == PurchaseType::TruckSegmentPurchase;
}

class AppRatingController final : public IAppRatingController {
 public:
  void Initialize() override {
    purchases = economy->MoneySpent.Add([this](int64_t, const ResourceDefinition& resource, PurchaseType purchase,
                                               std::string_view) { OnMoneySpent(resource, purchase); });
  }

  void Rate(int32_t stars) override {
    // Set for any number of stars, so a poor rating ends the requests too.
    profile->Profile()->appRatingState.HasBeenRated = true;
    // The configured value is the lowest rating that passes: with 4, four stars open the store and
    // three open the survey. Without a configured value only five stars pass.
    const bool isPassable = configuration->GetValue(AppRatingTypes::PassableRating, bestRating) <= stars;
    if (isPassable)
      application->OpenStorePage();
    else
      OpenSurveyPage();
    signals->RatingSubmitted.Dispatch(isPassable);
  }

  void SubmitFeedback(AppRatingFeedbackType type) override {
    application->MailTo(settings->supportAddress, "Customer feedback (" + std::string(ToName(type)) + ")", "");
    signals->FeedbackSubmitted.Dispatch(type);
  }

 private:
  void OnMoneySpent(const ResourceDefinition& resource, PurchaseType purchase) {
    // Without a store page a good rating would have nowhere to go, so nobody is asked.
    if (settings->storePage.empty() || resource.name != "Currency.Soft" || !IsMomentOfProgress(purchase)) return;
    PlayerProfile& player = *profile->Profile();
    AppRatingState& state = player.appRatingState;
    // Both waits must be over, one since the profile was created and one since the last request.
    // With 700 minutes for each, a player who was asked at minute 800 can be asked again from
    // minute 1500.
    if (state.HasBeenRated || !HasPassed(AppRatingTypes::ShowAfterTimeInGameMinutes, player.creationTimestamp) ||
        !HasPassed(AppRatingTypes::CoolDownMinutes, state.LastRequestTime))
      return;
    // Stored before the popup is requested, so the wait starts anew even if the player never
    // answers.
    state.LastRequestTime = DateTimeOffset::FromUtcTicks(clock->Ticks());
    createPopup->Dispatch(PopupParameters<PopupRateAppMV>({}, 1));
  }

  bool HasPassed(AppRatingTypes minutes, const DateTimeOffset& since) const {
    const double passed = double(clock->Ticks() - since.UtcTicks()) / (60.0 * IClock::ticksPerSecond);
    return passed >= configuration->GetValue(minutes, waitMinutes);
  }

  void OpenSurveyPage() {
    // Players with German texts get the general survey when no German page is set.
    const bool german = localization->GetLanguage() == Language::German && !settings->surveyPageGerman.empty();
    application->OpenUrl(german ? settings->surveyPageGerman : settings->surveyPage);
  }

  Inject<IAppRatingSignals> signals;
  Inject<IAppController> application;
  Inject<IEconomySignals> economy;
  Inject<IProfileModel> profile;
  Inject<IAppRatingConfiguration> configuration;
  Inject<CreatePopupSignal> createPopup;
  Inject<ILocalizationController> localization;
  Inject<Settings> settings;
  Inject<IClock> clock;
  Connection purchases;
};

}  // namespace

void AppRatingConfig::Configure(Context& context) {
  context.Bind<IAppRatingSignals>().To<IAppRatingSignals>().AsSingleton();
  context.Bind<IAppRatingController>().To<AppRatingController>().AsSingleton();
}
