#include "Classes/game/dailyact/DailyActProxy.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ServerNotifyCfgMaster.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "engine/base/Log.h"

namespace {

constexpr std::string_view kPlace = "{param}";

// A notice is a row of the notice table with places to fill, or without a row its first parameter.
void doSvrNotify(const vmsg::CSServerNotify& notify) {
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
  for (const std::string& parameter : notify.notifystr()) {
    eng::log("notify string === %s", parameter.c_str());
    // From the start again: a parameter may bring a place for the next one.
    const size_t place = text.find(kPlace);
    if (place != text.npos) text.replace(place, kPlace.size(), parameter);
  }
  the<CPopTipLayer>().ShowNotifyStr(text);
}

}  // namespace

DailyActProxy::DailyActProxy() {
  listen({
      REPLY(vmsg::CMD_SERVER_NOTIFY, servernotifyrespond, servernotify, doSvrNotify),
  });
}
