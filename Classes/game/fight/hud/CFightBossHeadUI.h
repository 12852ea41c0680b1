#pragma once
// A boss's portrait and hit points: three bars of different colours that lie on each other and are
// shot away one after the other.

#include "Classes/basic/panel/BaseLayout.h"

class CFightBossHeadUI : public BaseLayout {
public:
  struct Bars {
    int left;     // with the one on top
    int percent;  // of that one
    bool operator==(const Bars&) const = default;
  };
  // What cannot be shared out evenly lies in the lowest bar.
  static Bars barsOf(uint64_t hp, uint64_t max);

  CFightBossHeadUI() : BaseLayout("ui_v2/fight_boss_head_ui.ExportJson") {}

  // A picture of "bosshead/", or the usual one for "" and "null".
  static std::string portraitOf(const std::string& head);

  // Shows that portrait, and fills the bars.
  void setBossType(const std::string& head);
  // At 0 the whole widget hides.
  void setHPPercent(uint64_t hp, uint64_t max);

private:
  void initUI() override { setTouchEnabled(false); }
  void show(Bars bars);

  Child<eng::ui::Image> m_head{*this, "head_img"};
  Child<eng::ui::LoadingBar> m_top{*this, "boss_hp"};
  Child<eng::ui::LoadingBar> m_below{*this, "boss_hp_bg"};
  Child<eng::ui::AtlasLabel> m_count{*this, "hp_num"};
};
