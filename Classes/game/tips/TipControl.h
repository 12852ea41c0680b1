#pragma once
// Checks whether the player can pay, before coins, gold or stamina are spent. Keeps the prompts
// that screens show when something is missing.
//
//   if (the<TipControl>().CoinCostTip(price)) proxy.buy(id);
//   the<TipControl>().GoldCostTip(price, {this, &ShopPanel::buy});

#include <string>

#include "Classes/basic/tool/OnDemand.h"
#include "engine/base/Handler.h"

class CSweepCardShotPanel;
class CVipLimitPanel;
class CWeaponRefitTipPanel;
class ItemDropTipListPanel;
class ItemLackPanel;
class LevelNotEnoughPanel;
class PromptPayPanel;

class TipControl : public eng::Object {
public:
  TipControl();
  ~TipControl() override;

  // True when the player has that many coins; else offers to buy some.
  bool CoinCostTip(unsigned coins);
  // Asks whether to spend the gold and runs the handler when the player agrees. False when the gold
  // is short: the pay prompt opens instead. The format gets the gold, and a and b unless a is 0.
  bool GoldCostTip(unsigned gold, eng::Handler<> onConfirm, const std::string& format = "",
                   unsigned a = 0, unsigned b = 0);
  // Offers to buy stamina at today's price.
  void LowManualBuyTip(eng::Handler<> onConfirm);
  void openBuyCoin();
  void ShowVipLimitTip(const std::string& text);
  // What a thing is, or where it drops when the caller wants that and it is known.
  void showItemTipPanel(unsigned thingType, unsigned cfgID, unsigned count, bool withDropList);

  PromptPayPanel& getPromptPayPanel();
  CWeaponRefitTipPanel& getItemInfoTipPanel();
  ItemDropTipListPanel& getItemDropTipListPanel();
  CSweepCardShotPanel& getSweepCardShotPanel();
  ItemLackPanel& getItemLackPanel();
  LevelNotEnoughPanel& getLevelNotEnoughPanel();

private:
  OnDemand<PromptPayPanel> m_promptPay;
  OnDemand<CWeaponRefitTipPanel> m_itemInfoTip;
  OnDemand<ItemDropTipListPanel> m_itemDropTipList;
  OnDemand<CSweepCardShotPanel> m_sweepCardShot;
  OnDemand<CVipLimitPanel> m_vipLimit;
  OnDemand<ItemLackPanel> m_itemLack;
  OnDemand<LevelNotEnoughPanel> m_levelNotEnough;
};
