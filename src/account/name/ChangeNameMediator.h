#pragma once
#include "configuration/ILocalizationController.h"
#include "engine/BindingContext.h"
#include "profile/IProfileController.h"
#include "profile/ProfileSignals.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "runtime/sound/ISound.h"

struct ChangeNameContext final : BindingContext {
  Property<std::string> PlayerName{this, "PlayerName"};  // while the player edits it
  Property<bool> IsDefaultPlayerName{this, "IsDefaultPlayerName"};
  Action ExecuteOnNameChangeSavedButtonClicked{this, "ExecuteOnNameChangeSavedButtonClicked"};
};

// The popup in which the player changes the name. Only its button saves the new name.
class ChangeNameMediator {
 public:
  static constexpr auto ChangeNamePopupName = "PopupChangeNameMV";
  static constexpr int32_t PopupSortIndex = 225;
  void PostConstruct();

 private:
  void Open();
  void Save(const std::string& name);

  Inject<IUISoundPlayer> sounds;
  Inject<IProfileController> profile;
  Inject<ILocalizationController> localization;
  Inject<CreatePopupSignal> createPopup;
  Inject<NameChangedSignal> nameChanged;
  Inject<OpenChangeNameSignal> asked;
  Connection connection;
};
