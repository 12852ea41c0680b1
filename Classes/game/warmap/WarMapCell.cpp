/*
 * Builds the button of a stage on the map: a picture, a number and three stars in the plain cell,
 * and a stamp besides in the elite one. setStage() takes the id and the state, then lets the
 * virtual pictureOf() and showStat() fill in what differs between the kinds. setStarNum() places
 * the stars by the size that setStage() took from the picture, so it has to come second.
 */
#include "Classes/game/warmap/WarMapCell.h"

#include "Classes/basic/widget/Fonts.h"
#include "Classes/basic/widget/NodeColorUtil.h"
#include "Classes/game/warmap/StageView.h"
#include "Classes/rules/Stages.h"

using namespace eng;

namespace {

constexpr float kStarsApart = 0.3f;  // of the cell's width

std::string ownPicture(const std::string& sheet, uint32_t number, WarStat stat) {
  return sheet + "/stage_" + std::to_string(number) +
         (stat == WarStat::LOCKED ? "_locked.png" : "_opened.png");
}

}  // namespace

bool WarMapCell::init() {
  if (!Widget::init()) return false;
  setAdaptToContent(false);
  add(m_picture = make<ui::Image>());
  add(m_number = make<ui::Label>("", textFont(28)));
  NodeColorUtil::addStroke(*m_number, 2, kBlack);
  for (Ref<ui::Image>& star : m_stars) add(star = make<ui::Image>());
  return true;
}

void WarMapCell::setStage(uint32_t stage, WarStat stat) {
  // Stored first, since pictureOf() and showStat() read the id.
  m_stage = stage;
  m_picture->setPicture(pictureOf(stat));
  setSize(m_picture->size());
  setTouchEnabled(stat != WarStat::LOCKED);
  // Runs after setTouchEnabled() so that the elite cell can narrow it: there a passed stage takes
  // no taps either.
  showStat(stat);
}

void WarMapCell::setStarNum(uint32_t stars) {
  for (size_t i = 0; i < m_stars.size(); ++i) showStar(*m_stars[i], i, stars, starKind());
  // In a cell 100 wide the outer stars stand 30 to either side of the middle one.
  const float side = size().width * kStarsApart;
  const float bottom = -size().height / 2;
  m_stars[0]->setPosition(-side, bottom);
  m_stars[1]->setPosition(0, bottom - m_stars[1]->size().height / 4);
  m_stars[2]->setPosition(side, bottom);
}

std::string WarMapCell::pictureOf(WarStat stat) const {
  if (stat == WarStat::LOCKED) return "war_map/war_cell_locked.png";
  return stat == WarStat::OPENED ? "war_map/war_cell_opened.png" : "war_map/war_cell_passed.png";
}

void WarMapCell::showStat(WarStat stat) {
  m_number->setText(stat == WarStat::LOCKED ? "" : std::to_string(m_stage));
}

std::string StageWarMapCell::pictureOf(WarStat stat) const {
  return ownPicture("key_stages", getStageID(), stat);
}

bool EliteWarMapCell::init() {
  if (!WarMapCell::init()) return false;
  m_stamp = make<ui::Image>("war_map/stamp_passed.png");
  m_stamp->setRotation(10);
  m_stamp->setPosition(2, -45);
  add(m_stamp, 5);
  return true;
}

std::string EliteWarMapCell::pictureOf(WarStat stat) const {
  return ownPicture("elite_stages", rules::placeInEliteChapter(getStageID()), stat);
}

// Does not call the base, so the number label keeps the empty text from init().
void EliteWarMapCell::showStat(WarStat stat) {
  m_stamp->setVisible(stat == WarStat::PASSED);
  setTouchEnabled(stat == WarStat::OPENED);
}
