// What the screens ask for at the login and in the city, of features in which a player has done
// nothing yet. A feature that gets a file of its own takes its commands along.
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "server/features/Features.h"

namespace server {
namespace {

void noMails(Call& call) { call.reply().mutable_mailrespond()->mutable_querymailrsp(); }

void noFriends(Call& call) {
  call.reply().mutable_friendrespond()->mutable_friendqueryrsp()->set_recvmanualcnt(0);
}

void noActivities(Call& call) { call.reply().mutable_actrespond()->mutable_actqueryrsp(); }

void noMilestones(Call& call) { call.reply().mutable_taskrespond()->mutable_querymilestonersp(); }

void noDailyTasks(Call& call) {
  auto& answer = *call.reply().mutable_taskrespond()->mutable_querydailytaskrsp();
  answer.set_remainreflashcnt(0);
  answer.set_reflashgoldcost(0);
}

void noEvolution(Call& call) {
  call.reply().mutable_playerrespond()->mutable_queryevolution_rsp()->set_evolutionid(0);
}

void noLottery(Call& call) {
  const auto& row = the<CGlobalCfg>().row();
  auto& answer = *call.reply().mutable_playerrespond()->mutable_queryweaponlot_rsp();
  answer.set_normallotremaintime(row.weaponlotnormaltime());
  answer.set_advancelotremaintime(row.weaponlotadvancetime());
  answer.set_remaingoldcardcnt(10);
  answer.set_remainvipawardcnttoday(0);
  answer.set_remainvipawardcnttotal(0);
}

void noWeaponSouls(Call& call) {
  auto& answer = *call.reply().mutable_qianghunrespond()->mutable_queryqianghun_rsp();
  answer.set_layer(1);
  answer.set_maxlayer(1);
  answer.set_nextcost(0);
}

void noArena(Call& call) {
  auto& answer = *call.reply().mutable_arenarespond()->mutable_arenaqueryrsp();
  answer.set_score(0);
  answer.set_winnum(0);
  answer.set_losenum(0);
  answer.set_todayfightnum(0);
  answer.set_todaymatchnum(0);
  answer.set_ishavetodayaward(0);
  answer.set_todaybuynum(0);
  answer.set_arenamoney(0);
  answer.set_arenamaxbuycnt(0);
  answer.set_isfirstfight(0);
  answer.set_remainfightcd(0);
}

// The device's name for notifications, which this server never sends.
void noNotifications(Call&) {}

constexpr Command kCommands[] = {
    {vmsg::CMD_MAIL_QUERY, noMails},
    {vmsg::CMD_FRIEND_QUERY, noFriends},
    {vmsg::CMD_ACTIVITY_QUERY, noActivities},
    {vmsg::CMD_TASK_QUERY_MILESTONES, noMilestones},
    {vmsg::CMD_TASK_QUERY_DAILY, noDailyTasks},
    {vmsg::CMD_PLAYER_QUERY_EVOLUTION, noEvolution},
    {vmsg::CMD_PLAYER_QUERY_LOTTERY, noLottery},
    {vmsg::CMD_WEAPON_SOUL_QUERY, noWeaponSouls},
    {vmsg::CMD_ARENA_QUERY, noArena},
    {vmsg::CMD_DEVICE_TOKEN_REPORT, noNotifications},
};

}  // namespace

Feature emptyCommands() { return kCommands; }

}  // namespace server
