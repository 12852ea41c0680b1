/*
 * Carries the game's questions about fights and stages to the server and hands each reply to the
 * control that acts on it. The constructor ties the reply commands to their handlers once; after
 * that a send method only fills in its message and returns, and the outcome comes back later,
 * through that list or, when the server refuses, through fault(). A fight begins in startFight(),
 * which runs on the reply with the hero's values and picks the row of kModes for the type held in
 * CFightObj. That type must therefore be set before the reply arrives.
 */
#include "Classes/game/fight/CFightProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/CityProxy.h"
#include "Classes/game/dailyinstance/DailyInstanceControl.h"
#include "Classes/game/endless/CFightEndlessControl.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/LeaveAfterRefusal.h"
#include "Classes/game/guild/fight/GuildFights.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/nihility/CNihilityControl.h"
#include "Classes/game/tutorial/Lesson.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/game/warmap/WarMapControl.h"
#include "Classes/rules/Defence.h"

namespace {

void enterScene(unsigned sceneID) { SceneManager::sharedSceneManager().enterScene(sceneID); }

// How each kind of fight goes on once the hero's values are there. A mode has a line here.
constexpr struct {
  FightType type;
  bool leavesCityAtOnce;  // else when the server has admitted the player to the stage
  // A plain function pointer: the lambdas below capture nothing, which lets them convert to it and
  // lets the whole table be constexpr.
  void (*start)();
} kModes[] = {
    {FightType::LESSON, true, [] { enterScene(lesson::kFirstScene); }},
    {FightType::LESSON_MAP, true, [] { enterScene(lesson::kMapScene); }},
    {FightType::GUILD_THIEVES, true, [] { enterScene(guildFights::kThievesScene); }},
    {FightType::GUILD_CLEAN_UP, true, [] { enterScene(guildFights::kCleanUpScene); }},
    {FightType::STAGE, false, [] { the<CLevelControl>().startStage(); }},
    {FightType::ENDLESS, true, [] { the<CFightEndlessControl>().sendEndlessStartRqst(); }},
    {FightType::TOWER, true, [] { the<CNihilityControl>().sendNihilityFightStartRqst(); }},
    {FightType::ELITE_STAGE, false, [] { the<CLevelControl>().startEliteStage(); }},
    {FightType::DAILY_INSTANCE, true,
     [] { enterScene(the<DailyInstanceControl>().getWarMapID()); }},
    {FightType::DEFENCE, true, [] { enterScene(rules::kDefenceScene); }},
};

// Runs when the hero's values are there. The mode's start comes last because it may enter the
// scene straight away, and by then the old prices must be gone and the new values stored. A type
// without a row in kModes runs through the loop, and nothing starts.
void startFight(const vmsg::CSPlayerDetailInfo& hero) {
  CFightObj& fight = the<CFightObj>();
  // Back to 0, which means that no price has been named, so a price from the fight before does not
  // linger.
  fight.resetCost();
  the<UserObj>().updateUserDetailInfo(hero);
  the<BagControl>().sendQueryBagInfoRqst();
  for (const auto& mode : kModes) {
    if (mode.type != fight.getFightType()) continue;
    // STAGE and ELITE_STAGE pass this by: the server may still turn the player away, and then he
    // stays in the city.
    if (mode.leavesCityAtOnce) the<CityControl>().getProxy().stopOSD();
    return mode.start();
  }
}

// The awards go into CFightObj first, because doNormalFightEnd() is handed nothing and the result
// panels read them from there.
void endStage(const vmsg::CSWarMapEndRsp& awards) {
  the<CFightObj>().setAwardInfo(awards);
  the<CFightControl>().doNormalFightEnd();
}

// The same order as in endStage(). The elite reply is a message of another type than the record
// keeps, hence a setter of its own.
void endEliteStage(const vmsg::CSEndEliteWarMapRsp& awards) {
  the<CFightObj>().setEliteEndInfo(awards);
  the<CFightControl>().doEliteFightEnd();
}

// The two requests whose refusal makes fault() lead the player out of the scene.
bool isEnd(uint32_t command) {
  return command == vmsg::CMD_WAR_MAP_END || command == vmsg::CMD_WAR_MAP_END_ELITE;
}

// The mutable_ accessor creates this part of the request on first use, so the send methods can
// fill in a nested message without setting anything up.
vmsg::CSWarMapRequest& warMap(Request& rqst) { return *rqst->mutable_warmaprequest(); }

}  // namespace

