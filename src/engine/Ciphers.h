#pragma once
#include <optional>
#include <string>
#include <string_view>

// Deciphers AES with a 256-bit key, CBC and PKCS7 padding: the legacy form of saved profiles. Nothing when the data
// does not fit the cipher. The key has 32 bytes, the initialization vector 16.
std::optional<std::string> DecryptAes(std::string_view data, std::string_view key, std::string_view initialVector);

// Deciphers Blowfish in ECB mode: texts that older deployments kept in their settings. Data and key are hexadecimal. A
// last block that is short counts as filled up with zeros, and zeros are left out of the result. Nothing when one of
// the two is not hexadecimal, or the key has no length that the cipher knows.
std::optional<std::string> DecryptBlowfish(std::string_view hexadecimalData, std::string_view hexadecimalKey);
