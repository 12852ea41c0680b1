#pragma once
// The alarm before a boss: a sign that flashes in the middle of the screen, with a siren. It takes
// no touches. Whoever adds it removes it again, which also ends the siren.

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/event/CQEventDispatcher.h"

class CBossWarning : public BaseLayout, public CQEventDispatcher {
public:
  static constexpr char BOSS_WARNING_COMPLETE[] = "boss_warning_complete";

  bool init() override;
  void showWarning();
  void stopWarning();
  void onLeave() override;

private:
  eng::Ref<eng::ui::Image> m_sign;
  int m_siren = 0;
};
