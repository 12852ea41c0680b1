/*
 * Shows the passing signs of a fight on one layer. The hit counter, the go tip, the stage banner
 * and the boss warning are built once and kept by reference, so showing or hiding them means
 * adding them to the layer or removing them. Praise, the hurt flash and the victory are played
 * anew each time, and the first two are only watched, so that they can be taken away early.
 */
#include "Classes/game/fight/scene/FightSigns.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/FightKillNumCfgMaster.h"
#include "Classes/basic/tool/TableNames.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/fight/hud/CBossWarning.h"
#include "Classes/game/fight/hud/CFightHitLayout.h"
#include "Classes/game/fight/hud/CFightTipLayout.h"
#include "Classes/game/fight/hud/CStageTipLayout.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr float kHitCounterFromRight = 60;
constexpr int kVictoryZ = 2014;

void takeAway(const Watched<Node>& sign) {
  if (sign) sign.get()->removeFromParent();
}

// In the middle, with its lower edge at that part of the screen's height.
void placeCentred(Node& sign, float heightPart) {
  // The sign is placed by its lower left corner, hence the half width: on a screen 960 wide that
  // starts at 0, a sign 200 wide goes to x = 380.
  const Rect screen = view().visibleRect();
  sign.setPosition(screen.middle().x - sign.size().width / 2,
                   screen.y + screen.height * heightPart);
}

}  // namespace

FightSigns::FightSigns(Node& layer)
    : m_layer(layer),
      m_hitCounter(make<CFightHitLayout>()),
      m_goTip(make<CFightTipLayout>()),
      m_stageBanner(make<CStageTipLayout>()),
      m_bossWarning(make<CBossWarning>()) {
  // The counter leaves the layer when its time runs out, and the next updateHit puts it back.
  m_hitCounter->AddEventListener(CFightHitLayout::HIT_OUT_TIME_EVENT,
                                 {this, [this] { m_hitCounter->removeFromParent(); }});
  m_goTip->setName("go_tip");
  placeCentred(*m_goTip, 3.f / 5);
  placeCentred(*m_stageBanner, 1.f / 2);
  m_bossWarning->setName("boss_warning");
  m_bossWarning->AddEventListener(CBossWarning::BOSS_WARNING_COMPLETE,
                                  {this, [this] { m_bossWarning->removeFromParent(); }});
}

FightSigns::~FightSigns() = default;

// The given height is where the counter's upper edge goes: with y = 500 and a counter 80 high it
// is set at 420.
void FightSigns::placeHitCounterBelow(float y) {
  const Size size = m_hitCounter->size();
  m_hitCounter->setPosition(view().visibleRect().right() - size.width - kHitCounterFromRight,
                            y - size.height);
}

void FightSigns::updateHit() {
  if (!m_hitCounter->parent()) m_layer.add(m_hitCounter);
  m_hitCounter->setHitNum(m_hitCounter->getHitNum() + 1);
}

void FightSigns::playKillEff(uint32_t kills) {
  const auto* const praise = the<CFightKillNumCfgMaster>().GeCfgByKillNum(kills);
  if (!praise) return;
  // Praise that is still playing gives way to the new one, so two never overlap. The movements
  // count from 0 and the levels from 1: level 3 plays "fly_2".
  takeAway(m_praise);
  m_praise = playOnce(m_layer, "ut00077", view().visibleMiddle(), 0, {},
                      "fly_" + std::to_string(praise->lev() - 1));
  playNamedSound(praise->killsound());
}

void FightSigns::flashHurt() {
  // A hit during the flash starts no second one; the running one plays to its end.
  if (!m_hurtFlash) m_hurtFlash = playOnce(m_layer, "ut00021", view().visibleMiddle(), 0);
}

void FightSigns::showBossWarning() {
  // It may still be on the layer from an earlier call, and a node must leave its parent before it
  // is added again.
  m_bossWarning->removeFromParent();
  m_layer.add(m_bossWarning);
  m_bossWarning->showWarning();
}

void FightSigns::endAlarms() {
  m_bossWarning->removeFromParent();
  takeAway(m_hurtFlash);
}

void FightSigns::showStageTip(uint32_t mapID, uint32_t stage) {
  m_stageBanner->removeFromParent();
  m_layer.add(m_stageBanner);
  m_stageBanner->showStageTip(mapID, stage);
}

void FightSigns::showGoTip(bool isShown) {
  // Having a parent is the record of being shown, so repeated calls with the same value neither
  // restart nor stop the tip.
  if (isShown == (m_goTip->parent() != nullptr)) return;
  if (isShown) {
    m_layer.add(m_goTip);
    m_goTip->startAct();
  } else {
    m_goTip->stopAct();
    m_goTip->removeFromParent();
  }
}

void FightSigns::showVictory(Handler<> then) {
  showGoTip(false);
  playOnce(m_layer, "ut00036", view().visibleMiddle(), kVictoryZ, std::move(then));
}
