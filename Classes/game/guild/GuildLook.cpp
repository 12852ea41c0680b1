/*
 * Turns a guild's level, a member's privilege number and a login time into the picture path and
 * the texts that panels display. The functions keep no state of their own. Wording is looked up by
 * number in the text and noun tables, and the login text compares calendar dates rather than
 * elapsed hours.
 */
#include "Classes/game/guild/GuildLook.h"

#include <algorithm>

#include "Classes/CVLib/CVFormat.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CVLib/CVTime.h"
#include "Classes/ProtoDescCpp/CSGuildMsg.pb.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/Global.h"
#include "engine/app/Clock.h"

namespace {

enum Texts { TEXT_TODAY = 1111, TEXT_DAYS_AGO = 1112, TEXT_NOT_THIS_MONTH = 1113 };
constexpr int kChairmanNoun = 3020;  // the other privileges follow
constexpr uint32_t kLevelsOfACrest = 20;
constexpr int kMostDaysTold = 7;

}  // namespace

std::string guildLevelPicture(uint32_t level) {
  // Whole-number division: levels 0 to 19 share picture 0, and level 20 is the first with picture
  // 1.
  return "guild/guild_level_" + intToString(level / kLevelsOfACrest) + ".png";
}

std::string privilegeName(uint32_t privilege) {
  if (privilege < vmsg::GUILD_CHAIRMAN || privilege > vmsg::GUILD_MEMBER) return "";
  // The nouns must stand in the table in the order of the privilege numbers, since the distance
  // from the chairman picks the row.
  return NounStr(kChairmanNoun + static_cast<int>(privilege) - vmsg::GUILD_CHAIRMAN);
}

std::string getLastLoginText(uint32_t lastLogin) {
  // It is as old as the last heartbeat: a login may be later.
  const uint32_t now = the<Global>().getSvrTime();
  if (lastLogin > now || CVLib::CVTimeUtils::IsSameDay(lastLogin, now)) return TextStr(TEXT_TODAY);

  const std::tm then = eng::Clock::calendar(lastLogin);
  const std::tm today = eng::Clock::calendar(now);
  // Days of the month can be subtracted only within one month. From the 2nd to the 12th makes 10
  // days, which is told as 7.
  if (then.tm_year != today.tm_year || then.tm_mon != today.tm_mon)
    return TextStr(TEXT_NOT_THIS_MONTH);
  return CVLib::formatText(TextStr(TEXT_DAYS_AGO),
                           std::min(today.tm_mday - then.tm_mday, kMostDaysTold));
}
