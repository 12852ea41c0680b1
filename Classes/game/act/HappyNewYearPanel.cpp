/*
 * Shows the things of a package in a row, each with its name below, in front of an endless light.
 * openWithPkgID opens the panel, fills the award row, places the cells by their widths and then
 * adds the names. The light's effect is loaded in onOpen and unloaded in onClose.
 */
#include "Classes/game/act/HappyNewYearPanel.h"

#include <algorithm>

#include "Classes/basic/widget/Effects.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/basic/widget/NodeColorUtil.h"
#include "engine/armature/Armature.h"

using namespace eng;

namespace {

constexpr char kLight[] = "ut00088";
constexpr size_t kMostThings = 4;
constexpr Color kNameColor{255, 252, 0};
constexpr float kNameDrop = 80;
constexpr float kGap = 8;
constexpr float kUsualWidth = 100;  // of a cell; weapons have wider ones
constexpr float kLeftOfMiddle = 302;
constexpr float kLeftOfMiddleIfWide = 262;

}  // namespace

void HappyNewYearPanel::openWithPkgID(uint32_t packageID) {
  open();
  const Things things = thingsOfPackage(packageID, kMostThings);
  m_awards.show(things);
  std::vector<ui::Widget*> cells;
  for (size_t i = 0; i < things.size(); ++i)
    cells.push_back(&widget<ui::Widget>("cell_" + std::to_string(i)));
  placeSideBySide(cells);
  // The names take their place and width from the cells, so they come after the placing.
  for (size_t i = 0; i < things.size(); ++i) addName(things[i], *cells[i]);
}

void HappyNewYearPanel::placeSideBySide(const std::vector<ui::Widget*>& cells) {
  const bool hasWide = std::ranges::any_of(
      cells, [](const ui::Widget* cell) { return cell->size().width > kUsualWidth; });
  const Point middle = (*m_awards).localRect().middle();
  // The row grows rightwards from a fixed start. With the middle at x = 400 and cells 100 wide, it
  // starts at 98 and the centres fall on 148 and 256. A single wider cell moves the start to 138
  // for the whole row.
  float left = middle.x - (hasWide ? kLeftOfMiddleIfWide : kLeftOfMiddle);
  for (ui::Widget* const cell : cells) {
    cell->setScale(1);
    cell->setPosition(left + cell->size().width / 2, middle.y + 20);
    left += cell->size().width + kGap;
  }
}

void HappyNewYearPanel::addName(const Thing& thing, const Node& cell) {
  const Ref<ui::Label> name = make<ui::Label>("", textFont(24));
  name->setColor(kNameColor);
  NodeColorUtil::addSoftShadow(*name);
  setFittedText(*name, ItemUtils::getItemName(thing.type, thing.cfgID), cell.size().width);
  name->setPosition(cell.position() - Point{0, kNameDrop});
  (*m_awards).add(name);
}

void HappyNewYearPanel::onOpen() {
  if (m_light) m_light->removeFromParent();
  loadEffect(kLight);
  m_light = &playForever(*this, kLight, localRect().middle(), getRootLayout()->z() - 1);
}

void HappyNewYearPanel::onClose() {
  // The light goes first, so that it no longer plays an effect that is being unloaded.
  m_light->removeFromParent();
  m_light.reset();
  unloadEffect(kLight);
}
