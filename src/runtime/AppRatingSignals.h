#pragma once
#include "base/Signal.h"
#include "runtime/IAppRatingController.h"

// For reports.
struct IAppRatingSignals {
  Signal<AppRatingFeedbackType> FeedbackSubmitted;
  Signal<bool> RatingSubmitted;  // whether it was good enough for the store
};
