#include "engine/Ciphers.h"

#include <openssl/evp.h>
#include <openssl/provider.h>

#include <algorithm>
#include <charconv>
#include <limits>
#include <memory>

namespace {

const unsigned char* BytesOf(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* BytesOf(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

std::optional<std::string> FromHexadecimal(std::string_view text) {
  if (text.size() % 2 != 0) return std::nullopt;
  std::string bytes;
  for (size_t at = 0; at < text.size(); at += 2) {
    uint8_t byte = 0;
    const char* end = text.data() + at + 2;
    const auto [rest, error] = std::from_chars(text.data() + at, end, byte, 16);
    if (error != std::errc() || rest != end) return std::nullopt;
    bytes += char(byte);
  }
  return bytes;
}

}  // namespace

std::optional<std::string> DecryptAes(std::string_view data, std::string_view key, std::string_view initialVector) {
  constexpr size_t block = 16;
  if (key.size() != 32 || initialVector.size() != block || data.empty() || data.size() % block != 0)
    return std::nullopt;
  if (data.size() > size_t(std::numeric_limits<int>::max())) return std::nullopt;
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                               &EVP_CIPHER_CTX_free);
  std::string plain(data.size() + block, '\0');
  int written = 0;
  int rest = 0;
  if (!cipher || !EVP_DecryptInit_ex(cipher.get(), EVP_aes_256_cbc(), nullptr, BytesOf(key), BytesOf(initialVector)) ||
      !EVP_DecryptUpdate(cipher.get(), BytesOf(plain), &written, BytesOf(data), int(data.size())) ||
      !EVP_DecryptFinal_ex(cipher.get(), BytesOf(plain) + written, &rest))
    return std::nullopt;
  plain.resize(size_t(written + rest));
  return plain;
}

std::optional<std::string> DecryptBlowfish(std::string_view hexadecimalData, std::string_view hexadecimalKey) {
  std::optional<std::string> data = FromHexadecimal(hexadecimalData);
  const std::optional<std::string> key = FromHexadecimal(hexadecimalKey.substr(0, hexadecimalKey.size() / 2 * 2));
  if (!data || !key || key->empty() || key->size() > 56 || data->size() > size_t(std::numeric_limits<int>::max()) - 8)
    return std::nullopt;
  data->resize((data->size() + 7) / 8 * 8);

  // OpenSSL keeps old ciphers in a provider of their own.
  const std::unique_ptr<OSSL_LIB_CTX, decltype(&OSSL_LIB_CTX_free)> library(OSSL_LIB_CTX_new(), &OSSL_LIB_CTX_free);
  const std::unique_ptr<OSSL_PROVIDER, decltype(&OSSL_PROVIDER_unload)> old(OSSL_PROVIDER_load(library.get(), "legacy"),
                                                                            &OSSL_PROVIDER_unload);
  const std::unique_ptr<EVP_CIPHER, decltype(&EVP_CIPHER_free)> blowfish(
      EVP_CIPHER_fetch(library.get(), "BF-ECB", nullptr), &EVP_CIPHER_free);
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                               &EVP_CIPHER_CTX_free);
  std::string plain(data->size() + 8, '\0');
  int written = 0;
  if (!blowfish || !cipher || !EVP_DecryptInit_ex2(cipher.get(), blowfish.get(), nullptr, nullptr, nullptr) ||
      !EVP_CIPHER_CTX_set_key_length(cipher.get(), int(key->size())) || !EVP_CIPHER_CTX_set_padding(cipher.get(), 0) ||
      !EVP_DecryptInit_ex2(cipher.get(), nullptr, BytesOf(*key), nullptr, nullptr) ||
      !EVP_DecryptUpdate(cipher.get(), BytesOf(plain), &written, BytesOf(*data), int(data->size())))
    return std::nullopt;
  plain.resize(size_t(written));
  std::erase(plain, '\0');
  return plain;
}
