/*
 * Binds the friend commands to FriendControl's handlers and builds the requests that take more
 * than setting a field. Each reply names its command, the part of the response that carries the
 * answer and the method that takes it. Errors are logged in fault(), which leaves FriendControl's
 * lists as they were.
 */
#include "Classes/game/friend/FriendProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/friend/FriendControl.h"
#include "Classes/game/login/UserObj.h"
#include "engine/base/Log.h"

namespace {

FriendControl& friends() { return the<FriendControl>(); }

}  // namespace

FriendProxy::FriendProxy() {
  using namespace vmsg;
  // FriendProxy is a member of FriendControl, so this runs while FriendControl is still being
  // built. friends() is for the handlers, which run on later replies, and must not be called in
  // this body itself. Collecting one gift and collecting all of them share a field and a handler.
  listen({
      REPLY_HEADER(CMD_FRIEND_CLEAR_BLACK, friends().doClearBlacklistRsp),
      REPLY(CMD_FRIEND_QUERY, friendrespond, friendqueryrsp, friends().doQueryRsp),
      REPLY(CMD_FRIEND_QUERY_PROPOSED, friendrespond, proposefriendrsp, friends().doProposeRsp),
      REPLY(CMD_FRIEND_ACCEPT, friendrespond, adminaddrsp, friends().doAdminAddRsp),
      REPLY(CMD_FRIEND_DELETE, friendrespond, frienddelrsp, friends().doDelFriendRsp),
      REPLY(CMD_FRIEND_ADD_BLACK, friendrespond, addblackrsp, friends().doAddBlackRsp),
      REPLY(CMD_FRIEND_SEND_MANUAL, friendrespond, sendmanualrsp, friends().doSendManualRsp),
      REPLY(CMD_FRIEND_ADD, friendrespond, addrequinrsp, friends().doSendAddReqRsp),
      REPLY(CMD_FRIEND_REFUSE, friendrespond, adminrefuseuin, friends().doAdminRefuseUin),
      REPLY(CMD_FRIEND_ADD_ALL, friendrespond, batchaddrsp, friends().doBatchAddReqRsp),
      REPLY(CMD_FRIEND_REQUESTS_NOTIFY, friendrespond, reqnumnotifyrsp,
            friends().doFriendReqNumNotify),
      REPLY(CMD_FRIEND_RECEIVE_MANUAL, friendrespond, recvmanualrsp, friends().doRecvManualRsp),
      REPLY(CMD_FRIEND_RECEIVE_ALL_MANUAL, friendrespond, recvmanualrsp, friends().doRecvManualRsp),
  });
}

void FriendProxy::sendAddReqRqst(const std::string& name) {
  const std::string zoneNick = the<UserObj>().genZoneNick(name);
  eng::log("%s,send add friend req,zone nick = %s", __func__, zoneNick.c_str());
  request(vmsg::CMD_FRIEND_ADD)->mutable_friendrequest()->set_friendaddrqst(zoneNick);
}

void FriendProxy::sendBatchAddRqst(const std::vector<uint32_t>& uins) {
  if (uins.empty()) return;
  // Held while the loop fills it, so uins 5 and 9 make one message with two entries. Calling
  // request() inside the loop would begin a command for each player.
  Request rqst = request(vmsg::CMD_FRIEND_ADD_ALL);
  for (const uint32_t uin : uins)
    rqst->mutable_friendrequest()->mutable_batchaddrqst()->add_uinlst(uin);
}

void FriendProxy::fault(const vmsg::CSCommonErrMsg& error) {
  eng::log("[error]FriendProxy::fault,cmd=%d,error=%d", error.rqstcmdid(), error.errorcode());
}
