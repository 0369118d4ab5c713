/*
 * Finds the dollar rate of a currency and hands it to a callback. TryGetConversion answers from
 * the map while the entry is younger than a day, and otherwise sends a request whose answer goes
 * to Read. A usable rate passes through Save, which stamps it, puts it in the map and writes it to
 * the preferences. The callback gets a pointer into the map, or null on failure.
 */
#include "shop/purchases/PriceConversionService.h"

#include <algorithm>
#include <cmath>

#include "base/Log.h"
#include "engine/Json.h"

namespace {

constexpr double secondsPerDay = 86400;
constexpr int64_t ticksAt1970 = 621'355'968'000'000'000;
const std::string dollars = "USD";
const std::string conversionPrefix = "[PriceConversionService]";

bool IsCurrencyCode(const std::string& text) {
  return text.size() == 3 && std::all_of(text.begin(), text.end(), [](char c) { return c >= 'A' && c <= 'Z'; });
}

}  // namespace

void PriceConversionData::Describe(Members& m) {
  m("baseCurrency", baseCurrency);
  m("currency", currency);
  m("value", value);
  m("saveTime", saveTime);
}

// An entry saved at second 1000 is served through second 87399, and at 87400 it is fetched again.
void PriceConversionService::TryGetConversion(const std::string& isoCurrencyCode, Callback callback) {
  const auto known = rates.find(isoCurrencyCode);
  if (known != rates.end() && known->second.saveTime + secondsPerDay > Now()) {
    LogInformation(conversionPrefix + " Price conversion got from cache");
    return callback(&known->second);
  }
  if (isoCurrencyCode == dollars) return callback(&Save({dollars, dollars, 1}));
  // The code becomes part of the address, so "eur" or an empty text gets null and sends nothing.
  if (!IsCurrencyCode(isoCurrencyCode) || settings->exchangeRateUrl.empty()) return callback(nullptr);

  HttpRequest request;
  request.address = settings->exchangeRateUrl + "/Prod/api/convert?currency=" + isoCurrencyCode + "&value=1";
  request.timeout = 10;
  http->Send(std::move(request), [this, isoCurrencyCode, callback = std::move(callback)](const HttpAnswer& answer) {
    Read(isoCurrencyCode, answer, callback);
  });
}

void PriceConversionService::Read(const std::string& isoCurrencyCode, const HttpAnswer& answer,
                                  const Callback& callback) {
  PriceConversionData rate;
  // Save files the rate under its own baseCurrency, so a rate for another currency must be refused
  // here.
  const bool isUsable = !answer.IsFailure() && FromJson(answer.body, rate) && rate.baseCurrency == isoCurrencyCode &&
                        rate.currency == dollars && std::isfinite(rate.value) && rate.value > 0;
  if (isUsable) {
    LogInformation(conversionPrefix + " Price conversion downloaded: " + answer.body);
    return callback(&Save(std::move(rate)));
  }
  // A body that fails the checks has no network error, so its HTTP status is logged, even 200.
  const std::string reason = !answer.networkError.empty() ? answer.networkError : std::to_string(answer.status);
  LogWarning(conversionPrefix + " Error during currency conversion request: " + reason);
  callback(nullptr);
}

const PriceConversionData& PriceConversionService::Save(PriceConversionData rate) {
  rate.saveTime = Now();
  // Adding other currencies to a std::map leaves this reference valid.
  PriceConversionData& saved = rates[rate.baseCurrency] = std::move(rate);
  preferences->SetString("priceData_" + saved.baseCurrency, ToJson(saved));
  LogInformation(conversionPrefix + " Data saved priceData_" + saved.baseCurrency);
  return saved;
}

double PriceConversionService::Now() const {
  const int64_t now = clock->Ticks();
  return double((now + zone->OffsetAt(now) - ticksAt1970) / IClock::ticksPerSecond);
}
