/*
 * Exercises the desktop services through the interfaces they are bound to, from the store to the
 * reachability check. A test builds a Session, which wires clock, platform, scene and services
 * into one context, then asks that context for a service and listens to its signals. Where answers
 * come later, it calls Frames before it looks at the results. State passes from one Session to the
 * next through the test's folder, so a restart is played by destroying one Session and building
 * another on the same folder.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "TemporaryFolder.h"
#include "base/Log.h"
#include "engine/Assets.h"
#include "engine/Platform.h"
#include "services/IAnalyticsService.h"
#include "services/IGameServices.h"
#include "services/INotificationService.h"
#include "services/IRemoteConfigurationService.h"
#include "services/InternetReachabilityCheck.h"
#include "services/LocalRewardedVideoNetwork.h"
#include "services/LocalStore.h"
#include "services/ServicesConfig.h"

namespace {

constexpr int64_t hour = 3600 * IClock::ticksPerSecond;

// One run of the program.
struct Session {
  // The clock stands still until a test moves it. A later run passes its own start, such as (1000
  // + 24 * 6) * hour for six days after the default.
  explicit Session(const std::filesystem::path& folder, int64_t ticks = 1000 * hour)
      : platform(assets, folder, true), clock(ticks), scene(assets) {
    shared.Bind<Assets>().ToValue(assets);
    shared.Bind<IClock>().ToValue(clock);
    shared.Bind<GameTime>().ToValue(time);
    platform.Bind(shared);
    shared.AddConfig<ServicesConfig>();
    scene.SetDefaultContext(&shared);
  }
  // The body runs before any member is destroyed, so work that is settled here still finds the
  // scene, the context and the clock alive.
  ~Session() { platform.Settle(); }
  // One round finishes the queued work and then runs the callbacks it left for the main thread.
  // Such a callback may queue more work, so the rounds repeat; a chain of up to five such hops is
  // done on return.
  void Frames() {
    for (int i = 0; i < 5; ++i) {
      platform.workQueue.Wait();
      platform.mainThread.RunPending();
    }
  }
  template <class T>
  T& Get(BindingName name = {}) {
    return *shared.Get<T>(name);
  }

  // Members are built in the order of declaration, and both `platform` and `scene` take `assets`
  // in their constructors, so it has to stay first.
  Assets assets{"assets"};
  Platform platform;
  ExplicitClock clock;
  GameTime time;
  Context shared;
  Scene scene;
};

class ServicesTest : public ::testing::Test {
 protected:
  // `folder` is already set when this body runs. Emptying it keeps purchases and files of an
  // earlier test run from leaking into this one.
  ServicesTest() { std::filesystem::remove_all(folder); }
  std::filesystem::path folder = TemporaryFolder("services");
  // Taken before the test does anything, so that errors logged earlier in the process don't count
  // against it.
  int errors = LoggedErrorCount();
};

// Tests also pick products by index, [0] for the consumable and [1] for the subscription, so the
// order matters. The third id is one that the tests expect the store not to offer.
const std::vector<IStore::Registration> products{
    {"tollbrook.currency.hc01", ProductKind::Consumable, "tollbrook.currency.hc01"},
    {"subscription_investor_0.99", ProductKind::Subscription, "subscription_investor_0.99"},
    {"unknown", ProductKind::Consumable, "unknown"}};

TEST_F(ServicesTest, APurchaseComesAgainUntilItIsConfirmed) {
  std::vector<std::string> paid;
  // The listener captures the service that `store` refers to, not the local name, so it stays
  // valid after this lambda has returned.
  const auto deliver = [&](Session& run, bool confirm) {
    auto& store = run.Get<IStore>();
    return store.Paid.Add([&paid, &store, confirm](const StoreProduct& product, const std::string& transaction) {
      paid.push_back(product.id);
      if (confirm) store.Confirm(transaction);
    });
  };
  {
    Session run(folder);
    auto& store = run.Get<IStore>();
    const Connection listener = deliver(run, false);
    bool initialized = false;
    const Connection ready = store.Initialized.Add([&] { initialized = true; });
    store.Initialize(products);
    // The signal must not come from within Initialize, but only once the frames run.
    EXPECT_FALSE(initialized);
    run.Frames();
    ASSERT_TRUE(initialized);
    EXPECT_EQ(store.Find("tollbrook.currency.hc01")->localizedPriceText, "$0.99");
    EXPECT_FALSE(store.Find("unknown")->isAvailable);
    store.Purchase("tollbrook.currency.hc01");
    run.Frames();
    EXPECT_EQ(paid.size(), 0u);
    store.StartDeliveries();
    run.Frames();
    EXPECT_EQ(paid.size(), 1u);
  }
  // The first run ended before it had saved the purchase. The second run gets it again and confirms it, so the third
  // run gets no more.
  for (const auto& [before, after] : {std::pair(1u, 2u), std::pair(2u, 2u)}) {
    // `paid` holds one entry from the first run. The second run goes from 1 to 2 and confirms, so
    // the third starts at 2 and stays there even after StartDeliveries.
    Session run(folder);
    auto& store = run.Get<IStore>();
    const Connection listener = deliver(run, true);
    store.Initialize(products);
    run.Frames();
    EXPECT_EQ(paid.size(), before);  // purchases are held back until the session has started
    store.StartDeliveries();
    run.Frames();
    EXPECT_EQ(paid.size(), after);
  }
  EXPECT_EQ(LoggedErrorCount(), errors);
}

TEST_F(ServicesTest, TheStoreTellsCancelledFromImpossibleAndKnowsSubscriptions) {
  const std::string subscription = products[1].id;
  std::vector<PurchaseFailureReason> failures;
  {
    Session run(folder);
    auto& store = run.Get<IStore>();
    const Connection listener = store.PurchaseFailed.Add(
        [&](const StoreProduct&, PurchaseFailureReason reason) { failures.push_back(reason); });
    // The dialog's listener reads this by reference, so the same connection first plays a player
    // who declines and later one who accepts.
    bool buys = false;
    const Connection dialog = run.Get<ShowStoreDialogSignal>().Add(
        [&](const StoreProduct&, const std::function<void(bool)>& answer) { answer(buys); });
    store.Initialize(products);
    // Both calls are made before the store has had a frame to get ready, and the failures must
    // still come in the order of the calls.
    store.Purchase("unknown");
    store.Purchase(subscription);
    run.Frames();
    EXPECT_EQ(failures, (std::vector{PurchaseFailureReason::ProductUnavailable, PurchaseFailureReason::UserCancelled}));
    buys = true;
    store.Purchase(subscription);
    run.Frames();
    EXPECT_FALSE(store.Find(subscription)->receipt.empty());
    EXPECT_EQ(store.GetSubscription(subscription)->periodSeconds, 7 * 86400);
  }
  // The clock is ahead in the second run: the subscription seems to be over, but is back when the clock is right again.
  for (const int64_t days : {6, 8, 6}) {
    // The subscription was bought at hour 1000 and lasts 7 days, until hour 1168. Day 6 is hour
    // 1144, so the receipt is there; day 8 is hour 1192, so it is empty.
    Session later(folder, (1000 + 24 * days) * hour);
    auto& store = later.Get<IStore>();
    store.Initialize(products);
    later.Frames();
    EXPECT_EQ(store.Find(subscription)->receipt.empty(), days == 8);
    // Buying something else while the subscription seems to be over must not make the store forget
    // it: the last pass, at day 6 again, still expects the receipt.
    store.Purchase(products[0].id);
    later.Frames();
  }
}

TEST_F(ServicesTest, VideosRewardOnlyWhoWatchesThem) {
  Session run(folder);
  auto& network = run.Get<IRewardedVideoNetwork>();
  std::vector<std::string> rewarded;
  const Connection listener = network.Rewarded.Add([&](const std::string& place) { rewarded.push_back(place); });
  EXPECT_FALSE(network.IsVideoAvailable());
  network.Initialize(run.platform.settings.adNetworkKey);
  EXPECT_TRUE(network.IsVideoAvailable());
  network.ShowVideo("Speed_Up");
  EXPECT_TRUE(rewarded.empty());
  run.Frames();
  // Nobody listens to ShowVideoPlaceholderSignal yet, and the video counts as watched. Below, a
  // listener answers false, so the count stays at 1.
  EXPECT_EQ(rewarded.size(), 1u);
  const Connection screen =
      run.Get<ShowVideoPlaceholderSignal>().Add([](const std::function<void(bool)>& finished) { finished(false); });
  network.ShowVideo("Speed_Up");
  run.Frames();
  EXPECT_EQ(rewarded.size(), 1u);
}

TEST_F(ServicesTest, ADesktopHasNoCloud) {
  Session run(folder);
  auto& services = run.Get<IGameServices>();
  EXPECT_FALSE(services.IsAvailable());
  std::string payload;
  // The text tells both results apart, so comparing it with Cancelled below also proves that
  // `success` was false.
  services.Authenticate([&](bool success, const std::string& told) { payload = success ? "signed in" : told; });
  std::vector<GameServicesStatus> statuses;
  const auto done = [&](GameServicesStatus status) { statuses.push_back(status); };
  services.Open(
      "PlayerProfile.zrs", true, [](const SavedGame&, const SavedGame&) { return true; }, done);
  services.Read("PlayerProfile.zrs", [&](GameServicesStatus status, const std::string&) { done(status); });
  services.Commit("PlayerProfile.zrs", {"Saved at noon", "ours"}, done);
  run.Frames();
  EXPECT_EQ(payload, IGameServices::Cancelled);
  // One status each from Open, Read and Commit: every request is answered, even though the service
  // isn't available.
  EXPECT_EQ(statuses, std::vector(3, GameServicesStatus::AuthenticationError));
}

TEST_F(ServicesTest, RemoteSheetsAreReadOnlyAfterTheirActivation) {
  Session run(folder);
  auto& remote = run.Get<IRemoteConfigurationService>();
  const auto wait = [&] { run.Frames(); };
  // The folder doesn't exist yet, so this fails. The failure doesn't count as a known result,
  // since the next Fetch with the same age does read the file.
  remote.Fetch(8, [] {});
  wait();
  EXPECT_EQ(remote.LastFetchStatus(), FetchStatus::Failure);
  run.platform.files.CreateFolder("RemoteConfiguration");
  run.platform.files.Write("RemoteConfiguration/Generic.csv", "a");
  remote.Fetch(8, [] {});
  wait();
  EXPECT_EQ(remote.LastFetchStatus(), FetchStatus::Success);
  EXPECT_TRUE(remote.Keys().empty());
  run.platform.files.Write("RemoteConfiguration/Generic.csv", "b");
  remote.Fetch(8, [] {});  // no request, because the known sheets are new enough
  remote.Activate([] {});
  wait();
  EXPECT_EQ(remote.Keys(), std::vector<std::string>{"Generic"});
  // The file already says "b", but the activated text is the one from the last fetch that really
  // read it.
  EXPECT_EQ(remote.GetText("Generic"), "a");
}

TEST_F(ServicesTest, NotificationsArePendingUntilTheyAreDue) {
  Session run(folder);
  auto& notifications = run.Get<INotificationService>();
  Notification reminder;
  reminder.fireTicks = run.clock.Ticks() + hour;
  notifications.Send(reminder, "channel", 0);
  EXPECT_TRUE(notifications.IsPending(0));
  // The exact tick counts as due, so the notification stops being pending at `fireTicks` and not
  // one tick later.
  run.clock.SetTicks(reminder.fireTicks);
  EXPECT_FALSE(notifications.IsPending(0));
}

TEST_F(ServicesTest, AnalyticsWithoutAKeyStaySilent) {
  Session run(folder);
  int lines = 0;
  // Counts lines of every level, so anything else that logged here would also fail the test.
  const LogHook before = SetLogHook([&](LogLevel, const std::string&) { ++lines; });
  const AnalyticsValue count{"Count", int64_t(1)};
  run.Get<IAnalyticsService>(AnalyticsDestination::Attribution).LogEvent("launch", {&count, 1});
  EXPECT_EQ(lines, 0);
  run.platform.settings.attributionKey = "key";
  run.Get<IAnalyticsService>(AnalyticsDestination::Attribution).LogEvent("launch", {&count, 1});
  run.Get<IAnalyticsService>(AnalyticsDestination::AppAnalytics).LogEvent("launch", {&count, 1});
  // Only the attribution key was set, so of the last two events just one writes a line.
  EXPECT_EQ(lines, 1);
  // The hook refers to the local `lines`, so it has to be replaced before this function returns.
  SetLogHook(before);
}

TEST_F(ServicesTest, TheInternetCountsAsReachedAfterTheFirstCheck) {
  Session run(folder);
  auto& check = run.scene.Root().CreateChild("Internet Reachability GO").Add<InternetReachabilityCheck>();
  std::vector<ReachabilityState> states;
  const Connection listener = check.StateChanged.Add([&](ReachabilityState state) { states.push_back(state); });
  EXPECT_EQ(check.State(), ReachabilityState::PendingVerification);
  run.scene.Step(0.1f);
  EXPECT_EQ(check.State(), ReachabilityState::Verified);

  run.platform.settings.reachabilityUrl = "http://not-encrypted.example";  // refused without a request
  // The next check is due at 5 seconds. At 4.9 the step must change nothing, although the address
  // would already be refused.
  run.time.realSeconds = 4.9;
  run.scene.Step(0.1f);
  run.Frames();
  EXPECT_EQ(check.State(), ReachabilityState::Verified);
  run.time.realSeconds = 5;
  run.scene.Step(0.1f);
  run.Frames();
  // The list holds changes only: neither the initial PendingVerification nor the unchanged state
  // at 4.9 seconds appears.
  EXPECT_EQ(states, (std::vector{ReachabilityState::Verified, ReachabilityState::Offline}));
}

}  // namespace
