#pragma once
// One daily activity: its hours, its prize, and the button that joins or collects it. The world
// boss's row also hires a stand-in ("tishen" in the layout).

#include "Classes/ProtoDescCpp/CSActMsg.pb.h"
#include "Classes/basic/panel/BaseLayout.h"

class DailyActListItem : public BaseLayout {
public:
  DailyActListItem() : BaseLayout("ui_v2/daily_act_item_ui.ExportJson") {}

  void setActInfo(const vmsg::CSActInfo& activity);
  uint32_t getActID() const { return m_activity.actid(); }
  void updateStat(uint32_t state);
  void updateWorldBossTishen(uint32_t delegated);

private:
  void initUI() override;
  void updateUI();
  void showButtonOrState();
  void updateWorldBossAct();
  bool isDelegated() const { return m_activity.worldbossact().delegated() == 1; }
  void btnClick();
  void btnSelect();

  vmsg::CSActInfo m_activity;
  Child<eng::ui::Button> m_button{*this, "dummy_btn"};
  Child<eng::ui::Label> m_state{*this, "act_stat_txt"};
  Child<eng::ui::Widget> m_standIn{*this, "info_layout"};
  Child<eng::ui::Image> m_check{*this, "select_img"};
  Child<eng::ui::Image> m_checkLabel{*this, "label_img"};
};
