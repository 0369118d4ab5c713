/*
 * Sells bundles in popups, and decides when to suggest one unasked. OneTimeOfferMediator builds a
 * popup's context from the offer and the store's listing, and keeps its countdown current until
 * the popup closes. The delivered purchase comes back through a separate signal, which leads to a
 * mark in the profile and a popup of thanks. OneTimeOfferTriggerMediator first notes which generic
 * bundles have their requirements met, then reports those that come to meet them later. Both rely
 * on OneTimeOfferProxy for availability.
 */
#include "shop/offers/OneTimeOfferMediator.h"

#include <fmt/format.h>

#include <limits>

#include "architecture/items/OfferHelper.h"
#include "base/Numbers.h"
#include "configuration/catalogue/OfferContextFactory.h"
#include "engine/Formats.h"
#include "shop/Marks.h"

namespace {

constexpr std::string_view bundlePrefix = "tollbrook.special.bundle";
constexpr std::string_view eventVisitedMark = "special.event.quest.tropical.enter.location";
constexpr const char* thanksPopup = "PopupStarterPackPurchasedMV";
constexpr int32_t bundleOrder = 200;
constexpr TimeStyle largestUnit{.units = 1};  // "2h"

// Open and ConfirmPurchase both name the popup through this, so the one that was opened is the one
// that gets closed. An asset "Starter" gives "PopupStarterMV".
std::string PopupNameOf(const OfferDefinition& offer) { return "Popup" + offer.offeredDefinition->asset + "MV"; }

}  // namespace

void OneTimeOfferMediator::PostConstruct() {
  connections += open->Add([this](std::string_view id) { Open(id); });
  connections += granted->Add([this](const std::shared_ptr<OfferItem>& offer) { ConfirmPurchase(offer); });
  // Labels are finished strings, so a change of texts has to write them again. The cast holds
  // because MakeReward creates these contexts from a RewardDefinition.
  connections += texts->Changed.Add([this] {
    for (const auto& reward : shownRewards) reward->Label = LabelOf(static_cast<RewardDefinition&>(*reward->model));
  });
}

// ---- For sale

void OneTimeOfferMediator::Open(std::string_view id) {
  SpecialOfferDefinition* bundle = bundles->GetOneTimeOffer(id);
  const StoreProduct* product = listings->Find(id);
  if (store->State() != InAppStoreAdapterState::Initialized || !product || !bundle) return;
  if (!bundles->IsOfferAvailable(id)) return;
  const std::shared_ptr<OfferItem> offer = offers->CreateSingle(bundle);
  offer->localizedPrice = product->localizedPriceText;
  const auto context = MakeContext(offer, *product);
  context->OfferItem->SelectOffer = [this, bundle] {
    // Asked again at the tap, because the bundle's time may have run out while the popup was open.
    if (!bundles->IsOfferAvailable(bundle->paymentIdentifier)) return;
    bundles->SetActivated(bundle->paymentIdentifier);  // the bundle stays in the catalogue until it is delivered
    buy->Dispatch(*bundle);
  };
  context->IsTestStore = listings->IsTestStore();
  // Sets the time at once, so that the popup doesn't wait for the timer's first call.
  ShowTime(*context, bundle->paymentIdentifier);
  const auto timer = std::make_shared<Connection>(
      updates->Register([this, context, bundle](float) { ShowTime(*context, bundle->paymentIdentifier); }, 1));
  PopupContextParameters popup(context, PopupNameOf(*bundle), bundleOrder);
  // The timer's callback holds the context, so the connection is replaced by an empty one when the
  // popup closes. It is shared because this callback must reach it after Open has returned.
  popup.ClosedCallback = [timer](const std::any&) { *timer = {}; };
  createPopup->Dispatch(popup);
}

