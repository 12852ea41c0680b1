#pragma once
// Encrypts picture files for the game, and decrypts them when they are loaded. The content's build
// and the engine must have the same key.

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace eng {

using PictureKey = std::array<uint32_t, 4>;

bool isEncrypted(std::string_view file);
std::string encrypted(std::string_view picture, const PictureKey& key);
// Nothing when the file is damaged or was encrypted with another key.
std::optional<std::string> decrypted(std::string_view file, const PictureKey& key);

}  // namespace eng
