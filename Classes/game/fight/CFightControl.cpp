/*
 * Turns the server's answers into what the player sees next. A stage's end closes the loading sign
 * and the pause panel, then shows either a victory, with hidden award boxes first if a normal
 * stage has any, or a loss. The score and the awards are read from CFightObj, so they must be
 * stored before an end method is called. Answers to purchases store the next price and the new
 * bag, then finish the layer or panel that is still showing.
 */
#include "Classes/game/fight/CFightControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/scene/BaseScene.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/fight/hud/CFightHeroReliveLayer.h"
#include "Classes/game/fight/hud/CFillBulletPanel.h"
#include "Classes/game/fight/hud/CPausePanel.h"
#include "Classes/game/login/EvtLogControl.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/game/warmap/CLevelObj.h"
#include "Classes/game/warmap/result/CFailPanel.h"
#include "Classes/game/warmap/result/CHideAwardLayout.h"
#include "Classes/game/warmap/result/CResultPanel.h"

using namespace eng;

namespace {

constexpr int kRefilledText = 1418;
constexpr int kHideAwardTag = 12;
constexpr uint32_t kFirstStage = 1;
constexpr int kEventFirstStageEnded = 10140;

// CFightMapScene stores its stars as the score, so a loss leaves 0 here.
bool isWon() { return the<CFightObj>().getScore() > 0; }

void tidyUp() {
  BasePanel::closeLoading();
  if (CPausePanel& pause = the<CLevelControl>().getPausePanel(); pause.isOpen()) pause.close();
}

void showResult() {
  CResultPanel& panel = the<CLevelControl>().getResultPanel();
  panel.open();
  panel.updateUI();
}

// The boxes lead on to the result. False when there are none.
bool showHiddenAwards() {
  const BaseScene* const scene = BaseScene::running();
  Layer* const layer = scene ? scene->getLayer(LAYER_ID_POP) : nullptr;
  if (!layer || the<CFightObj>().getAwardInfo().hidenawards().empty()) return false;

  // Boxes left from an earlier call carry the same tag; they are removed so that only one set is
  // on the layer.
  if (Node* const old = layer->childByTag(kHideAwardTag)) old->removeFromParent();
  const Ref<CHideAwardLayout> boxes = make<CHideAwardLayout>();
  layer->add(boxes, 0, kHideAwardTag);
  boxes->openAwardBox();
  return true;
}

}  // namespace

CFightControl::CFightControl() = default;
CFightControl::~CFightControl() = default;

CFightHeroReliveLayer& CFightControl::getReliveLayout() { return m_reliveLayer.get(); }

void CFightControl::beginFight(FightType type) {
  // Stored before the query goes out, because the type decides what follows the reply.
  the<CFightObj>().setFightType(type);
  m_proxy.sendQueryPlayerFightInfo();
}

// --- The ends of stages

void CFightControl::doNormalFightEnd() {
  tidyUp();
  m_isWarMapFight = true;
  if (the<CFightObj>().getFightMapID() == kFirstStage)
    the<EvtLogControl>().log(kEventFirstStageEnded, isWon() ? "win" : "lose");
  if (!isWon()) return showLoss();

  // Reached only after a win, and done before either the boxes or the result appear.
  the<CLevelObj>().updateNewWarMapId();
  if (!showHiddenAwards()) showResult();
}

void CFightControl::doEliteFightEnd() {
  m_isWarMapFight = true;
  doDailyFightEnd();
}

void CFightControl::doDailyFightEnd() {
  tidyUp();
  if (isWon())
    showResult();
  else
    showLoss();
}

void CFightControl::showLoss() {
  // Stays true until setLastFightFailed() resets it; a later win does not clear it.
  m_isLastFightFailed = true;
  // A player who gave up goes straight to the city and skips the fail panel.
  if (the<CFightObj>().getIsForceQuit()) return the<CityControl>().returnToCity();
  the<CLevelControl>().getFailPanel().open();
}

// --- What was bought during the fight

void CFightControl::doReliveRsp(const vmsg::CSReliveRsp& reply) {
  // The next price is stored even if the reply brings no bag or the layer has gone.
  the<CFightObj>().setReliveCost(reply.nextrelivecost());
  if (reply.has_baginfo()) the<BagControl>().setBagInfo(reply.baginfo());
  // The fight may have ended meanwhile.
  if (getReliveLayout().onStage()) getReliveLayout().doReliveDone();
  the<CLevelControl>().doReliveRsp();
}

void CFightControl::doBuyBulletRsp(const vmsg::CSBuyBulletRsp& reply) {
  the<CFightObj>().setFillBulletCost(reply.nextbulletcost());
  // Without a bag in the reply there is neither a new bag nor a tip, yet the price above is
  // updated and an open panel is still finished.
  if (reply.has_baginfo()) {
    the<BagControl>().setBagInfo(reply.baginfo());
    the<CPopTipLayer>().ShowTipStr(TextStr(kRefilledText));
  }
  CFillBulletPanel& offer = the<CLevelControl>().getFillBulletPanel();
  if (offer.isOpen()) offer.doFillBulletDone();
}
