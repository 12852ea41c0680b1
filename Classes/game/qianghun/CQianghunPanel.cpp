/*
 * Draws the layer that the control holds and turns taps into requests. Nothing changes on the
 * screen when a card or layer is tapped: the request goes out, the control stores the answer, and
 * then calls updateUI for a whole layer or updateCard for a single turn. m_layer is the layer
 * drawn last, while board() is the newest answer, and comparing the two shows whether a single
 * turn still fits what is on the screen.
 */
#include "Classes/game/qianghun/CQianghunPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/QiangHunCfgMaster.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/qianghun/CQianghunControl.h"
#include "Classes/game/tips/PrizeChecks.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/rules/Limits.h"

using namespace eng;

namespace {

constexpr uint32_t kLayerButtons = 4;
constexpr float kOnlyAwardX = 225;

constexpr int kLeaveCardsText = 907;
constexpr int kKeyFoundText = 908;

CQianghunControl& souls() { return the<CQianghunControl>(); }
const vmsg::CSQiangHunInfo& board() { return souls().getInfo(); }

// Looked up anew on each call, by the layer of the last answer and the player's level. It may be
// null, so callers check it.
const vo::QiangHunCfg* layerRow() {
  return the<CQiangHunCfgMaster>().GetCfgByLayerAndLev(
      static_cast<int>(board().layer()), static_cast<uint32_t>(the<UserObj>().info.level));
}

void announceKey() { the<CommonDialog>().show(TextStr(kKeyFoundText), {}, ""); }

}  // namespace

CQianghunPanel::CQianghunPanel()
    : BasePanel("ui_v2/QiangHunPanelUI.ExportJson",
                {.clickOutToClose = false, .backgroundImage = true}) {}

void CQianghunPanel::initUI() {
  m_cards.initWithLayout(widget<ui::Layout>("cards_layout"));
  // On layer 1 this asks for layer 0, which chooseLayer turns away.
  whenTapped(*m_previous, [this] { chooseLayer(m_layer - 1); });
  whenTapped(*m_next, [this] { chooseLayer(m_layer + 1); });
  for (uint32_t layer = 1; layer <= kLayerButtons; ++layer)
    whenTapped(buttonOf(layer), [this, layer] { chooseLayer(layer); });
  // Read before updateAwards can move the slot, so that the place for two awards can be restored
  // later.
  m_firstAwardX = (*m_awards[0]).position().x;
  for (const ThingSlot& slot : m_awards) {
    whenTapped(*slot, [&slot] { the<BagControl>().explain(slot); });
  }
}

void CQianghunPanel::open() {
  if (requireRoomInBag()) BasePanel::open();
}

void CQianghunPanel::onOpen() {
  m_cards.reset();
  query();
}

void CQianghunPanel::onClose() {
  m_cards.reset();
  the<BagControl>().sendQueryBagInfoRqst();
}

// --- What it shows

void CQianghunPanel::updateUI() {
  closeLoading();
  m_layer = board().layer();
  m_cards.reset();
  // Cards turned earlier lie open at once, without animation. The show runs only on a layer where
  // no card is turned yet, as it opens and closes the cards itself.
  for (const vmsg::CSQiangHunElmt& turned : board().elmts()) m_cards.deal(turned).showOpen();
  if (board().elmts().empty() && layerRow()) m_cards.playShow(*layerRow());

  m_title->setPicture("qianghun/level_" + intToString(m_layer - 1) + ".png");
  // Must follow the reset above, which hides the price on every card, and the dealing, since only
  // closed cards get a price.
  checkFlopFree();
  updateBtn();
  updateAwards();
}

