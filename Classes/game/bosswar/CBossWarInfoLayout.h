#pragma once
// A few lines over the war against the world boss, on who has joined and who has hit.

#include <deque>
#include <string>

#include "Classes/ProtoDescCpp/CSBossChallengeMsg.pb.h"
#include "Classes/basic/panel/BaseLayout.h"

class CBossWarInfoLayout : public BaseLayout {
public:
  CBossWarInfoLayout() : BaseLayout("ui_v2/boss_war_info_ui.ExportJson") {}

  void updateInfo(const vmsg::CSBossChallengeDamageNotification& news);

private:
  void initUI() override { setTouchEnabled(false); }
  void addLine(std::string line, int weight);

  std::deque<std::pair<std::string, int>> m_lines;  // with their weights, the oldest first
  Child<eng::ui::Label> m_text{*this, "info_txt"};
};
