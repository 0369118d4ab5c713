#include <fmt/format.h>

#include "engine/Device.h"
#include "engine/IHttp.h"
#include "engine/Settings.h"
#include "play/Player.h"
#include "shop/purchases/CurrencyFormats.h"
#include "shop/purchases/PriceConversionService.h"

// Prices in other currencies than the dollar.

namespace {

struct ExchangeOffice final : IHttp {
  HttpAnswer answer;
  int asked = 0;
  void Send(HttpRequest request, std::function<void(const HttpAnswer&)> done) override {
    // Only the euro may reach the net here. A request for the dollar or a malformed code would
    // fail on this line.
    EXPECT_EQ(request.address, "https://rates/Prod/api/convert?currency=EUR&value=1");
    ++asked;
    done(answer);
  }
};

TEST(Prices, AreConvertedOnlyAtARateThatCanBeOne) {
  ExchangeOffice office;
  Player player("rates", {}, [&](Context& shared) { shared.Bind<IHttp>().ToValue(office).CrossContext(); });
  ASSERT_TRUE(player.Arrive());
  // Requests sent while the game started don't count.
  office.asked = 0;
  const auto settings = player.game->Shared().Get<Settings>();
  const auto conversion = player.Get<IPriceConversionService>();
  const auto ask = [&](const std::string& currency) {
    // -1 remains if the callback isn't called before TryGetConversion returns. That keeps a
    // missing call apart from 0, the mark for a null answer.
    double rate = -1;
    conversion->TryGetConversion(currency, [&](const PriceConversionData* known) { rate = known ? known->value : 0; });
    return rate;
  };
  const auto answer = [](const char* from, const char* to, const char* value) {
    return fmt::format(R"({{"baseCurrency": "{}", "currency": "{}", "value": {}, "saveTime": 1}})", from, to, value);
  };
  settings->exchangeRateUrl = "";
  EXPECT_EQ(ask("EUR"), 0);
  settings->exchangeRateUrl = "https://rates";
  const HttpAnswer useless[] = {{"no route", 0, ""},
                                {"", 500, answer("EUR", "USD", "1.25")},
                                {"", 200, "<html>"},
                                {"", 200, answer("GBP", "USD", "1.25")},
                                {"", 200, answer("EUR", "GBP", "1.25")},
                                {"", 200, answer("EUR", "USD", "0")},
                                {"", 200, answer("EUR", "USD", "-1.25")}};
  for (const HttpAnswer& each : useless) {
    office.answer = each;
    EXPECT_EQ(ask("EUR"), 0) << each.body;
  }
  // Seven useless answers take seven requests: a failure isn't kept as a result, and the question
  // before the loop sent nothing.
  EXPECT_EQ(office.asked, int(std::size(useless)));

  office.answer = {"", 200, answer("EUR", "USD", "1.25")};
  EXPECT_EQ(ask("EUR"), 1.25);
  EXPECT_EQ(ask("EUR"), 1.25);
  EXPECT_EQ(ask("USD"), 1);
  for (const char* unknown : {"", "eur", "EURO", "E&x"}) EXPECT_EQ(ask(unknown), 0) << unknown;
  // One request served both questions answered with 1.25. The dollar and the unknown codes were
  // settled without any.
  EXPECT_EQ(office.asked, int(std::size(useless)) + 1);
  // A day later the rate is fetched again, although it is known.
  player.game->clock.SetTicks(player.game->clock.Ticks() + 86400 * IClock::ticksPerSecond);
  EXPECT_EQ(ask("EUR"), 1.25);
  EXPECT_EQ(office.asked, int(std::size(useless)) + 2);
}

TEST(Prices, AreWrittenAsThePlayerWritesThem) {
  Player player("formats");
  ASSERT_TRUE(player.Arrive());
  const auto device = player.game->Shared().Get<Device>();
  const auto formats = player.Get<CurrencyFormats>();
  struct Case {
    const char *language, *region, *currency;
    float amount;
    const char* text;
  };
  // The number of decimals belongs to the currency: 479.6 yen become 480, but 1234.5 NOK keep two
  // decimals in Japan too.
  for (const Case& each : {Case{"en", "US", "USD", 1234.5f, "$1,234.50"},
                           {"en", "US", "EUR", 4.38f, "4,38\u00A0€"},
                           {"de", "AT", "EUR", 4.38f, "€\u00A04,38"},
                           {"de", "", "", 4.38f, "4,38\u00A0€"},
                           {"de", "CH", "", 4.38f, "CHF\u00A04.38"},
                           {"ja", "JP", "JPY", 479.6f, "¥480"},
                           {"fi", "FI", "NOK", 0.5f, "NOK\u00A00.50"},
                           {"ja", "JP", "NOK", 1234.5f, "NOK\u00A01,234.50"}}) {
    device->language = each.language;
    device->region = each.region;
    EXPECT_EQ(formats->Format(each.currency, each.amount), each.text);
  }
}

}  // namespace