void OneTimeOfferMediator::ShowTime(OneTimeOfferContext& context, const std::string& id) const {
  const int64_t left = bundles->GetRemainingDuration(id);
  // The largest int64_t stands for a bundle without an end and is shown as 0 seconds. For the
  // others whole seconds count: with 0.4 seconds left, RemainingDuration is 0 and IsAvailable is
  // already false.
  const bool isLimited = left < std::numeric_limits<int64_t>::max();
  context.RemainingDuration = isLimited ? double(left / IClock::ticksPerSecond) : 0;
  context.IsAvailable = !isLimited || context.RemainingDuration > 0;
}

// ---- Bought

// Thanks the player even when the bundle's popup isn't open: the store may deliver it in a later run.
void OneTimeOfferMediator::ConfirmPurchase(const std::shared_ptr<OfferItem>& offer) {
  const OfferDefinition& bundle = *offer->Definition();
  const StoreProduct* product = listings->Find(bundle.paymentIdentifier);
  // The signal also brings purchases that are not bundles; the prefix of the identifier tells them
  // apart.
  if (!bundle.paymentIdentifier.starts_with(bundlePrefix) || !product) return;
  // OneTimeOfferProxy::IsOfferAvailable looks for this mark, which is what keeps a bundle that can
  // only be bought once from being sold again.
  SetMark(*profile->Profile(), bundle.paymentIdentifier, clock->Ticks());
  closePopup->Dispatch(PopupNameOf(bundle));
  createPopup->Dispatch(PopupContextParameters(MakeContext(offer, *product), thanksPopup, bundleOrder));
}

// ---- What it shows

std::shared_ptr<OneTimeOfferContext> OneTimeOfferMediator::MakeContext(const std::shared_ptr<OfferItem>& offer,
                                                                       const StoreProduct& product) {
  const auto context = std::make_shared<OneTimeOfferContext>();
  const auto item = std::make_shared<OfferItemContext>(offer);
  OfferContextFactory::CreateSpecificContexts(*item->Definition.Get());
  context->OfferItem = item;
  // Only the rewards of the newest context are relabelled when texts change, so those of the
  // previous one are let go.
  shownRewards.clear();
  const auto& rewards = offer->Definition()->ExecutedRewards();
  std::vector<std::shared_ptr<ExtendedRewardDefinitionContext>> others;
  // The first reward is the main one and the rest stand beside it. With no rewards the loop
  // doesn't run, so front() isn't called on an empty list.
  for (RewardDefinition* reward : rewards)
    if (reward == rewards.front())
      context->MainRewardDefinition = MakeReward(*reward);
    else
      others.push_back(MakeReward(*reward));
  context->SideRewardDefinitions = std::move(others);
  const int32_t factor = bundles->GetValueFactor(product.id);
  context->ValueFactor = factor;
  if (product.isoCurrencyCode.empty())
    analytics->ReceiveEvent("InApp_IsoCurrencyCode_IsNull", "Localized Price", ToText(product.localizedPrice));
  // The answer has to come before Dispatch returns, since the callback refers to the local
  // variable context.
  modifyPrice->Dispatch(product.isoCurrencyCode, product.localizedPrice, float(factor),
                        [&context](const std::string& text) { context->OldPrice = text; });
  return context;
}

std::shared_ptr<ExtendedRewardDefinitionContext> OneTimeOfferMediator::MakeReward(RewardDefinition& reward) {
  const auto context = std::make_shared<ExtendedRewardDefinitionContext>(reward);
  context->Label = LabelOf(reward);
  shownRewards.push_back(context);
  return context;
}

