#pragma once
// The alarm before a boss: a flashing sign, with a siren. The middle of its picture lies on the
// screen's upper right corner, so only the lower left quarter is seen. It takes no touches. Whoever
// adds it removes it again, which also ends the siren.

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
