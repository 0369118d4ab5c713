#include "shop/purchases/CurrencyFormats.h"

#include <fmt/format.h>

#include <cmath>

#include "engine/Strings.h"

namespace {

struct Culture {
  std::string_view language;
  std::string_view region;
  std::string_view currency;
  std::string_view pattern;  // {} or {0} stands for the amount, {1} for the currency's code
  int digits;
  std::string_view point;
  std::string_view group;
};
// The last row of a language serves countries that aren't listed. The last row of a currency serves players whose own
// currency is another one. The spaces are non-breaking.
constexpr Culture cultures[] = {
    {"fr", "FR", "EUR", "{}\u00A0€", 2, ",", "\u00A0"},
    {"es", "ES", "EUR", "{}\u00A0€", 2, ",", "."},
    {"it", "IT", "EUR", "{}\u00A0€", 2, ",", "."},
    {"nl", "NL", "EUR", "€\u00A0{}", 2, ",", "."},
    {"de", "CH", "CHF", "CHF\u00A0{}", 2, ".", "’"},
    {"de", "AT", "EUR", "€\u00A0{}", 2, ",", "."},
    {"de", "DE", "EUR", "{}\u00A0€", 2, ",", "."},
    {"en", "GB", "GBP", "£{}", 2, ".", ","},
    {"da", "DK", "DKK", "{}\u00A0kr.", 2, ",", "."},
    {"sv", "SE", "SEK", "{}\u00A0kr", 2, ",", "\u00A0"},
    {"pl", "PL", "PLN", "{}\u00A0zł", 2, ",", "\u00A0"},
    {"ru", "RU", "RUB", "{}\u00A0₽", 2, ",", "\u00A0"},
    {"tr", "TR", "TRY", "₺{}", 2, ",", "."},
    {"hi", "IN", "INR", "₹{}", 2, ".", ","},
    {"zh", "CN", "CNY", "¥{}", 2, ".", ","},
    {"ja", "JP", "JPY", "¥{}", 0, ".", ","},
    {"ko", "KR", "KRW", "₩{}", 0, ".", ","},
    {"pt", "BR", "BRL", "R$\u00A0{}", 2, ",", "."},
    {"es", "MX", "MXN", "${}", 2, ".", ","},
    {"en", "CA", "CAD", "${}", 2, ".", ","},
    {"en", "AU", "AUD", "${}", 2, ".", ","},
    {"en", "US", "USD", "${}", 2, ".", ","},
};

// Returns the first row of the device's language and region, or else the last row of the language, or else US English.
const Culture& OwnCulture(const Device& device) {
  const Culture* own = &cultures[std::size(cultures) - 1];
  for (const Culture& culture : cultures) {
    if (culture.language != device.language) continue;
    own = &culture;
    if (culture.region == device.region) break;
  }
  return *own;
}

// Returns the player's own culture, with the currency's code in place of a symbol, for currencies that aren't listed.
Culture FindCulture(std::string_view currency, const Culture& own) {
  if (own.currency == currency || currency.empty()) return own;
  Culture found = own;
  found.pattern = "{1}\u00A0{0}";
  found.digits = 2;
  for (const Culture& culture : cultures)
    if (culture.currency == currency) found = culture;
  return found;
}

}  // namespace

std::string CurrencyFormats::Format(std::string_view isoCurrencyCode, float amount) const {
  const Culture culture = FindCulture(isoCurrencyCode, OwnCulture(*device));
  const std::string plain = fmt::format("{:.{}f}", std::abs(amount), culture.digits);
  const size_t whole = std::min(plain.find('.'), plain.size());
  std::string text(amount < 0 ? "-" : "");
  for (size_t i = 0; i < whole; ++i) {
    if (i > 0 && (whole - i) % 3 == 0) text += culture.group;
    text += plain[i];
  }
  if (whole < plain.size()) text.append(culture.point).append(plain, whole + 1);
  return fmt::format(fmt::runtime(culture.pattern), text, isoCurrencyCode);
}
