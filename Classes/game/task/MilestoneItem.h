#pragma once
// A milestone in the task panel, with how far the player has come. A tap claims it when it is
// reached.

#include "Classes/ProtoDescCpp/CSTaskMsg.pb.h"
#include "Classes/basic/panel/BaseLayout.h"

class MilestoneItem : public BaseLayout {
public:
  MilestoneItem() : BaseLayout("ui_v2/MilestoneItemUI.ExportJson") {}

  void updateUI(const vmsg::CSTask& task);

private:
  void initUI() override;
  void claim();

  vmsg::CSTask m_task;
};
