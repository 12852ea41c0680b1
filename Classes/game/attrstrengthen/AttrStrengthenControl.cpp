/*
 * Keeps the levels last received and passes them on to the two panels if they are open. A plain
 * answer goes straight to onLevels, and the answer to a try gets there only when it differs from
 * what is kept.
 */
#include "Classes/game/attrstrengthen/AttrStrengthenControl.h"

#include <algorithm>

#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/game/attrstrengthen/AttrStrengthenInfoPanel.h"
#include "Classes/game/attrstrengthen/AttrStrengthenPanel.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/UserObj.h"

void AttrStrengthenControl::openAttrStrengthenInfoPanel() { m_infoPanel.get().open(); }

AttrStrengthenPanel& AttrStrengthenControl::getAttrStrengthenPanel() { return m_panel.get(); }

void AttrStrengthenControl::onLevels(const vmsg::CSAttrStrengthenInfo& levels) {
  m_levels = levels;
  m_infoPanel.ifOpen(&AttrStrengthenInfoPanel::updateUI);
  m_panel.ifOpen(&AttrStrengthenPanel::updateUI);
}

// The answer doesn't say whether the try has succeeded: then a level is another.
void AttrStrengthenControl::onTried(const vmsg::CSAttrStrengthenInfo& levels) {
  BasePanel::closeLoading();
  // This has to run before onLevels, which overwrites the old levels. If both lists are unchanged,
  // the try has failed and nothing is redrawn.
  if (std::ranges::equal(levels.atkmagics(), m_levels.atkmagics()) &&
      std::ranges::equal(levels.defmagics(), m_levels.defmagics()))
    return the<CPopTipLayer>().ShowTipStr("strengthen failure");

  the<CPopTipLayer>().ShowTipStr("strengthen success");
  // The player's info and details are asked for again after a success.
  LoginProxy& login = the<LoginControl>().getProxy();
  login.sendQueryPlayerInfoRqst(the<UserObj>().info.uin);
  login.sendQueryPlayerDetailInfoRqst();
  onLevels(levels);
}