// Tries the special kinds of gain first: more idle time, then resources, then boosters. What
// remains gets its plain name, with the amount in front when it is more than one.
std::string OneTimeOfferMediator::LabelOf(const RewardDefinition& reward) const {
  if (!reward.gainDefinition) return {};
  if (const auto* extension = dynamic_cast<const IdleTimeExtendDefinition*>(reward.gainDefinition))
    return FillPlaces(texts->GetText("Subscription_Benefit_IdleTime"),
                      {FormatDuration(float(extension->extendDuration / IClock::ticksPerSecond), largestUnit, *texts)});
  const int64_t amount = reward.GetTotalAmount();
  std::string name = texts->GetText(reward.gainDefinition->localizationTag);
  if (dynamic_cast<const ResourceDefinition*>(reward.gainDefinition))
    return FillPlaces(texts->GetText("Format_Amount"), {prices->Format(amount), name});
  const auto* entity = dynamic_cast<const EntityDefinition*>(reward.gainDefinition);
  if (const auto* booster = entity ? entity->GetEntityComponent<BoosterComponentDefinition>() : nullptr) {
    const auto* timer = entity->GetEntityComponent<TimerComponentDefinition>();
    // Rounds halves to the even number, so a factor of 2.5 reads "2x" and 3.5 reads "4x".
    name = fmt::format("{}x {} {}", RoundHalfEven<int32_t>(booster->boostFactor), name,
                       timer ? FormatDuration(float(timer->duration), largestUnit, *texts) : "");
  }
  // For a booster the name already holds factor and duration, so three of them read like "3 × 2x
  // Name 4h".
  return amount > 1 ? fmt::format("{} × {}", amount, name) : name;
}

// ---- When it becomes due

void OneTimeOfferTriggerMediator::PostConstruct() {
  // A change of segments only sets the baseline; the three signals below compare against it. Until
  // the first Note the map is empty and Check finds nothing.
  connections += segmentsChanged->Add([this] { Note(); });
  connections += lanePurchased->Add([this](int, const OfferItem&) { Check(); });
  connections += trainCountChanged->Add([this](int, int, int) { Check(); });
  connections += tutorialStateChanged->Add([this](TutorialState) { Check(); });
  connections += visitedFirstTime->Add([this](LocationType type) {
    // Must arrive before the location switch of the same visit, which uses up the flag.
    if (type == LocationType::Event) isFirstVisit = true;
  });
  connections += locationSwitched->Add([this](LocationType type, int) {
    if (type == LocationType::Event) OfferEventBundles();
  });
}

void OneTimeOfferTriggerMediator::Note() {
  for (const SpecialOfferDefinition* offer : bundles->GetGenericOneTimeOffers())
    fulfilled[offer->paymentIdentifier] = bundles->FulfillsOfferRequirements(offer->paymentIdentifier);
}

// Reports a bundle when its requirements turn from unmet to met. One that needs 5 lanes is noted
// as unmet at 4, becomes due with the fifth, and is skipped at the sixth.
void OneTimeOfferTriggerMediator::Check() {
  std::vector<std::string> due;
  for (auto& [id, isFulfilled] : fulfilled) {
    // A bundle that meets its requirements but isn't available stays unmet in the map, so it can
    // still become due later.
    if (isFulfilled || !bundles->FulfillsOfferRequirements(id) || !bundles->IsOfferAvailable(id)) continue;
    isFulfilled = true;
    due.push_back(id);
  }
  // Sent after the loop, since a listener that leads back to Note could change the map during the
  // iteration. The flags are already set, so a nested Check doesn't report the same bundle twice.
  for (const std::string& id : due) {
    bundles->SetActivated(id);
    addToChain->Dispatch(id);
  }
}

// Happens once for each player: when the player comes back to the event's location after the first visit.
void OneTimeOfferTriggerMediator::OfferEventBundles() {
  // Reads and clears the flag in one step, before any return, so that the next switch to the event
  // counts as a return.
  const bool wasFirstVisit = std::exchange(isFirstVisit, false);
  const auto running = events->GetRunningEvents();
  if (wasFirstVisit || running.empty() || !running.front()->visited) return;
  PlayerProfile& player = *profile->Profile();
  // Compares without regard to letter case, unlike FindMark, so a mark spelled with other capitals
  // also counts.
  for (const MetricState& mark : player.metricStates)
    if (EqualsIgnoringCase(mark.Name, eventVisitedMark)) return;
  SetMark(player, eventVisitedMark, clock->Ticks());
  for (const SpecialOfferDefinition* offer : bundles->GetOneTimeOffersForEvent(*running.front()->Definition()))
    addToChain->Dispatch(offer->paymentIdentifier);
}
