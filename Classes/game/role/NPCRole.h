#pragma once
// One of the city's people: stands about under a name, talks to nobody now and then, and wears a
// mark while the main task leads here. The position is between the feet.

#include <cstdint>
#include <string>

#include "engine/armature/Armature.h"

namespace com::cfg::vo {
class NPCCfg;
}

class NPCRole : public eng::Node {
public:
  // The armature of the marks.
  static constexpr char kTaskMark[] = "ut00020";

  // The figure and the marks must be loaded.
  explicit NPCRole(const com::cfg::vo::NPCCfg& row);

  // Where a tap means this person, in the parent's coordinates.
  eng::Rect tapBox() const { return {position() - eng::Point{size().width / 2, 0}, size()}; }
  // Looks at the main task again.
  void updateTaskState();

  void update(float seconds) override;

private:
  void LoadActionRes(const std::string& figure);
  void showName(const std::string& name);
  void MovementCallback(eng::Armature& body, eng::MovementEvent event, const std::string& movement);
  void updateBubbleDialog();

  const uint32_t m_cfgID;
  const uint32_t m_bubbleID;
  eng::Ref<eng::Armature> m_mark;
  int m_loopsUntilFidget;
  const int m_framesPerBubbleCheck;
  int m_frames = 0;
  int64_t m_lastBubbleTime;
};
