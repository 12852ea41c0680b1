/*
 * Ties the server's commands to their handlers and fills in the outgoing defence reports. Replies
 * about activities go to DailyActControl, notices become pop-up tips here, and the defence
 * commands are handed as they come to the running GuardActScene. The constructor sets up this
 * whole table once.
 */
#include "Classes/game/dailyact/DailyActProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ServerNotifyCfgMaster.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/game/dailyact/DailyActControl.h"
#include "Classes/game/guardact/GuardActScene.h"
#include "engine/base/Log.h"

namespace {

constexpr std::string_view kPlace = "{param}";

// A notice is a row of the notice table with places to fill, or without a row its first parameter.
void doSvrNotify(const vmsg::CSServerNotify& notify) {
  // Id 0 stands for no row. If such a notice brings no string either, nothing is shown.
  if (notify.notifyid() == 0) {
    if (notify.notifystr_size() > 0) the<CPopTipLayer>().ShowNotifyStr(notify.notifystr(0));
    return;
  }

  const auto* const row = the<SvrNotifyMaster>().getNotify(static_cast<int>(notify.notifyid()));
  if (!row) {
    eng::log("[warn]DailyActProxy::doSvrNotify, fail to get cfg,notify id %u", notify.notifyid());
    return;
  }
  std::string text = row->notifycontent();
  // Each parameter fills the first place still left: "{param} beats {param}" with "A" and "B"
  // becomes "A beats {param}", then "A beats B". Parameters without a place are passed over, and
  // places without a parameter stay in the text.
  for (const std::string& parameter : notify.notifystr()) {
    eng::log("notify string === %s", parameter.c_str());
    // From the start again: a parameter may bring a place for the next one.
    const size_t place = text.find(kPlace);
    if (place != text.npos) text.replace(place, kPlace.size(), parameter);
  }
  the<CPopTipLayer>().ShowNotifyStr(text);
}

bool passToDefence(const QBaseProxy::Envelope& news) {
  // News without a scene gives the same result as news that was heard, so the caller cannot tell
  // them apart.
  GuardActScene* const scene = GuardActScene::running();
  if (!scene) return true;
  if (news.msg_head().msgid() == vmsg::CMD_DEFENCE_READY_NOTIFY)
    eng::log("[trace]DailyActProxy::DoRsp,room is ready");
  scene->hear(news);
  return true;
}

}  // namespace

DailyActProxy::DailyActProxy() {
  using namespace vmsg;
  std::vector<Row> rows = {
      REPLY(CMD_SERVER_NOTIFY, servernotifyrespond, servernotify, doSvrNotify),
      REPLY_HEADER(CMD_PLAYER_GET_FREE_MANUAL, the<DailyActControl>().doGetManualRsp),
      REPLY(CMD_ACTIVITY_QUERY, actrespond, actqueryrsp, the<DailyActControl>().doDailyActQueryRsp),
      REPLY(CMD_ACTIVITY_STATE_NOTIFY, actrespond, actstatnotify,
            the<DailyActControl>().doDailyActNotify),
  };
  // Both ends are included. A command whose number lies between them goes to the scene too, even
  // if it is not named here.
  for (uint32_t command = CMD_DEFENCE_HIT_MONSTER; command <= CMD_DEFENCE_NOTIFY_1916; ++command)
    rows.push_back({command, passToDefence});
  listen(std::move(rows));
}

void DailyActProxy::sendHitMonsterRqst(const vmsg::CSCVZHitMonsterRqst& hits) {
  *request(vmsg::CMD_DEFENCE_HIT_MONSTER)->mutable_cvzrequest()->mutable_hitmonsterrqst() = hits;
}

void DailyActProxy::sendHitedRqst(uint64_t hp) {
  // The cast keeps the lower 32 bits, so hp has to stay below 4294967296 to arrive unchanged.
  Request rqst = request(vmsg::CMD_DEFENCE_HIT_SELF);
  rqst->mutable_cvzrequest()->mutable_hitedrqst()->set_hp(static_cast<uint32_t>(hp));
}

void DailyActProxy::sendDestroyBaseRqst(int lane) {
  request(vmsg::CMD_DEFENCE_DESTROY_BASE)->mutable_cvzrequest()->set_destroybaserqst(lane);
}

void DailyActProxy::sendSubmitMonsterPosRqst(const vmsg::CSCVZMonsters& monsters) {
  Request rqst = request(vmsg::CMD_DEFENCE_SUBMIT_MONSTERS);
  *rqst->mutable_cvzrequest()->mutable_submitmonsterrqst() = monsters;
}
