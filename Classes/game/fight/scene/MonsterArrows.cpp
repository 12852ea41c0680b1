/*
 * Shows at the left and right edges where fighters outside the shown ground are. Arrows are handed
 * out by a running index on each update, so none belongs to a certain fighter; missing ones are
 * made and surplus ones removed at the end.
 */
#include "Classes/game/fight/scene/MonsterArrows.h"

#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/role/CQStageEntity.h"
#include "engine/app/View.h"

using namespace eng;

void MonsterArrows::updateMonsterArrow() {
  const Rect shown = m_scene.getShownGround();
  size_t count = 0;
  for (const CQStageEntity& fighter : m_scene.roster().getStageEntities()) {
    const float offset = fighter.position().x - shown.middle().x;
    // With 800 shown and 30 from centre to side, a fighter 420 from the middle still counts as
    // seen (390 <= 400), one at 440 does not.
    const bool isSeen = std::abs(offset) - fighter.getCenterToSides() <= shown.width / 2;
    if (isSeen || !m_scene.checkArrowCondition(fighter)) continue;
    point(count++, offset < 0 ? -1 : 1,
          m_scene.getSceneForeground()->toWorld(fighter.position()).y);
  }
  keepOnly(count);
}

void MonsterArrows::point(size_t index, float side, float y) {
  if (index == m_arrows.size()) {
    m_arrows.push_back(make<ui::Image>("fight/arrow_tip.png"));
    m_arrows.back()->setName("monster_arrow");
    m_scene.hud().layer().add(m_arrows.back());
  }
  ui::Image& arrow = *m_arrows[index];
  const Rect screen = view().visibleRect();
  arrow.setScaleX(side);
  // Half its own width inside the edge: a screen of 960 and an arrow of 40 give 460 from the
  // middle.
  arrow.setPosition(screen.middle().x + side * (screen.width - arrow.size().width) / 2, y);
}

void MonsterArrows::keepOnly(size_t count) {
  for (; m_arrows.size() > count; m_arrows.pop_back()) m_arrows.back()->removeFromParent();
}
