/*
 * Shows another player's card and details from the records in LoginObj, and changes the friendship
 * with him. The panel opens with a loading sign, and updateUI() removes it and draws the data once
 * they are there. This code works out what weapon and equipment add to his values and gives the
 * sums to the card. updateUI() also decides what the friend button does, and changeFriendship()
 * follows that decision.
 */
#include "Classes/game/bag/OtherRoleInfoPanel.h"

#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/bag/WornEquipment.h"
#include "Classes/game/friend/FriendControl.h"
#include "Classes/game/login/LoginObj.h"

using namespace eng;

namespace {

enum Nouns { NOUN_ADD_FRIEND = 3016, NOUN_REMOVE_FRIEND = 3081 };
constexpr int kTextRequestSent = 107;

// What his weapon array adds counts as his own strength, not as the weapon's.
uint32_t attackOf(const vmsg::CSWeapon& weapon) {
  constexpr uint32_t kNoArray = 0;
  return static_cast<uint32_t>(the<CWeaponCfgMaster>().GetWeaponAtkAdd(
      weapon.cfgid(), weapon.quality(), weapon.level(), kNoArray));
}

// Attack starts with the weapon's part, then each piece adds to the value its row names. A weapon
// of 200 with an attack piece of 30 and a health piece of 50 gives atk 230, hp 50 and def 0.
RoleCardLayout::Additions additionsOf(const vmsg::CSPlayerDetailInfo& detail) {
  RoleCardLayout::Additions additions{.atk = attackOf(detail.weapon())};
  for (const vmsg::CSEquipInfo& piece : detail.equiplst()) {
    const vo::EquipmentCfg* const row = rowOf(piece);
    // Without its row nobody can tell which value the piece raises, so it adds nothing.
    if (!row) continue;
    const unsigned value =
        ItemUtils::getEquipAttrVal(piece.equipid(), piece.level(), piece.quality());
    if (row->attr().attrid() == vmsg::ATTR_HP) additions.hp += value;
    if (row->attr().attrid() == vmsg::ATTR_DEFENCE) additions.def += value;
    if (row->attr().attrid() == vmsg::ATTR_ATTACK) additions.atk += value;
  }
  return additions;
}

}  // namespace

OtherRoleInfoPanel::OtherRoleInfoPanel()
    : BasePanel("ui_v2/OtherRoleInfoPanelUI.ExportJson", {.backgroundImage = true}) {}

void OtherRoleInfoPanel::initUI() {
  m_card.initWithLayout(widget<ui::Layout>("role_info_layout"));
  m_details.initWithLayout(widget<ui::Layout>("detail_layout"));
  whenTapped("back_btn", &OtherRoleInfoPanel::close);
  whenTapped(*m_friendButton, &OtherRoleInfoPanel::changeFriendship);
}

void OtherRoleInfoPanel::onClose() {
  // The panel may be closed before the answer has come, with the loading sign still up.
  closeLoading();
  m_card.removeHero();
}

void OtherRoleInfoPanel::updateUI() {
  closeLoading();
  const vmsg::CSPlayerInfo& player = the<LoginObj>().getOtherPlayerInfo();
  const vmsg::CSPlayerDetailInfo& detail = the<LoginObj>().getOtherPlayerDetailInfo();
  m_card.updateRoleInfo(player, detail, additionsOf(detail));
  m_card.updateRole(player.showid(), player.weaponcfgid());
  m_details.updateUI(player, detail);

  // Removal is offered only for a friend, and only while the friend panel is open. The result is
  // kept, so that a tap does what the title says even if either has changed since.
  const FriendControl& friends = the<FriendControl>();
  m_offersRemoval =
      friends.isMyFriend(static_cast<uint32_t>(player.uin())) && friends.isFriendPanelOpen();
  m_friendButton->setTitle(NounStr(m_offersRemoval ? NOUN_REMOVE_FRIEND : NOUN_ADD_FRIEND));
}

void OtherRoleInfoPanel::changeFriendship() {
  const vmsg::CSPlayerInfo& player = the<LoginObj>().getOtherPlayerInfo();
  FriendProxy& proxy = the<FriendControl>().getProxy();
  if (!m_offersRemoval) {
    // A request to become friends goes by nick, while the removal below goes by uin.
    proxy.sendAddReqRqst(player.nick());
    return the<CommonDialog>().show(TextStr(kTextRequestSent));
  }
  proxy.sendDelRqst(static_cast<uint32_t>(player.uin()));
  close();
  // Comes after close(), because onClose() takes the loading sign away.
  showLoading();
}
