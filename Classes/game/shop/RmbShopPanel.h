#pragma once
// The shop for real money.

#include "Classes/ProtoDescCpp/CSGoldMsg.pb.h"
#include "Classes/basic/panel/ClosedPanel.h"

class RmbShopPanel : public ClosedPanel {
public:
  void switchTab(int /*tab*/) {}
  void updateUI(const vmsg::CSQueryRMBStoreRsp& /*products*/) {}
};
