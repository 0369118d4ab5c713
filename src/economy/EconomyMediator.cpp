#include "economy/EconomyMediator.h"

#include "configuration/catalogue/CatalogueContexts.h"
#include "shop/OfferContextFactory.h"

namespace {

constexpr std::string_view PopupUseResourceName = "PopupUseResourceMV";
constexpr std::string_view PopupNonUseResourceNonOfferName = "PopupUseResourceNonOfferMV";
constexpr std::string_view PopupPurchaseBoosterName = "PopupShopPurchaseBoosterMV";
constexpr std::string_view PopupPurchaseBreakthroughName = "PopupShopPurchaseBreakthroughMV";

// Passes the first answer on, and no other.
ConfirmationCallback Once(const ConfirmationCallback& callback) {
  return [waiting = std::make_shared<ConfirmationCallback>(callback)](bool confirmed) {
    if (const auto answered = std::exchange(*waiting, nullptr)) answered(confirmed);
  };
}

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

void EconomyMediator::AskForOffer(const std::shared_ptr<OfferItem>& offer, const ConfirmationCallback& callback) {
  const ConfirmationCallback answer = Once(callback);
  const auto prompt = std::make_shared<OfferItemMenuContext>(offer);
  prompt->SelectOffer = [answer] { answer(true); };
  prompt->SelectClose = [answer] { answer(false); };
  OfferContextFactory::CreateSpecificContexts(*prompt->Definition.Get());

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
  request.ClosedCallback = [answer](const std::any&) { answer(false); };
  createPopup->Dispatch(request);
}
