/*
 * Shows one or two equipment cards and turns the buttons into requests. updateInfo() keeps the
 * piece and its mode, and the mode decides whether there is a comparison, which buttons work and
 * what a tap sends. Requests go through BagControl, which also finds the cell of a piece by its
 * guid.
 */
#include "Classes/game/bag/EquipInfoPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/bag/EquipInfoCell.h"
#include "Classes/game/bag/WornEquipment.h"

using namespace eng;

namespace {

enum Nouns { NOUN_PUT_ON = 3048, NOUN_TAKE_OFF = 3049, NOUN_SWAP = 3050 };
constexpr int kTextSell = 1501;

}  // namespace

EquipInfoPanel::EquipInfoPanel()
    : BasePanel("ui_v2/EquipInfoPanelUI.ExportJson"), GuideContainer(GUIDE_UI_EQUIP_INFO) {}

void EquipInfoPanel::initUI() {
  whenTapped(*m_wear, &EquipInfoPanel::putOnOrOff);
  whenTapped(*m_sell, &EquipInfoPanel::askToSell);
}

void EquipInfoPanel::updateInfo(const vmsg::CSEquipInfo& piece, Mode mode) {
  m_piece = piece;
  m_mode = mode;
  // Only a piece of the bag is compared. In the other modes row stays null, hence worn too, and a
  // single card appears without a difference.
  const auto* const row = mode == IN_BAG ? rowOf(piece) : nullptr;
  const vmsg::CSEquipInfo* const worn = row ? wornAt(row->part()) : nullptr;

  m_cards->removeAllItems();
  if (worn) addCard(*worn, true);
  // The worn card was added first, so this one follows it. A piece worth 120 against a worn one of
  // 90 shows 30 in green.
  addCard(piece, mode == WORN).showAddVal(worn ? worthOf(piece) - worthOf(*worn) : 0);
  showButtons(mode == WORN ? NOUN_TAKE_OFF : worn ? NOUN_SWAP : NOUN_PUT_ON);
  guideShown();
}

// Level and quality are set to 1 because the card's values depend on them. There is no guid, and
// NOT_OWNED disables both buttons.
void EquipInfoPanel::updateSimpleEquipInfo(uint32_t cfgID) {
  vmsg::CSEquipInfo piece;
  piece.set_equipid(cfgID);
  piece.set_level(1);
  piece.set_quality(1);
  updateInfo(piece, NOT_OWNED);
}

EquipInfoCell& EquipInfoPanel::addCard(const vmsg::CSEquipInfo& piece, bool isWorn) {
  const Ref<EquipInfoCell> card = make<EquipInfoCell>(widget<ui::Layout>("equip_layout"), isWorn);
  card->setName(isWorn ? "worn_card" : "shown_card");
  card->updateInfo(piece);
  m_cards->addItem(card);
  return *card;
}

void EquipInfoPanel::showButtons(int title) {
  // A worn piece cannot be sold here; it has to be taken off first.
  m_sell->setEnabled(m_mode == IN_BAG);
  m_wear->setEnabled(m_mode != NOT_OWNED);
  m_wear->setTitle(NounStr(title));
}

void EquipInfoPanel::putOnOrOff() {
  close();
  BagControl& bag = the<BagControl>();
  // A worn piece is in no cell, so it is named by its guid.
  if (m_mode == WORN) return bag.sendTakeOffEquipRqst(m_piece.equipguid());
  // The cell is looked up at the tap, not when the card is drawn, since a new bag may have come in
  // between.
  bag.sendTakeOnEquipRqst(bag.getIdxByEquipGUID(m_piece.equipguid()));
}

void EquipInfoPanel::askToSell() {
  the<CommonDialog>().ask(TextStr(kTextSell), {this, &EquipInfoPanel::sell});
}

void EquipInfoPanel::sell() {
  BagControl& bag = the<BagControl>();
  bag.sendBagSellRqst(bag.getIdxByEquipGUID(m_piece.equipguid()));
  close();
}
