/*
 * Fills the popups that offer a speed boost and starts the boost once its video has been watched.
 * The shared code asks Offered for the text, boost, video and signal, so it needs no knowledge of
 * the kind of boost.
 */
#include "gui/boosts/BoostPopups.h"

#include "engine/Formats.h"

namespace {

std::string Emphasized(const std::string& value) { return "<b><color=#D98408>" + value + "</color></b>"; }

void Replace(std::string& text, std::string_view mark, const std::string& value) {
  // Searches on behind the inserted value, so a value that contains the mark itself can't cause an
  // endless loop.
  for (size_t at = text.find(mark); at != text.npos; at = text.find(mark, at + value.size()))
    text.replace(at, mark.size(), value);
}

}  // namespace

void SpeedBoostPopupMV::Initialize(const std::any&) {
  sounds->PlayOpenMenu();
  SkipAdsAmount = skipAds->GetSkipAdsStockAmount();
  SkipAdsBannerActive = SkipAdsAmount > 0;
  // Sets the availability now instead of at the first update. ShowTexts reads SkipAdsBannerActive,
  // so that has to be set before it too.
  ModelUpdate(0);
  ShowTexts();
  Keep(texts->Changed.Add([this] { ShowTexts(); }));
}

void SpeedBoostPopupMV::ShowTexts() {
  const Offer offer = Offered();
  std::string multiplier;
  FromValue(double(offer.boost.Multiplier()), multiplier);
  std::string description = texts->GetText(offer.description);
  Replace(description, "{0}", Emphasized(multiplier + "x"));
  Replace(description, "{1}",
          Emphasized(FormatDuration(offer.boost.SpeedBoostDurationInSeconds(), {.units = 1}, *texts)));
  DescriptionString = description;
  SellForRVString = texts->GetText(SkipAdsBannerActive ? "Skip_Ad_Button" : "Boost");
}

void SpeedBoostPopupMV::ModelUpdate(float) { BoostAvailable = ads->GetRVAvailable(RVContext::RainbowBoost); }

void PopupSuperSpeedMV::Initialize(const std::any& parameters) {
  SpeedBoostPopupMV::Initialize(parameters);
  IsLocationTropicalEvent = location->CurrentLocationType() == LocationType::Event;
}

// The popup no longer exists when the video ends, so the callback must not use `this`.
void SpeedBoostPopupMV::WatchVideo() {
  const Offer offer = Offered();
  InvokeCompleted();
  sounds->PlayButtonClick();
  // The reference binds to the signal itself and not to the local offer, so the signal has to
  // outlive the popup.
  videos->ShowRV(offer.video, [&start = offer.start](RVResult result) {
    if (result == RVResult::Success) start.Dispatch();
  });
}
