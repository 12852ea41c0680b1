/*
 * Shows the weapon in hand, the places of the array and their bonus, and sends each tap to the
 * panel that fits. Opening only asks the server; updateUI() draws from CFireArmsObj once the
 * answer is there. Each cell keeps its own copy of its data, and the later tap is judged by that
 * copy.
 */
#include "Classes/game/firearms/array/CWeaponArrayPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/firearms/CWeaponLibControl.h"
#include "Classes/game/firearms/array/CWeaponArrInfoPanel.h"
#include "Classes/game/firearms/array/CWeaponArrOpenPanel.h"
#include "Classes/game/firearms/array/CWeaponArrRulePanel.h"
#include "Classes/game/firearms/array/WeaponSelPanel.h"

using namespace eng;

namespace {

constexpr int kBonusText = 2501;
constexpr size_t kLongestBonus = 150;
constexpr uint32_t kPercent = 100;  // of the bonuses' ten thousand

// A cfgid of 0 means no weapon. The icon is then hidden and no picture is looked up for it.
void showWeapon(ui::Image& icon, const vmsg::CSWeapon& weapon) {
  icon.setVisible(weapon.cfgid() != 0);
  if (icon.isVisible()) icon.setPicture(ItemUtils::getItemIcon(vmsg::THING_WEAPON, weapon.cfgid()));
}

}  // namespace

// --- A place

bool CWeaponArrCell::isLocked() const { return m_cell.state() == vmsg::WEAPON_ARRAY_CELL_LOCKED; }

// The lock is tested before the weapon, here and in openPlace(), so that what a place shows and
// what a tap on it does agree. A new state needs a branch in both.
void CWeaponArrCell::setInfo(int place, const vmsg::CSInbattleWeaponElmt& cell) {
  m_place = place;
  m_cell = cell;
  m_frame->setVisible(!isLocked());
  showWeapon(m_icon, cell.weapon());
  if (isLocked()) {
    m_ground->setPicture("weapon_arr/weapon_lock_bg.png");
  } else if (isEmpty()) {
    m_ground->setPicture("weapon_arr/weapon_choose_bg.png");
    m_frame->setPicture("weapon_arr/weapon_bg_img.png");
    m_iconGround->setPicture("weapon_arr/change_txt_img.png");
  } else {
    m_ground->setPicture("weapon_arr/weapon_equip_bg.png");
    m_frame->setPicture("weapon_arr/weapon_bg_img_select.png");
    m_iconGround->setPicture("weapon_arr/equip_weapon_icon_bg.png");
  }
}

void CWeaponArrCell::openPlace() {
  CWeaponLibControl& control = the<CWeaponLibControl>();
  if (isLocked())
    control.getArrOpenPanel().openFor(m_place);
  else if (isEmpty())
    control.getWeaponSelPanel().openFor(m_place);
  else
    control.getArrInfoPanel().openFor(m_cell.weapon(), m_place);
}

// --- The panel

CWeaponArrayPanel::CWeaponArrayPanel()
    : BasePanel("ui_v2/weapon_arr_ui.ExportJson"), GuideContainer(GUIDE_UI_WEAPON_ARRAY) {}

void CWeaponArrayPanel::initUI() {
  whenTapped("rule_btn", [] { the<CWeaponLibControl>().getArrRulePanel().open(); });
  // Reads the weapon at the tap and not when the handler is made, so it follows later changes of
  // the weapon in hand.
  whenTapped("weapon_0/weapon_bg", [] {
    the<CWeaponLibControl>().getArrInfoPanel().openFor(
        the<CFireArmsObj>().getWeaponInBattleInfo().equippedweapon(), CFireArmsObj::kInHand);
  });
  // The layout's weapon_0 is the hand, so the places are shifted by one: place 0 is drawn in
  // weapon_1.
  for (int place = 0; place < rules::kWeaponArrayPlaces; ++place)
    m_cells[place].initWithLayout(widget<ui::Layout>("weapon_" + std::to_string(place + 1)));
}

// The wait begun here ends in updateUI(), or in onClose() if the player leaves before the answer.
void CWeaponArrayPanel::doUpdateUI() {
  the<CWeaponLibControl>().getProxy().sendQueryWeaponInBattleRqst();
  showLoading();
}

void CWeaponArrayPanel::updateUI() {
  closeLoading();
  const vmsg::CSWeaponInBattleRsp& array = the<CFireArmsObj>().getWeaponInBattleInfo();
  showWeapon(m_inHand, array.equippedweapon());
  for (int place = 0; place < rules::kWeaponArrayPlaces; ++place)
    m_cells[place].setInfo(place, the<CFireArmsObj>().getArrayCell(place));
  // The bonuses come in parts of ten thousand and are shown as whole percents: 1250 / 100 gives
  // 12, and the rest is dropped.
  const std::string bonus =
      CVLib::formatText(TextStr(kBonusText), array.atkaddeff() / kPercent,
                        array.hpaddeff() / kPercent, array.defaddeff() / kPercent);
  m_bonus->setText(CVLib::cutText(bonus, kLongestBonus));
  guideShown();
}

// The guide knows the first place of the array as sub_weapon_cell. A closed panel offers no node,
// so the guide can't point at something out of sight.
Node* CWeaponArrayPanel::getGuideNodeByName(const std::string& name) {
  if (!isOpen()) return nullptr;
  if (name == "sub_weapon_cell") return ifTappable(&m_cells[0].getGround());
  return name == "back_btn" ? ifTappable(find("close_btn")) : nullptr;
}
