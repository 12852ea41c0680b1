#include "Classes/game/dailyact/DailyActListItem.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/DailyActCfgMaster.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/TimeEx.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/bosswar/CBossWarControl.h"
#include "Classes/game/dailyact/DailyActControl.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/rules/Vip.h"

using namespace eng;

namespace {

enum Texts {
  TEXT_CLOSED = 1703,
  TEXT_GO = 1706,
  TEXT_COLLECT = 1708,
  TEXT_COLLECTED = 1709,
  TEXT_HIRE_STAND_IN = 2405,
};
constexpr Color kCollected{0, 255, 0};

void delegate(bool isDelegated) { the<CBossWarControl>().getProxy().sendDelegateRqst(isDelegated); }

}  // namespace

void DailyActListItem::initUI() {
  whenTapped(*m_button, &DailyActListItem::btnClick);
  whenTapped({"select_img", "label_img"}, &DailyActListItem::btnSelect);
}

void DailyActListItem::setActInfo(const vmsg::CSActInfo& activity) {
  m_activity = activity;
  setName("activity_" + std::to_string(getActID()));
  // Without a row in the table the title, icon and prize stay as they were, but the hours and the
  // button are still set.
  if (const auto* const row = the<CDailyActCfgMaster>().GetDailyActCfgByID(getActID())) {
    widget<ui::Image>("title_img").setPicture("daily_act_ui/" + row->titleimg());
    widget<ui::Image>("icon").setPicture("icon/" + row->acticon());
    widget<ui::Label>("act_prize_txt").setText(row->awarddesc());
  }
  widget<ui::Label>("act_time_txt")
      .setText(TimeEx::getStringTimeForInt(activity.starttime(), "hm") + "-" +
               TimeEx::getStringTimeForInt(activity.overtime(), "hm"));
  m_button->setTitle(TextStr(getActID() == vmsg::ACT_FREE_MANUAL ? TEXT_COLLECT : TEXT_GO));
  updateUI();
}

void DailyActListItem::updateStat(uint32_t state) {
  m_activity.set_actstat(state);
  updateUI();
}

void DailyActListItem::updateWorldBossTishen(uint32_t delegated) {
  // mutable_worldbossact() would create that part in a record that lacks it, so such a record is
  // left alone.
  if (!m_activity.has_worldbossact()) return;
  m_activity.mutable_worldbossact()->set_delegated(delegated);
  updateUI();
}

void DailyActListItem::updateUI() {
  if (getActID() == vmsg::ACT_WORLD_BOSS)
    updateWorldBossAct();
  else
    showButtonOrState();
}

void DailyActListItem::showButtonOrState() {
  const bool isOpen = isActivityOpen(m_activity);
  // The claimed state has a text of its own for the free manual only; with other activities it
  // reads as closed.
  const bool isCollected =
      getActID() == vmsg::ACT_FREE_MANUAL && m_activity.actstat() == vmsg::ACT_STAT_CLAIMED;
  m_standIn->setEnabled(false);
  m_button->setEnabled(isOpen);
  m_state->setVisible(!isOpen);
  m_state->setText(TextStr(isCollected ? TEXT_COLLECTED : TEXT_CLOSED));
  m_state->setColor(isCollected ? kCollected : kWhite);
}

// Between the wars a VIP is offered the stand-in, and all others see a grey button.
void DailyActListItem::updateWorldBossAct() {
  const bool isOpen = isActivityOpen(m_activity);
  const bool mayHire = !isOpen && the<UserObj>().info.VIPLv >= rules::kVipForStandIn;
  const bool standInFights = isOpen && isDelegated();
  m_state->setVisible(false);
  m_button->setEnabled(!mayHire && !standInFights);
  setUsable(*m_button, isOpen);

  widget<ui::Widget>("tishen_ing").setVisible(standInFights);
  m_check->setEnabled(mayHire);
  m_check->setPicture(isDelegated() ? "share/checkbox_blue_selected.png"
                                    : "share/checkbox_blue_normal.png");
  m_checkLabel->setPicture(isDelegated() ? "daily_act_ui/tishen_label_select.png"
                                         : "daily_act_ui/tishen_label.png");
}

void DailyActListItem::btnClick() {
  // The manual's request shows no loading sign; its reply changes the row through
  // doGetManualRsp(). A tap on an activity without a case here does nothing.
  switch (getActID()) {
    case vmsg::ACT_FREE_MANUAL:
      return the<DailyActControl>().getProxy().sendGetManualActAwardRqst();
    case vmsg::ACT_GUARD:
      the<CFightControl>().beginFight(FightType::DEFENCE);
      return BasePanel::showLoading();
    case vmsg::ACT_WORLD_BOSS:
      the<CBossWarControl>().getProxy().sendAttendOrLeaveRqst(true);
      return BasePanel::showLoading();
  }
}

void DailyActListItem::btnSelect() {
  // Dismissing is sent at once, while hiring is sent from the callback of the tip that names its
  // price. The box is not redrawn here: that happens when updateWorldBossTishen() brings the new
  // value.
  if (isDelegated()) return delegate(false);
  the<TipControl>().GoldCostTip(
      CBossWarControl::costs().delegatecost(), [] { delegate(true); }, TextStr(TEXT_HIRE_STAND_IN));
}
