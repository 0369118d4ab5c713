#include <gtest/gtest.h>

#include <limits>

#include "engine/Formats.h"
#include "engine/ITexts.h"

namespace {

struct Symbols final : ITexts {
  std::string GetText(std::string_view key) const override {
    if (key == "PriceFormat_1E3") return "K";
    if (key == "PriceFormat_1E6") return "M";
    if (key == "PriceFormat_1E9") return "B";
    if (key == "UI_Days_Shortest") return "d";
    if (key == "UI_Hours_Shortest") return "h";
    if (key == "UI_Minutes_Shortest") return "m";
    if (key == "UI_Seconds_Shortest") return "s";
    return "?" + std::string(key);
  }
};

TEST(Formats, Prices) {
  const Symbols texts;
  const std::pair<int64_t, const char*> cases[] = {{0, "0"},
                                                   {12345, "12,345"},
                                                   {99999, "99,999"},
                                                   {-5000000, "-5,000,000"},
                                                   {100000, "100K"},
                                                   {123456, "123.46K"},
                                                   {1000000, "1,000K"},
                                                   {1000004, "1,000K"},
                                                   {25000000, "25,000K"},
                                                   {123456789, "123.46M"},
                                                   {1500000000, "1,500M"},
                                                   {123456789012, "123.46B"},
                                                   {std::numeric_limits<int64_t>::max(), "9,223.37?PriceFormat_1E15"},
                                                   {std::numeric_limits<int64_t>::min(), "-9,223,372,036,854,775,808"}};
  for (const auto& [price, text] : cases) EXPECT_EQ(FormatPrice(price, texts), text);
}

TEST(Formats, ShortPricesReadLikeLongOnes) {
  const Symbols texts;
  const std::pair<int64_t, const char*> cases[] = {{0, "0"},
                                                   {-5, "-5"},
                                                   {99999, "99,999"},
                                                   {123000, "123K"},
                                                   {146400, "146.40K"},
                                                   {1176480, "1,177K"},
                                                   {2440000, "2,440K"},
                                                   {99999001, "100M"},
                                                   {3492459000, "3,493M"},
                                                   {std::numeric_limits<int64_t>::max(), "9,223.37?PriceFormat_1E15"}};
  for (const auto& [price, text] : cases) EXPECT_EQ(FormatShortPrice(price, texts), text);
}

TEST(Formats, CashWithSuffixes) {
  const std::vector<std::string> suffixes{"", "K", "M"};
  EXPECT_EQ(FormatCash(0, suffixes), "0");
  EXPECT_EQ(FormatCash(999, suffixes), "999");
  EXPECT_EQ(FormatCash(1999, suffixes), "1K");
  EXPECT_EQ(FormatCash(1999, suffixes, true), "2K");
  EXPECT_EQ(FormatCash(25500000, suffixes), "25M");
  EXPECT_EQ(FormatCash(-1999, suffixes), "-2K");
  EXPECT_EQ(FormatCash(4200, {}), "4");
}

TEST(Formats, Numbers) {
  EXPECT_EQ(FormatWhole(2.5), "3");
  EXPECT_EQ(FormatWhole(-1234.5), "-1,235");
  EXPECT_EQ(FormatDecimal(1234.5), "1,234.50");
  EXPECT_EQ(FormatDecimal(0.125), "0.13");
  EXPECT_EQ(FormatDecimal(1.005), "1.01");
  EXPECT_EQ(FormatDecimal(999.996), "1,000.00");
  EXPECT_EQ(FormatDecimal(-0.001), "0.00");
  EXPECT_EQ(FormatDecimal(1e-7), "0.00");
  EXPECT_EQ(FormatPercent(12.5), "13%");
}

TEST(Formats, Clocks) {
  struct Case {
    float seconds;
    TimeStyle style;
    const char* text;
  };
  const Case cases[] = {{0, {2}, "00:00"},
                        {5, {2}, "00:05"},
                        {65, {2}, "01:05"},
                        {3725, {2}, "01:02"},
                        {172830, {2}, "02:00"},
                        {90061, {3}, "01:01:01"},
                        {90061, {2, false}, "25:01"},
                        {125, {0}, ""},
                        {65, {2, true, false}, "1:5"},
                        {-8, {2}, "00:00"},
                        {std::numeric_limits<float>::infinity(), {2}, "00:00"}};
  for (const Case& each : cases) EXPECT_EQ(FormatClock(each.seconds, each.style), each.text) << each.seconds;
}

TEST(Formats, Durations) {
  struct Case {
    float seconds;
    TimeStyle style;
    const char* text;
  };
  const Symbols texts;
  const Case cases[] = {{0, {2}, "0s"},        {59, {2}, "59s"},           {3605, {2}, "1h 5s"},
                        {93784, {2}, "1d 2h"}, {93784, {1, false}, "26h"}, {125, {0}, ""}};
  for (const Case& each : cases) EXPECT_EQ(FormatDuration(each.seconds, each.style, texts), each.text) << each.seconds;
  EXPECT_EQ(FormatTimeLeft(3605, texts), "1h 0m 5s");
  EXPECT_EQ(FormatTimeLeft(-1, texts), "0s");
  EXPECT_EQ(FormatHoursAndMinutes(9000), "02:30");
  EXPECT_EQ(FormatHoursAndMinutes(90000), "01:00");
}

TEST(Formats, Texts) {
  EXPECT_EQ(ReplaceAll("a.b.c", {{".", "-"}, {"", "x"}, {"b", ""}, {"-", "--"}}), "a--b--c");
  EXPECT_EQ(FillPlaces("{1} of {0}, {2} {x", {"{1}", "B"}), "B of {1}, {2} {x");
  EXPECT_EQ(LineAt("Ann\r\n\n  Bob \nCleo", 1, "?"), "Bob");
  EXPECT_EQ(LineAt("Ann\nBob", 2, "?"), "?");
  EXPECT_EQ(LineAt("Ann\nBob", -1, "?"), "?");
  EXPECT_EQ(FormatHexadecimal({1, 0.5f, 0, 0.2f}), "FF8000");
}

}  // namespace
