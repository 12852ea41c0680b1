/*
 * Connects the arena's network commands with CArenaControl in both directions. The constructor
 * registers one handler for each reply it expects, and every handler passes the answer straight on
 * to the control, so no arena state is kept here. The send methods open a request for a command
 * and fill in the part of the message that the command needs. Refused requests arrive in fault
 * instead of in the reply handlers.
 */
#include "Classes/game/arena/CArenaProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/arena/CArenaControl.h"
#include "Classes/game/fight/LeaveAfterRefusal.h"

namespace {

// Looks the control up at the moment of use, so the proxy holds no pointer to it.
CArenaControl& arena() { return the<CArenaControl>(); }

}  // namespace

CArenaProxy::CArenaProxy() {
  using namespace vmsg;
  // Several commands share a handler: queried records and notified ones both end in doRecordRsp,
  // and the store's query, refresh and purchase all end in doStoreInfoRsp. The ranking answer
  // comes in a rankrespond, not in an arenarespond like the others.
  listen({
      REPLY_HEADER(CMD_ARENA_CLEAR_COOLDOWN, arena().doCleanCDRsp),
      REPLY(CMD_ARENA_QUERY, arenarespond, arenaqueryrsp, arena().doArenaQueryRsp),
      REPLY(CMD_ARENA_QUERY_RECORDS, arenarespond, recordrsp, arena().doRecordRsp),
      REPLY(CMD_ARENA_RECORD_NOTIFY, arenarespond, recordrsp, arena().doRecordRsp),
      REPLY(CMD_ARENA_FIND_OPPONENT, arenarespond, findopponentrsp, arena().doFindOpponentRsp),
      REPLY(CMD_ARENA_GET_AWARD, arenarespond, getawardrsp, arena().doGetAwardRsp),
      REPLY(CMD_ARENA_BUY_FIGHT, arenarespond, buynumrsp, arena().doBuyFightNumRsp),
      REPLY(CMD_ARENA_QUERY_STORE, arenarespond, storequeryrsp, arena().doStoreInfoRsp),
      REPLY(CMD_ARENA_REFRESH_STORE, arenarespond, storerefreshrsp, arena().doStoreInfoRsp),
      REPLY(CMD_ARENA_BUY_STORE, arenarespond, storebuyrsp, arena().doStoreInfoRsp),
      REPLY(CMD_ARENA_START_FIGHT, arenarespond, startfightrsp, arena().doArenaFightStartRsp),
      REPLY(CMD_ARENA_END_FIGHT, arenarespond, endfightrsp, arena().doArenaFightOverRsp),
      REPLY(CMD_RANK_QUERY_ARENA_LEVEL, rankrespond, rankqueryarenaarmyrankrsp,
            arena().doArenaRankRsp),
  });
}

// Only two refusals need action here, as the player would otherwise be left waiting in the fight
// or in the search for an opponent. Other commands pass through without effect.
void CArenaProxy::fault(const vmsg::CSCommonErrMsg& error) {
  if (error.rqstcmdid() == vmsg::CMD_ARENA_END_FIGHT) leaveAfterRefusal();
  if (error.rqstcmdid() == vmsg::CMD_ARENA_FIND_OPPONENT) arena().doFindOpponentRefused();
}

void CArenaProxy::sendQueryArenaArmyRankRqst(uint32_t start, uint32_t stop, int count,
                                             uint64_t uin) {
  Request rqst = request(vmsg::CMD_RANK_QUERY_ARENA_LEVEL);
  auto& range = *rqst->mutable_rankrequest()->mutable_rankqueryarenaarmyrankrqst();
  range.set_start(start);
  range.set_stop(stop);
  range.set_cnt(count);
  // An id of 0 leaves the field unset, so the request names no player.
  if (uin != 0) range.set_uin(uin);
}

void CArenaProxy::sendArenaStartFightRqst(uint64_t uin) {
  request(vmsg::CMD_ARENA_START_FIGHT)->mutable_arenarequest()->set_startfightuinrqst(uin);
}

void CArenaProxy::sendArenaEndFightRqst(uint64_t uin, bool isWon, uint32_t recordTime) {
  Request rqst = request(vmsg::CMD_ARENA_END_FIGHT);
  auto& end = *rqst->mutable_arenarequest()->mutable_endfightuinrqst();
  end.set_opponentuin(uin);
  end.set_ismywin(isWon);
  // The flag is derived from the time, so the two cannot disagree: 0 means an ordinary fight, and
  // any other value a fight back.
  end.set_isfightback(recordTime > 0);
  end.set_recordtime(recordTime);
}

void CArenaProxy::sendStoreBuyRqst(uint32_t index, uint32_t cfgID) {
  Request rqst = request(vmsg::CMD_ARENA_BUY_STORE);
  auto& offer = *rqst->mutable_arenarequest()->mutable_arenastorebuyrqst();
  offer.set_itemidx(index);
  offer.set_itemcfgid(cfgID);
}
