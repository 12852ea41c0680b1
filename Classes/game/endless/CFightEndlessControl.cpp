/*
 * Carries a run from purchase to result. The start reply turns the gens into boosts and enters the
 * fight scene; the end request is kept as it is sent; the end reply is kept too and decides which
 * panel follows. The getters read those two stored messages, so they describe the last run until
 * the next one ends.
 */
#include "Classes/game/endless/CFightEndlessControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/endless/CEndlessFightScene.h"
#include "Classes/game/endless/gens/GenControl.h"
#include "Classes/game/endless/view/CFightEndlessRankPanel.h"
#include "Classes/game/endless/view/CFightEndlessResultPanel.h"
#include "Classes/game/endless/view/CFightEndlessShowPanel.h"
#include "Classes/game/endless/view/CStrengthenPanel.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/nihility/CNihilityControl.h"

CFightEndlessControl::CFightEndlessControl() = default;
CFightEndlessControl::~CFightEndlessControl() = default;

CFightEndlessRankPanel& CFightEndlessControl::getEndlessRankPanel() { return m_rankPanel.get(); }
CStrengthenPanel& CFightEndlessControl::getStrengthenPanel() { return m_strengthenPanel.get(); }
CFightEndlessShowPanel& CFightEndlessControl::getShowPanel() { return m_showPanel.get(); }
CFightEndlessResultPanel& CFightEndlessControl::getResultPanel() { return m_resultPanel.get(); }

void CFightEndlessControl::onRankList() { m_rankPanel.ifOpen(&CFightEndlessRankPanel::updateUI); }

void CFightEndlessControl::onMyRank(int rank) {
  // The rank goes on to CNihilityControl whether or not this mode's own panel is open.
  m_rankPanel.ifOpen(&CFightEndlessRankPanel::updateMyRank, rank);
  the<CNihilityControl>().onMyRank(rank);
}

void CFightEndlessControl::doEndlessStartRsp() {
  BasePanel::closeLoading();
  m_strengthenPanel.ifOpen(&BasePanel::close);
  // CFightEndlessProxy::DoRsp() stores the gens named by the start reply before it hands the reply
  // on, so the boosts match that run.
  m_boosts = RunBoosts(the<GenControl>().getGenInfo(), RunBoosts::Weapon::IN_PLACE_OF_HIS_OWN);
  SceneManager::sharedSceneManager().enterScene(CEndlessFightScene::kSceneID);
}

void CFightEndlessControl::sendEndlessEndRqst(const vmsg::CSInfiniteEndRqst& run) {
  // Score and coins on the result panel come from this copy, since getScore() and getCoin() read
  // the request and not the reply.
  m_run = run;
  m_proxy.sendEndlessEndRqst(run);
  BasePanel::showLoading();
}

void CFightEndlessControl::doInfiniteEnd(const vmsg::CSInfiniteEndRsp& reply) {
  m_reply = reply;
  BasePanel::closeLoading();
  if (the<CFightObj>().getIsForceQuit()) return the<CityControl>().returnToCity();
  // Without awards there is no chest to open, so the result comes at once.
  if (reply.awardlist().empty()) return getResultPanel().open();
  getShowPanel().open();
  getShowPanel().showResult(reply);
}
