/*
 * Works out in each frame which part must rest, and holds it through a Freeze. A fight that is
 * over or shared does not rest, whatever lies over it.
 */
#include "Classes/game/fight/scene/FightRest.h"

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/basic/tool/AudioManager.h"
#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/scene/FightHud.h"
#include "Classes/game/fight/scene/Supplies.h"

FightRest::FightRest(CBaseFightScene& scene) : m_scene(scene) { scheduleUpdate(); }

bool FightRest::isCovered() { return UIBoxLayer::isAnyPanelOpen() || BasePanel::getIsInLoading(); }

FightRest::Part FightRest::mustRest() const {
  if (m_scene.isFightOver() || m_scene.isShared()) return Part::NOTHING;
  if (isCovered()) return Part::ALL;
  return m_scene.supplies().isRevivalOffered() ? Part::MAP : Part::NOTHING;
}

void FightRest::look() {
  const Part part = mustRest();
  // Everything is released before the new part is held: going from ALL to MAP has to wake the
  // layers that MAP leaves alone.
  if (std::exchange(m_resting, part) != part) {
    m_freeze.release();
    m_scene.resume();
    AudioManager::pauseLoops(part != Part::NOTHING);
  }
  if (part != Part::NOTHING) hold(part);  // in each frame: somebody may have come meanwhile
}

void FightRest::hold(Part part) {
  m_scene.pause();
  if (part == Part::MAP) {
    m_freeze.hold(*m_scene.getSceneForeground());
    return m_freeze.hold(m_scene.hud().getSkillLayout());
  }
  const int panels = BaseScene::getLayerZOrder(LAYER_ID_UI);
  // This node is left out because its own update must go on to notice the end of the rest.
  for (eng::Node* const layer : m_scene.children()) {
    if (layer != this && layer->z() < panels) m_freeze.hold(*layer);
  }
}
