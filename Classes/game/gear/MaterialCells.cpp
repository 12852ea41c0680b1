#include "Classes/game/gear/MaterialCells.h"

#include <algorithm>

#include "Classes/basic/widget/Effects.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/gear/GearEffect.h"

using namespace eng;

namespace {

constexpr float kGap = 10;
constexpr float kCountY = -66;  // below the frame
constexpr char kFlyAway[] = "ut00039";
constexpr int kEffectZ = 11;

}  // namespace

void MaterialCells::bind(BaseLayout& tab, size_t count) {
  m_middle = tab.size().width / 2;
  for (size_t i = 0; i < count; ++i) {
    Cell cell{&tab.widget<ui::Image>("cell_" + std::to_string(i)),
              make<ui::Image>("other/img_sel_mat_tip.png"),
              make<IconCell>(),
              make<ui::Label>("", textFont(24)),
              nullptr,
              {}};
    cell.place = cell.frame->position();
    cell.icon->setTouchEnabled(false);
    cell.count->setPosition(0, kCountY);
    cell.frame->add(cell.plus);
    cell.frame->add(cell.icon);
    cell.frame->add(cell.count);
    m_cells.push_back(std::move(cell));
  }
}

void MaterialCells::showEmpty(size_t index, bool invites) {
  const Cell& cell = m_cells[index];
  CToolUtils::adjustIconBgSize(THING_ITEM, 0, cell.frame);
  cell.frame->setVisible(true);
  cell.frame->setPosition(cell.place);
  cell.plus->setVisible(invites);
  cell.icon->clearCell();
  cell.count->setText("");
}

void MaterialCells::hide(size_t index) {
  showEmpty(index, false);
  frame(index).setVisible(false);
}

void MaterialCells::showThing(size_t index, uint32_t thingType, uint32_t cfgID) {
  showEmpty(index, false);
  m_cells[index].icon->setInfo(static_cast<int>(thingType), 1, static_cast<int>(cfgID));
  CToolUtils::adjustIconBgSize(thingType, cfgID, &frame(index));
}

void MaterialCells::showNeed(size_t index, const rules::Need& need, uint64_t owned) {
  showThing(index, need.thingType, need.cfgID);
  const Cell& cell = m_cells[index];
  cell.icon->setInfo(static_cast<int>(need.thingType), static_cast<int>(need.count),
                     static_cast<int>(need.cfgID));
  showHeld(*cell.count, std::min<uint64_t>(owned, need.count), need.count);
}

void MaterialCells::coverByPrevious(size_t index) {
  hide(index);
  const Point left = m_cells[index - 1].place;
  frame(index - 1).setPosition((left.x + m_cells[index].place.x) / 2, left.y);
}

void MaterialCells::closeRanks() {
  float width = -kGap;
  for (const Cell& cell : m_cells) {
    if (cell.frame->isVisible()) width += cell.frame->size().width + kGap;
  }
  float left = m_middle - width / 2;
  for (const Cell& cell : m_cells) {
    if (!cell.frame->isVisible()) continue;
    cell.frame->setPosition(left + cell.frame->size().width / 2, cell.frame->position().y);
    left += cell.frame->size().width + kGap;
  }
}

void MaterialCells::flyAway(Handler<> onGone) {
  stopFlying();
  m_onGone = std::move(onGone);
  for (size_t i = 0; i < m_cells.size(); ++i) {
    Cell& cell = m_cells[i];
    if (cell.icon->getType() == 0) continue;
    cell.effect = addEffect(*cell.frame, kFlyAway, kEffectZ);
    cell.effect->onMovement({this, [this, i] { landed(i); }});
    cell.effect->play(cell.icon->getType() == THING_WEAPON ? "fly_d" : "fly", Armature::Loop::Once);
  }
  if (!isFlying()) m_onGone();
}

void MaterialCells::landed(size_t index) {
  m_cells[index].icon->clearCell();
  removeEffect(m_cells[index].effect);
  if (isFlying()) return;
  unloadEffect(kFlyAway);
  m_onGone();
}

bool MaterialCells::isFlying() const {
  return std::ranges::any_of(m_cells, [](const Cell& cell) { return cell.effect.get(); });
}

void MaterialCells::stopFlying() {
  for (Cell& cell : m_cells) removeEffect(cell.effect);
}
