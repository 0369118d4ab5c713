#pragma once
#include "base/Signal.h"
#include "runtime/IAppRatingController.h"

// Reports what the player answered.
struct IAppRatingSignals {
  Signal<AppRatingFeedbackType> FeedbackSubmitted;
  Signal<bool> RatingSubmitted;  // true when the rating was good enough to lead to the store
};
