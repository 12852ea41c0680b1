#pragma once
// The three best players of the common defence, and the seconds until the next wave.

#include "Classes/ProtoDescCpp/CSCVZMsg.pb.h"
#include "Classes/basic/panel/BaseLayout.h"

class CGuardActRankUI : public BaseLayout {
public:
  CGuardActRankUI() : BaseLayout("ui_v2/act_guard_rank_ui.ExportJson") {}

  void updateRankInfo(const vmsg::CSCVZRankInfo& ranking);
  void updateTimeTip(uint32_t seconds);

private:
  void initUI() override;
  void showTimeTip();

  int64_t m_nextWave = 0;  // by the machine's clock, as the server goes by its own
};
