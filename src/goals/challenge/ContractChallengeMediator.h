#pragma once
#include "goals/challenge/ContractChallengeContexts.h"
#include "goals/challenge/ContractChallengeSignals.h"
#include "goals/challenge/IContractChallengeProxy.h"
#include "gui/hud/HudSignals.h"
#include "profile/IProfileController.h"
#include "profile/ProfileSignals.h"
#include "runtime/IUpdateController.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"

// Shows the challenge's table of ranks, with the prize at its end, and the popup that announces the challenge.
class ContractChallengeMediator {
 public:
  void PostConstruct();

 private:
  void OpenTeaser();
  void OpenMenu(ContractChallengeMenuType menuType);
  std::shared_ptr<ContractChallengeMenuContext> MakeContext();
  void ShowName();
  void ToggleRewards(ContractChallengeScoreEntryContext& clicked);
  void Close();
  void Leave();

  Inject<IContractChallengeProxy> challenge;
  Inject<IUpdateController> updates;
  Inject<OpenContractChallengeMenuSignal> openMenu;
  Inject<OpenContractChallengeTeaserSignal> openTeaser;
  Inject<IProfileController> profile;
  Inject<OpenChangeNameSignal> openChangeName;
  Inject<NameChangedSignal> nameChanged;
  Inject<CreatePopupSignal> createPopup;
  Inject<OpenUiScreenSignal> openScreen;
  Inject<CloseUIScreenSignal> closeScreen;
  Inject<AllUiScreensClosedSignal> allClosed;
  Inject<OpenShopSignal> openShop;

  std::shared_ptr<ContractChallengeMenuContext> menu;  // null until the menu is first opened
  bool isMenuOpen = false;
  std::shared_ptr<ContractChallengeTeaserContext> teaser;  // null unless the popup is open or queued
  Connection menuClock;
  Connection teaserClock;
  Connections connections;
};
