#pragma once
// Counts the hero's hits. After two seconds without one it raises HIT_OUT_TIME_EVENT, and counts
// again only after reset(), or when it has left the stage.

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/event/CQEventDispatcher.h"

class CFightHitLayout : public BaseLayout, public CQEventDispatcher {
public:
  static constexpr char HIT_OUT_TIME_EVENT[] = "hit_out_time_event";

  CFightHitLayout() : BaseLayout("ui_v2/fight_hit_ui.ExportJson") {}

  unsigned getHitNum() const { return m_hits; }
  void setHitNum(unsigned hits);
  void reset();

  void onEnter() override;
  void onLeave() override;
  void update(float seconds) override;

private:
  void initUI() override;

  eng::Ref<ImageNumber> m_number;
  unsigned m_hits = 0;
  float m_sinceHit = 0;
  bool m_isTimedOut = false;
};
