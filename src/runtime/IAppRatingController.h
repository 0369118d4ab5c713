#pragma once
#include <cstdint>

enum class AppRatingFeedbackType { Technical, GamePlay, Other };

// Asks for a rating when the player has had time to form an opinion.
class IAppRatingController {
 public:
  virtual ~IAppRatingController() = default;
  virtual void Initialize() = 0;
  // Stars from 1 to 5. The player isn't asked again.
  virtual void Rate(int32_t stars) = 0;
  virtual void SubmitFeedback(AppRatingFeedbackType type) = 0;
};
