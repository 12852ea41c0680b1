/*
 * Feeds the pieces into one OpenSSL digest context and turns the final digest into text.
 */
#include "Classes/game/update/MD5.h"

#include <openssl/evp.h>

MD5::MD5() : m_context(EVP_MD_CTX_new(), EVP_MD_CTX_free) {
  EVP_DigestInit_ex(m_context.get(), EVP_md5(), nullptr);
}

void MD5::update(const void* data, size_t size) { EVP_DigestUpdate(m_context.get(), data, size); }

std::string MD5::finish() {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  EVP_DigestFinal_ex(m_context.get(), digest, &size);
  std::string text;
  for (unsigned i = 0; i < size; ++i) {
    // The high half of a byte comes first: 0xAF gives "a" and then "f".
    text += "0123456789abcdef"[digest[i] >> 4];
    text += "0123456789abcdef"[digest[i] & 15];
  }
  return text;
}
