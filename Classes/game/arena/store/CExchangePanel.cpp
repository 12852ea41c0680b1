/*
 * Fills the store's shelf from the data CArenaControl holds. query asks for the goods when the
 * panel opens and again through the countdown, and updateUI rebuilds the shelf, the medals and the
 * countdown from the store. A tap on an unsold item leads to the info panel, while new goods are
 * bought through a gold prompt.
 */
#include "Classes/game/arena/store/CExchangePanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/tool/Global.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/basic/widget/ThingSlot.h"
#include "Classes/game/arena/ArenaTexts.h"
#include "Classes/game/arena/CArenaControl.h"
#include "Classes/game/frag/FragControl.h"
#include "Classes/game/tips/PromptPayPanel.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/rules/Arena.h"

using namespace eng;

namespace {

constexpr uint32_t kColumns = 3;
constexpr Size kGap{30, 10};
constexpr float kFirstRowY = 200;
constexpr float kNameWidth = 204;

CArenaProxy& proxy() { return the<CArenaControl>().getProxy(); }

class CExchangeItem : public BaseLayout {
public:
  CExchangeItem() : BaseLayout("ui_v2/exchange_item_ui.ExportJson") {}

  void setInfo(const vmsg::CSArenaStroeItem& offer, uint32_t index) {
    m_thing.show(offer.itemtype(), offer.itemid(), offer.itemcnt());
    setFittedText(*m_name, ItemUtils::getItemName(offer.itemtype(), offer.itemid()), kNameWidth);
    m_price->setText(intToString(offer.arenamoney()));
    m_sold->setVisible(offer.itembought());
    // A sold offer keeps its picture and price but gets no tap handler, so it can't be opened.
    if (offer.itembought()) return;
    // Offer and index are captured by value, since the store's message may be replaced before the
    // tap.
    whenTapped(*m_thing,
               [offer, index] { the<CArenaControl>().openExchangeInfoPanel(offer, index); });
  }

private:
  ThingSlot m_thing{*this, "item_bg"};
  Child<ui::Label> m_name{*this, "name_txt"};
  Child<ui::Label> m_price{*this, "coin_txt"};
  Child<ui::Image> m_sold{*this, "get_img"};
};

// Lays the items out in rows of three, going down from kFirstRowY. Index 4 is in column 1 and row
// 1, so x is one item width plus 30, and y is 200 less one item height and 10.
Ref<CExchangeItem> makeItem(const vmsg::CSArenaStroeItem& offer, uint32_t index) {
  const Ref<CExchangeItem> item = make<CExchangeItem>();
  item->setInfo(offer, index);
  item->setName("item_" + intToString(index));
  const auto column = static_cast<float>(index % kColumns);
  const auto row = static_cast<float>(index / kColumns);
  item->setPosition(column * (item->size().width + kGap.width),
                    kFirstRowY - row * (item->size().height + kGap.height));
  return item;
}

}  // namespace

void CExchangePanel::onOpen() {
  query();
  // The info panel reads the number of owned fragments from FragControl, so that is asked for as
  // well.
  the<FragControl>().getProxy().sendQueryDebrisBagRqst();
}

// With the goods goes the question about them.
void CExchangePanel::query() {
  the<CommonDialog>().query();
  proxy().sendStoreQueryRqst();
  showLoading();
}

void CExchangePanel::updateUI() {
  closeLoading();
  const vmsg::CSArenaStroeInfo& store = the<CArenaControl>().getArenaObj().store();
  m_medals->setText(intToString(store.arenamoney()));
  // The shelf is emptied first, or each answer would add its items on top of the old ones.
  m_shelf->removeAll();
  uint32_t index = 0;
  for (const vmsg::CSArenaStroeItem& offer : store.itemlst())
    m_shelf->add(makeItem(offer, index++));

  // Widened to 64 bits before the sum so that it can't wrap. With a last refresh at 1000, an
  // interval of 600 and a server time of 1450, the countdown starts at 150.
  const int64_t due =
      int64_t{store.lastrefreshtime()} + the<CGlobalCfg>().row().arenastorerefreshtime();
  m_untilNewGoods.start(due - the<Global>().getSvrTimeRelative());
}

void CExchangePanel::buyNewGoods() {
  const vmsg::CSArenaStroeInfo& store = the<CArenaControl>().getArenaObj().store();
  // Once the allowed refreshes are used up, the VIP prompt comes instead of the gold prompt, and
  // no request is sent.
  if (store.refreshcnt() >= store.maxrefreshcnt())
    return the<TipControl>().getPromptPayPanel().openWithVIPModule(vmsg::VIP_ARENA_STORE);
  the<TipControl>().GoldCostTip(
      rules::kArenaRefreshGold, [] { proxy().sendStoreRefreshRqst(); },
      TextStr(TEXT_ARENA_ASK_REFRESH));
}
