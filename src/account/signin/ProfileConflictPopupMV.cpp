/*
 * Fills both columns of the popup from the two copies it was given, and tracks which one is
 * marked. Marking changes nothing else; Confirm runs the callback of the marked copy and completes
 * the popup.
 */
#include "account/signin/ProfileConflictPopupMV.h"

void ProfileConflictPopupMV::Initialize(const std::any& parameters) {
  const auto* copies = std::any_cast<PopupParameter>(&parameters);
  // Parameters of another type leave the popup empty.
  if (!copies) return;
  parameter = *copies;
  ShowCopies();
  // The texts are built from localized parts, so they are built again when the texts change.
  Keep(texts->Changed.Add([this] { ShowCopies(); }));
}

void ProfileConflictPopupMV::ShowCopies() {
  const PlayerProfileProgressTexts local = DeconstructProfile(parameter.LocalPlayerProfileProgress, *texts);
  ProfileLocalHardCurrency = local.HardCurrency;
  ProfileLocalDate = local.ModificationDate;
  ProfileLocalTrucks = local.TruckLanes;
  ProfileLocalTrains = local.Trains;
  ProfileLocalShips = local.Ships;
  ProfileLocalForklifts = local.Forklifts;
  ProfileLocalCranes = local.Cranes;
  const PlayerProfileProgressTexts remote = DeconstructProfile(parameter.RemotePlayerProfileProgress, *texts);
  ProfileRemoteHardCurrency = remote.HardCurrency;
  ProfileRemoteDate = remote.ModificationDate;
  ProfileRemoteTrucks = remote.TruckLanes;
  ProfileRemoteTrains = remote.Trains;
  ProfileRemoteShips = remote.Ships;
  ProfileRemoteForklifts = remote.Forklifts;
  ProfileRemoteCranes = remote.Cranes;
}

void ProfileConflictPopupMV::Mark(bool local, bool remote) {
  IsLocalSelected = local;
  IsRemoteSelected = remote;
}

void ProfileConflictPopupMV::Confirm() {
  // Without a mark the popup stays open.
  if (!IsLocalSelected && !IsRemoteSelected) return;
  const auto& chosen = IsRemoteSelected ? parameter.OnLoadRemotePressed : parameter.OnLoadLocalPressed;
  // The callback comes before completion, so that the choice is known when the popup's closing is
  // handled.
  if (chosen) chosen();
  InvokeCompleted();
}
