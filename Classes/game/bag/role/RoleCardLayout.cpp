/*
 * Shows a hero's equipment and values, and separately puts his figure on the stage. updateRoleInfo
 * refills the labels and slots without touching the figure; updateRole replaces the figure and its
 * glow. initUI has to bind the slots to their layouts before either the stars or the pictures can
 * be placed in them.
 */
#include "Classes/game/bag/role/RoleCardLayout.h"

#include "Classes/CfgMaster/EquipmentCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/basic/widget/ShownHit.h"
#include "Classes/game/role/CMainHero.h"
#include "engine/armature/Armature.h"

using namespace eng;

namespace {

constexpr const char* kEquipCells[] = {"amulet_cell", "armor_cell", "cloak_cell", "shoes_cell"};

constexpr char kGlow[] = "ut00059";
constexpr int kGlowTag = 101;
constexpr int kHeroZ = 2;
constexpr float kHeroScale = 1.6f;
constexpr float kGapBeforeAddition = 16;

void adopt(BaseLayout& owner, EquipCell& cell, const char* name) {
  cell.initWithLayout(owner.widget<ui::Layout>(name));
  cell.setName(name);
}

}  // namespace

void RoleCardLayout::initUI() {
  adopt(*this, m_weapon, "weapon_cell");
  // The order of the names must match the parts of the body: part 1 goes into the first cell.
  for (size_t i = 0; i < m_equipment.size(); ++i) adopt(*this, m_equipment[i], kEquipCells[i]);
  // Looks inside the weapon's cell, so it has to follow its adoption.
  m_stars.fitInto(m_weapon.widget<ui::Widget>("stars"));
}

void RoleCardLayout::updateRoleInfo(const vmsg::CSPlayerInfo& player,
                                    const vmsg::CSPlayerDetailInfo& detail,
                                    const Additions& additions) {
  setFittedText(widget<ui::Label>("role_name_txt"), player.nick(), 360);
  widget<ui::Label>("level_val_txt").setText(std::to_string(player.level()));
  showValue("hp", detail.hp(), additions.hp);
  showValue("atk", detail.atk(), additions.atk);
  showValue("def", detail.def(), additions.def);
  showValue("hit", shownHit(detail.hitwithoutinitval()), 0);

  const auto* const weapon = the<CWeaponCfgMaster>().GetWeaponCfgByID(detail.weapon().cfgid());
  if (weapon)
    m_weapon.setWeapon(detail.weapon());
  else
    m_weapon.clearInfo();
  m_stars.setStarNum(weapon ? weapon->initstar() : 0);
  // Emptied first, because the list names only what is worn; a piece taken off would otherwise
  // stay in its slot.
  for (EquipCell& cell : m_equipment) cell.clearInfo();
  for (const vmsg::CSEquipInfo& piece : detail.equiplst()) {
    const auto* const row = the<CEquipmentCfgMaster>().GetEquipCfgByID(piece.equipid());
    // Part 0 wraps to a huge number and fails the test, just as part 5 does.
    if (row && row->part() - 1 < m_equipment.size()) m_equipment[row->part() - 1].setInfo(piece);
  }
}

void RoleCardLayout::showValue(const std::string& name, uint32_t value, uint32_t addition) {
  auto& own = widget<ui::Label>(name + "_val_txt");
  // With 500 and an addition of 120 it shows 380 and +120. An addition above the value gives 0
  // instead of wrapping.
  own.setText(std::to_string(value - std::min(value, addition)));
  auto& added = widget<ui::Label>(name + "_add_val_txt");
  added.setText("+" + std::to_string(addition));
  // Uses the width of the text just set, so setText must come first.
  added.setPosition(own.position().x + own.size().width + kGapBeforeAddition, added.position().y);
  added.setVisible(addition != 0);
}

void RoleCardLayout::updateRole(uint32_t showID, uint32_t weaponCfgID) {
  const Ref<CMainHero> hero = CMainHero::createForShow(showID, weaponCfgID);
  // Nothing has been removed yet, so a failure leaves the former hero standing.
  if (!hero) return;
  removeHero();
  m_hero = hero;
  hero->setPosition(m_shadow->position());
  hero->setScale(kHeroScale);
  m_stage->add(hero, kHeroZ);

  armatures().load(CToolUtils::effectFile(kGlow));
  // The tag is how removeHero finds the glow again, since no member holds it.
  playForever(*m_stage, kGlow, m_shadow->position(), 0).setTag(kGlowTag);
}

void RoleCardLayout::removeHero() {
  // Clears the member while the temporary keeps the hero alive for the call. Calling this without
  // a hero is harmless.
  if (m_hero) std::exchange(m_hero, nullptr)->removeFromParent();
  if (Node* const glow = m_stage->childByTag(kGlowTag)) glow->removeFromParent();
}
