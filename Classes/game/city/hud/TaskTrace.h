#pragma once
// The plate on the city's screen that names the main task and its target. It glows while there is
// something to do, and a tap sends the hero on the way.

#include "Classes/basic/panel/BaseLayout.h"
#include "engine/armature/Armature.h"

class TaskTrace : public BaseLayout {
public:
  explicit TaskTrace(eng::ui::Layout& host) : m_host(&host) {}
  bool init() override;

  void updateTask();
  void setGlowing(bool on);
  // What takes the taps.
  eng::ui::Layout& plate() const { return *m_host; }

private:
  void follow();

  eng::Ref<eng::ui::Layout> m_host;
  eng::Ref<eng::Armature> m_glow;
  Child<eng::ui::Label> m_name{*this, "task_name_txt"};
  Child<eng::ui::Label> m_target{*this, "task_desc_txt"};
  Child<eng::ui::Label> m_hint{*this, "task_hint_txt"};
};
