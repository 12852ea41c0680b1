// What the player is: information, fighting values, settings, and a look at others.
#include "server/World.h"
#include "server/features/Features.h"
#include "server/roles/Profile.h"

namespace server {
namespace {

void queryPlayer(Call& call) {
  vmsg::CSPlayerInfo player = playerInfo(call.session.uin, call.role());
  player.set_quickloginkey(call.session.quickLoginKey);
  *call.reply().mutable_playerrespond()->mutable_queryplayerinfo_rsp()->mutable_playerinfo() =
      player;
}

void queryDetail(Call& call) {
  *call.reply().mutable_playerrespond()->mutable_querydetailinfo_rsp() = detailInfo(call.role());
}

void queryOther(Call& call) {
  const auto uin = static_cast<uint32_t>(call.request.playerrequest().queryotherplayerrqst());
  std::optional<Role> other = call.world.store().load(uin);
  if (!other) throw Refusal{Reason::NO_SUCH_PLAYER};
  auto& answer = *call.reply().mutable_playerrespond()->mutable_queryotherplayer_rsp();
  *answer.mutable_playerinfo() = playerInfo(uin, *other);
  *answer.mutable_detailinfo() = detailInfo(*other);
}

// Answered by the head alone: the client takes anything more for another answer.
void setSettings(Call& call) {
  call.role().mutable_player()->set_settingparam(
      call.request.playerrequest().setsettingparam_rqst().settingparam());
  call.reply();
}

void queryGold(Call& call) {
  *call.reply().mutable_goldrespond()->mutable_querygoldrsp() = call.role().gold();
}

// The device's name for notifications, which this server never sends.
void noNotifications(Call&) {}

constexpr Command kCommands[] = {
    {vmsg::CMD_PLAYER_QUERY, queryPlayer},
    {vmsg::CMD_PLAYER_QUERY_DETAIL, queryDetail},
    {vmsg::CMD_PLAYER_QUERY_FIGHT_DETAIL, queryDetail},
    {vmsg::CMD_PLAYER_QUERY_OTHER, queryOther},
    {vmsg::CMD_PLAYER_SET_SETTINGS, setSettings},
    {vmsg::CMD_GOLD_QUERY, queryGold},
    {vmsg::CMD_DEVICE_TOKEN_REPORT, noNotifications},
};

}  // namespace

Feature playerCommands() { return kCommands; }

}  // namespace server
