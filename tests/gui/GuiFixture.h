#pragma once
#include <cstdlib>

#include "architecture/CanvasLayerConfig.h"
#include "architecture/items/ItemsConfig.h"
#include "configuration/IAdConfiguration.h"
#include "engine/Behaviours.h"
#include "engine/CanvasFixture.h"
#include "engine/Files.h"
#include "engine/SoftwareRenderer.h"
#include "gui/GUIManagerView.h"
#include "gui/GuiConfig.h"
#include "gui/SettingsScreenMV.h"
#include "gui/SmallPopups.h"
#include "gui/widgets/TutorialPoint.h"
#include "runtime/IUpdateController.h"

struct StandInSounds final : IUISoundPlayer {
  std::vector<std::string> played;
  void PlayButtonClick() override { played.emplace_back("click"); }
  void PlayCloseMenu() override { played.emplace_back("close"); }
  void PlayOpenMenu() override { played.emplace_back("open"); }
  void PlayPurchaseSound() override { played.emplace_back("purchase"); }
  void PlayCraneUnlockSound() override { played.emplace_back("crane"); }
};

struct StandInApplication final : IAppController, IAppRatingController {
  bool quit = false;
  std::vector<std::string> opened;
  std::vector<int32_t> ratings;
  void Quit() override { quit = true; }
  void OpenStorePage() override { opened.emplace_back("store"); }
  void OpenUrl(std::string_view url) override { opened.emplace_back(url); }
  void MailTo(std::string_view, std::string_view, std::string_view) override {}
  int GetBuildNumber() const override { return 42; }
  void OpenTermAndConditions() override { opened.emplace_back("terms"); }
  void OpenPrivacyPolicy() override { opened.emplace_back("privacy"); }
  void OpenEULA() override { opened.emplace_back("licence"); }
  void Initialize() override {}
  void Rate(int32_t stars) override { ratings.push_back(stars); }
  void SubmitFeedback(AppRatingFeedbackType) override {}
};

struct StandInProfile final : IProfileModel, IProfileController {
  mutable PlayerProfile profile;
  std::vector<std::string> done;
  PlayerProfile* Profile() const override { return &profile; }
  void PrepareForSave(PlayerProfile&) override {}
  std::string PlayerName() const override { return {}; }
  void SetPlayerName(std::string_view) override {}
  bool IsDefaultPlayerName() const override { return true; }
  void Load() override {}
  void Save(bool immediately, std::function<void(bool)> completed) override {
    done.emplace_back(immediately ? "saved at once" : "saved");
    if (completed) completed(true);
  }
  void AllowSaving(bool) override {}
  void Reset() override { done.emplace_back("reset"); }
  int32_t GetDay() const override { return 0; }
  std::optional<std::string> ReadProfileDataRaw() override { return {}; }
};

// Speaks through the sheet's texts, to which the canvases listen.
struct StandInLocalization final : ILocalizationController {
  SheetTexts* sheet = nullptr;
  Language language = Language::None;
  Language GetLanguage() const override { return language; }
  void LoadLanguage(Language wanted) override {
    language = wanted;
    sheet->Speak(std::string(ToName(wanted)));
  }
  std::string GetText(std::string_view key) const override { return sheet->GetText(key); }
  bool TryGet(std::string_view key, std::string& value) const override {
    const auto found = sheet->texts.find(key);
    if (found == sheet->texts.end()) return false;
    value = found->second;
    return true;
  }
  Language GetSystemLanguage() const override { return Language::English; }
};

struct StandInSettings final : IControlConfiguration, IAdConfiguration, IGdprService, IAnalyticsEventReceiver {
  std::map<ControlTypes, float> values;
  bool consent = false;
  std::vector<std::string> events;
  float GetControlValue(ControlTypes type, float fallback) const override {
    const auto found = values.find(type);
    return found == values.end() ? fallback : found->second;
  }
  bool GetControlValue(ControlTypes type, bool fallback) const override {
    return GetControlValue(type, fallback ? 1.f : 0.f) >= 1;
  }
  int mockAdDurationInSeconds() const override { return 5; }
  bool IsAccepted() const override { return consent; }
  void SetAccepted(bool accepted) override { consent = accepted; }
  void ReceiveEvent(std::string_view name, std::span<const AnalyticsEventParameter>) override {
    events.emplace_back(name);
  }
  void ReceiveEconomyEvent(Transaction, PurchaseType, std::string_view, int64_t, std::string_view) override {}
  void ReceiveInAppEvent(std::string_view, InAppPurchaseState, std::string_view) override {}
};

