/*
 * Draws each cell as a frame with a plus and an icon on it, and plays the flight that empties
 * them. A cell is in flight exactly while its effect is set, and isFlying() asks for nothing else.
 * flyAway() starts one effect for each filled cell, landed() ends them one by one, and the last to
 * land calls the handler. bind() must come first, since showing and hiding index the cells it
 * makes.
 */
#include "Classes/game/gear/MaterialCells.h"

#include <algorithm>

#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/gear/GearEffect.h"

using namespace eng;

namespace {

constexpr Color kEnough{0, 255, 0};
constexpr Color kTooLittle{255, 0, 0};
constexpr char kFlyAway[] = "ut00039";
constexpr int kEffectZ = 11;

}  // namespace

void MaterialCells::bind(BaseLayout& tab, size_t count) {
  for (size_t i = 0; i < count; ++i) {
    Cell cell{&tab.widget<ui::Image>("cell_" + std::to_string(i)),
              make<ui::Image>("other/img_sel_mat_tip.png"), make<IconCell>(), nullptr};
    cell.icon->setTouchEnabled(false);
    cell.icon->showNumTxt();
    cell.frame->add(cell.plus);
    cell.frame->add(cell.icon);
    m_cells.push_back(std::move(cell));
  }
}

void MaterialCells::showEmpty(size_t index, bool invites) {
  const Cell& cell = m_cells[index];
  // Undoes the size that an earlier thing, such as a weapon, gave the frame.
  CToolUtils::adjustIconBgSize(vmsg::THING_ITEM, 0, cell.frame);
  cell.frame->setVisible(true);
  cell.plus->setVisible(invites);
  cell.icon->clearCell();
}

void MaterialCells::hide(size_t index) {
  showEmpty(index, false);
  frame(index).setVisible(false);
}

void MaterialCells::showThing(size_t index, uint32_t thingType, uint32_t cfgID, uint32_t count) {
  showEmpty(index, false);
  m_cells[index].icon->setInfo(static_cast<int>(thingType), static_cast<int>(count),
                               static_cast<int>(cfgID), kEnough);
  CToolUtils::adjustIconBgSize(thingType, cfgID, &frame(index));
}

void MaterialCells::showNeed(size_t index, const rules::Need& need, uint64_t owned) {
  showThing(index, need.thingType, need.cfgID, need.count);
  // Owning 7 of 5 shows 5/5 in green, owning 3 shows 3/5 in red.
  const uint64_t counted = std::min<uint64_t>(owned, need.count);
  m_cells[index].icon->setNumText(std::to_string(counted) + "/" + std::to_string(need.count),
                                  counted < need.count ? kTooLittle : kEnough);
}

void MaterialCells::flyAway(Handler<> onGone, const char* movementOfWeapons) {
  // A flight still under way is cut off, and its handler is not called.
  stopFlying();
  m_onGone = std::move(onGone);
  for (size_t i = 0; i < m_cells.size(); ++i) {
    Cell& cell = m_cells[i];
    if (cell.icon->getType() == 0) continue;
    cell.effect = addEffect(*cell.frame, kFlyAway, kEffectZ);
    cell.effect->onMovement({this, [this, i] { landed(i); }});
    cell.effect->play(cell.icon->getType() == vmsg::THING_WEAPON ? movementOfWeapons : "fly",
                      Armature::Loop::Once);
  }
  if (!isFlying()) m_onGone();
}

void MaterialCells::landed(size_t index) {
  m_cells[index].icon->clearCell();
  // Removed before isFlying() is asked, or this cell would count as still in flight and the
  // handler would never run.
  removeEffect(m_cells[index].effect);
  if (isFlying()) return;
  unloadEffect(kFlyAway);
  // Comes last: the handler may redraw the tab, which fills its cells only when nothing flies.
  m_onGone();
}

bool MaterialCells::isFlying() const {
  return std::ranges::any_of(m_cells, [](const Cell& cell) { return cell.effect.get(); });
}

void MaterialCells::stopFlying() {
  for (Cell& cell : m_cells) removeEffect(cell.effect);
}
