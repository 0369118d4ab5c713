/*
 * Reads app rating settings by column; the caller supplies the fallback for each.
 */
#pragma once

enum class AppRatingTypes { CoolDownMinutes, PassableRating, ShowAfterTimeInGameMinutes };

class IAppRatingConfiguration {
 public:
  virtual ~IAppRatingConfiguration() = default;
  virtual double GetValue(AppRatingTypes type, double fallback) const = 0;
};
