/*
 * Fills the panel from the run and reply that CFightEndlessControl keeps, so both must be stored
 * before it opens.
 */
#include "Classes/game/endless/view/CFightEndlessResultPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/endless/CFightEndlessControl.h"
#include "Classes/game/tips/AwardRow.h"

using namespace eng;

void CFightEndlessResultPanel::initUI() {
  RunResultPanel::initUI();
  auto& place = widget<ui::Label>("score_txt");
  // The label only marks the spot: the rolling number takes over its position and its parent, and
  // so stays in the same coordinates.
  place.setVisible(false);
  m_score = CRollNumber::createWithProperty("00", "ui_v2/numbers/number_4.png", {19, 30}, '0');
  m_score->setName("score_roll");
  m_score->setLabelAnchorPoint({0, 0.5f});
  m_score->setPosition(place.position());
  if (place.parent()) place.parent()->add(m_score);
}

void CFightEndlessResultPanel::onOpen() {
  const CFightEndlessControl& endless = the<CFightEndlessControl>();
  const Things awards = thingsOf(endless.getEndRsp().awardlist());
  // The last argument tells the base whether there are awards at all.
  showRun(endless.getCoin(), endless.getMaxScore(), !awards.empty());
  showInSlots(m_awards, awards, m_awardsPlace->localRect());
  m_score->showNumWithAction(endless.getScore(), kRollSteps);
}
