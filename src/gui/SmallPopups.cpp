/*
 * Runs a handful of small popups, which share one pattern: Initialize unpacks the parameters or
 * assigns the click actions, and InvokeCompleted ends the popup. Popups that owe somebody an
 * answer take the callback out of its member first, complete, and then call it. The rating popup
 * works through a chain of signals: a star reports its click to its block, which repaints the row
 * and passes the rating on to the popup.
 */
#include "gui/SmallPopups.h"

#include "architecture/items/OfferHelper.h"
#include "engine/Scene.h"

// ---- Instead of videos and the store

void PopupAdPlaceholderMV::Initialize(const std::any& parameters) {
  const auto* video = std::any_cast<PopupAdPlaceholderParameter>(&parameters);
  // The pointer form of any_cast gives null for another type instead of throwing. The popup then
  // keeps its default values.
  if (!video) return;
  SetDuration(video->adDuration);
  callback = video->Callback;
}

// Counts whole seconds. Progress starts at -1, so the first step takes about two seconds: a
// duration of 3 shows 3, then 2 after two seconds, 1 after three, and ends after four.
void PopupAdPlaceholderMV::ModelUpdate(float deltaTime) {
  secondProgress = secondProgress + deltaTime;
  if (secondProgress <= 1) return;
  secondProgress = 0;
  SetDuration(durationInSec - 1);
  if (durationInSec > 0) return;
  // Emptying the member ensures that the callback runs only once, and the local copy can be called
  // without touching the popup after it has completed.
  const auto finished = std::exchange(callback, nullptr);
  InvokeCompleted();
  if (finished) finished();
}

void PopupAdPlaceholderMV::SetDuration(int32_t seconds) {
  durationInSec = seconds;
  durationString = std::to_string(seconds);
}

void StoreDialogMV::Initialize(const std::any& parameters) {
  const auto* question = std::any_cast<Question>(&parameters);
  if (!question) return;
  Price = question->product.localizedPriceText;
  answer = question->answer;
  if (const OfferDefinition* offer = OfferHelper::FindPaymentOffer(*catalogue, question->product.id)) {
    LocalizationTag = offer->localizationTag;
    Asset = offer->asset;
  }
}

void StoreDialogMV::Answer(bool bought) {
  // A second click finds an empty function, so the store gets one answer for each question.
  const auto told = std::exchange(answer, nullptr);
  InvokeCompleted();
  if (told) told(bought);
}

// ---- Notices and questions

void PopupDiskFull::Initialize(const std::any&) {
  sounds->PlayOpenMenu();
  OnCancelClicked = [this] {
    sounds->PlayCloseMenu();
    InvokeCompleted();
  };
}

// ---- Survey

void PopupSurveyMV::Initialize(const std::any&) {
  OnDontShowClicked = [this] { HideSurvey(); };
  OnSurveyClicked = [this] { HideSurvey(); };
  OnFeedbackClicked = [this] { OpenFeedbackPage(); };
}

void PopupSurveyMV::HideSurvey() {
  InvokeCompleted();
  // Set before the signal goes out, so that its listeners already see the new value.
  profile->Profile()->hideSurveyButton = true;
  dontShowAgain->Dispatch();
}

void PopupSurveyMV::OpenFeedbackPage() {
  sounds->PlayButtonClick();
  const bool german = localization->GetLanguage() == Language::German;
  application->OpenUrl(german ? settings->surveyPageGerman : settings->surveyPage);
}

// ---- Rating

void RatingStar::Describe(Members& m) {
  m("starRating", starRating);
  m("fullColor", fullColor);
  m("emptyColor", emptyColor);
}

void RatingStar::Created() {
  if (auto* button = Object().Get<Button>()) Keep(button->Clicked.Add([this] { OnStarClick.Dispatch(starRating); }));
  SetEmpty();
}

void RatingStar::Paint(Color color) {
  if (auto* image = Object().Get<Image>()) image->tint = color;
}

void RatingStarsBlock::Start() {
  stars = Object().FindAll<RatingStar>();
  for (RatingStar* star : stars) Keep(star->OnStarClick.Add([this](int32_t rating) { Select(rating); }));
}

void RatingStarsBlock::Select(int32_t rating) {
  // With a rating of 3, the stars 1 to 3 are painted full and those above 3 empty. Choosing a
  // lower rating later empties stars again.
  for (RatingStar* star : stars)
    if (star->starRating > rating)
      star->SetEmpty();
    else
      star->SetFull();
  OnSelected.Dispatch(rating);
}

void PopupRateAppMV::Describe(Members& m) { m("ratingStarsBlock", ratingStarsBlock); }

void PopupRateAppMV::Initialize(const std::any&) {
  if (ratingStarsBlock)
    Keep(ratingStarsBlock->OnSelected.Add([this](int32_t rating) {
      selectedRating = rating;
      rateButtonAvailable = rating != DefaultRatingValue;
    }));
  OnSubmitClicked = [this] {
    // Without a chosen star the value is still -1, and the popup closes without passing on a
    // rating.
    if (selectedRating != DefaultRatingValue) appRating->Rate(selectedRating);
    InvokeCompleted();
  };
}
