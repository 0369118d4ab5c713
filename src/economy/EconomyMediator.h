#pragma once
#include "architecture/items/ItemContexts.h"
#include "economy/EconomySignals.h"
#include "economy/IResourceProxy.h"
#include "playfield/PlayfieldSignals.h"
#include "profile/ProfileSignals.h"
#include "runtime/PopupSignals.h"

// What the prompt for a plain price shows.
struct UseResourcePromptContext final : BindingContext {
  Property<int64_t> ChargedAmount{this, "ChargedAmount"};
  Property<std::shared_ptr<DefinitionBaseContext>> ChargedDefinition{this, "ChargedDefinition"};
  Action Accept{this, "Accept"};
  Action Decline{this, "Decline"};
};

// Asks the player before something valuable is spent. A popup that closes unanswered counts as a no, and so does
// another profile, or a playfield that is cleared: what was asked for has gone.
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
