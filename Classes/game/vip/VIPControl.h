#pragma once
// The player's VIP level with the panel that explains it, and the purchase of coins for gold.
//
//   the<VIPControl>().getBuyCoinPanel().open();

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/vip/VIPProxy.h"

class BuyCoinPanel;
class VIPPanel;

class VIPControl {
public:
  VIPProxy& getProxy() { return m_proxy; }

  VIPPanel& getVIPPanel();
  BuyCoinPanel& getBuyCoinPanel();
  void finalizePanel();

  // The player's gold has changed.
  void updateGold();
  // The state of each level's gift. They come by mail, so no screen shows it yet.
  const vmsg::CSVIPInfos& getGifts() const { return m_gifts; }
  // Claims what a level gives once.
  void sendGetVIPAwardRqst(uint32_t level);

  // --- The server's answers
  void onVIPInfo(const vmsg::CSVIPInfos& gifts);
  void onVIPLevel(const vmsg::CSVIPNotify& news);
  void onCoinOffer(const vmsg::CSBuyCoinInfo& offer);
  void onCoinsBought(const vmsg::CSBuyCoinRsp& reply);

private:
  VIPProxy m_proxy;
  vmsg::CSVIPInfos m_gifts;
  OnDemand<VIPPanel> m_vipPanel;
  OnDemand<BuyCoinPanel> m_buyCoinPanel;
};
