#pragma once
#include <functional>

#include "architecture/items/IDefinitionManager.h"
#include "configuration/ILocalizationController.h"
#include "engine/Controls.h"
#include "engine/Settings.h"
#include "gui/PopupMV.h"
#include "profile/IProfileController.h"
#include "profile/IProfileModel.h"
#include "runtime/IAppController.h"
#include "runtime/IAppRatingController.h"
#include "runtime/sound/ISound.h"
#include "services/IStore.h"

// The small popups that have logic of their own.

// Where a video would run: counts down, and can't be left.
class PopupAdPlaceholderMV final : public PopupMV {
 public:
  struct PopupAdPlaceholderParameter {
    int32_t adDuration = 0;  // seconds
    std::function<void()> Callback;
  };
  void Initialize(const std::any& parameters) override;
  void ModelUpdate(float deltaTime) override;

  Property<std::string> durationString{this, "durationString"};
  Property<float> secondProgress{this, "secondProgress", -1};  // the first second has room for the opening
  Property<int32_t> durationInSec{this, "durationInSec"};

 private:
  void SetDuration(int32_t seconds);
  std::function<void()> callback;
};

// Where a store would ask for real money.
class StoreDialogMV final : public PopupMV {
 public:
  struct Question {
    StoreProduct product;
    std::function<void(bool bought)> answer;
  };
  void Initialize(const std::any& parameters) override;

  Property<std::string> LocalizationTag{this, "LocalizationTag", "shop"};  // of what is offered
  Property<std::string> Asset{this, "Asset", "shop"};
  Property<std::string> Price{this, "Price"};
  Action OnBuyClicked{this, "OnBuyClicked", [this] { Answer(true); }};
  Action OnCancelClicked{this, "OnCancelClicked", [this] { Answer(false); }};

 private:
  void Answer(bool bought);
  Inject<IDefinitionManager> catalogue;
  std::function<void(bool bought)> answer;
};

// The last save found no room.
class PopupDiskFull final : public PopupMV {
 public:
  void Initialize(const std::any& parameters) override;
  Action OnCancelClicked{this, "OnCancelClicked"};

 private:
  Inject<IUISoundPlayer> sounds;
};

// Asks before the application ends: at the end of the frame, and with a last save.
class EndingPopupMV : public PopupMV {
 public:
  Action OnAcceptClicked{this, "OnAcceptClicked", [this] {
                           Prepare();
                           application->Quit();
                         }};
  Action OnDeclineClicked{this, "OnDeclineClicked", [this] { InvokeCompleted(); }};

 protected:
  virtual void Prepare() = 0;
  Inject<IProfileController> profile;

 private:
  Inject<IAppController> application;
};

class PopupQuitApplicationMV final : public EndingPopupMV {
  void Prepare() override { profile->Save(true); }
};

// Begins anew, which takes a new start of the application.
class PopupResetProgressMV final : public EndingPopupMV {
  void Prepare() override { profile->Reset(); }
};

// The player wants to hear no more of the survey.
struct SurveyDontShowAgainSetSignal : Signal<> {};

class PopupSurveyMV final : public PopupMV {
 public:
  void Initialize(const std::any& parameters) override;
  Action OnCloseClicked{this, "OnCloseClicked", [this] { InvokeCompleted(); }};
  Action OnDontShowClicked{this, "OnDontShowClicked"};
  Action OnSurveyClicked{this, "OnSurveyClicked"};
  Action OnFeedbackClicked{this, "OnFeedbackClicked"};

 private:
  void HideSurvey();
  void OpenFeedbackPage();

  Inject<IProfileModel> profile;
  Inject<SurveyDontShowAgainSetSignal> dontShowAgain;
  Inject<IUISoundPlayer> sounds;
  Inject<IAppController> application;
  Inject<ILocalizationController> localization;
  Inject<Settings> settings;
};

// One star of a row: the button on its object.
class RatingStar final : public Component {
 public:
  void Describe(Members& m) override;
  void Created() override;
  void SetFull() { Paint(fullColor); }
  void SetEmpty() { Paint(emptyColor); }
  int32_t starRating = 0;
  Signal<int32_t> OnStarClick;

 private:
  void Paint(Color color);
  Color fullColor;
  Color emptyColor;
};

// The stars below its object. A touch fills all up to the chosen one.
class RatingStarsBlock final : public Component {
 public:
  void Start() override;
  Signal<int32_t> OnSelected;

 private:
  void Select(int32_t rating);
  std::vector<RatingStar*> stars;
};

class PopupRateAppMV final : public PopupMV {
 public:
  static constexpr int32_t DefaultRatingValue = -1;
  void Describe(Members& m) override;
  void Initialize(const std::any& parameters) override;

  Property<bool> rateButtonAvailable{this, "rateButtonAvailable"};
  Action OnSubmitClicked{this, "OnSubmitClicked"};
  Action OnCancelClicked{this, "OnCancelClicked", [this] { InvokeCompleted(); }};

 private:
  Inject<IAppRatingController> appRating;
  RatingStarsBlock* ratingStarsBlock = nullptr;
  int32_t selectedRating = DefaultRatingValue;
};