CFightProxy::CFightProxy() {
  using namespace vmsg;
  // Each entry names the command, the two nested fields in which its reply lies, and the handler
  // that receives that message. The query and the reset of elite stages share doEliteRsp(), so
  // both replies are taken in alike. A new request needs an entry here for its answer to reach a
  // handler.
  listen({
      REPLY(CMD_PLAYER_QUERY_FIGHT_DETAIL, playerrespond, querydetailinfo_rsp, startFight),
      REPLY(CMD_WAR_MAP_RELIVE, warmaprespond, relive_rsp, the<CFightControl>().doReliveRsp),
      REPLY(CMD_WAR_MAP_BUY_BULLETS, warmaprespond, buybullet_rsp,
            the<CFightControl>().doBuyBulletRsp),

      REPLY(CMD_WAR_MAP_QUERY, warmaprespond, warmapquery_rsp, the<WarMapControl>().doQueryRsp),
      REPLY(CMD_FRIEND_INVITE_FIGHT, friendrespond, invitefriendrsp,
            the<CLevelControl>().doInviteFriendFightRsp),
      REPLY(CMD_WAR_MAP_START, warmaprespond, warmapstart_rsp, the<CLevelControl>().doStartRsp),
      REPLY(CMD_WAR_MAP_END, warmaprespond, warmapend_rsp, endStage),
      REPLY(CMD_WAR_MAP_SWEEP, warmaprespond, sweepwar_rsp, the<CLevelControl>().doSweepRsp),
      REPLY(CMD_WAR_MAP_BUY_FIGHTS, warmaprespond, buyinstance_rsp,
            the<CLevelControl>().doBuyFightCntRsp),
      REPLY(CMD_WAR_MAP_CLAIM_STAR_AWARD, warmaprespond, claimstaraward_rsp,
            the<WarMapControl>().doStarAwardRsp),

      REPLY(CMD_WAR_MAP_QUERY_ELITE, warmaprespond, queryelitewarmap_rsp,
            the<WarMapControl>().doEliteRsp),
      REPLY(CMD_WAR_MAP_START_ELITE, warmaprespond, startelitewarmap_rsp,
            the<CLevelControl>().doStartEliteRsp),
      REPLY(CMD_WAR_MAP_END_ELITE, warmaprespond, endelitewarmap_rsp, endEliteStage),
      REPLY(CMD_WAR_MAP_RESET_ELITE, warmaprespond, resetelitewarmap_rsp,
            the<WarMapControl>().doEliteRsp),
      REPLY(CMD_WAR_MAP_SWEEP_ELITE, warmaprespond, sweepelitewar_rsp,
            the<CLevelControl>().doSweepEliteRsp),
  });
}

// rqstcmdid() tells which request was refused. A sweep is no end, so at most one of the two checks
// applies.
void CFightProxy::fault(const vmsg::CSCommonErrMsg& error) {
  if (error.rqstcmdid() == vmsg::CMD_WAR_MAP_SWEEP) the<CLevelControl>().doSweepRefused();
  if (isEnd(error.rqstcmdid())) leaveAfterRefusal();
}

// --- Every fight

void CFightProxy::sendQueryPlayerFightInfo() { request(vmsg::CMD_PLAYER_QUERY_FIGHT_DETAIL); }

// Without an item the flag goes alone, and itemID and bagIndex are ignored. With one, both are
// sent, so that the item and its place in the bag are named.
void CFightProxy::sendReliveRqst(int isUseItem, int itemID, int bagIndex) {
  Request rqst = request(vmsg::CMD_WAR_MAP_RELIVE);
  auto& relive = *warMap(rqst).mutable_relive_rqst();
  relive.set_isuseitem(isUseItem);
  if (!isUseItem) return;
  relive.set_itemid(itemID);
  relive.set_itembagidx(bagIndex);
}

void CFightProxy::sendBuyBulletRqst(int isUseItem, int itemID, int bagIndex) {
  Request rqst = request(vmsg::CMD_WAR_MAP_BUY_BULLETS);
  auto& refill = *warMap(rqst).mutable_buybullet_rqst();
  refill.set_isuseitem(isUseItem);
  // Here the item's ID decides whether the item's fields are filled in, not the flag as in
  // sendReliveRqst(): 0 stands for no item.
  if (itemID == 0) return;
  refill.set_itemid(itemID);
  refill.set_itembagidx(bagIndex);
}

