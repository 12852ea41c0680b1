/*
 * Turns numbers and text ids into strings for display. Lookups that end in an empty text are
 * reported to onMissingText if a listener is set.
 */
#include "Classes/basic/table/Text.h"

#include <string_view>

#include "Classes/CfgMaster/NounCfgMaster.h"
#include "Classes/CfgMaster/TextCfgMaster.h"

std::string intToString(int number) { return std::to_string(number); }
std::string intToString(unsigned number) { return std::to_string(number); }

std::string NounStr(int id) {
  std::string noun = the<CNounCfgMaster>().GetStr(id);
  if (noun.empty() && onMissingText) onMissingText("noun", id);
  return noun;
}

std::string nounAt(std::span<const int> ids, uint32_t index) {
  return index < ids.size() ? NounStr(ids[index]) : std::string();
}

const char* TextStr(int id) {
  const char* const text = the<CTextCfgMaster>().GetCstr(id);
  if (!*text && onMissingText) onMissingText("text", id);
  return text;
}

std::string AttrTypeStr(int type) {
  constexpr int kNouns[] = {12, 13, 14, 15, 16, 17, 3080};
  // Types count from 1: type 1 gives noun 12, type 7 noun 3080. Type 0 wraps to 4294967295 and so
  // gets the empty text.
  return nounAt(kNouns, static_cast<uint32_t>(type) - 1);
}
