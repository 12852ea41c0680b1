/*
 * Hands out the login's screens and sends two rounds of requests: for the server list when the
 * channel's SDK is ready, and for the player's data when a role is in. The second round takes the
 * uin from UserObj, which must be filled by then; the answers arrive later through the proxies.
 * Closing a panel and letting go of it are separate steps, the first in forceCloseLoginPanels and
 * the second in finalize.
 */
#include "Classes/game/login/LoginControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/dailyact/DailyActControl.h"
#include "Classes/game/firearms/CWeaponLibControl.h"
#include "Classes/game/friend/FriendControl.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/login/view/ChooseRolePanel.h"
#include "Classes/game/login/view/ChooseSvrPanel.h"
#include "Classes/game/login/view/CreateRolePanel.h"
#include "Classes/game/login/view/KalvineLoginPanel.h"
#include "Classes/game/login/view/LoginScreenView.h"
#include "Classes/game/login/view/NoticePanel.h"
#include "Classes/game/login/view/RoleBackdrop.h"
#include "Classes/game/lottery/LotteryControl.h"
#include "Classes/game/mail/MailControl.h"
#include "engine/base/Log.h"
#include "engine/graphics/Frames.h"

using eng::log;

LoginScreenView& LoginControl::getLoginScreenView() { return m_loginScreenView.get(); }
ChooseSvrPanel& LoginControl::getChooseSvrPanel() { return m_chooseSvrPanel.get(); }
ChooseRolePanel& LoginControl::getChooseRolePanel() { return m_chooseRolePanel.get(); }
CreateRolePanel& LoginControl::getCreateRolePanel() { return m_createRolePanel.get(); }
KalvineLoginPanel& LoginControl::getKalvineLoginPanel() { return m_kalvineLoginPanel.get(); }
NoticePanel& LoginControl::getNoticePanel() { return m_noticePanel.get(); }

void LoginControl::forceCloseLoginPanels() {
  log("[trace]LoginControl::forceCloseLoginPanels");
  // Works on panels that exist already: going through the getters would build a missing one just
  // to close it.
  m_chooseSvrPanel.ifOpen(&BasePanel::close);
  m_chooseRolePanel.ifOpen(&BasePanel::close);
  m_createRolePanel.ifOpen(&BasePanel::close);
  m_kalvineLoginPanel.ifOpen(&BasePanel::close);
}

void LoginControl::doAfterSDKInited() {
  log("[trace]LoginControl::doAfterSDKInited");
  // Looks at the view without making it, as the getter would. Without a login screen there is
  // nothing to show a list on.
  if (m_loginScreenView.peek())
    m_proxy.sendGetSvrListHttpRqst(the<GameInf>().getDirURL());
  else
    log("[trace]LoginControl::doAfterSDKInited, login screen view not ready,do nothing");
}

void LoginControl::onLoginGetData() {
  log("[trace]LoginControl::onLoginGetData,prepare some data.");
  m_proxy.sendQueryPlayerInfoRqst(the<UserObj>().info.uin);
  m_proxy.sendQueryGoldInfoRqst();
  m_proxy.sendQueryPlayerDetailInfoRqst();
  // Sends nothing when the phone gives no token.
  m_proxy.sendUmengDeviceTokenRqst();
  the<BagControl>().sendQueryBagInfoRqst();
  the<MailControl>().getProxy().sendQueryMail();
  the<FriendControl>().getProxy().sendQueryFriendRqst();
  the<DailyActControl>().getProxy().sendQueryDailyAct();
  the<CWeaponLibControl>().sendWeaponBagRqst();
  the<LotteryControl>().onLoginCheckTime();
  // These two sheets outlast the login: finalize does not take them out.
  eng::frames().addSheet("guns/guns.plist");
  eng::frames().addSheet("ui_v2/other.plist");
}

void LoginControl::finalize() {
  m_chooseSvrPanel.release();
  m_chooseRolePanel.release();
  m_createRolePanel.release();
  m_kalvineLoginPanel.release();
  m_loginScreenView.release();
  // Comes after the releases above, since the screens may still use this sheet's pictures until
  // they are gone.
  CToolUtils::removePlistTexFile("ui_v2/start.plist");
  for (const char* const effect : kRoleEffects) unloadEffect(effect);
}
