/*
 * Takes the server's answers about genes and passes them to the two panels. Each reply first puts
 * its totals into UserObj, because CGenStrengthenPanel::updateUI() reads them from there and not
 * from the reply. A query or a confirmation redraws the main panel, while an offer goes to the
 * effect panel.
 */
#include "Classes/game/genstrengthen/CGenStrengthenControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/PlayerEnforceCfgMaster.h"
#include "Classes/game/genstrengthen/CGenStrengthenEffectPanel.h"
#include "Classes/game/genstrengthen/CGenStrengthenPanel.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/rules/Genes.h"

namespace {

// All three replies have these fields.
template <class Reply>
void storeTotals(const Reply& reply) {
  // The order is attack, defence, health; the panels list health before defence.
  the<UserObj>().updateGenInfo(reply.totalatkadd(), reply.totaldefadd(), reply.totalhpadd());
}

}  // namespace

CGenStrengthenPanel& CGenStrengthenControl::getGenPanel() { return m_panel.get(); }
CGenStrengthenEffectPanel& CGenStrengthenControl::getGenEffPanel() { return m_effectPanel.get(); }

const vo::PlayerEnforceCfg* CGenStrengthenControl::getLevelCfg() const {
  const auto level = static_cast<uint32_t>(the<UserObj>().info.level);
  return the<CPlayerEnforceCfgMaster>().GetCfgByLev(level);
}

uint32_t CGenStrengthenControl::getCostByType(uint32_t type) const {
  const vo::PlayerEnforceCfg* const row = getLevelCfg();
  // A level without a row costs 0, so callers need no null check.
  return row ? rules::genePrice(*row, type) : 0;
}

void CGenStrengthenControl::doQueryRsp(const vmsg::CSPlayerEnforceMyselfQueryRsp& reply) {
  storeTotals(reply);
  m_panel.ifOpen(&CGenStrengthenPanel::updateUI);
}

void CGenStrengthenControl::doGenStrengthenRsp(const vmsg::CSPlayerEnforceMyselfRsp& reply) {
  // With both panels closed, storing the totals is all that happens.
  storeTotals(reply);
  // Unasked it comes to who has closed the game over it.
  if (m_panel.isOpen() && !m_effectPanel.isOpen()) getGenEffPanel().open();
  m_effectPanel.ifOpen(&CGenStrengthenEffectPanel::updateUI, reply);
}

void CGenStrengthenControl::doConfirmRsp(const vmsg::CSPlayerEnforceMyselfConfirmRsp& reply) {
  storeTotals(reply);
  m_panel.ifOpen(&CGenStrengthenPanel::updateUI);
}

// Without an offer the effect panel has nothing to show, so it closes.
void CGenStrengthenControl::onNoOffer() { m_effectPanel.ifOpen(&CGenStrengthenEffectPanel::close); }
