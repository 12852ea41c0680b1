#include "Classes/game/utils/Text.h"

#include <string_view>

#include "Classes/CfgMaster/NounCfgMaster.h"
#include "Classes/CfgMaster/TextCfgMaster.h"

std::string intToString(int number) { return std::to_string(number); }
std::string intToString(unsigned number) { return std::to_string(number); }

std::string NounStr(int id) { return the<CNounCfgMaster>().GetStr(id); }

const char* TextStr(int id) { return the<CTextCfgMaster>().GetCstr(id); }

std::string AttrTypeStr(int type) {
  constexpr int kNouns[] = {12, 13, 14, 15, 16, 17, 3080};
  return type >= 1 && type <= 7 ? NounStr(kNouns[type - 1]) : std::string();
}

std::string fillParams(std::string text, const std::vector<std::string>& parameters) {
  constexpr std::string_view kPlace = "{param}";
  size_t from = 0;
  for (const std::string& parameter : parameters) {
    const size_t place = text.find(kPlace, from);
    if (place == std::string::npos) break;
    text.replace(place, kPlace.size(), parameter);
    from = place + parameter.size();
  }
  return text;
}