void CQianghunPanel::updateCard() {
  // The answer holds all turned cards of the layer, so it should be exactly one ahead of the
  // screen: with 4 cards open, 5 elements mean one new turn. At any other count, or on another
  // layer, everything is drawn afresh.
  if (board().elmts().empty()) return;
  // Midnight has closed the cards, or the answer has come late.
  if (board().layer() != m_layer || board().elmts_size() != m_cards.countOpen() + 1)
    return updateUI();

  const vmsg::CSQiangHunElmt& turned = *board().elmts().rbegin();
  // The last element is taken as the new card. A key is announced by the flip's handler, so the
  // dialog waits until the card lies open.
  m_cards.deal(turned).openCard(turned.iskey() == 1 ? Handler<Node&>{this, announceKey} : nullptr);
  checkFlopFree();
  updateBtn();
}

void CQianghunPanel::checkFlopFree() {
  m_freeTurns->setText(intToString(souls().getFreeTimes()) + "/" +
                       intToString(the<CGlobalCfg>().row().freeqianghuncnt()));
  // A price of 0 hides the price tags while free turns are left.
  m_cards.showCost(souls().hasFreeTimes() ? 0 : souls().getFlopCost());
}

ui::Image& CQianghunPanel::buttonOf(uint32_t layer) {
  return widget<ui::Image>("level_bg_" + intToString(layer - 1));
}

void CQianghunPanel::updateBtn() {
  setUsable(*m_previous, m_layer > 1);
  setUsable(*m_next, m_layer < board().maxlayer());
  for (uint32_t layer = 1; layer <= kLayerButtons; ++layer) {
    ui::Image& button = buttonOf(layer);
    button.setPicture(layer == m_layer ? "qianghun/level_light_img.png"
                                       : "qianghun/level_normal_img.png");
    // Layers above maxlayer show the lock instead of their number. With a maxlayer of 2, buttons 3
    // and 4 are locked.
    button.get<ui::Image>("lock_img").setVisible(layer > board().maxlayer());
    button.get<ui::Label>("level_txt").setVisible(layer <= board().maxlayer());
  }
}

void CQianghunPanel::updateAwards() {
  const vo::QiangHunCfg* const row = layerRow();
  if (!row) return;
  for (int i = 0; i < static_cast<int>(std::size(m_awards)); ++i) {
    // Past the last award there is no element, and the slot is emptied so that it doesn't keep the
    // award of another layer.
    if (const auto* const award = elementAt(row->getelmts(), i))
      m_awards[i].show(award->type(), award->cfgid(), 1);
    else
      m_awards[i].clear();
  }
  ui::Image& first = *m_awards[0];
  // A single award moves to its own x, and two put the first slot back where the layout had it.
  // The position is set each time because the same slots serve all layers.
  first.setPosition(row->getelmts_size() == 1 ? kOnlyAwardX : m_firstAwardX, first.position().y);
}

// --- Turning a card

void CQianghunPanel::chooseCard(uint32_t card) {
  // Asked before each turn and not just on opening, since the prizes won meanwhile may have filled
  // the bag.
  if (!requireRoomInBag()) return;
  if (souls().hasFreeTimes()) return turnCard(card);
  // The request is left to the handler given to the tip; only a free turn is sent straight away.
  the<TipControl>().GoldCostTip(souls().getFlopCost(), {this, [this, card] { turnCard(card); }});
}

void CQianghunPanel::turnCard(uint32_t card) {
  souls().getProxy().sendQiangHunFlopRqst(card, m_layer);
}

void CQianghunPanel::query() {
  souls().getProxy().sendQiangHunQueryRqst();
  showLoading();
}

// --- The other layers

void CQianghunPanel::chooseLayer(uint32_t layer) {
  if (layer == m_layer || layer < 1 || layer > board().maxlayer()) return;
  // Going down, or leaving a layer with all its cards turned, needs no question. With 4 of the
  // nine cards turned on layer 2, going to layer 3 asks first and going to layer 1 does not.
  if (layer < m_layer || board().elmts_size() >= rules::kSoulCards) return queryLayer(layer);
  the<CommonDialog>().ask(TextStr(kLeaveCardsText), {this, [this, layer] { queryLayer(layer); }});
}

void CQianghunPanel::queryLayer(uint32_t layer) {
  souls().getProxy().sendQiangHunLayerQueryRqst(layer);
  showLoading();
}
