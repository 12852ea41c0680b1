/*
 * Handles the three ways in which the hero runs short: bullets, hit points and life. For bullets
 * and medicine the bag is tried first, and the effect is applied at once beside the request to the
 * server; with none in the bag a shop panel opens instead. A fall brings up the revival layer,
 * whose events lead either to a revival or to the lost fight. Each use is counted in the scene's
 * tally.
 */
#include "Classes/game/fight/scene/Supplies.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/hud/CBuyMedicalPanel.h"
#include "Classes/game/fight/hud/CFightHeroReliveLayer.h"
#include "Classes/game/fight/hud/CFillBulletPanel.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "Classes/game/fight/scene/HeroWeapons.h"
#include "Classes/game/role/CMainHero.h"
#include "Classes/game/warmap/CLevelControl.h"

namespace {

constexpr int kReliveZ = 10;

// Two fifths in whole numbers. Multiplying first loses less: 1004 gives 2008 / 5 = 401, where
// dividing first would give 400.
uint64_t healingOfMedicine(uint64_t maxHP) { return maxHP * 2 / 5; }

// The fight does not wait for the server to take the item. Answers its cell, or -1 without one.
int takeFromBag(uint32_t item) {
  BagControl& bag = the<BagControl>();
  const uint32_t count = bag.getItemCnt(item);
  if (count == 0) return -1;
  // The cell is read before the count is lowered, so it is the one the item had while it was still
  // in the bag.
  const int cell = bag.getIdxByItemCfgID(item);
  bag.updateItemCnt(item, count - 1);
  return cell;
}

}  // namespace

void Supplies::buildPanels() {
  the<CLevelControl>().getFillBulletPanel().buildUI();
  the<CLevelControl>().getBuyMedicalPanel().buildUI();
  the<CFightControl>().getReliveLayout().buildUI();
  the<CommonDialog>().buildUI();  // asks before gold is spent
}

// --- Refills

// A beam may run dry in the middle of a cast. That is paid, and so it comes first.
void Supplies::doAllBulletOut() {
  HeroControl& control = m_scene.control();
  // Nothing is remembered when this returns early: no item is used and no panel opens until the
  // method is called again.
  if (!m_scene.getMainHero().IsActionInterruptable() || control.isTakenOver()) return;
  control.doCancelHeroAutoFight();

  const int cell = takeFromBag(vmsg::ITEM_ID_BULLETS);
  if (cell < 0) return offerRefill();
  the<CFightControl>().getFightProxy().sendBuyBulletRqst(true, vmsg::ITEM_ID_BULLETS, cell);
  // The weapons are filled without waiting for the answer, so that shooting can go on in the next
  // step.
  handleFillBulletEvent();
  control.goOnShooting();
}

void Supplies::offerRefill() {
  CFillBulletPanel& panel = the<CLevelControl>().getFillBulletPanel();
  // While the panel is open, another call must not stop the hero or open it again.
  if (panel.isOpen()) return;  // a shared fight goes on meanwhile
  m_scene.control().mainHeroCeaseShoot();
  m_scene.getMainHero().ForceIdle();
  panel.AddEventListener(CFillBulletPanel::FILL_BULLET_SUCCESS_EVENT,
                         {this, &Supplies::handleFillBulletEvent});
  panel.AddEventListener(CFillBulletPanel::CANCEL_FILL_BULLET_EVENT,
                         {&m_scene, &CBaseFightScene::doHeroDieFail});
  panel.open();
}

// Reached both from the bag and from a purchase in the panel, so the tally counts the two alike.
void Supplies::handleFillBulletEvent() {
  m_scene.weapons().fillAllWeaponBullet(true);
  ++m_scene.tally().bulletRefills;
}

// --- Medicine

void Supplies::doMedicalBtnClick() {
  if (m_scene.getMainHero().checkIsDied()) return;
  const uint32_t medicine = ConstHelper(CONST_MEDICINE_ITEM);
  const int cell = takeFromBag(medicine);
  if (cell < 0) return doMedicalOut();
  the<BagControl>().sendConsumeItemRqst(vmsg::THING_ITEM, medicine, cell, 1);
  m_scene.hud().showMedicineCount();
  doMedicalEff();
}

void Supplies::doMedicalEff() {
  CMainHero& hero = m_scene.getMainHero();
  // With 1000 at most and 300 left, he gets 400 and stands at 700.
  hero.setHP(hero.getHP() + healingOfMedicine(hero.getMaxHP()));
  ++m_scene.tally().medicineUses;
}

// Buying only refreshes the count on the HUD. It neither heals nor counts as a use; the player has
// to press the button again.
void Supplies::doMedicalOut() {
  CBuyMedicalPanel& panel = the<CLevelControl>().getBuyMedicalPanel();
  panel.AddEventListener(CBuyMedicalPanel::BUY_MEDICAL_SUCCESS_EVENT,
                         {&m_scene.hud(), &FightHud::showMedicineCount});
  panel.open();
}

// --- Revival

void Supplies::doHeroDieEvent() {
  if (m_scene.isFightOver()) return;
  m_scene.control().doCancelHeroAutoFight();

  CFightHeroReliveLayer& offer = the<CFightControl>().getReliveLayout();
  // The layer is shared and may still hang in a tree from an earlier offer, so it is taken out
  // before it is added here.
  offer.removeFromParent();
  offer.AddEventListener(CFightHeroReliveLayer::FIGHT_HERO_RELIVE_EVENT,
                         {this, &Supplies::handleHeroReliveDoneEvent});
  offer.AddEventListener(CFightHeroReliveLayer::FIGHT_HERO_CANCEL_RELIVE_EVENT,
                         {&m_scene, &CBaseFightScene::doHeroDieFail});
  m_scene.hud().layer().add(&offer, kReliveZ);
  offer.startCountDown();
}

// There is no flag of its own to keep in step: the offer lasts as long as the layer is on stage.
bool Supplies::isRevivalOffered() const { return the<CFightControl>().getReliveLayout().onStage(); }

// Adds to revive() what belongs to an accepted offer: the buff, with the hero himself as its
// source, the bullets and the count. A direct call of revive() brings none of these.
void Supplies::handleHeroReliveDoneEvent() {
  revive();
  CMainHero& hero = m_scene.getMainHero();
  hero.AddBuff(ConstHelper(CONST_RELIVE_BUFF), hero.id(), true);
  m_scene.weapons().fillAllWeaponBullet(false);
  ++m_scene.tally().relives;
}

void Supplies::revive() {
  CMainHero& hero = m_scene.getMainHero();
  hero.setHP(hero.getMaxHP());
  hero.setEP(0);
  hero.Idle();
  hero.face(1);
  hero.setShadowVisiable(true);
  m_scene.hud().showBars(hero);
}
