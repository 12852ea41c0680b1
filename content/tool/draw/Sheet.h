#pragma once
// Packs pictures into one texture and writes it with the list of its frames, as the client reads
// it.

#include "content/tool/Stamp.h"
#include "content/tool/draw/Gallery.h"

namespace content {

// Writes "NAME.plist" and, beside it, "NAME.png"; answers both.
Files writeSheet(std::vector<Picture> pictures, const std::filesystem::path& plist);

// PNG, or JPEG for names that end in ".jpg".
void writePicture(const Surface& surface, const std::filesystem::path& file);

// A picture that the game opens: it is encrypted when the build has a key.
void writeGamePicture(const Surface& surface, const std::filesystem::path& file);
// Only PNG.
Surface readGamePicture(const std::filesystem::path& file);

}  // namespace content
