/*
 * Declares a popup whose bound properties show the local and the remote progress as two matching
 * columns. The buttons go through Mark, which sets both selection flags together, so the two
 * copies are never marked at once. The callbacks in the parameter run from Confirm, not from
 * marking.
 */
#pragma once
#include "engine/ITexts.h"
#include "gui/PopupMV.h"
#include "profile/PlayerProfileProgress.h"

// Shows two copies of the progress side by side. The player can only close the popup by marking one and confirming.
class ProfileConflictPopupMV final : public PopupMV {
 public:
  static constexpr int32_t SortingOrder = 105;
  // Both callbacks may be empty; confirming then just completes the popup. At most one of them
  // runs per confirmation.
  struct PopupParameter {
    PlayerProfileProgress LocalPlayerProfileProgress;
    PlayerProfileProgress RemotePlayerProfileProgress;
    std::function<void()> OnLoadLocalPressed;
    std::function<void()> OnLoadRemotePressed;
  };
  void Initialize(const std::any& parameters) override;

  Property<bool> IsLocalSelected{this, "IsLocalSelected"};
  Property<std::string> ProfileLocalHardCurrency{this, "ProfileLocalHardCurrency"};
  Property<std::string> ProfileLocalDate{this, "ProfileLocalDate"};
  Property<std::string> ProfileLocalTrucks{this, "ProfileLocalTrucks"};
  Property<std::string> ProfileLocalTrains{this, "ProfileLocalTrains"};
  Property<std::string> ProfileLocalShips{this, "ProfileLocalShips"};
  Property<std::string> ProfileLocalForklifts{this, "ProfileLocalForklifts"};
  Property<std::string> ProfileLocalCranes{this, "ProfileLocalCranes"};
  Action OnLocalButtonClicked{this, "OnLocalButtonClicked", [this] { Mark(true, false); }};

  Property<bool> IsRemoteSelected{this, "IsRemoteSelected"};
  Property<std::string> ProfileRemoteHardCurrency{this, "ProfileRemoteHardCurrency"};
  Property<std::string> ProfileRemoteDate{this, "ProfileRemoteDate"};
  Property<std::string> ProfileRemoteTrucks{this, "ProfileRemoteTrucks"};
  Property<std::string> ProfileRemoteTrains{this, "ProfileRemoteTrains"};
  Property<std::string> ProfileRemoteShips{this, "ProfileRemoteShips"};
  Property<std::string> ProfileRemoteForklifts{this, "ProfileRemoteForklifts"};
  Property<std::string> ProfileRemoteCranes{this, "ProfileRemoteCranes"};
  Action OnRemoteButtonClicked{this, "OnRemoteButtonClicked", [this] { Mark(false, true); }};

  // Takes back the mark but doesn't close the popup. Confirming does nothing until a copy is
  // marked again.
  Action OnCancelButtonClicked{this, "OnCancelButtonClicked", [this] { Mark(false, false); }};
  Action OnConfirmButtonClicked{this, "OnConfirmButtonClicked", [this] { Confirm(); }};

 private:
  // Can be called repeatedly, since it rewrites the texts of both columns and leaves the marks
  // alone.
  void ShowCopies();
  void Mark(bool local, bool remote);
  void Confirm();

  Inject<ITexts> texts;
  // Kept after Initialize because the texts are built from it again later, and Confirm needs its
  // callbacks.
  PopupParameter parameter;
};
