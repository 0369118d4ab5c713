/*
 * Opens each screen and popup of a saved last location in games of their own and reports the
 * highest costs found among them. A table pairs a name with a function that opens the screen,
 * mostly by dispatching the signal that the game itself listens to. For each entry, Open starts a
 * game, measures frames without the screen, opens it and measures again. MeasureScreens keeps the
 * least of several tries for each entry and then the most over all entries, so the budgets hold
 * for the heaviest screen.
 */
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <thread>
#include <vector>

#include "../tests/play/Contracts.h"
#include "../tests/play/FullHub.h"
#include "Report.h"
#include "WholeFrames.h"
#include "account/compensation/PlayerCompensationMediator.h"
#include "account/signin/ProfileConflictPopupMV.h"
#include "base/Log.h"
#include "economy/IIdleCashProxy.h"
#include "economy/IOneTimeOfferProxy.h"
#include "economy/IResourceProxy.h"
#include "economy/IdleCashSignals.h"
#include "goals/challenge/ContractChallengeSignals.h"
#include "goals/events/SpecialEventQuestSignals.h"
#include "gui/hud/HudSignals.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/PlayfieldSignals.h"
#include "profile/AuthenticationSignals.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "segments/airport/AirplanesController.h"
#include "segments/airport/CargoDeliveryCarModel.h"
#include "segments/airport/IAirportSegment.h"
#include "segments/buildings/RestaurantBuildingSegment.h"
#include "segments/machines/ConveyorView.h"
#include "segments/machines/CraneViewBase.h"
#include "segments/seaport/ISeaPortSegment.h"
#include "segments/seaport/SeaPortDefaultShipManager.h"
#include "segments/train/ITrainManager.h"
#include "segments/train/ITrainStationSegment.h"
#include "segments/trucks/TruckLoadingSlotView.h"
#include "segments/trucks/drones/DronesLandingPadView.h"
#include "shop/videos/WatchAds.h"

// These two serve just as template arguments in this file, so a declaration is enough.
class PopupDevMenuMV;
class PopupRateAppMV;

