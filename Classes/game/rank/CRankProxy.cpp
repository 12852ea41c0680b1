/*
 * Sends the requests for rankings and awards, and hands each reply to the control, which stores
 * it. Rankings travel in the rank messages and awards in the player messages, so the two groups
 * fill different parts of a request. Fetching an award is answered in the same form as asking for
 * the awards, and so both end in doAwardRankRsp.
 */
#include "Classes/game/rank/CRankProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/rank/CRankControl.h"

namespace {

CRankControl& ranks() { return the<CRankControl>(); }

}  // namespace

CRankProxy::CRankProxy() {
  using namespace vmsg;
  listen({
      REPLY(CMD_RANK_QUERY, rankrespond, rankqueryrsp, ranks().doRankQueryRsp),
      REPLY(CMD_RANK_QUERY_OWN, rankrespond, rankquerymyrankrsp, ranks().doRankQueryMyRankRsp),
      REPLY(CMD_PLAYER_QUERY_RANK_AWARDS, playerrespond, queryawardrank_rsp,
            ranks().doAwardRankRsp),
      REPLY(CMD_PLAYER_FETCH_RANK_AWARD, playerrespond, fetchrankaward_rsp, ranks().doAwardRankRsp),
  });
}

void CRankProxy::sendRankQueryRqst(uint32_t type, int first, int last) {
  Request rqst = request(vmsg::CMD_RANK_QUERY);
  // The type goes along with each request, and comes back in the reply, where the control and the
  // panel use it to tell which ranking they were given.
  auto& query = *rqst->mutable_rankrequest()->mutable_rankqueryrqst();
  query.set_ranktype(type);
  query.set_startpos(first);
  query.set_stoppos(last);
}

void CRankProxy::sendRankQueryMyRankRqst(uint32_t type) {
  Request rqst = request(vmsg::CMD_RANK_QUERY_OWN);
  rqst->mutable_rankrequest()->mutable_rankquerymyrankrqst()->set_ranktype(type);
}

void CRankProxy::sendFetchRankAwardRqst(uint32_t type) {
  Request rqst = request(vmsg::CMD_PLAYER_FETCH_RANK_AWARD);
  rqst->mutable_playerrequest()->mutable_fetchrankaward_rqst()->set_ranktype(type);
}
