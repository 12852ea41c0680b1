/*
 * Keeps the evolution's state as the server reports it and passes changes on to the panel and the
 * city's entry. Handlers store the new values first and then update the panel if it is open,
 * because the panel reads them back through this class.
 */
#include "Classes/game/evolution/EvolutionControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/city/NotificationControl.h"
#include "Classes/game/evolution/EvolutionPanel.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/rules/Evolution.h"

namespace {

constexpr unsigned kReadyTag = 1;

}  // namespace

EvolutionPanel& EvolutionControl::getEvolutionPanel() { return m_panel.get(); }

void EvolutionControl::openEvolutionPanel() { getEvolutionPanel().open(); }

// With no row after the last step taken, the answer is false before level, coins and stones are
// looked at. At evolutionID 0 it is step 1 that is tested.
bool EvolutionControl::canEvolve() const {
  const UserInfo& user = the<UserObj>().info;
  const auto* const next = rules::evolutionStep(m_data.evolutionID + 1);
  return next && rules::isReadyFor(*next, static_cast<uint32_t>(user.level), user.coin,
                                   the<BagControl>().getItemCnt(rules::powerStone()));
}

// The result is pushed either way, so the mark also goes when the player can no longer evolve.
void EvolutionControl::notifyEvolution() const {
  the<NotificationControl>().pushNotification(ENTRY_EVOLUTION, kReadyTag, canEvolve());
  m_panel.ifOpen(&EvolutionPanel::refresh);
}

// Taking a step costs coins and stones, so bag and player details are asked for again. The skills
// are fetched only after a step that brings one.
void EvolutionControl::onEvolved(const vmsg::CSPlayerEvolutionInfo& info) {
  the<BagControl>().sendQueryBagInfoRqst();
  onEvolution(info);
  if (rules::isSkillStep(info.evolutionid())) m_proxy.sendQueryEvolutionSkillInfoRqst();
  the<LoginControl>().getProxy().sendQueryPlayerDetailInfoRqst();
}

void EvolutionControl::onEvolution(const vmsg::CSPlayerEvolutionInfo& info) {
  m_data.evolutionID = info.evolutionid();
  m_panel.ifOpen(&EvolutionPanel::updateUI);
  notifyEvolution();
}

void EvolutionControl::onSkills(const vmsg::CSPlayerEvolutionSkillInfo& info) {
  m_data.skills.assign(info.skills().begin(), info.skills().end());
  // A negative index turns into a huge one, -1 into 4294967295, which lies outside the list and so
  // matches no skill.
  m_data.usedSkillIdx = static_cast<uint32_t>(info.useskillidx());
  m_panel.ifOpen(&EvolutionPanel::updateUI);
}

void EvolutionControl::onSkillChosen(const vmsg::CSChangePlayerEvolutionSkillRsp& reply) {
  m_data.usedSkillIdx = reply.useskillidx();
  m_panel.ifOpen(&EvolutionPanel::updateUI);
}
