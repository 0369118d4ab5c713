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

// Small popups with their own logic.

// Replaces a video: counts down, and can't be closed by the player.
class PopupAdPlaceholderMV final : public PopupMV {
 public:
  struct PopupAdPlaceholderParameter {
    int32_t adDuration = 0;  // seconds
    std::function<void()> Callback;
  };
  void Initialize(const std::any& parameters) override;
  void ModelUpdate(float deltaTime) override;

  Property<std::string> durationString{this, "durationString"};
  Property<float> secondProgress{this, "secondProgress", -1};  // -1: time for the opening animation
  Property<int32_t> durationInSec{this, "durationInSec"};

 private:
  void SetDuration(int32_t seconds);
  std::function<void()> callback;
};

// Replaces the dialog in which a store asks for real money.
class StoreDialogMV final : public PopupMV {
 public:
  struct Question {
    StoreProduct product;
    std::function<void(bool bought)> answer;
  };
  void Initialize(const std::any& parameters) override;

  Property<std::string> LocalizationTag{this, "LocalizationTag", "shop"};  // of the offer
  Property<std::string> Asset{this, "Asset", "shop"};
  Property<std::string> Price{this, "Price"};
  Action OnBuyClicked{this, "OnBuyClicked", [this] { Answer(true); }};
  Action OnCancelClicked{this, "OnCancelClicked", [this] { Answer(false); }};

 private:
  void Answer(bool bought);
  Inject<IDefinitionManager> catalogue;
  std::function<void(bool bought)> answer;
};

// Tells the player that the disk is full and the game could not be saved.
class PopupDiskFull final : public PopupMV {
 public:
  void Initialize(const std::any& parameters) override;
  Action OnCancelClicked{this, "OnCancelClicked"};

 private:
  Inject<IUISoundPlayer> sounds;
};

// Asks before quitting the application. It ends at the end of the frame, with a last save.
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

// Resets the player's progress and quits. The new game begins at the next start of the application.
class PopupResetProgressMV final : public EndingPopupMV {
  void Prepare() override { profile->Reset(); }
};

// The player has chosen the survey, or doesn't want to see it again. Its button is hidden from now on.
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

// A star in a row of stars. Its object also has the button.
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

// Manages the stars below its object. A touch fills all stars up to the chosen one.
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
