#pragma once
// Sells the month card.

#include "Classes/ProtoDescCpp/CSGoldMsg.pb.h"
#include "Classes/basic/panel/ClosedPanel.h"

class BuyMonthCardPanel : public ClosedPanel {
public:
  void updateProductInfo(const vmsg::CSRMBStoreProductInfo& /*product*/) {}
};
