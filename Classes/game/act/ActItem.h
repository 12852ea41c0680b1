#pragma once
// The tab of one activity, in the general or the festive look.

#include "Classes/ProtoDescCpp/CSCouponMsg.pb.h"
#include "Classes/basic/panel/BaseLayout.h"

class ActItem : public BaseLayout {
public:
  ActItem() : BaseLayout("ui_v2/act_tab_ui.ExportJson") {}

  void setInfo(const vmsg::CSCouponActStatusItem& act);
  void selected(bool isSelected);

private:
  bool m_isFestive = false;
};
