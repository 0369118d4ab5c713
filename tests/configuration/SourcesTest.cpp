/*
 * Runs whole configuration loads and checks which source wins: fetched sheets, sheets kept on disk
 * from an earlier load, or the defaults. Most tests hand sheets to Load, then read one camera
 * value, the kept file names and the logged errors to see what took effect. Others put a provider
 * in place of Load's input, to cover threads, the local folder service and the web service. The
 * fixture's file system, settings and analytics are shared by the steps of a test, so the order of
 * loads within a test matters.
 */
#include <cerrno>
#include <fstream>
#include <thread>

#include "ConfigurationFixture.h"
#include "configuration/ConfigSandbox.h"
#include "configuration/ConfigurationParser.h"
#include "configuration/ConfigurationSignals.h"
#include "configuration/RemoteConfigurationConfig.h"
#include "engine/IHttp.h"
#include "engine/MainThread.h"
#include "engine/WorkQueue.h"
#include "services/LocalRemoteConfigurationService.h"

namespace {

class Sources : public ConfigurationFixture {
 protected:
  using ConfigurationFixture::ConfigurationFixture;
  // The size goes into the fifth row, the first one that holds values. A test can thus tell
  // sources apart by their number alone.
  static SheetFile CameraSheet(std::string name, std::string size) {
    return {std::move(name), "ControlsCameraSize\n,\n,\n,\n" + size};
  }
  // The fallback 0 differs from the default sheets' 5.5, so a missing table can't pass for the
  // defaults.
  float Camera() const { return configuration->GetControlValue(ControlTypes::CameraSize, 0.f); }
  std::vector<std::string> Kept() const { return files.List("Config"); }
};

TEST_F(Sources, FetchedSheetsGoOverTheDefaultsAndServeLaterStarts) {
  int announced = 0;
  const Connection listening = context.Get<ConfigurationLoadedSignal>()->Add([&] { ++announced; });
  EXPECT_TRUE(Load(std::nullopt));
  EXPECT_EQ(Camera(), 5.5f);
  // Both sheets set the same column and the first one wins, hence 7 and not 9. The second name
  // would lead out of the Config folder, so no file may be made for it.
  EXPECT_TRUE(Load({{CameraSheet("Remote", "7"), CameraSheet("../Outside", "9")}}));
  EXPECT_EQ(Camera(), 7);
  // The Remote sheet has no such column, so this value shows that the defaults still lie beneath
  // the fetched sheets.
  EXPECT_EQ(configuration->GetControlValue(ControlTypes::DroneEnabled, false), true);
  EXPECT_EQ(Kept(), std::vector<std::string>{"Remote"});
  EXPECT_FALSE(files.Exists("Outside"));

  EXPECT_TRUE(Load({std::vector<SheetFile>()}));  // a success without sheets means the defaults
  EXPECT_EQ(Camera(), 5.5f);
  // The load before this one used the defaults but left the kept sheet on disk, which therefore
  // serves again.
  EXPECT_TRUE(Load(std::nullopt));
  EXPECT_EQ(Camera(), 7);
  EXPECT_EQ(announced, 4);
  EXPECT_TRUE(errors.empty());
}

TEST_F(Sources, RefusedSheetsLeaveTheLastGoodOnesInForce) {
  const auto repeated = [](std::string_view text, int count) {
    std::string all;
    for (int i = 0; i < count; ++i) all += text;
    return all;
  };
  std::string segments = "Key", names = "S";
  // Gives 300 columns with a segment each, which passes the limit of 200.
  for (int i = 0; i < 300; ++i) {
    segments += ",A";
    names += ",S" + std::to_string(i);
  }
  struct Case {
    std::string name, text, message;
  };
  // Rows and columns in the messages count from zero: in Ragged the row "3" is row 5 and B is
  // column 1. Full stays under the row limit with 900 rows, but 301 cells in each make 270900.
  // Quoted opens a quote that is not closed, so its million line breaks all belong to one cell of
  // a single row.
  const Case cases[] = {
      {"Empty", "\r\n\n", "it is empty"},
      {"Short", "A\nB\nC", "it has fewer than four rows"},
      {"Ragged", "A,B\n,\n,\n,\n1,2\n3", "row 5 ends before column 1, B"},
      {"LocSegment_Trucks_Location1", "Key,A,B\nS,S1\n,,\n,,\n0,1,2", "the row of segments ends before column 2"},
      {"LocSegment_Train_Location1", segments + "\n" + names + "\n,\n,\n", "there are more than 200 segments"},
      {"Wide", repeated(",", 1'000'000), "a row has more than 250000 cells"},
      {"Long", repeated("1\n", 1'000'000), "it has more than 1000 rows"},
      {"Full", repeated(repeated(",", 300) + "\n", 900), "it has more than 250000 cells"},
      {"Huge", repeated("0123456789", 1'000'000), "The sheets are too large"},
      {"Binary", "A,\x1B[2J\n,\n,\n,\n1,2\n3", "row 5 ends before column 1, ?[2J"},
      {"Quoted", "\"" + repeated("\"\"\n", 1'000'000), "it has fewer than four rows"},
  };
  ASSERT_TRUE(Load({{CameraSheet("Remote", "7")}}));
  bool isDiskTouched = false;  // after which a crash could leave the refused sheets there
  // Set after the good load, whose own writes would otherwise count. Returning 0 lets the step go
  // ahead.
  files.intercept = [&isDiskTouched](FileStep, const std::string&) {
    isDiskTouched = true;
    return 0;
  };
  for (const Case& c : cases) {
    // The valid sheet with 99 comes along with the refused one, so reading 7 afterwards proves
    // that a set is taken or refused as a whole. The load still succeeds, because the earlier
    // sheets serve.
    EXPECT_TRUE(Load({{CameraSheet("Remote", "99"), {c.name, c.text}}})) << c.name;
    EXPECT_EQ(Camera(), 7) << c.name;
    ASSERT_EQ(errors.size(), 1u) << c.name;
    EXPECT_NE(errors[0].find("from the source Remote. "), std::string::npos);
    EXPECT_NE(errors[0].find(c.message), std::string::npos) << errors[0];
    // The message must stay short even when the refused text has millions of characters.
    EXPECT_LT(errors[0].size(), 300u);
    EXPECT_FALSE(isDiskTouched) << c.name;
  }

  // Each sheet has 900 rows of 201 cells, or 180900, and passes alone; the two together make
  // 361800 and exceed the limit for the whole set.
  const std::string large = repeated(repeated(",", 200) + "\n", 900);
  EXPECT_TRUE(Load({{CameraSheet("Remote", "99"), {"One", large}, {"Two", large}}}));
  EXPECT_EQ(Camera(), 7);
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_NE(errors[0].find("cells in all"), std::string::npos) << errors[0];
}

TEST_F(Sources, ASheetThatTheGameDoesNotKnowKeepsNoneOfTheOthersOut) {
  const SheetFile newer{"Festival", "FestivalPrice\n,\n,\n,\n5"};
  EXPECT_TRUE(Load({{newer, CameraSheet("Remote", "7")}}));
  EXPECT_EQ(Camera(), 7);
  EXPECT_TRUE(errors.empty());

  // The page has five rows and so passes the check of four. It must be refused because no sheet in
  // the set is one the game knows.
  const SheetFile page{"Economy", "<!DOCTYPE html>\n<html>\n<body>\n<h1>Sign in</h1>\n</body>\n"};
  EXPECT_TRUE(Load({{page}}));
  EXPECT_EQ(Camera(), 7) << "the sign-in page of a network took the place of the stored sheets";
  EXPECT_EQ(errors.size(), 1u);
}

TEST_F(Sources, TheSandboxUsesFetchedSheetsWithoutKeepingThem) {
  const auto sandbox = context.Get<ConfigSandbox>();
  sandbox->SetMode(true);
  EXPECT_TRUE(sandbox->GetMode());
  // The chosen mode is remembered but has no effect until the build is a development build.
  EXPECT_FALSE(sandbox->IsSandboxMode());
  settings.developmentBuild = true;
  EXPECT_TRUE(sandbox->IsSandboxMode());
  EXPECT_TRUE(Load({{CameraSheet("Remote", "7")}}));
  EXPECT_EQ(Camera(), 7);
  EXPECT_TRUE(Kept().empty());
}

TEST_F(Sources, SheetsTriedOutHereHoldOnlyWhileTheyAreThere) {
  // The second argument marks the sheets as trials: they are used for this load but not kept, so
  // the next load falls back to 5.5.
  EXPECT_TRUE(Load({{CameraSheet("Remote", "7")}}, true));
  EXPECT_EQ(Camera(), 7);
  EXPECT_TRUE(Load(std::nullopt));
  EXPECT_EQ(Camera(), 5.5f);
}

TEST_F(Sources, ADiskThatRefusesIsReportedAndStopsNothing) {
  // The first load fails just at writing, which is reported as a full disk. In the second every
  // step is denied, so both creating the folder and saving are reported.
  files.intercept = [](FileStep step, const std::string&) { return step == FileStep::Write ? ENOSPC : 0; };
  EXPECT_TRUE(Load({{CameraSheet("Remote", "7")}}));
  files.intercept = [](FileStep, const std::string&) { return EACCES; };
  EXPECT_TRUE(Load({{CameraSheet("Remote", "8")}}));
  // Lifted before Kept, which has to list the folder itself.
  files.intercept = nullptr;
  EXPECT_EQ(Camera(), 8);
  EXPECT_TRUE(Kept().empty());
  EXPECT_EQ(analytics.events,
            (std::vector<std::string>{"Config_Cache_Error_Disk_Full(Save)", "Config_Cache_Error(Folder_Creation)",
                                      "Config_Cache_Error(Save)"}));
}

TEST_F(Sources, ResultsMayComeFromAnyThread) {
  struct Slow final : IRemoteConfigurationProvider {
    std::thread worker;
    void TryLoadConfiguration(std::function<void(ConfigFetchResult)> onResult) override {
      // The callback is copied into the thread, since the parameter is gone once this method
      // returns.
      worker = std::thread([onResult] { onResult({true, {CameraSheet("Remote", "7")}}); });
    }
    // Destroying a std::thread that is still joinable ends the program.
    ~Slow() override { worker.join(); }
  } slow;
  bool loaded = false;
  manager->LoadConfiguration(
      slow, [&] { loaded = true; }, nullptr);
  while (!loaded) manager->Update(0);
  EXPECT_EQ(Camera(), 7);
}

TEST_F(Sources, TheRemoteServiceAnswersWithAllSheetsThatHoldText) {
  WorkQueue work;
  MainThread mainThread;
  ExplicitClock clock;
  context.Bind<WorkQueue>().ToValue(work);
  context.Bind<IAsyncOperationsResolver>().ToValue(mainThread);
  context.Bind<IClock>().ToValue(clock);
  context.Bind<IRemoteConfigurationService>().To<LocalRemoteConfigurationService>().AsSingleton();
  context.AddConfig<RemoteConfigurationConfig>();
  const auto provider = context.Get<IRemoteConfigurationProvider>();
  const auto fetch = [&] {
    // Starts out as a success with a made-up sheet, so a callback that doesn't come fails the
    // checks below.
    ConfigFetchResult received{true, {{"nothing came", ""}}};
    provider->TryLoadConfiguration([&](ConfigFetchResult result) { received = std::move(result); });
    // The background work must finish first, because it is what queues the answer that RunPending
    // then delivers.
    work.Wait();
    mainThread.RunPending();
    return received;
  };
  EXPECT_FALSE(fetch().isSuccess);
  files.CreateFolder("RemoteConfiguration");
  files.Write("RemoteConfiguration/A", "1");
  // Holds white space alone and must be missing from the result.
  files.Write("RemoteConfiguration/B", " \n");
  clock.SetTicks(9 * IClock::ticksPerSecond);
  const ConfigFetchResult result = fetch();
  EXPECT_TRUE(result.isSuccess);
  EXPECT_TRUE(result.areTrials);
  EXPECT_EQ(result.filesStrings, (std::vector<SheetFile>{{"A", "1"}}));
  EXPECT_EQ(analytics.logged.size(), 1u);
}

TEST_F(Sources, TheSandboxAsksTheMakersOwnService) {
  struct Web final : IHttp {
    HttpAnswer answer;
    std::vector<std::string> asked;
    void Send(HttpRequest request, std::function<void(const HttpAnswer&)> done) override {
      asked.push_back(request.address);
      done(answer);
    }
  } web;
  context.Bind<IHttp>().ToValue(web);
  settings.developmentBuild = true;
  context.Get<ConfigSandbox>()->SetMode(true);
  context.AddConfig<RemoteConfigurationConfig>();
  const auto provider = context.Get<IRemoteConfigurationProvider>();
  struct Case {
    std::string address;
    HttpAnswer answer;
    bool isSuccess;
  };
  const std::string sheets = R"([{"Item1": "A", "Item2": "1"}, {"Item1": "B", "Item2": "2"}])";
  const Case cases[] = {{"", {"", 200, sheets}, false},
                        {"https://service", {"", 200, sheets}, true},
                        {"https://service", {"", 500, sheets}, false},
                        {"https://service", {"", 200, "<html>"}, false},
                        {"https://service", {"no route", 0, ""}, false}};
  for (const Case& c : cases) {
    settings.backendServiceUrl = c.address;
    web.answer = c.answer;
    // Starts as the opposite of what is expected, so a provider that gives no answer fails the
    // case.
    ConfigFetchResult received{!c.isSuccess, {}};
    provider->TryLoadConfiguration([&](ConfigFetchResult result) { received = std::move(result); });
    EXPECT_EQ(received.isSuccess, c.isSuccess);
    EXPECT_EQ(received.filesStrings,
              c.isSuccess ? (std::vector<SheetFile>{{"A", "1"}, {"B", "2"}}) : std::vector<SheetFile>());
  }
  // Five cases make four requests: with an empty address the provider reports failure without
  // sending one.
  EXPECT_EQ(web.asked, std::vector<std::string>(4, "https://service/api/v1/configuration"));
}

// Tests a start with default sheets that can't be read.
class BrokenDefaults : public Sources {
 protected:
  // MakeFolder is static because it runs before the base class, and so this object, is
  // constructed.
  BrokenDefaults() : Sources(MakeFolder()) {}
  ~BrokenDefaults() override { std::filesystem::remove_all(MakeFolder()); }
  static std::filesystem::path MakeFolder() {
    // The process id keeps test processes that run side by side out of each other's folder.
    const auto made = std::filesystem::temp_directory_path() / ("tollbrook_assets_" + std::to_string(::getpid()));
    std::filesystem::create_directories(made / "Configuration/CSV");
    // Two rows are fewer than the four a sheet needs, so parsing the defaults fails. The temporary
    // stream closes the file at the end of the statement.
    std::ofstream(made / "Configuration/CSV/Economy.csv") << "A,B\n1";
    return made;
  }
};

TEST_F(BrokenDefaults, FailTheLoadWhichMayBeTriedAgain) {
  for (int attempt = 0; attempt < 2; ++attempt) {
    // Valid fetched sheets don't rescue the load, as they need the defaults beneath them. The
    // second attempt must give the same three errors, so the first leaves nothing behind that
    // changes the outcome.
    EXPECT_FALSE(Load({{CameraSheet("Remote", "7")}}));
    ASSERT_EQ(errors.size(), 3u);
    const std::string_view expected[] = {"parse default configuration", "source Remote",
                                         "Unable to Parse Any configuration sources!"};
    for (size_t i = 0; i < 3; ++i) EXPECT_NE(errors[i].find(expected[i]), std::string::npos) << errors[i];
  }
}

}  // namespace
