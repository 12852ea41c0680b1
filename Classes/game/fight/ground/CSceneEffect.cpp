/*
 * Builds a figure from its table row, passes its frame events on to listeners, and leaves the map
 * when a movement is complete. LoadRes must succeed before play has any effect.
 */
#include "Classes/game/fight/ground/CSceneEffect.h"

#include "Classes/CfgMaster/SceneEffCfgMaster.h"
#include "engine/base/Log.h"

int CSceneEffect::LoadRes(uint32_t id) {
  const auto* row = the<CSceneEffCfgMaster>().GetSceneEffCfgByID(id);
  // An unknown id leaves the row and figure as they were.
  if (!row) {
    eng::log("unknown scene effect id %u", id);
    return -1;
  }
  m_row = *row;
  m_figure = eng::make<eng::Armature>(row->effres());
  m_figure->onFrame({this, [this](eng::Armature&, const eng::FrameEvent& event) {
                       DispatchEvents(event.text, this);
                     }});
  m_figure->onMovement({this, [this] {
                          if (m_figure->isComplete()) removeFromParent();
                        }});
  add(m_figure);
  setSize(m_figure->size());
  return 0;
}

void CSceneEffect::play(bool loop) {
  if (!m_figure || m_figure->movementCount() == 0) return;
  m_figure->play(0, loop ? eng::Armature::Loop::Forever : eng::Armature::Loop::Once);
}
