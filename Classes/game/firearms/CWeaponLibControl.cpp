/*
 * Takes the server's answers about weapons, stores them and then refreshes whatever shows them.
 * The order is the same throughout: first CFireArmsObj gets the new data, then the open panels
 * redraw from it, and where the bag of weapons came whole, the hint for possible advances is
 * renewed last. Panels that are closed are left alone. Some answers lead to a further query for
 * the item bag or the weapon bag.
 */
#include "Classes/game/firearms/CWeaponLibControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/firearms/CFireArmsObj.h"
#include "Classes/game/firearms/array/CWeaponArrInfoPanel.h"
#include "Classes/game/firearms/array/CWeaponArrOpenPanel.h"
#include "Classes/game/firearms/array/CWeaponArrRulePanel.h"
#include "Classes/game/firearms/array/CWeaponArrayPanel.h"
#include "Classes/game/firearms/array/WeaponSelPanel.h"
#include "Classes/game/firearms/info/WeaponAdvDonePanel.h"
#include "Classes/game/firearms/info/WeaponInfoPanel.h"
#include "Classes/game/firearms/info/WeaponSelMatPanel.h"
#include "Classes/game/firearms/library/CWeaponLibPanelNew.h"
#include "Classes/game/login/UserObj.h"

namespace {

CFireArmsObj& weapons() { return the<CFireArmsObj>(); }

}  // namespace

void CWeaponLibControl::notifyWeaponLvUp() { weapons().notifyLvUp(ENTRY_WEAPON_LIB); }
void CWeaponLibControl::notifyWeaponAdvance() { weapons().notifyAdvance(ENTRY_WEAPON_LIB); }

// --- Answers

void CWeaponLibControl::doQueryWeaponBagRsp(const vmsg::CSWeaponBag& bag) {
  eng::log("[trace]CWeaponLibControl::doQueryWeaponBagRsp, update bag info.");
  weapons().setWeaponBag(bag);
  // ifOpen alone would do for the update; the test before it keeps the log from naming panels that
  // were not refreshed.
  const auto show = [](const auto& panel, auto update, const char* line) {
    if (!panel.isOpen()) return;
    panel.ifOpen(update);
    eng::log("%s", line);
  };
  show(m_libPanel, &CWeaponLibPanelNew::updateUI,
       "[trace]CWeaponLibControl::doQueryWeaponBagRsp, m_stWeaponLibPanel.updateUI.");
  show(m_selMatPanel, &WeaponSelMatPanel::updateUI,
       "[trace]CWeaponLibControl::doQueryWeaponBagRsp, m_stSelMatPanel.updateUI.");
  show(m_selPanel, &WeaponSelPanel::updateUI,
       "[trace]CWeaponLibControl::doQueryWeaponBagRsp, m_stWeaponSelPanel.updateUI.");
  show(m_infoPanel, &WeaponInfoPanel::updateUI,
       "[trace]CWeaponLibControl::doQueryWeaponBagRsp, m_stWeaponInfoPanel.updateNowWeapon.");
  // Comes after the new bag is stored, because the hint is worked out by the object that holds it.
  notifyWeaponAdvance();
}

void CWeaponLibControl::doWeaponChangeRsp(const vmsg::CSWeaponBag& bag) {
  // Refers into the reply and not into the stored bag, so it stays valid when setWeaponBag
  // replaces that one.
  const vmsg::CSWeapon& inHand = bag.playerweapon();
  the<UserObj>().updateWeapon(inHand);
  weapons().setWeaponBag(bag);
  // The items are asked for only while a panel that may show them is open.
  if (m_infoPanel.isOpen() || m_libPanel.isOpen()) the<BagControl>().sendQueryBagInfoRqst();
  m_infoPanel.ifOpen(&WeaponInfoPanel::updateWeaponInfo, inHand.cfgid(), inHand.weaponguid());
  m_libPanel.ifOpen(&CWeaponLibPanelNew::updateUI);
  m_arrayPanel.ifOpen(&CWeaponArrayPanel::doUpdateUI);
  notifyWeaponAdvance();
}

