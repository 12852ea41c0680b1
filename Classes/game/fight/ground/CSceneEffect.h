#pragma once
// Something that passes over a map only to be seen, such as a flight of bombers: a row of
// SceneEffCfg. It raises the events of its figure's key frames, and leaves when it has played.

#include "Classes/CfgDescCpp/SceneEffCfg.pb.h"
#include "Classes/event/CQEventDispatcher.h"
#include "engine/armature/Armature.h"

class CSceneEffect : public eng::Node, public CQEventDispatcher {
public:
  static constexpr const char* SHAKE_SCREEN_KEY_FRAME = "shake_screen";
  static constexpr const char* DUST_PLAY_KEY_FRAME = "dust_play";
  static constexpr const char* SCENE_EFFECT_SOUND_FRAME = "sound_frame";

  // -1 when the table has no such row.
  int LoadRes(uint32_t id);
  // The figure's first movement.
  void play(bool loop);

  uint32_t getEffType() const { return m_row.type(); }
  uint32_t getNextEffID() const { return m_row.nexteffid(); }
  const std::string& getEffSound() const { return m_row.effsound(); }

private:
  com::cfg::vo::SceneEffCfg m_row;
  eng::Ref<eng::Armature> m_figure;
};
