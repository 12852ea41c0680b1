#include "Classes/game/act/HappyNewYearPanel.h"

#include "Classes/basic/widget/Effects.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "engine/armature/Armature.h"

using namespace eng;

namespace {

constexpr char kLight[] = "ut00088";
constexpr size_t kMostThings = 4;
constexpr Color kNameColor{255, 252, 0};
constexpr float kNameDrop = 70;
constexpr float kNameOverhang = 14;

}  // namespace

void HappyNewYearPanel::openWithPkgID(uint32_t packageID) {
  open();
  const Things things = thingsOfPackage(packageID, kMostThings);
  m_awards.show(things);
  for (size_t i = 0; i < things.size(); ++i)
    addName(things[i], widget<ui::Widget>("cell_" + std::to_string(i)));
}

void HappyNewYearPanel::addName(const Thing& thing, const Node& cell) {
  const Ref<ui::Label> name = make<ui::Label>("", textFont(24));
  name->setColor(kNameColor);
  name->renderer().setShadow({{2, 2}, 0.4f, 1});
  setFittedText(*name, ItemUtils::getItemName(thing.type, thing.cfgID),
                cell.size().width + kNameOverhang);
  name->setPosition(cell.position() - Point{0, kNameDrop});
  (*m_awards).add(name);
}

void HappyNewYearPanel::onOpen() {
  if (m_light) m_light->removeFromParent();
  loadEffect(kLight);
  m_light = &playForever(*this, kLight, localRect().middle(), getRootLayout()->z() - 1);
}

void HappyNewYearPanel::onClose() {
  m_light->removeFromParent();
  m_light.reset();
  unloadEffect(kLight);
}
