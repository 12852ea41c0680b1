#pragma once
// The player's items and the equipment that is not worn. Every feature counts and takes things
// here, hands over each bag that its replies carry, and reaches the role screens and the panels
// that tell about one thing.
//
//   if (the<BagControl>().getItemCnt(kSweepCard) == 0) return offerCards();

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/bag/BagObj.h"
#include "Classes/game/bag/BagProxy.h"

class CBuyItemPanel;
class EquipInfoPanel;
class ItemInfoPanel;
class OtherRoleInfoPanel;
class PackageInfoPanel;
class RoleInfoPanel;
class ThingSlot;

class BagControl {
public:
  // --- What is in it
  const vmsg::CSBagInfo& getBagInfo() const { return m_bag.info(); }
  uint32_t getItemCnt(uint32_t item) const { return m_bag.itemCount(item); }
  uint32_t getEquipCnt(uint32_t equipment) const;
  // For a fight that has used an item up before the server answers: a bag that comes meanwhile
  // lacks it, too.
  void updateItemCnt(uint32_t item, uint32_t count) { m_bag.setItemCount(item, count); }
  // The first cell that holds it; -1 for none.
  int getIdxByItemCfgID(uint32_t item) const;
  int getIdxByEquipGUID(uint64_t guid) const;
  int getEmptyCellCnt() const;
  bool isFull() const { return getEmptyCellCnt() <= 0; }
  // Whether it holds equipment that is better than what the player wears.
  bool hasAdvancedEquipInBag() const;

  // The whole bag, as the server has it now.
  void setBagInfo(const vmsg::CSBagInfo& bag);
  // The city's marks for what could be done with bag, coins and level. Whoever changes one of them
  // calls it.
  void notifyUses() const;
  void notifyAdvancedEquipInBag() const;
  // Forgets the bag of the player who left.
  void resetOnConnClose();

  // --- Requests
  void sendQueryBagInfoRqst() { m_proxy.sendQueryBagInfoRqst(); }
  void sendTakeOnEquipRqst(int cell) { m_proxy.sendTakeOnEquipRqst(cell); }
  void sendTakeOffEquipRqst(uint64_t guid) { m_proxy.sendTakeOffEquipRqst(guid); }
  void sendChangeArmorRqst() { m_proxy.sendChangeArmorRqst(); }
  void sendEnlargeBagRqst(int cells) { m_proxy.sendEnlargeBagRqst(cells); }
  void sendBagSellRqst(int cell) { m_proxy.sendBagSellRqst(cell); }
  void sendBuyItemRqst(uint32_t thingType, uint32_t item, uint32_t count) {
    m_proxy.sendBuyItemRqst(thingType, item, count);
  }
  void sendConsumeItemRqst(uint32_t thingType, uint32_t cfgID, int cell, uint32_t count) {
    m_proxy.sendConsumeItemRqst(thingType, cfgID, cell, count);
  }
  void sendOpenPackageRqst(int cell, uint32_t package) {
    m_proxy.sendOpenPackageRqst(cell, package);
  }
  // Opens the other player's role screen and asks for what it shows.
  void requestOtherRoleInfo(uint32_t uin);

  // --- Answers
  void onBag(const vmsg::CSQueryBagInfoRsp& reply);
  void onBagNews(const vmsg::CSBagInfoNotify& news);
  void onWornChanged(const vmsg::CSBagInfo& bag, const vmsg::CSPlayerDetailInfo& detail);
  void onDetail(const vmsg::CSPlayerDetailInfo& detail);
  void onBought(const vmsg::CSBuyItemRsp& reply);
  void onConsumed(const vmsg::CSConsumeItemRsp& reply);
  void onPackageOpened(const vmsg::CSOpenPackageRsp& reply);

  // --- Panels
  // Tells what a thing is, without offering to do anything with it.
  void explain(uint32_t thingType, uint32_t cfgID, uint32_t count = 1);
  // What the slot shows, if anything.
  void explain(const ThingSlot& slot);
  ItemInfoPanel& getItemInfoPanel();
  EquipInfoPanel& getEquipInfoPanel();
  PackageInfoPanel& getPackageInfoPanel();
  CBuyItemPanel& getBuyItemPanel();
  RoleInfoPanel& getRoleInfoPanel();
  OtherRoleInfoPanel& getOtherRoleInfoPanel();
  // The role screens show the newest data, if they are open.
  void updateBag();
  void updateOtherRoleInfo();

private:
  BagProxy m_proxy;
  BagObj m_bag;
  OnDemand<ItemInfoPanel> m_itemInfoPanel;
  OnDemand<EquipInfoPanel> m_equipInfoPanel;
  OnDemand<PackageInfoPanel> m_packageInfoPanel;
  OnDemand<CBuyItemPanel> m_buyItemPanel;
  OnDemand<RoleInfoPanel> m_roleInfoPanel;
  OnDemand<OtherRoleInfoPanel> m_otherRoleInfoPanel;
};