// --- Normal stages

void CFightProxy::sendQueryWarMapInfoRqst(uint32_t firstStage, uint32_t lastStage) {
  Request rqst = request(vmsg::CMD_WAR_MAP_QUERY);
  auto& range = *warMap(rqst).mutable_warmapquery_rqst();
  range.set_fromid(firstStage);
  range.set_toid(lastStage);
}

void CFightProxy::sendInviteFriendFightRqst(uint32_t friendUin) {
  Request rqst = request(vmsg::CMD_FRIEND_INVITE_FIGHT);
  // The invitation travels in the friend part of the request, not in the war map part, but its
  // reply is listed in this proxy too and goes to CLevelControl.
  rqst->mutable_friendrequest()->mutable_invitefightrqst()->set_frienduin(friendUin);
}

void CFightProxy::sendWarMapStartRqst(uint32_t stage) {
  Request rqst = request(vmsg::CMD_WAR_MAP_START);
  warMap(rqst).mutable_warmapstart_rqst()->set_warmapid(stage);
}

// The report is copied whole into the request, so the caller may begin a new one in the same
// object afterwards.
void CFightProxy::sendWarMapEndRqst(const vmsg::CSWarMapEndRqst& check) {
  Request rqst = request(vmsg::CMD_WAR_MAP_END);
  *warMap(rqst).mutable_warmapend_rqst() = check;
}

void CFightProxy::sendSweepWarRqst(uint32_t stage, uint32_t rounds) {
  Request rqst = request(vmsg::CMD_WAR_MAP_SWEEP);
  auto& sweep = *warMap(rqst).mutable_sweepwar_rqst();
  sweep.set_warmapid(stage);
  sweep.set_sweepround(rounds);
}

void CFightProxy::sendBuyInstanceRqst(uint32_t stage) {
  Request rqst = request(vmsg::CMD_WAR_MAP_BUY_FIGHTS);
  auto& purchase = *warMap(rqst).mutable_buyinstance_rqst();
  // One fight for each request: three more fights take three calls.
  purchase.set_count(1);
  purchase.set_warid(stage);
}

void CFightProxy::sendGetStarAwardRqst(uint32_t chapter, uint32_t stars) {
  Request rqst = request(vmsg::CMD_WAR_MAP_CLAIM_STAR_AWARD);
  auto& box = *warMap(rqst).mutable_claimstaraward_rqst();
  // This warid takes a chapter, while the one in sendBuyInstanceRqst() takes a stage.
  box.set_warid(chapter);
  box.set_starcnt(stars);
}

// --- Elite stages

void CFightProxy::sendQueryEliteWarMapRqst(uint32_t chapter) {
  Request rqst = request(vmsg::CMD_WAR_MAP_QUERY_ELITE);
  warMap(rqst).mutable_queryelitewarmap_rqst()->set_elitewarid(chapter);
}

void CFightProxy::sendStartEliteWarMapRqst(uint32_t stage) {
  Request rqst = request(vmsg::CMD_WAR_MAP_START_ELITE);
  warMap(rqst).mutable_startelitewarmap_rqst()->set_elitewarmapid(stage);
}

// An elite end consists of these three values, where a normal end sends a whole report. The stars
// go into the field named score.
void CFightProxy::sendEndEliteWarMapRqst(uint32_t stage, uint32_t evolutionUses, uint32_t stars) {
  Request rqst = request(vmsg::CMD_WAR_MAP_END_ELITE);
  auto& end = *warMap(rqst).mutable_endelitewarmap_rqst();
  end.set_elitewarmapid(stage);
  end.set_evolutionusecnt(evolutionUses);
  end.set_score(stars);
}

void CFightProxy::sendResetEliteWarMapRqst(uint32_t chapter) {
  Request rqst = request(vmsg::CMD_WAR_MAP_RESET_ELITE);
  warMap(rqst).mutable_resetelitewarmap_rqst()->set_elitewarid(chapter);
}

// Goes by chapter and has no number of rounds, unlike sendSweepWarRqst(), which takes one stage
// and its rounds.
void CFightProxy::sendSweepEliteWarMapRqst(uint32_t chapter) {
  Request rqst = request(vmsg::CMD_WAR_MAP_SWEEP_ELITE);
  warMap(rqst).mutable_sweepelitewarmap_rqst()->set_elitewarid(chapter);
}
