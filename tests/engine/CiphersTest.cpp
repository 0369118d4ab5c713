#include <gtest/gtest.h>

#include "engine/Ciphers.h"

namespace {

TEST(Ciphers, BlowfishDeciphersPublishedVectors) {
  EXPECT_EQ(DecryptBlowfish("61F9C3802281B096", "0123456789ABCDEF"), std::string(8, '\x11'));
  EXPECT_EQ(DecryptBlowfish("4ef997456198dd78", "0000000000000000"), "");  // eight zeros
  EXPECT_EQ(DecryptBlowfish("61F9C3802281B096", "0123456789ABCDEF0"), std::string(8, '\x11'));
  EXPECT_EQ(DecryptBlowfish("", "0123456789ABCDEF"), "");
  EXPECT_EQ(DecryptBlowfish("61F9C3802281B09600", "0123456789ABCDEF")->substr(0, 8), std::string(8, '\x11'));
  EXPECT_EQ(DecryptBlowfish("61F9", ""), std::nullopt);
  EXPECT_EQ(DecryptBlowfish("no", "0123456789ABCDEF"), std::nullopt);
}

}  // namespace
