/*
 * Encrypts with AES-128 in GCM mode through OpenSSL, which also detects any change to the body.
 * encrypted() builds the whole file in one string and works on the picture in place; decrypted()
 * splits off the head and hands out the picture only once the seal has matched. Both depend on the
 * same order and sizes within the head.
 */
#include "engine/graphics/PictureCipher.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <climits>
#include <memory>
#include <stdexcept>

namespace eng {
namespace {

// An encrypted file is this mark, a number that is never used twice, a seal over the whole picture,
// and the picture.
constexpr std::string_view kMark = "VONDUPIC";
constexpr int kNonceSize = 12;
constexpr int kSealSize = 16;
// 8 + 12 + 16 = 36 bytes before the picture.
constexpr size_t kHeadSize = kMark.size() + kNonceSize + kSealSize;

struct Context {
  ~Context() { EVP_CIPHER_CTX_free(cipher); }
  EVP_CIPHER_CTX* const cipher = EVP_CIPHER_CTX_new();
};

std::array<uint8_t, 16> bytesOf(const PictureKey& key) {
  std::array<uint8_t, 16> bytes;
  // Highest byte first on every machine: the word 0x01020304 gives 1, 2, 3, 4.
  for (size_t i = 0; i < bytes.size(); ++i)
    bytes[i] = static_cast<uint8_t>(key[i / 4] >> (24 - i % 4 * 8));
  return bytes;
}

uint8_t* bytesAt(std::string& text, size_t place) {
  return reinterpret_cast<uint8_t*>(text.data()) + place;
}

}  // namespace

bool isEncrypted(std::string_view file) { return file.starts_with(kMark); }

std::string encrypted(std::string_view picture, const PictureKey& key) {
  std::string file(kMark);
  file.resize(kHeadSize);
  file += picture;
  // Pointers are taken only after the picture is appended, as appending may move the buffer.
  uint8_t* const nonce = bytesAt(file, kMark.size());
  uint8_t* const seal = nonce + kNonceSize;
  uint8_t* const body = seal + kSealSize;
  const Context context;
  int size = 0;
  // The order matters: the nonce is drawn before the cipher reads it, and the seal exists only
  // after the final step. OpenSSL takes lengths as int, hence the limit.
  const bool isDone =
      picture.size() <= INT_MAX && RAND_bytes(nonce, kNonceSize) == 1 &&
      EVP_EncryptInit_ex(context.cipher, EVP_aes_128_gcm(), nullptr, bytesOf(key).data(), nonce) &&
      EVP_EncryptUpdate(context.cipher, body, &size, body, static_cast<int>(picture.size())) &&
      EVP_EncryptFinal_ex(context.cipher, body + size, &size) &&
      EVP_CIPHER_CTX_ctrl(context.cipher, EVP_CTRL_GCM_GET_TAG, kSealSize, seal);
  if (!isDone) throw std::runtime_error("a picture cannot be encrypted");
  return file;
}

std::optional<std::string> decrypted(std::string_view file, const PictureKey& key) {
  if (!isEncrypted(file) || file.size() < kHeadSize || file.size() > INT_MAX) return {};
  std::string head(file.substr(0, kHeadSize)), picture(file.substr(kHeadSize));
  uint8_t* const nonce = bytesAt(head, kMark.size());
  uint8_t* const seal = nonce + kNonceSize;
  uint8_t* const body = bytesAt(picture, 0);
  const Context context;
  int size = 0;
  // The seal is set before the final step, which checks it. The body is already decrypted by then,
  // so a failure has to discard it.
  const bool isSound =
      EVP_DecryptInit_ex(context.cipher, EVP_aes_128_gcm(), nullptr, bytesOf(key).data(), nonce) &&
      EVP_DecryptUpdate(context.cipher, body, &size, body, static_cast<int>(picture.size())) &&
      EVP_CIPHER_CTX_ctrl(context.cipher, EVP_CTRL_GCM_SET_TAG, kSealSize, seal) &&
      EVP_DecryptFinal_ex(context.cipher, body + size, &size) > 0;
  if (!isSound) return {};
  return picture;
}

}  // namespace eng