namespace {

// A plain function pointer lets the table be constexpr, but a lambda in it can't capture anything.
// What an entry needs, it must look up in the game that it is given.
struct Opening {
  const char* name;
  void (*open)(Game& game);
};

// The saved location must contain a T, since the pointer that Find returns is used as it is.
template <class T>
T& First(Game& game) {
  return *game.GetScene().Root().Find<T>(false);
}
// Returns null while no truck is parked, which changes as the game runs. Open therefore steps the
// game until there is one before it measures anything.
TruckLoadingSlotView* FindParkedTruck(Game& game) {
  for (auto* slot : game.GetScene().Root().FindAll<TruckLoadingSlotView>(false))
    if (slot->Slot().HasParkedTruck()) return slot;
  return nullptr;
}
// Being a function template without captures, each instance has an address that fits into the
// table.
template <class Popup>
void OpenPopup(Game& game) {
  game.Playfield().Get<CreatePopupSignal>()->Dispatch(PopupParameters<Popup>({}, 1));
}

// An entry has to bring up its screen within one frame and add a canvas to the scene, or Open
// takes it as not opened. The names complete the phrase "opening the heaviest screen, ..." in the
// report.
constexpr Opening openings[] = {
    {"settings", [](Game& game) { game.Playfield().Get<OpenSettingsScreenSignal>()->Dispatch(); }},
    {"a truck",
     [](Game& game) {
       // Looked up again, because Open plays 40 more frames, 0.4 seconds, after it has found a
       // parked truck. If it has left by then, nothing opens and this try costs INFINITY, which
       // the least of five tries drops if another one worked.
       if (auto* slot = FindParkedTruck(game)) slot->Interact();
     }},
    {"a crane", [](Game& game) { First<CraneViewBase>(game).Interact(); }},
    {"a belt", [](Game& game) { First<ConveyorView>(game).Interact(); }},
    {"a train",
     [](Game& game) {
       // Takes the first train of the first station, so the location needs at least one of each.
       // The entries for a ship and an airplane rely on the same.
       ITrainManager& trains = game.Playfield().Get<IPlayfieldQuery>()->TrainSegments(3).First()->Trains();
       game.Playfield().Get<OpenTrainManagementScreenSignal>()->Dispatch(trains, trains.Trains().front().get(), false);
     }},
    {"a ship",
     [](Game& game) {
       SeaPortDefaultShipManager& ships = game.Playfield().Get<IPlayfieldQuery>()->SeaPortSegments(3).First()->Ships();
       game.Playfield().Get<OpenSeaPortShipManagementScreenSignal>()->Dispatch(ships, ships.Ships().front().get(),
                                                                               "Playfield/SeaPort/Ship0");
     }},
    {"a forklift",
     [](Game& game) {
       CargoTransporterManager& forklifts =
           game.Playfield().Get<IPlayfieldQuery>()->SeaPortSegments(3).First()->Forklifts();
       game.Playfield().Get<OpenSeaPortForkliftManagementScreenSignal>()->Dispatch(forklifts, nullptr);
     }},
    {"an airplane",
     [](Game& game) {
       AirplanesController& airplanes =
           game.Playfield().Get<IPlayfieldQuery>()->AirportSegments(3).First()->Airplanes();
       game.Playfield().Get<OpenAirplanesManagementScreenSignal>()->Dispatch(
           airplanes, airplanes.Airplanes().front().get(), "Playfield/Airport/PlaneBack");
     }},
    {"the delivery car",
     [](Game& game) {
       game.Playfield().Get<OpenCargoDeliveryCarManagementScreenSignal>()->Dispatch(
           game.Playfield().Get<IPlayfieldQuery>()->AirportSegments(3).First()->DeliveryCar());
     }},
    {"a drone", [](Game& game) { First<DronesLandingPadView>(game).Interact(); }},
    {"a restaurant",
     [](Game& game) {
       // The query gives all kinds of buildings, and the cast picks out the restaurants. Without a
       // restaurant no signal is sent, and the entry counts as not opened.
       for (IBuilding& building : game.Playfield().Get<IPlayfieldQuery>()->GetBuildings(3))
         if (auto* restaurant = dynamic_cast<RestaurantBuildingSegment*>(&building))
           game.Playfield().Get<OpenRestaurantWindowSignal>()->Dispatch(*restaurant);
     }},
    {"the world map", [](Game& game) { game.Playfield().Get<OpenWorldMapMenuSignal>()->Dispatch(); }},
    {"all banks", [](Game& game) { game.Playfield().Get<OpenWorldMapBankWindowSignal>()->Dispatch(); }},
    {"the research lab", [](Game& game) { game.Playfield().Get<OpenResearchScreenSignal>()->Dispatch(false); }},
    {"the shop", [](Game& game) { game.Playfield().Get<OpenShopSignal>()->Dispatch(ShopSection::SuperCash); }},
    {"the memberships",
     [](Game& game) { game.Playfield().Get<OpenSubscriptionMenuSignal>()->Dispatch(SubscriptionMenuSender::HUD); }},
    {"a bundle",
     [](Game& game) {
       game.Playfield().Get<OpenOneTimeOfferSignal>()->Dispatch("tollbrook.special.bundle07.tropical");
     }},
    {"the gift", [](Game& game) { game.Playfield().Get<OpenWatchAdsMenuSignal>()->Dispatch(); }},
    {"the discount",
     [](Game& game) { game.Playfield().Get<OpenDiscountPopupSignal>()->Dispatch(BoosterMenuPage::Global); }},
    {"the player's name", [](Game& game) { game.Playfield().Get<OpenChangeNameSignal>()->Dispatch(); }},
    {"a support code", [](Game& game) { game.Playfield().Get<OpenSupportCodeRequestPopupSignal>()->Dispatch(); }},
    {"the compensation",
     [](Game& game) {
       // The profile is changed before the check is asked for, so that the check can find this
       // area.
       game.Playfield().Get<IProfileModel>()->Profile()->playfieldSegmentStates.push_back(FullTruckArea(5));
       game.Playfield().Get<CheckForPlayerCompensationSignal>()->Dispatch();
     }},
    {"what the compensation brought",
     [](Game& game) {
       // The sum has to be in the profile before the check as well. The signal is the same as in
       // the entry above; what differs is the state that it meets.
       game.Playfield().Get<IProfileModel>()->Profile()->compensationRewardState.OverviewValueSum = 500;
       game.Playfield().Get<CheckForPlayerCompensationSignal>()->Dispatch();
     }},
    {"the daily rewards", [](Game& game) { game.Playfield().Get<OpenDailyRewardsMenuSignal>()->Dispatch(); }},
    {"the island's quests",
     [](Game& game) {
       game.Playfield().Get<OpenSpecialEventQuestMenuSignal>()->Dispatch(SpecialEventQuestMenuOpenMode::CurrentActive);
     }},
    {"a contract",
     [](Game& game) {
       // The prompt gets no argument, so the contract must be in place before the signal. This
       // entry and the next send the same signal and differ in the state of the contract.
       HaveContract(game, QuestItem::QuestState::Unaccepted);
       game.Playfield().Get<OpenShortTermContractPromptSignal>()->Dispatch();
     }},
    {"a contract's rewards",
     [](Game& game) {
       HaveContract(game, QuestItem::QuestState::Yield);
       game.Playfield().Get<OpenShortTermContractPromptSignal>()->Dispatch();
     }},
    {"the challenge's table",
     [](Game& game) {
       // Prepares the challenge first, so that there is one when the table opens.
       HaveChallenge(game);
       game.Playfield().Get<OpenContractChallengeMenuSignal>()->Dispatch(ContractChallengeMenuType::LeaderBoard);
     }},
    {"the challenge's announcement",
     [](Game& game) { game.Playfield().Get<OpenContractChallengeTeaserSignal>()->Dispatch(); }},
    {"the booster menu",
     [](Game& game) { game.Playfield().Get<OpenBoosterMenuSignal>()->Dispatch(BoosterMenuPage::Global); }},
    {"the profit doublers",
     [](Game& game) {
       game.Playfield().Get<OpenProfitBoosterMenuSignal>()->Dispatch(
           game.Playfield().Get<IResourceProxy>()->SoftCurrency());
     }},
    {"the developer menu", &OpenPopup<PopupDevMenuMV>},
    {"the rating popup", &OpenPopup<PopupRateAppMV>},
    {"signing out", [](Game& game) { game.Playfield().Get<ExecuteSignOutSignal>()->Dispatch(); }},
    {"the choice between two copies",
     [](Game& game) {
       game.Playfield().Get<CreatePopupSignal>()->Dispatch(
           PopupParameters<ProfileConflictPopupMV>(ProfileConflictPopupMV::PopupParameter(), 1));
     }},
    {"the idle income",
     [](Game& game) {
       // The gain must be set before the window is asked for. 3600 * ticksPerSecond is one hour in
       // ticks of the clock.
       game.Playfield().Get<IIdleCashProxy>()->SetIdleGain({1'234'567, 0, 3600 * IClock::ticksPerSecond},
                                                           game.Playfield().Get<IResourceProxy>()->SoftCurrency());
       game.Playfield().Get<OpenIdleCashSignal>()->Dispatch();
     }},
};

// All in milliseconds. `opening` is how much longer the first frame with the screen takes than a frame without it.
struct Costs {
  // INFINITY if the screen did not open, which no budget allows.
  double opening = 0;
  double resting = 0;  // a step while the screen is open
  double drawing = 0;
};
// Pointers to the members, so that the loops for the least and the most treat all costs alike. A
// cost that is missing here would stay 0 in the result and keep its budget whatever it is.
constexpr double Costs::*allCosts[] = {&Costs::opening, &Costs::resting, &Costs::drawing};

// Shows whether a screen has opened: the number must differ before and after. A screen that drew
// into an existing canvas would go unnoticed.
size_t CountCanvases(Game& game) { return game.GetScene().Root().FindAll<Canvas>(false).size(); }

// Opens a screen in a newly started game, where none of its pictures and texts has been drawn before.
Costs Open(const Opening& opening, const std::filesystem::path& data) {
  // 2,000 steps of 0.01 seconds are 20 seconds of play, enough to measure a step that takes a few
  // hundredths of a millisecond.
  constexpr int steps = 2000;
  Game game({std::filesystem::absolute("assets"), data, true, 7});
  game.Shared().Get<Preferences>()->SetInt("GDPRConsentPrompted", 1);
  while (game.time.realSeconds < 6) game.Frame(0.05);
  // Paints everything in each frame, so the drawing costs don't depend on how much of the picture
  // has changed.
  WholeFrames frames(game);
  const auto step = [&game] {
    for (int i = 0; i < steps; ++i) game.Frame(0.01);
  };
  const auto play = [&] {  // 0.2 seconds, as long as a window takes to open
    for (int i = 0; i < 20; ++i) {
      game.Frame(0.01);
      frames.Draw();
    }
  };
  while (!FindParkedTruck(game)) game.Frame(0.01);
  // Not timed: it draws the location for the first time, so that the average below holds ordinary
  // frames.
  play();
  const double frameWithout = Milliseconds(play) / 20;
  // Gives the background work time to finish: no player taps as fast as this loop plays.
  std::this_thread::sleep_for(std::chrono::milliseconds(200));
  const auto canvases = CountCanvases(game);
  Costs costs;
  // Covers the call itself, the step after it and the first drawing, then takes off an ordinary
  // frame. If the three take 13 ms and a frame without the screen takes 5, opening costs 8.
  costs.opening = Milliseconds([&] {
                    opening.open(game);
                    game.Frame(0.01);
                    frames.Draw();
                  }) -
                  frameWithout;
  if (CountCanvases(game) == canvases) costs.opening = INFINITY;  // the screen did not open
  // Lets the window finish opening, so that the costs below are those of a screen at rest.
  play();
  // Each of these 20 frames includes a step besides the drawing.
  costs.drawing = Milliseconds(play) / 20;
  // Steps without drawing: 60 ms for all 2,000 would make 0.03 ms for one. It comes last, since
  // much may happen in the location during 20 seconds.
  costs.resting = Milliseconds(step) / steps;
  return costs;
}

}  // namespace

