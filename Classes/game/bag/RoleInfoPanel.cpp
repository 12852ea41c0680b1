/*
 * Shows the player's own hero with the bag or the details beside him. onOpen() picks the page and
 * asks the server for fresh data; updateUI() draws what UserObj and the bag hold. The layouts take
 * the same records as for other players, so playerOf() and detailOf() first translate UserInfo
 * into them. Taps on worn pieces and on the weapon lead to their own panels.
 */
#include "Classes/game/bag/RoleInfoPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/ProtoDescCpp/ModuleID.pb.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/bag/EquipInfoPanel.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/firearms/CWeaponLibControl.h"
#include "Classes/game/firearms/WeaponUtils.h"
#include "Classes/game/firearms/info/WeaponInfoPanel.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/UserObj.h"

using namespace eng;

namespace {

enum Nouns { NOUN_BAG = 3078, NOUN_DETAILS = 3079 };

// The player in the records in which other players come, as far as the screen shows them.
vmsg::CSPlayerInfo playerOf(const UserInfo& user) {
  vmsg::CSPlayerInfo player;
  player.set_uin(user.uin);
  player.set_nick(user.nick);
  player.set_level(static_cast<uint32_t>(user.level));
  player.set_exp(static_cast<uint32_t>(user.exp));
  player.set_viplv(user.VIPLv);
  return player;
}

// Builds a new record at each call, so a change in UserObj shows up only when the caller draws
// again.
vmsg::CSPlayerDetailInfo detailOf(const UserInfo& user) {
  const vmsg::CSWeapon& weapon = user.weapon;
  vmsg::CSPlayerDetailInfo detail;
  detail.set_hp(user.HP);
  // The weapon's part is added here, so the card and the details page both get the same attack.
  detail.set_atk(user.ATK +
                 WeaponUtils::getWeaponAddCoe(weapon.cfgid(), weapon.level(), weapon.quality()));
  detail.set_def(user.DEF);
  detail.set_hitwithoutinitval(user.hitWithoutInitVal);
  detail.set_atktype(user.atkType);
  detail.set_deftype(user.defType);
  detail.set_fightpower(user.fightPower);
  *detail.mutable_weapon() = weapon;
  detail.mutable_equiplst()->Add(user.equips.begin(), user.equips.end());
  detail.mutable_atkattrs()->Add(user.atkAttrs.begin(), user.atkAttrs.end());
  detail.mutable_defattrs()->Add(user.defAttrs.begin(), user.defAttrs.end());
  return detail;
}

}  // namespace

RoleInfoPanel::RoleInfoPanel()
    : BasePanel("ui_v2/RoleInfoPanelUI.ExportJson", {.backgroundImage = true}),
      GuideContainer(GUIDE_UI_ROLE_INFO) {}

void RoleInfoPanel::initUI() {
  // The card gets its layout first, since the cells that are made tappable below belong to it.
  m_card.initWithLayout(widget<ui::Layout>("role_info_layout"));
  m_bag.initWithLayout(widget<ui::Layout>("bag_layout"));
  m_details.initWithLayout(widget<ui::Layout>("detail_layout"));
  whenTapped("back_btn", &RoleInfoPanel::close);
  whenTapped(*m_toggle, [this] {
    // The bag page's own state serves as the switch, so no separate flag has to be kept in step
    // with it.
    showBag(!m_bag.isEnabled());
    updateDetailInfo();
  });
  whenTapped(m_card.weaponCell(), &RoleInfoPanel::openWeapon);
  for (EquipCell& cell : m_card.equipCells()) whenTapped(cell, &RoleInfoPanel::openWorn);
}

void RoleInfoPanel::onOpen() {
  // While the bag module is closed, the details page is shown and the toggle is disabled, so the
  // player cannot reach the bag from here.
  const bool hasBag = the<CityControl>().isModuleOpen(vmsg::MODULE_BAG);
  showBag(hasBag);
  m_toggle->setEnabled(hasBag);
  if (hasBag) m_bag.gotoTabPage(BagLayout::ALL);
  query();
}

// Sends separate requests for the player, his details, the bag and the weapons. Nothing is drawn
// here, and the bag is left out while its module is closed, just as in onOpen().
void RoleInfoPanel::query() {
  LoginProxy& login = the<LoginControl>().getProxy();
  login.sendQueryPlayerInfoRqst(the<UserObj>().info.uin);
  login.sendQueryPlayerDetailInfoRqst();
  if (the<CityControl>().isModuleOpen(vmsg::MODULE_BAG)) the<BagControl>().sendQueryBagInfoRqst();
  the<CWeaponLibControl>().sendWeaponBagRqst();
}

void RoleInfoPanel::updateUI() {
  const UserInfo& user = the<UserObj>().info;
  m_card.updateRole(user.showID, user.weaponCfgID);
  // No additions are passed, unlike on the other player's screen.
  m_card.updateRoleInfo(playerOf(user), detailOf(user), {});
  updateDetailInfo();
  m_bag.updateUI();
  // Comes last, when the nodes that a guide may point at have been filled.
  guideShown();
}

void RoleInfoPanel::updateDetailInfo() {
  const UserInfo& user = the<UserObj>().info;
  m_details.updateUI(playerOf(user), detailOf(user));
}

// Keeps exactly one of the two pages enabled. The title names the page that a tap would bring:
// with the bag in view it reads as details.
void RoleInfoPanel::showBag(bool isBag) {
  m_bag.setEnabled(isBag);
  m_details.setEnabled(!isBag);
  m_toggle->setTitle(NounStr(isBag ? NOUN_DETAILS : NOUN_BAG));
}

void RoleInfoPanel::openWorn(EquipCell& cell) {
  // Guid 0 marks a place where nothing is worn, so there is no piece to show.
  if (cell.getInfo().equipguid() == 0) return;
  EquipInfoPanel& panel = the<BagControl>().getEquipInfoPanel();
  panel.open();
  panel.updateInfo(cell.getInfo(), EquipInfoPanel::WORN);
}

void RoleInfoPanel::openWeapon() {
  // Reads the weapon at the tap, so the panel gets the one UserObj holds now, even if the card was
  // drawn earlier.
  const vmsg::CSWeapon& weapon = the<UserObj>().info.weapon;
  WeaponInfoPanel& panel = the<CWeaponLibControl>().getWeaponInfoPanel();
  panel.openInSeq(this);
  panel.updateWeaponInfo(weapon.cfgid(), weapon.weaponguid());
}

Node* RoleInfoPanel::getGuideNodeByName(const std::string& name) {
  // This name stands for a cell inside the bag page, which the general search is not asked for. It
  // goes through ifTappable(), while other names go on to GuideContainer.
  if (name == "equip_item") return ifTappable(m_bag.getGuideBagCell());
  return GuideContainer::getGuideNodeByName(name);
}
