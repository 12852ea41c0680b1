#pragma once
// The envelope of one day of the festival. Only one that can be claimed takes touches.

#include "engine/armature/Armature.h"
#include "engine/ui/Controls.h"

class RedEnvelopeCell : public eng::ui::Widget {
public:
  enum class Stat { CLOSED, CLAIMABLE, OPENED };

  // Counted from 1.
  explicit RedEnvelopeCell(uint32_t day) : m_day(day) {}
  bool init() override;

  uint32_t getDay() const { return m_day; }
  void setStat(Stat stat);
  // Plays its opening, and is open afterwards.
  void openEnvelope();

private:
  void onMovement(eng::Armature&, eng::MovementEvent, const std::string& movement);

  uint32_t m_day;
  eng::Ref<eng::Armature> m_figure;
};