struct StandInGameServices final : IGameServices {
  bool signedIn = false;
  bool IsUserAuthenticated() const override { return signedIn; }
  void Authenticate(std::function<void(bool, const std::string&)>) override {}
  void SignOut() override {}
  void Open(const std::string&, bool, ChooseBase, Done) override {}
  void Read(const std::string&, std::function<void(GameServicesStatus, const std::string&)>) override {}
  void Commit(const std::string&, SavedGame, Done) override {}
};

// 100 pixels for each unit, from the lower left corner.
struct StandInCamera final : ICameraTransformationProvider {
  Vector3 CameraPosition() const override { return {}; }
  Vector3 ScreenToWorldSpace(Vector3 p) const override { return p * 0.01f; }
  Vector2 WorldToScreenSpace(Vector3 p) const override { return p.Flat() * 100; }
  Vector3 ViewportToWorldSpace(Vector3 p) const override { return p; }
  Vector3 WorldSpaceToViewportSpace(Vector3 p) const override { return p; }
  Vector3 ViewportToScreenSpace(Vector3 p) const override { return p; }
};

struct StandInFrames final : IUpdateController {
  Signal<float> frame;
  Connection Register(std::function<void(float)> callback, float, float, int) override {
    return frame.Add(std::move(callback));
  }
};

// A management screen, as other modules have them.
struct TestScreenMV final : ScreenMV {
  void AttachTo(int newNumber) { number = newNumber; }
  void Enabled() override {
    ScreenMV::Enabled();
    number = 0;
  }
  int number = 0;
  int presses = 0;
  Action Press{this, "Press", [this] { ++presses; }};
  Action Close{this, "Close", [this] { CloseWindow(); }};
};
struct OpenTestScreenSignal : Signal<int> {};
struct OpenOtherScreenSignal : Signal<int> {};
struct OpenLateScreenSignal : Signal<int> {};

struct TestContext : BindingContext {
  int presses = 0;
  Action Press{this, "Press", [this] { ++presses; }};
  Action Close{this, "Close"};
};

// The playfield's user interface, without a playfield: every frame passes the player's input to the GUI manager.
class GuiFixture : public CanvasFixture {
 protected:
  GuiFixture() {
    for (const char* name : {"First", "Second", "Third"})
      Template(name, R"(<Canvas><PopupDefaultMV/><Card title="A question" close="{OnCloseSelected}">
        <PrimaryButton name="Yes" text="Yes" command="{Press}{OnCloseSelected}"/></Card></Canvas>)");
    for (const char* name : {"TestScreenMV", "OtherScreenMV"})
      Template(name, R"(<Canvas><TestScreenMV/><Card title="A screen" close="{Close}">
        <PrimaryButton name="Press" text="Press" command="{Press}"/></Card></Canvas>)");
    for (const char* name : {"ShopMenu", "VipMenu"})
      Template(name, R"(<Canvas><DefaultMV/><Card title="A menu" close="{Close}">
        <PrimaryButton name="Press" text="Press" command="{Press}"/></Card></Canvas>)");
    Template("Hud", R"(<Canvas><DefaultMV/><InputKeyEventWatcher OnKeyDown="{Close}"/>
        <Button name="Press" command="{Press}" anchor="Center" width="400" height="400"/></Canvas>)");

    input.screen = {1920, 1080};
    localization.sheet = &texts;
    localization.LoadLanguage(Language::English);
    profile.profile.tutorialState = TutorialState::Completed;
    settings.surveyPage = "survey";
    settings.surveyPageGerman = "umfrage";
    settings.forumPage = "forum";
    GetScene();
    context.Bind<SceneObject>(ContextElement::ContextView).ToValue(scene->Root());
    context.Bind<Random>().ToValue(random);
    context.Bind<IUISoundPlayer>().ToValue(sounds);
    context.Bind<IAppController, IAppRatingController>().ToValue(application);
    context.Bind<IProfileModel, IProfileController>().ToValue(profile);
    context.Bind<IProfileSignals>().ToValue(profileSignals);
    context.Bind<ILocalizationController>().ToValue(localization);
    context.Bind<IControlConfiguration, IAdConfiguration, IGdprService, IAnalyticsEventReceiver>().ToValue(various);
    context.Bind<IGameServices>().ToValue(gameServices);
    context.Bind<ICameraTransformationProvider>().ToValue(camera);
    context.Bind<IUpdateController>().ToValue(frames);
    context.Bind<IEconomySignals>().ToValue(economy);
    context.Bind<Settings>().ToValue(settings);
    context.Bind<Device>().ToValue(device);
    context.Bind<IClock>().ToValue(clock);
    context.AddConfig<ItemsConfig>();
    context.AddConfig<AnimationConfig>();
    context.AddConfig<CanvasLayerConfig>();
    context.AddConfig<GuiConfig>();
    context.AddConfig<TutorialPointsConfig>();
    context.Get<ContextStartSignal>()->Dispatch();
  }
  ~GuiFixture() override {
    scene->Root().DestroyChildren();
    scene->FreeDestroyed();
  }