// Saves the location once; the games of all entries start from that folder, one after the other.
// The process number in its name keeps two runs at the same time apart.
bool MeasureScreens() {
  SetLogLevel(LogLevel::Warning);
  const auto data = std::filesystem::temp_directory_path() / ("tollbrook-screens-" + std::to_string(getpid()));
  std::filesystem::remove_all(data);
  SaveFullHub(data, SystemClock().Ticks());
  Costs most;
  const char* heaviest = "";
  for (const Opening& opening : openings) {
    // The least of five openings counts: other programs on the machine slow some of them down.
    Costs least = Open(opening, data);
    for (int i = 1; i < 5; ++i) {
      const Costs again = Open(opening, data);
      // Each cost is reduced on its own, so the result may mix several tries. Openings of 9 and 8
      // ms with steps of 0.030 and 0.035 ms give 8 and 0.030.
      for (double Costs::*cost : allCosts) least.*cost = std::min(least.*cost, again.*cost);
    }
    // Has to come before the next line, which raises most.opening to at least this value and would
    // make the comparison false. The name belongs to the opening time; the highest step and
    // drawing costs may come from other screens.
    if (least.opening > most.opening) heaviest = opening.name;
    for (double Costs::*cost : allCosts) most.*cost = std::max(most.*cost, least.*cost);
  }
  std::filesystem::remove_all(data);
  bool kept = Report(("opening the heaviest screen, " + std::string(heaviest)).c_str(), most.opening, 12);
  kept &= Report("  a step while it is open", most.resting, 0.04);
  kept &= Report("  drawing it, with all behind it", most.drawing, 8);
  return kept;
}
