#pragma once
// A daily task in the task panel: its progress and award, and the way to where it is done. A tap
// claims it when it is finished.

#include "Classes/ProtoDescCpp/CSTaskMsg.pb.h"
#include "Classes/basic/panel/BaseLayout.h"

class DailyTaskItem : public BaseLayout {
public:
  DailyTaskItem() : BaseLayout("ui_v2/DailyTaskItemUI.ExportJson") {}

  // Whether the feature that a task of this DAILY_SYS_TYPE asks for is open to the player.
  static bool canBeDone(unsigned sysType);

  void updateUI(const vmsg::CSTask& task);

private:
  void initUI() override;
  void showAward(unsigned thingType);
  void claim();
  void goThere();

  vmsg::CSTask m_task;
};