  // What the session's start does.
  void StartGui() {
    scene->Root().CreateChild("GUIManagerView").Add<GUIManagerView>();
    Frame();
  }
  // False when the GUI took the touch.
  bool Frame(Touch touch = {}, std::vector<Key> keys = {}, float delta = 0.02f) {
    time.realSeconds += delta;
    scene->Step(delta);
    frames.frame.Dispatch(delta);
    state.Set(touch, 0, delta, std::move(keys));
    newInput->Dispatch(state);
    scene->FreeDestroyed();
    Canvas::RefreshAll(*scene);
    return !state.isConsumed;
  }
  void Frames(float seconds) {
    for (float passed = 0; passed < seconds - 0.001f; passed += 0.1f) Frame({}, {}, 0.1f);
  }
  bool Tap(Vector2 at) {
    state = {};  // unhurried: not the second one of a double tap
    const bool free = Frame({at, TouchPhase::Began});
    Frame({at, TouchPhase::Ended});
    Frame({at, TouchPhase::Canceled});
    return free;
  }
  // The middle of a control, by its name, on the canvas of a view model.
  template <class MV>
  Vector2 On(std::string_view name) {
    SceneObject* canvas = scene->Root().Find<MV>() ? &scene->Root().Find<MV>()->Object() : nullptr;
    SceneObject* found = canvas ? FindNamed(*canvas, name) : nullptr;
    EXPECT_TRUE(found) << NameOf<MV>() << " has no active " << name;
    return found ? LayoutRect::Of(*found).ScreenArea().Center() : Vector2();
  }
  template <class MV>
  bool IsShown() {
    const MV* model = scene->Root().Find<MV>(false);
    return model && !model->IsGone();
  }
  static SceneObject* FindNamed(SceneObject& object, std::string_view name) {
    if (!object.IsActive()) return nullptr;
    if (object.name == name) return &object;
    for (const auto& child : object.Children())
      if (SceneObject* found = FindNamed(*child, name)) return found;
    return nullptr;
  }

  template <class S, class... Arguments>
  void Send(Arguments&&... arguments) {
    context.Get<S>()->Dispatch(std::forward<Arguments>(arguments)...);
  }

  // With TOLLBROOK_PICTURES set to a folder, leaves pictures there.
  void SavePicture(const std::string& name) {
    const char* folderOfPictures = std::getenv("TOLLBROOK_PICTURES");
    if (!folderOfPictures) return;
    SoftwareRenderer renderer(*measures);
    renderer.Begin(int(input.screen.x), int(input.screen.y), {0.45f, 0.5f, 0.57f, 1});
    Canvas::DrawAll(*scene, renderer);
    renderer.End();
    renderer.SavePicture(std::filesystem::path(folderOfPictures) / (name + ".png"));
  }

  Random random{1};
  ExplicitClock clock;
  StandInSounds sounds;
  StandInApplication application;
  StandInProfile profile;
  IProfileSignals profileSignals;
  StandInLocalization localization;
  StandInSettings various;
  StandInGameServices gameServices;
  StandInCamera camera;
  StandInFrames frames;
  IEconomySignals economy;
  Settings settings;
  Files files{folder / "Data"};
  Device device{files};
  IInputStateTrucks state;
  std::shared_ptr<NewInputSignal> newInput = context.Get<NewInputSignal>(ViewChannel::Gui);
};
