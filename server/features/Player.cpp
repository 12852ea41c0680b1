// What the player is: information, fighting values, money, settings, and a look at others.
#include "server/Feature.h"
#include "server/Limits.h"
#include "server/roles/Profile.h"

namespace server {
namespace {

void showPower(const Role& role, Message& news) {
  news.mutable_playerrespond()->mutable_fightpower_notify()->set_fightpower(
      detailInfo(role).fightpower());
}

void showLevel(const Role& role, Message& news) {
  auto& level = *news.mutable_playerrespond()->mutable_playerlvup_rsp();
  level.set_lv(role.player().level());
  level.set_exp(role.player().exp());
}

void showCoins(const Role& role, Message& news) {
  news.mutable_playerrespond()->set_playercoinnotify(role.player().coin());
}

void showGold(const Role& role, Message& news) {
  *news.mutable_goldrespond()->mutable_goldnotify() = role.gold();
}

void showDetail(const Role& role, Message& news) {
  *news.mutable_playerrespond()->mutable_querydetailinfo_rsp() = detailInfo(role);
}

void showPlayer(const Role& role, const Session& session, Message& message) {
  auto& answer = *message.mutable_playerrespond()->mutable_queryplayerinfo_rsp();
  *answer.mutable_playerinfo() = playerInfo(role);
  answer.mutable_playerinfo()->set_quickloginkey(session.quickLoginKey);
}

void queryPlayer(Call& call) {
  showPlayer(call.role(), call.session, call.reply());
  call.carries(vmsg::CMD_PLAYER_MANUAL_NOTIFY);
}

// Others may have changed it meanwhile: a guild that has let the player in, or thrown him out.
void tellAfterAbsence(Turn& turn, const Role* before, const Role& role) {
  const uint64_t uin = role.player().uin();
  if (const Session* const session = before ? nullptr : turn.sessionOf(uin))
    showPlayer(role, *session, turn.noticeTo(uin, vmsg::CMD_PLAYER_QUERY));
}

void queryDetail(Call& call) { showDetail(call.role(), call.reply()); }

void queryOther(Call& call) {
  // The upper half of the id only repeats its sign.
  const auto uin = static_cast<uint32_t>(call.request.playerrequest().queryotherplayerrqst());
  const Role& other = call.roleOf(uin);
  auto& answer = *call.reply().mutable_playerrespond()->mutable_queryotherplayer_rsp();
  *answer.mutable_playerinfo() = playerInfo(other);
  answer.mutable_playerinfo()->set_settingparam("");
  *answer.mutable_detailinfo() = detailInfo(other);
}

// Answered by the head alone: the client takes anything more for another answer.
void setSettings(Call& call) {
  const std::string& settings = call.request.playerrequest().setsettingparam_rqst().settingparam();
  require(settings.size() <= kLongestSettings);
  call.role().mutable_player()->set_settingparam(settings);
  call.reply();
}

// Earlier versions stored texts with which the role no longer fits a message.
void dropLongSettings(Role& role) {
  if (role.player().settingparam().size() > kLongestSettings) {
    role.mutable_player()->set_settingparam("");
  }
}

void queryGold(Call& call) {
  *call.reply().mutable_goldrespond()->mutable_querygoldrsp() = call.role().gold();
}

// The device's name for notifications, which this server never sends.
void noNotifications(Call&) {}

constexpr Command kCommands[] = {
    {vmsg::CMD_PLAYER_QUERY, queryPlayer},      {vmsg::CMD_PLAYER_QUERY_DETAIL, queryDetail},
    {vmsg::CMD_PLAYER_QUERY_OTHER, queryOther}, {vmsg::CMD_PLAYER_SET_SETTINGS, setSettings},
    {vmsg::CMD_GOLD_QUERY, queryGold},          {vmsg::CMD_DEVICE_TOKEN_REPORT, noNotifications},
};

// The values never go under CMD_PLAYER_QUERY_FIGHT_DETAIL: that would start a fight.
constexpr Push kPushes[] = {
    {vmsg::CMD_PLAYER_FIGHT_POWER_NOTIFY, showPower}, {vmsg::CMD_PLAYER_LEVEL_UP_NOTIFY, showLevel},
    {vmsg::CMD_PLAYER_COIN_NOTIFY, showCoins},        {vmsg::CMD_GOLD_NOTIFY, showGold},
    {vmsg::CMD_PLAYER_QUERY_DETAIL, showDetail},
};

}  // namespace

Feature playerFeature() {
  return {.commands = kCommands,
          .pushes = kPushes,
          .newDay = dropLongSettings,
          .changed = tellAfterAbsence};
}

}  // namespace server
