#pragma once
// Writes all tables with rows that pass every check, as many as a grown game has.

#include <filesystem>

void writeTables(const std::filesystem::path& folder);
