#pragma once
// Writes a table from text, with 0 and empty in every column that the text leaves out:
//   encodeTable("NounCfg", "Nouncfg { Key: 1 Value: 'coins' }")

#include <string>

std::string encodeTable(const std::string& table, const std::string& text);
