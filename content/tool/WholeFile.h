#pragma once
// Writes what the build makes, so that a file is there whole or not at all, also on a full disk.
// Everything that goes into the game's resources is written by this.

#include <filesystem>
#include <string_view>

// Makes the file's folder, too. Throws with the file's name when it could not be written.
void writeWhole(const std::filesystem::path& file, std::string_view content);
