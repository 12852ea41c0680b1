#include "Classes/game/vip/VIPControl.h"

#include <utility>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/manual/ManualControl.h"
#include "Classes/game/pay/UserGoldControl.h"
#include "Classes/game/vip/BuyCoinPanel.h"
#include "Classes/game/vip/VIPPanel.h"

VIPPanel& VIPControl::getVIPPanel() { return m_vipPanel.get(); }
BuyCoinPanel& VIPControl::getBuyCoinPanel() { return m_buyCoinPanel.get(); }

void VIPControl::finalizePanel() {
  m_vipPanel.release();
  m_buyCoinPanel.release();
}

void VIPControl::updateGold() { m_vipPanel.ifOpen(&VIPPanel::updateUI); }

void VIPControl::sendGetVIPAwardRqst(uint32_t level) {
  eng::log("[trace]get vip %u's award", level);
  m_proxy.sendGetVIPAwardRqst(level);
}

void VIPControl::onVIPInfo(const vmsg::CSVIPInfos& gifts) {
  m_gifts = gifts;
  for (int level = 0; level < gifts.vipaward_size(); ++level)
    eng::log("===idx=%d,stat=%d", level, static_cast<int>(gifts.vipaward(level)));
  m_vipPanel.ifOpen(&VIPPanel::updateUI);
}

void VIPControl::onVIPLevel(const vmsg::CSVIPNotify& news) {
  const uint32_t before = std::exchange(the<UserObj>().info.VIPLv, news.viplv());
  m_vipPanel.ifOpen(&VIPPanel::updateUI);
  the<CityControl>().updateGold();
  the<CityControl>().showVIPLevel();
  the<ManualControl>().sendQueryBuyManualRqst();
  // During a payment the screens wait for its end, and ask then.
  if (news.viplv() != before && !the<UserGoldControl>().isPaying())
    the<Global>().refreshAllowances();
}

void VIPControl::onCoinOffer(const vmsg::CSBuyCoinInfo& offer) {
  m_buyCoinPanel.ifOpen(&BuyCoinPanel::updateUI, offer);
}

void VIPControl::onCoinsBought(const vmsg::CSBuyCoinRsp& reply) {
  onCoinOffer(reply.info());
  m_buyCoinPanel.ifOpen(&BuyCoinPanel::showMultiEff, reply.critmulti());
}
