/*
 * Shows one offer of the store and sends the request that buys it. setInfo keeps a copy of the
 * offer and its index, and both later steps rest on that copy: follow compares it with a newer
 * store, and buy takes the price and the item id from it.
 */
#include "Classes/game/arena/store/CExchangeInfoPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/arena/ArenaTexts.h"
#include "Classes/game/arena/CArenaControl.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/frag/FragControl.h"

namespace {

constexpr float kNameWidth = 286;

// Only items and fragments are counted.
std::string ownedText(uint32_t type, uint32_t id) {
  if (type != vmsg::THING_ITEM && type != vmsg::THING_FRAGMENT) return "";
  // Each kind has its own owner: the bag counts items, FragControl counts fragments.
  const uint32_t count = type == vmsg::THING_ITEM ? the<BagControl>().getItemCnt(id)
                                                  : the<FragControl>().getNumByCfgID(id);
  return CVLib::formatText(TextStr(TEXT_ARENA_OWNED), count);
}

}  // namespace

void CExchangeInfoPanel::setInfo(const vmsg::CSArenaStroeItem& offer, uint32_t index) {
  m_offer = offer;
  m_index = index;
  m_thing.show(offer.itemtype(), offer.itemid(), offer.itemcnt());
  setFittedText(*m_name, ItemUtils::getItemName(offer.itemtype(), offer.itemid()), kNameWidth);
  m_description->setText(ItemUtils::getItemDesc(offer.itemtype(), offer.itemid()));
  m_owned->setText(ownedText(offer.itemtype(), offer.itemid()));
  m_price->setText(intToString(offer.arenamoney()));
}

void CExchangeInfoPanel::follow(const vmsg::CSArenaStroeInfo& store) {
  const auto* const offer = elementAt(store.itemlst(), static_cast<int>(m_index));
  // Comparing the serialized messages covers all fields at once, so a changed price or an offer
  // that has become bought closes the panel too.
  if (!offer || offer->SerializeAsString() != m_offer.SerializeAsString()) close();
}

void CExchangeInfoPanel::buy() {
  CArenaControl& arena = the<CArenaControl>();
  // Too few medals end it here: nothing is sent and the panel stays open.
  if (arena.getArenaObj().state().arenamoney() < m_offer.arenamoney())
    return the<CommonDialog>().show(TextStr(TEXT_ARENA_MEDALS_SHORT));
  arena.getProxy().sendStoreBuyRqst(m_index, m_offer.itemid());
  close();
}
