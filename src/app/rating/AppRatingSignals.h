#pragma once
#include "app/IAppRatingController.h"
#include "base/Signal.h"

// For reports.
struct IAppRatingSignals {
  Signal<AppRatingFeedbackType> FeedbackSubmitted;
  Signal<bool> RatingSubmitted;  // whether it was good enough for the store
};
