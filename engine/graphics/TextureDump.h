#pragma once
// Tells the log of every picture in memory, one line each. It stands apart from Texture.h, which
// nearly every source includes.

namespace eng {

void dumpTextures();

}  // namespace eng
