#pragma once
#include "app/loading/LoadingSignals.h"
#include "architecture/CanvasFactory.h"
#include "architecture/ContextSignals.h"
#include "configuration/ConfigSandbox.h"
#include "playfield/input/IInputModel.h"
#include "runtime/IAppController.h"
#include "runtime/gdpr/Gdpr.h"
#include "runtime/sound/ISound.h"

// The loading screen. Its bar moves toward the progress of the loading, and takes at least a second from end to end.
class LoadingScreenMV final : public CanvasMV {
 public:
  void Created() override;
  void ModelUpdate(float deltaTime) override;

  Property<float> LoadingProgress{this, "LoadingProgress", -0.00001f};
  Property<std::string> LoadingProgressionString{this, "LoadingProgressionString"};
  Property<bool> ConfigSandBoxMode{this, "ConfigSandBoxMode"};

 private:
  Inject<LoadingSequenceProgressedSignal> progressed;
  Inject<LoadingAnimationCompletedSignal> animationCompleted;
  Inject<ConfigSandbox> sandbox;
  float targetProgress = 0;
};

// Asks for consent to the use of data, once for each installation.
class GDPRPopup final : public CanvasMV {
 public:
  void Created() override;
  void ModelUpdate(float) override {}
  std::function<void()> confirmed;

  Property<bool> IsAccepted{this, "IsAccepted", false};
  Property<bool> IsRejected{this, "IsRejected", true};
  Property<std::string> LegalPage{this, "LegalPage"};
  Action OnAcceptClick{this, "OnAcceptClick"};
  Action OnOkClick{this, "OnOkClick"};

 private:
  void Confirm();

  Inject<IGdprService> service;
  Inject<IGdprSignals> signals;
  Inject<Preferences> preferences;
  Inject<Settings> settings;
  Inject<IUISoundPlayer> sounds;
};

// Tells the player that the configuration asks for a newer version. This popup can't be closed.
class ForceUpdatePopup final : public CanvasMV {
 public:
  void Created() override;
  void ModelUpdate(float) override {}
  Property<bool> HasStorePage{this, "HasStorePage"};
  Action OnUpdateButtonClicked{this, "OnUpdateButtonClicked"};

 private:
  Inject<Settings> settings;
  Inject<IAppController> application;
};

// Tells the player what went wrong. Its one button goes on.
class LoadingNoticePopup final : public CanvasMV {
 public:
  void Created() override;
  void ModelUpdate(float) override {}
  std::function<void()> confirmed;

  Property<std::string> TitleKey{this, "TitleKey"};
  Property<std::string> MessageKey{this, "MessageKey"};
  Property<std::string> ButtonKey{this, "ButtonKey"};
  Action OnConfirm{this, "OnConfirm"};

 private:
  Inject<IUISoundPlayer> sounds;
};

// The canvases of the loading phase.
class LoadingGUIView final : public Component {
 public:
  void Created() override;
  void Update(float delta) override;

 private:
  void AskForConsent(std::function<void()> answered);
  void ShowNotice(const LoadingNotice& notice);
  void PassInput(IInputState& input);

  Inject<ContextEnableSignal> enableSignal;
  Inject<ContextDisableSignal> disableSignal;
  Inject<IGdprSignals> gdprSignals;
  Inject<ShowForceUpdatePopupSignal> forceUpdate;
  Inject<ShowLoadingNoticeSignal> notices;
  Inject<NewInputSignal, ViewChannel::Gui> input;

  std::unique_ptr<CanvasFacade<LoadingScreenMV>> loadingScreen;
  std::unique_ptr<CanvasFacade<GDPRPopup>> gdprPopup;
  std::unique_ptr<CanvasFacade<LoadingNoticePopup>> noticePopup;
  std::unique_ptr<CanvasFacade<ForceUpdatePopup>> forceUpdatePopup;
};

// Creates the camera behind the loading screen.
class LoadingCameraView final : public Component {
 public:
  static constexpr auto CameraPrefab = "LoadingScreen/Camera";
  void Created() override;

 private:
  Inject<ContextEnableSignal> enableSignal;
  Inject<ContextDisableSignal> disableSignal;
};
