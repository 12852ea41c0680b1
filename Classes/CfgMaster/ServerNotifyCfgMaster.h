#pragma once
// The notices that the server broadcasts. "{param}" is a place to fill.

#include "Classes/CVLib/CVLog.h"
#include "Classes/CfgDescCpp/ServerNotifyCfg.pb.h"
#include "Classes/CfgMaster/CCfgKeyMaster.h"

class SvrNotifyMaster : public CCfgKeyMaster<&vo::ServerNotifyCfgSet::servernotifycfg,
                                             &vo::ServerNotifyCfg::notifyid> {
public:
  const Row* getNotify(int id) const {
    const Row* const row = peek(static_cast<uint32_t>(id));
    if (!row)
      CV_LOG_WARNING("[warn]SvrNotifyMaster::getNotify,fail to find cfg for notify id %d", id);
    return row;
  }
};
