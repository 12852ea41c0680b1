#pragma once
// What lies over the common defence.

#include "Classes/ProtoDescCpp/CSCVZMsg.pb.h"
#include "Classes/game/fight/hud/CountdownCover.h"

// What the player has dealt, and the coins that it is worth.
class CGuardActPrizeUI : public BaseLayout {
public:
  CGuardActPrizeUI() : BaseLayout("ui_v2/act_guard_prize_ui.ExportJson") {}

  void updateMyContrNum(uint32_t damage) { m_damage->setText(std::to_string(damage)); }
  void updateMyCoinNum(uint32_t coins) { m_coins->setText(std::to_string(coins)); }

private:
  void initUI() override { setTouchEnabled(false); }

  Child<eng::ui::Label> m_damage{*this, "total_val_txt"};
  Child<eng::ui::Label> m_coins{*this, "kill_award_txt"};
};

// The three best players, and the seconds until the next wave.
class CGuardActRankUI : public BaseLayout {
public:
  CGuardActRankUI() : BaseLayout("ui_v2/act_guard_rank_ui.ExportJson") {}

  void updateRankInfo(const vmsg::CSCVZRankInfo& ranking);
  void updateTimeTip(uint32_t seconds);

private:
  void initUI() override;
  void showTimeTip(uint32_t seconds);

  uint32_t m_remaining = 0;
};

// Covers the fight while the room is not ready, and until a fallen hero stands up.
class CReviveLayer : public CountdownCover {
public:
  static constexpr char REVIVE_DONE[] = "REVIVE_DONE";
  CReviveLayer() : CountdownCover("ui_v2/act_guard_revive_ui.ExportJson", REVIVE_DONE, 64) {}

  void showWaiting() { m_time->setText("waiting for room..."); }
};
