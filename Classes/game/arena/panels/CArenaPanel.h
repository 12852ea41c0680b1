#pragma once
// The arena's main screen: the player's level, score and record, the award of the day, and the ways
// to a fight, the records, the ranking, the store and the rules.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"
#include "Classes/basic/widget/Countdown.h"

class CArenaPanel : public BasePanel, public GuideContainer {
public:
  CArenaPanel();

  // --- After the server's answers
  void updateUI();
  void updateMyRank();
  void updateNum();
  void updateMatchCost();
  void stopCoolDown() { m_coolDown.stop(); }

private:
  void initUI() override;
  void onOpen() override;
  void onClose() override { stopCoolDown(); }
  void query() override;
  void showCoolDown(uint32_t seconds);
  void showAward();

  void openRecords();
  void buyFight();
  void skipCoolDown();
  void match();

  Child<eng::ui::Image> m_emblem{*this, "role_bg_img"};
  Child<eng::ui::Label> m_levelName{*this, "level_name_txt"};
  Child<eng::ui::Label> m_score{*this, "score_txt"};
  Child<eng::ui::Label> m_record{*this, "record_txt"};
  Child<eng::ui::Label> m_rank{*this, "my_rank_txt"};
  Child<eng::ui::Label> m_power{*this, "power_txt"};
  Child<eng::ui::Label> m_medals{*this, "gongxun_txt"};
  Child<eng::ui::Label> m_fightsLeft{*this, "num_txt"};
  Child<eng::ui::Label> m_awardCoins{*this, "award_coin_txt"};
  Child<eng::ui::Label> m_awardMedals{*this, "award_arena_coin_txt"};
  Child<eng::ui::Button> m_claim{*this, "get_btn"};
  Child<eng::ui::Image> m_claimed{*this, "geted_img"};
  Child<eng::ui::Button> m_records{*this, "record_btn"};
  Child<eng::ui::Button> m_match{*this, "match_btn"};
  Child<eng::ui::Label> m_matchCost{*this, "match_cost_txt"};
  Child<eng::ui::Layout> m_wait{*this, "time_layout"};
  Countdown m_coolDown{*this, "time_txt", {this, &CArenaPanel::query}, Countdown::Hours::LEFT_OUT};
};
