#pragma once
#include <functional>
#include <map>
#include <string>

#include "base/Context.h"
#include "base/Members.h"
#include "engine/Clock.h"
#include "engine/IHttp.h"
#include "engine/Preferences.h"
#include "engine/Settings.h"
#include "services/ITimeZone.h"

// US dollars for one unit of another currency.
struct PriceConversionData {
  std::string baseCurrency;
  std::string currency;
  double value = 0;
  double saveTime = 0;  // seconds since 1970, by the device's local clock
  void Describe(Members& m);
};

class IPriceConversionService {
 public:
  // `rate` is null when the exchange rate can't be found out.
  using Callback = std::function<void(const PriceConversionData* rate)>;
  virtual ~IPriceConversionService() = default;
  // Calls `callback` at once, or in a later frame.
  virtual void TryGetConversion(const std::string& isoCurrencyCode, Callback callback) = 0;
};

// Asks a web service, and keeps the rate of each currency for a day.
class PriceConversionService final : public IPriceConversionService {
 public:
  void TryGetConversion(const std::string& isoCurrencyCode, Callback callback) override;

 private:
  void Read(const std::string& isoCurrencyCode, const HttpAnswer& answer, const Callback& callback);
  const PriceConversionData& Save(PriceConversionData rate);
  double Now() const;

  Inject<IHttp> http;
  Inject<IClock> clock;
  Inject<ITimeZone> zone;
  Inject<Settings> settings;
  Inject<Preferences> preferences;
  std::map<std::string, PriceConversionData> rates;  // by the currency asked for
};
