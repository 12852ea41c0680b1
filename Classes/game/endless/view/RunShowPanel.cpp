/*
 * Opens a run's packages as a chain of effects: showAwards starts the chest, and the end of a
 * one-time movement calls showNextElmt, which adds a cell with its glow and so sets up the next
 * step. The number of cells in the box is the chain's only counter; when it reaches the number of
 * awards, the button to the result is enabled.
 */
#include "Classes/game/endless/view/RunShowPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/lottery/WeaponLotResultCell.h"

using namespace eng;

namespace {

constexpr char kChest[] = "ut00012";
constexpr char kGlow[] = "ut00018";
constexpr float kChestScale = 0.75f;
constexpr size_t kMostCells = 6;
constexpr unsigned kCellsPerRow = 3;
constexpr Size kCellPlace{182, 166};

// Colour 4 gives "purple"; 6 and above fall back to "white".
std::string getColorString(unsigned color) {
  constexpr const char* kNames[] = {"white", "white", "green", "blue", "purple", "gold"};
  return kNames[color < std::size(kNames) ? color : 0];
}

// Names the movement of the glow: a weapon of level 5 gets "d_gold", an item of colour 3 "x_blue".
std::string getLastCellAniName(const Thing& award) {
  switch (award.type) {
    case vmsg::THING_WEAPON:
      return "d_" + getColorString(the<CWeaponCfgMaster>().getWeaponLv(award.cfgID));
    case vmsg::THING_ITEM:
    case vmsg::THING_EQUIPMENT:
      return "x_" + getColorString(ItemUtils::getItemColor(award.type, award.cfgID));
    default:
      return "x_white";
  }
}

}  // namespace

void RunShowPanel::initUI() {
  m_box = make<HBox>(kCellPlace, kCellsPerRow);
  m_awardsPlace->add(m_box);
  whenTapped(*m_sure, &RunShowPanel::goToResult);
}

void RunShowPanel::onOpen() {
  for (const char* figure : {kChest, kGlow}) armatures().load(CToolUtils::effectFile(figure));
  m_sure->setEnabled(false);
}

void RunShowPanel::onClose() {
  m_awards.clear();
  m_box->removeAll();
  // The figures are unloaded last, after the cells and the chest that show them have been removed.
  m_chestPlace->removeAll();
  for (const char* figure : {kChest, kGlow}) unloadEffect(figure);
}

void RunShowPanel::showAwards(Things awards) {
  m_awards = std::move(awards);
  m_awards.resize(std::min(m_awards.size(), kMostCells));
  // Sized for six even when fewer awards come, so the places stay put: 3 * 182 by 2 * 166, or 546
  // by 332.
  m_box->reset(kMostCells);
  m_chestPlace->removeAll();

  const Ref<Armature> chest = lightUp(kChest, "baoxiang");
  if (!chest) {
    log("[error]fail to load baoxiang armature");
    // Without a chest no movement would end and start the chain, so it is started by hand.
    return showNextElmt();
  }
  chest->setScale(kChestScale);
  m_chestPlace->add(chest);
}

Ref<Armature> RunShowPanel::lightUp(const char* figure, const std::string& movement) {
  const Ref<Armature> effect = Armature::find(figure);
  // Both are checked before playing, as a missing movement would never complete and the button
  // would stay disabled.
  if (!effect || !effect->hasMovement(movement)) return nullptr;
  effect->onMovement({this, [this](Armature& shown, MovementEvent event, const std::string& name) {
                        if (event != MovementEvent::Complete) return;
                        shown.play(name + "_xh", Armature::Loop::Forever);
                        showNextElmt();
                      }});
  effect->play(movement, Armature::Loop::Once);
  return effect;
}

void RunShowPanel::showNextElmt() {
  if (m_box->cellCount() >= m_awards.size()) return m_sure->setEnabled(true);
  const Thing& award = m_awards[m_box->cellCount()];
  log("[trace]WeaponLotResultPanel::showNextElmt,type=%u,cnt=%u,id=%u", award.type, award.count,
      award.cfgID);
  const Ref<WeaponLotResultCell> cell = make<WeaponLotResultCell>();
  cell->setInfo(award.type, award.count, award.cfgID);
  cell->hideName();
  m_box->addCell(cell);

  const Ref<Armature> glow = lightUp(kGlow, getLastCellAniName(award));
  if (!glow) {
    log("[error]fail to load cell armature");
    // The cell is already in the box, so this call moves on to the next award and ends after six
    // at the latest.
    return showNextElmt();
  }
  glow->setPosition(cell->iconPlace());
  cell->add(glow, -1);
}

void RunShowPanel::goToResult() {
  close();
  resultPanel().open();
}
