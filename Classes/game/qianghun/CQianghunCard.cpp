/*
 * Shows one card with two faces and turns it over, either at once or as an animated flip. m_isOpen
 * says which face counts, and layFlat brings both faces to rest in accord with it. Opening and
 * closing ask m_isOpen first, so a card that already lies as wanted is left alone.
 */
#include "Classes/game/qianghun/CQianghunCard.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/bag/BagControl.h"
#include "engine/actions/Actions.h"

using namespace eng;

namespace {

constexpr float kHalfFlip = 0.25f;  // seconds
constexpr float kNameWidth = 200;

}  // namespace

void CQianghunCard::initUI() {
  whenTapped(*m_prizeGround, [this] { the<BagControl>().explain(m_prize.type, m_prize.cfgID); });
  initClose();
}

void CQianghunCard::initClose() {
  // Stops moves of the whole card, such as those of a shuffle; layFlat stops only the turns of its
  // two faces.
  stopAllActions();
  layFlat(false);
  updateCost(0);
}

void CQianghunCard::setPrize(const Thing& prize, bool isKey) {
  m_prize = prize;
  m_slot.show(prize.type, prize.cfgID, prize.count);
  m_prizeGround->setSize((*m_slot).size());
  setFittedText(*m_name, ItemUtils::getItemName(prize.type, prize.cfgID), kNameWidth);
  m_key->setVisible(isKey);
}

void CQianghunCard::showOpen() { layFlat(true); }

void CQianghunCard::openCard(Handler<Node&> onOpened) {
  if (!m_isOpen) flip(*m_back, *m_front, std::move(onOpened));
}

void CQianghunCard::closeCard() {
  if (m_isOpen) flip(*m_front, *m_back, {});
}

void CQianghunCard::updateCost(uint32_t cost) {
  m_priceTag->setVisible(cost != 0);
  m_price->setText(intToString(cost));
}

void CQianghunCard::layFlat(bool isOpen) {
  m_isOpen = isOpen;
  for (ui::Image* const face : {&*m_back, &*m_front}) {
    face->stopAllActions();
    face->setTurn(1);
  }
  m_back->setVisible(!isOpen);
  m_front->setVisible(isOpen);
}

// One face narrows to an edge, then the other one widens from it.
void CQianghunCard::flip(Node& away, Node& toward, Handler<Node&> onDone) {
  // Ends a turn still under way, whose handler then does not run, and brings both faces back to
  // rest before the new turn starts.
  layFlat(m_isOpen);
  // Changed before the animation, so isOpen() already tells the new side during the 2 x 0.25 = 0.5
  // seconds of the turn.
  m_isOpen = !m_isOpen;
  away.run(sequence({make<CardTurn>(kHalfFlip, 0.f, 90.f), make<Hide>()}));
  toward.setTurn(0);
  toward.run(sequence({make<Delay>(kHalfFlip), make<Show>(), make<CardTurn>(kHalfFlip, 270.f, 90.f),
                       make<Call>(std::move(onDone))}));
}
