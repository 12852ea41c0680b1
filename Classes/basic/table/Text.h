#pragma once
// Numbers and table texts as panels show them. Whatever is missing is an empty text, without a line
// in the log; callers never check. A sentence with places to fill goes through CVLib::formatText.

#include <cstdint>
#include <span>
#include <string>

#include "Classes/CVLib/CVFormat.h"

std::string intToString(int number);
std::string intToString(unsigned number);

// A word or short label.
std::string NounStr(int id);

// One of a row of nouns; empty beyond the row.
std::string nounAt(std::span<const int> ids, uint32_t index);
// A sentence. Copy it at once: it is gone when the texts are loaded again.
const char* TextStr(int id);

// The name of an equipment attribute.
std::string AttrTypeStr(int type);

// Called with "noun" or "text" and each id that is asked for in vain. Only tests listen.
inline void (*onMissingText)(const char* kind, int id) = nullptr;