// The answer does not tell which weapons were eaten: the panel asks again.
void CWeaponLibControl::doWeaponLvUpRsp(const vmsg::CSWeaponLvUpRsp& reply) {
  // The chosen materials have been eaten, so the choice must not outlive this answer.
  weapons().getUpMaterials().clear();
  // Replaces just the weapon that has grown. The eaten ones are still in the local bag until the
  // query below is answered and doQueryWeaponBagRsp stores the whole bag.
  weapons().updateWeaponBag(reply.weapon());
  the<BagControl>().setBagInfo(reply.bag());
  if (!m_infoPanel.isOpen()) return;
  sendWeaponBagRqst();
  getWeaponInfoPanel().onLevelledUp();
}

void CWeaponLibControl::doWeaponStarStepRsp(const vmsg::CSWeaponBag& bag) {
  weapons().setWeaponBag(bag);
  if (m_infoPanel.isOpen()) {
    the<BagControl>().sendQueryBagInfoRqst();
    WeaponInfoPanel& panel = getWeaponInfoPanel();
    // A copy, taken before playAdvEffect, since the panel is asked for its gear again afterwards
    // and the done panel needs both states.
    const rules::Gear before = panel.getGear();
    panel.playAdvEffect();
    getWeaponAdvDonePanel().show(before, panel.getGear());
  }
  // Outside the test above: the figure in the city must change even if the player has closed the
  // panel meanwhile.
  the<CityControl>().updateWeaponAvatar();
  notifyWeaponAdvance();
}

void CWeaponLibControl::doWeaponRefitRsp(const vmsg::CSWeaponBag& bag) {
  weapons().setWeaponBag(bag);
  if (m_infoPanel.isOpen()) {
    the<BagControl>().sendQueryBagInfoRqst();
    // A refit has no before and after to show, so the info panel alone reacts, and the city's
    // figure is not touched.
    getWeaponInfoPanel().onImproved();
  }
  notifyWeaponAdvance();
}

// Serves both the query and the change of the array. The bonuses and the equipped weapons are
// passed on to UserObj as well, so that its copy agrees with the array stored here.
void CWeaponLibControl::doWeaponInBattleRsp(const vmsg::CSWeaponInBattleRsp& array) {
  weapons().setWeaponInBattleInfo(array);
  the<UserObj>().updateAddEff(array.hpaddeff(), array.atkaddeff(), array.defaddeff());
  the<UserObj>().updateWeaponArr(array.equippedweapon(), array.inbattleweapons());
  m_arrayPanel.ifOpen(&CWeaponArrayPanel::updateUI);
}

// A refusal changes no stored data, so there is nothing to refresh; only the info panel is told.
void CWeaponLibControl::onRefused() { m_infoPanel.ifOpen(&WeaponInfoPanel::doRspError); }

// Called for the items rather than the weapons: the two panels that deal with materials redraw,
// and the weapon data stays as it is.
void CWeaponLibControl::doQueryMaterialBagRsp() {
  m_selMatPanel.ifOpen(&WeaponSelMatPanel::updateUI);
  m_infoPanel.ifOpen(&WeaponInfoPanel::updateUI);
}

// --- Panels

CWeaponLibPanelNew& CWeaponLibControl::getWeaponLibPanel() { return m_libPanel.get(); }
// These getters hand out the panel whether it is open or not. To refresh one after an answer, use
// ifOpen on the member instead, as the handlers above do.
WeaponInfoPanel& CWeaponLibControl::getWeaponInfoPanel() { return m_infoPanel.get(); }
WeaponSelMatPanel& CWeaponLibControl::getSelMatPanel() { return m_selMatPanel.get(); }
WeaponAdvDonePanel& CWeaponLibControl::getWeaponAdvDonePanel() { return m_advDonePanel.get(); }
CWeaponArrayPanel& CWeaponLibControl::getArrayPanel() { return m_arrayPanel.get(); }
WeaponSelPanel& CWeaponLibControl::getWeaponSelPanel() { return m_selPanel.get(); }
CWeaponArrInfoPanel& CWeaponLibControl::getArrInfoPanel() { return m_arrInfoPanel.get(); }
CWeaponArrOpenPanel& CWeaponLibControl::getArrOpenPanel() { return m_arrOpenPanel.get(); }
CWeaponArrRulePanel& CWeaponLibControl::getArrRulePanel() { return m_arrRulePanel.get(); }
