#include "Classes/game/act/HappyNewYearPanel.h"

#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/basic/widget/NodeColorUtil.h"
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
  const Ref<ui::Label> name = make<ui::Label>("", Font{"fonts/vondufont.ttf", 24});
  name->setColor(kNameColor);
  NodeColorUtil::addShadow(*name);
  setFittedText(*name, ItemUtils::getItemName(thing.type, thing.cfgID),
                cell.size().width + kNameOverhang);
  name->setPosition(cell.position() - Point{0, kNameDrop});
  (*m_awards).add(name);
}

void HappyNewYearPanel::onOpen() {
  if (m_light) m_light->removeFromParent();
  CToolUtils::loadArmatureRGBA4444(CToolUtils::effectFile(kLight));
  const Ref<Armature> light = make<Armature>(kLight);
  light->setPosition(localRect().middle());
  add(light, getRootLayout()->z() - 1);
  light->play("fly", Armature::Loop::Forever);
  m_light = light;
}

void HappyNewYearPanel::onClose() {
  m_light->removeFromParent();
  m_light.reset();
  CToolUtils::removeArmatureFile(CToolUtils::effectFile(kLight));
}
