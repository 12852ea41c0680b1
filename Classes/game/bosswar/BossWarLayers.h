#pragma once
// What lies over the war against the world boss.

#include <map>

#include "Classes/ProtoDescCpp/CSBossChallengeMsg.pb.h"
#include "Classes/game/fight/hud/CountdownCover.h"

// Until the war begins.
class CBossWarWaitLayer : public CountdownCover {
public:
  static constexpr char WAIT_TIME_DONE_EVENT[] = "WAIT_TIME_DONE_EVENT";
  CBossWarWaitLayer()
      : CountdownCover("ui_v2/boss_war_wait_ui.ExportJson", WAIT_TIME_DONE_EVENT, 0) {}
};

// Until the fallen hero stands up, which gold can hasten.
class CHeroReviveLayer : public CountdownCover {
public:
  static constexpr char HERO_REVIVE_EVENT[] = "HERO_REVIVE_EVENT";
  CHeroReviveLayer()
      : CountdownCover("ui_v2/boss_war_revive_ui.ExportJson", HERO_REVIVE_EVENT, 64) {}

private:
  void initUI() override;
  bool isHeld() const override;
};

// A few lines on who has joined and who has hit.
class CBossWarInfoLayout : public BaseLayout {
public:
  CBossWarInfoLayout() : BaseLayout("ui_v2/boss_war_info_ui.ExportJson") {}

  void updateInfo(const vmsg::CSBossChallengeDamageNotification& news);

private:
  void initUI() override { setTouchEnabled(false); }
  void addLine(std::string line, int weight);

  std::map<std::string, int> m_lines;  // with their weights, in the order of their texts
  Child<eng::ui::Label> m_text{*this, "info_txt"};
};
