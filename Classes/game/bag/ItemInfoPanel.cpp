/*
 * Describes a thing of any kind and offers at most one action for it. updateInfo() fills in the
 * texts, keeps the id and the cell, and lets offer() set the action along with the button. act()
 * later reads that same state, so the button's title and the request it sends agree.
 */
#include "Classes/game/bag/ItemInfoPanel.h"

#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/bag/BagControl.h"

using namespace eng;

namespace {

constexpr int kItemTypeNouns[] = {3051, 3052, 3053};
enum Nouns { NOUN_USE = 3065, NOUN_SELL = 3066 };

// Item types 0 to 2 have nouns of their own. Other item types, things that are no items and items
// without a row get the general name of the thing type.
std::string kindOf(uint32_t thingType, const vo::ItemCfg* item) {
  if (item && item->itemtype() < std::size(kItemTypeNouns))
    return NounStr(kItemTypeNouns[item->itemtype()]);
  return ItemUtils::getThingTypeName(thingType);
}

}  // namespace

void ItemInfoPanel::updateInfo(uint32_t cfgID, uint32_t thingType, bool withAction, uint32_t count,
                               int cell) {
  // Must be set before showIcon(), which reads m_cfgID.
  m_cfgID = cfgID;
  m_cell = cell;
  const bool isItem = thingType == vmsg::THING_ITEM;
  const vo::ItemCfg* const item = isItem ? the<CItemCfgMaster>().GetItemCfgByID(cfgID) : nullptr;
  if (isItem && !item) log("[error]ItemInfoPanel::updateInfo, itme cfg is null,cfg id %u", cfgID);

  showIcon(thingType);
  setFittedText(widget<ui::Label>("item_name_txt"), ItemUtils::getItemName(thingType, cfgID), 280);
  widget<ui::Label>("item_type_name_txt").setText(kindOf(thingType, item));
  widget<ui::Label>("item_desc_txt").setText(ItemUtils::getItemDesc(thingType, cfgID));
  widget<ui::Label>("sale_price_txt").setVisible(isItem);
  m_price->setVisible(isItem);
  // The price is for the whole stack. It is multiplied in 64 bits, as 100000 items at 50000 coins
  // make 5000000000, more than 32 bits hold.
  m_price->setText(std::to_string(item ? uint64_t{count} * item->coinprice() : 0));

  if (!item || !withAction) return offer(Action::NONE);
  // Use goes before sale: an item that allows both can only be used here.
  offer(item->usable() == 1 ? Action::USE : item->cansell() == 1 ? Action::SELL : Action::NONE);
}

void ItemInfoPanel::showIcon(uint32_t thingType) {
  auto& frame = widget<ui::Image>("bg_item_img");
  CToolUtils::adjustIconBgSize(thingType, m_cfgID, &frame);
  CToolUtils::adjustFragIcon(thingType, frame);
  auto& icon = widget<ui::Image>("item_img");
  icon.setAdaptToContent(true);
  icon.setPicture(ItemUtils::getItemIcon(thingType, m_cfgID));
}

void ItemInfoPanel::offer(Action action) {
  m_action = action;
  m_button->setEnabled(action != Action::NONE);
  // Without an action the title is the one for selling, but the button is disabled.
  m_button->setTitle(NounStr(action == Action::USE ? NOUN_USE : NOUN_SELL));
}

void ItemInfoPanel::act() {
  if (m_action == Action::SELL) the<BagControl>().sendBagSellRqst(m_cell);
  // Using an item means opening it as a package, so the request needs its id as well as its cell.
  if (m_action == Action::USE) the<BagControl>().sendOpenPackageRqst(m_cell, m_cfgID);
  close();
}
