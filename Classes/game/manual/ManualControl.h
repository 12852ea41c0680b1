#pragma once
// Keeps the player's stamina ("manual" to the server) and today's purchases of it up to date.
//
//   the<ManualControl>().offerManual();  // asks the player, and buys

#include "Classes/game/manual/ManualProxy.h"

class ManualControl : public eng::Object {
public:
  void sendQueryManualRqst() { m_proxy.sendQueryManualRqst(); }
  void sendQueryBuyManualRqst() { m_proxy.sendQueryBuyManualRqst(); }
  void sendBuyManualRqst() { m_proxy.sendBuyManualRqst(); }
  // Tells today's price, and buys when the player agrees.
  void offerManual();
  const vmsg::CSBuyManualInfo& getBuyManualInfo() const { return m_purchases; }

  // The countdown of the city's screen, while that is shown.
  void startSyncManual();
  void endSyncManual();

  // --- The server's answers
  void onQueried(const vmsg::CSQueryPlayerManualRsp& reply);
  void onManual(const vmsg::CSPlayerManualNotify& manual);
  void setBuyManualInfo(const vmsg::CSBuyManualInfo& purchases);

private:
  void manualTimer();
  void notifyManualNotEnough() const;

  ManualProxy m_proxy;
  vmsg::CSBuyManualInfo m_purchases;
};
