/*
 * Turns requests for consent into popups and passes the player's choice back to the sender. Each
 * request first gets a one-time answer from Once, then a prompt whose buttons call that answer,
 * and finally a popup whose closing also calls it. Several events can therefore try to answer the
 * same question, and the first one decides. The two kinds of request differ only in their prompt
 * and in the choice of popup.
 */
#include "economy/EconomyMediator.h"

#include "architecture/items/OfferHelper.h"
#include "configuration/catalogue/CatalogueContexts.h"
#include "configuration/catalogue/OfferContextFactory.h"

namespace {

constexpr std::string_view PopupUseResourceName = "PopupUseResourceMV";
constexpr std::string_view PopupNonUseResourceNonOfferName = "PopupUseResourceNonOfferMV";
constexpr std::string_view PopupPurchaseBoosterName = "PopupShopPurchaseBoosterMV";
constexpr std::string_view PopupPurchaseBreakthroughName = "PopupShopPurchaseBreakthroughMV";

// The shared state behind one open popup. `waiting` is empty as soon as the question is answered.
struct Question {
  ConfirmationCallback waiting;
  Connection profileChanged, segmentsCleared;
  void Answer(bool confirmed) {
    profileChanged.Disconnect();
    segmentsCleared.Disconnect();
    // Empties `waiting` before the call, so an answer that arrives while the callback runs finds
    // nothing to call. After a yes, the no from the closing popup is dropped this way.
    if (const auto answered = std::exchange(waiting, nullptr)) answered(confirmed);
  }
};

}  // namespace

void EconomyMediator::PostConstruct() {
  connections += confirmOffer->Add([this](const std::shared_ptr<OfferItem>& offer, const ConfirmationCallback& answer) {
    AskForOffer(offer, answer);
  });
  connections +=
      confirmSpending->Add([this](int64_t amount, ResourceDefinition* charged, const ConfirmationCallback& answer) {
        AskForAmount(amount, charged, answer);
      });
}

// Returns a callback that passes only its first call on to `callback`.
ConfirmationCallback EconomyMediator::Once(const ConfirmationCallback& callback) const {
  const auto question = std::make_shared<Question>();
  question->waiting = callback;
  // The signals hold this handler, so a shared pointer in it would keep the question alive for as
  // long as it stays connected. Only the returned callback owns the question.
  const auto withdraw = [open = std::weak_ptr<Question>(question)](auto&&...) {
    if (const auto asked = open.lock()) asked->Answer(false);
  };
  question->profileChanged = profileSignals->ProfileChanged.Add(withdraw);
  question->segmentsCleared = segmentsCleared->Add(withdraw);
  return [question](bool confirmed) { question->Answer(confirmed); };
}

void EconomyMediator::AskForOffer(const std::shared_ptr<OfferItem>& offer, const ConfirmationCallback& callback) {
  const ConfirmationCallback answer = Once(callback);
  const auto prompt = std::make_shared<OfferItemMenuContext>(offer);
  // A yes counts as no if the player bought the same machine while this question was open.
  prompt->SelectOffer = [answer, offer, owned = OfferHelper::CountOwned(*offer)] {
    answer(OfferHelper::CountOwned(*offer) == owned);
  };
  prompt->SelectClose = [answer] { answer(false); };
  OfferContextFactory::CreateSpecificContexts(*prompt->Definition.Get());

  // May be null. The cast below then yields null too, and the second test checks the pointer
  // before using it, so the general popup is opened.
  const DefinitionBaseContext* offered = prompt->Definition->OfferedDefinition.Get().get();
  if (dynamic_cast<const BoosterDefinitionContext*>(offered))
    Open(prompt, PopupPurchaseBoosterName, answer);
  else if (offered && offered->model == &resources->Breakthroughs())
    Open(prompt, PopupPurchaseBreakthroughName, answer);
  else
    Open(prompt, PopupUseResourceName, answer);
}

void EconomyMediator::AskForAmount(int64_t amount, ResourceDefinition* charged, const ConfirmationCallback& callback) {
  const ConfirmationCallback answer = Once(callback);
  const auto prompt = std::make_shared<UseResourcePromptContext>();
  prompt->ChargedAmount = amount;
  prompt->ChargedDefinition = DefinitionBaseContext::Of(charged);
  prompt->Accept = [answer] { answer(true); };
  prompt->Decline = [answer] { answer(false); };
  Open(prompt, PopupNonUseResourceNonOfferName, answer);
}

void EconomyMediator::Open(ContextPointer context, std::string_view popup, const ConfirmationCallback& answer) {
  PopupContextParameters request(std::move(context), std::string(popup), PopupSortIndex);
  // Without this, closing the popup without pressing a button would leave the sender waiting.
  request.ClosedCallback = [answer](const std::any&) { answer(false); };
  createPopup->Dispatch(request);
}
