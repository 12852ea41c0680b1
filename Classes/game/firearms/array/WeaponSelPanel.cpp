/*
 * Lets the player pick a weapon for one place and sends the choice to the server. Each opening
 * empties the list and asks for the bag; updateUI() then fills the rows with the weapons that
 * CFireArmsObj allows for that place. A tap sends one of two requests, by whether the place is the
 * hand, and closes the panel.
 */
#include "Classes/game/firearms/array/WeaponSelPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/CStarProgressBar.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/firearms/CWeaponLibControl.h"
#include "Classes/game/firearms/WeaponLook.h"

using namespace eng;

namespace {

class WeaponSelItem : public BaseLayout {
public:
  WeaponSelItem() : BaseLayout("ui_v2/weapon_arr_choose_item_ui.ExportJson") {}

  void setInfo(const rules::Gear& weapon) {
    widget<ui::Label>("name_txt").setText(ItemUtils::getItemName(vmsg::THING_WEAPON, weapon.cfgID));
    widget<ui::Label>("lv_txt").setText("Lv." + WeaponLook::levelOfCap(weapon));
    widget<ui::Image>("icon_img")
        .setPicture(ItemUtils::getItemIcon(vmsg::THING_WEAPON, weapon.cfgID));
    m_stars.setStarNum(rules::starsOf(weapon));
  }

private:
  void initUI() override { m_stars.fitInto(widget<ui::Widget>("stars")); }

  CStarProgressBar m_stars{CStarProgressBar::kWeaponStars};
};

}  // namespace

WeaponSelPanel::WeaponSelPanel()
    : BasePanel("ui_v2/weapon_arr_choose_ui.ExportJson"), GuideContainer(GUIDE_UI_WEAPON_SEL) {}

void WeaponSelPanel::openFor(int place) {
  m_place = place;
  open();
}

void WeaponSelPanel::onOpen() {
  m_rows->removeAllItems();
  // Hidden until the answer is in, as the list is empty while waiting and the text would be shown
  // too early.
  m_none->setVisible(false);
  the<CWeaponLibControl>().sendWeaponBagRqst();
  showLoading();
}

void WeaponSelPanel::updateUI() {
  closeLoading();
  const CFireArmsObj::Weapons weapons = the<CFireArmsObj>().getChangeWeaponLst(m_place);
  fillList<WeaponSelItem>(*m_rows, weapons, [this](auto& row, const vmsg::CSWeapon& weapon) {
    row.setInfo(rules::gearOf(weapon));
    // Copies the GUID, since the list of weapons is local and gone by the time of the tap.
    whenTapped(row, [this, guid = weapon.weaponguid()] { choose(guid); });
  });
  m_rows->layOutItems();
  m_none->setVisible(weapons.empty());
  guideShown();
}

void WeaponSelPanel::choose(uint64_t guid) {
  CFireArmsProxy& proxy = the<CWeaponLibControl>().getProxy();
  // The hand is no cell of the array, so it has its own request and must not reach getArrayCell().
  if (m_place == CFireArmsObj::kInHand) {
    proxy.sendWeaponChangeRqst(guid);
  } else {
    // The server is told which weapon leaves as well as which one comes. For an empty place the
    // old GUID is 0.
    const uint64_t old = the<CFireArmsObj>().getArrayCell(m_place).weapon().weaponguid();
    proxy.sendChangeWeaponInBattleRqst(m_place, old, guid);
  }
  close();
}

Node* WeaponSelPanel::getGuideNodeByName(const std::string& name) {
  return name == "first_weapon_item" && isOpen() ? ifTappable(m_rows->item(0)) : nullptr;
}
