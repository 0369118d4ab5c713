#pragma once
#include <optional>
#include <string>
#include <string_view>

// Decrypts AES with a 256-bit key, CBC and PKCS7 padding: the legacy form of saved profiles. The key has 32 bytes, the
// initialization vector 16. Returns nullopt when a length or the padding is wrong.
std::optional<std::string> DecryptAes(std::string_view data, std::string_view key, std::string_view initialVector);

// Decrypts Blowfish in ECB mode: enciphered settings. Data and key are hexadecimal, and an odd last digit of the key
// doesn't count. A short last block is filled up with zeros, and zeros are removed from the result. Returns nullopt
// when the data or the key is not hexadecimal, or the key is empty or longer than 56 bytes.
std::optional<std::string> DecryptBlowfish(std::string_view hexadecimalData, std::string_view hexadecimalKey);
