/*
 * Writes a text into the bubble on a timer. setString cuts it into letters and schedules
 * stepUpdate, which appends one letter per tick and refits the bubble through sizeChange. After
 * the last letter it stops the timer and starts the farewell.
 */
#include "Classes/game/role/CBubbleDialog.h"

#include <algorithm>

#include "Classes/basic/tool/CToolUtils.h"
#include "engine/actions/Actions.h"

using namespace eng;

namespace {

constexpr unsigned kLettersPerLine = 24;
constexpr float kSecondsPerLetter = 0.15f;
constexpr float kEmptyHeight = 30;
constexpr float kTopOverlap = 7;

}  // namespace

void CBubbleDialog::initUI() {
  setTouchEnabled(false);
  setAnchor({0.5f, 0});
  if (getRootLayout()) getRootLayout()->setPosition(-size().width / 2, 0);
  m_text->renderer().setOutline({1, kWhite});
}

void CBubbleDialog::setString(const std::string& text) {
  // Broken into lines beforehand, so that no word jumps down while it is being written.
  m_letters.clear();
  CToolUtils::parseUTFStr(CToolUtils::splitUTFStr(text, kLettersPerLine), m_letters);
  m_shown = 0;
  m_text->setText("");
  sizeChange();
  schedule(kSecondsPerLetter, {this, &CBubbleDialog::stepUpdate});
}

void CBubbleDialog::stepUpdate() {
  if (m_shown < m_letters.size()) m_text->setText(m_text->text() + m_letters[m_shown++]);
  sizeChange();
  // Without letters the first tick already gets past this, so an empty bubble leaves as well.
  if (m_shown < m_letters.size()) return;
  unscheduleAll();
  run(sequence({make<Delay>(0.5f), make<Eased>(Ease::BackIn, make<MoveBy>(0.8f, Point{0, 5})),
                make<RemoveSelf>()}));
}

void CBubbleDialog::sizeChange() {
  const float height = std::max(m_text->size().height, kEmptyHeight);
  m_middle->setSize({m_middle->size().width, height});
  // The top follows the upper edge of the middle: at height 30 it sits 23 above the middle's own
  // y.
  m_top->setPosition(m_top->position().x, m_middle->position().y + height - kTopOverlap);
}
