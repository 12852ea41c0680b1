/*
 * Shows the price of the next level and sends the try. Everything drawn is looked up anew through
 * m_attr, so updateUI can run again whenever levels arrive. The outcome isn't handled here but in
 * AttrStrengthenControl::onTried.
 */
#include "Classes/game/attrstrengthen/AttrStrengthenPanel.h"

#include "Classes/CVLib/CVFormat.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/attrstrengthen/AttrCell.h"
#include "Classes/game/attrstrengthen/AttrStrengthenControl.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/tips/TipControl.h"

namespace {

constexpr int kItemLacksText = 1106;
constexpr size_t kLongestLackText = 127;

AttrStrengthenControl& elements() { return the<AttrStrengthenControl>(); }

void tellOfLack(uint32_t item) {
  const std::string text =
      CVLib::formatText(TextStr(kItemLacksText), ItemUtils::getItemName(vmsg::THING_ITEM, item));
  the<CommonDialog>().ask(CVLib::cutText(text, kLongestLackText), {});
}

}  // namespace

void AttrStrengthenPanel::initUI() { whenTapped(*m_strengthen, &AttrStrengthenPanel::strengthen); }

void AttrStrengthenPanel::openWith(rules::ElementAttr attr) {
  // Set before opening, because updateUI and strengthen both read it.
  m_attr = attr;
  open();
  updateUI();
}

void AttrStrengthenPanel::updateUI() {
  m_icon->setPicture(AttrCell::iconOf(m_attr));
  m_name->setText(AttrCell::nameOf(m_attr));
  m_level->setText(intToString(elements().levelOf(m_attr)));
  m_value->setText(intToString(elements().valueOf(m_attr)));

  const vo::AttrStrengthenCfg* const next = elements().nextLevelOf(m_attr);
  m_strengthen->setEnabled(next != nullptr);
  // Both slots are cleared first, so that at the top level no old price is left beside the
  // disabled button.
  m_coins.clear();
  m_item.clear();
  if (!next) return;
  m_coins.show(vmsg::THING_COIN, 0, next->costcoin());
  // A need of one item is passed as 0, a need of three as 3.
  m_item.show(vmsg::THING_ITEM, next->itemid(), next->itemcnt() > 1 ? next->itemcnt() : 0);
}

void AttrStrengthenPanel::strengthen() {
  const vo::AttrStrengthenCfg* const next = elements().nextLevelOf(m_attr);
  // Coins are checked before the item, so a player who lacks both is told of the coins only.
  if (!next || !the<TipControl>().CoinCostTip(next->costcoin())) return;
  if (the<BagControl>().getItemCnt(next->itemid()) < next->itemcnt())
    return tellOfLack(next->itemid());
  close();
  elements().getProxy().sendAttrStrengthenRqst(m_attr.side, m_attr.element);
  // The panel is closed by now, so the loading sign is taken away by onTried.
  showLoading();
}
