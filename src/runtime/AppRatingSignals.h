#pragma once
#include "base/Signal.h"
#include "runtime/IAppRatingController.h"

// The player may be asked for a rating, as soon as the view is free.
struct AddRatingToStartupPopupChainSignal : Signal<> {};

// For reports.
struct IAppRatingSignals {
  Signal<AppRatingFeedbackType> FeedbackSubmitted;
  Signal<bool> RatingSubmitted;  // whether it was good enough for the store
};
