#pragma once
#include "architecture/items/ItemContexts.h"
#include "economy/EconomySignals.h"
#include "economy/IResourceProxy.h"
#include "playfield/PlayfieldSignals.h"
#include "profile/ProfileSignals.h"
#include "runtime/PopupSignals.h"

// The content of the prompt for a plain price.
struct UseResourcePromptContext final : BindingContext {
  Property<int64_t> ChargedAmount{this, "ChargedAmount"};
  Property<std::shared_ptr<DefinitionBaseContext>> ChargedDefinition{this, "ChargedDefinition"};
  Action Accept{this, "Accept"};
  Action Decline{this, "Decline"};
};

// Asks the player before something valuable is spent. The answer is no when the popup closes without one, when another
// profile is loaded, and when the playfield is cleared.
class EconomyMediator {
 public:
  void PostConstruct();

 private:
  static constexpr int32_t PopupSortIndex = 205;
  ConfirmationCallback Once(const ConfirmationCallback& callback) const;
  void AskForOffer(const std::shared_ptr<OfferItem>& offer, const ConfirmationCallback& callback);
  void AskForAmount(int64_t amount, ResourceDefinition* charged, const ConfirmationCallback& callback);
  void Open(ContextPointer context, std::string_view popup, const ConfirmationCallback& answer);

  Inject<IResourceProxy> resources;
  Inject<IProfileSignals> profileSignals;
  Inject<ClearSegmentsSignal> segmentsCleared;
  Inject<OpenUseResourcePopupSignal> confirmOffer;
  Inject<OpenUseResourceNonOfferPopupSignal> confirmSpending;
  Inject<CreatePopupSignal> createPopup;
  Connections connections;
};
