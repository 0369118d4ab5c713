/*
 * Waits for the signal that asks for the name popup, fills a fresh context, and stores the edited
 * name when the button is clicked.
 */
#include "account/name/ChangeNameMediator.h"

void ChangeNameMediator::PostConstruct() {
  connection = asked->Add([this] { Open(); });
}

void ChangeNameMediator::Open() {
  sounds->PlayCloseMenu();
  const auto context = std::make_shared<ChangeNameContext>();
  const std::string name = profile->PlayerName();
  context->IsDefaultPlayerName = profile->IsDefaultPlayerName();
  context->PlayerName = context->IsDefaultPlayerName ? localization->GetText(name) : name;
  // The action lives inside the context, so it refers to it by reference; a shared pointer here
  // would keep the context alive forever.
  context->ExecuteOnNameChangeSavedButtonClicked = [this, &edited = *context] { Save(edited.PlayerName); };
  createPopup->Dispatch(PopupContextParameters(context, ChangeNamePopupName, PopupSortIndex, true));
}

void ChangeNameMediator::Save(const std::string& name) {
  sounds->PlayButtonClick();
  profile->SetPlayerName(name);
  nameChanged->Dispatch();
}
