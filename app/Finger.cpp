#include "app/Finger.h"

#include <sstream>

#include "engine/input/Touch.h"
#include "engine/ui/Pointer.h"

namespace {

constexpr int kFinger = 0;
constexpr float kMoment = 1;  // panels turn in, screens fade

const eng::ui::Widget* findTappable(const std::string& path) {
  for (const eng::ui::Widget* const widget : eng::ui::widgetsOnStage(path)) {
    if (eng::ui::isInReach(*widget)) return widget;
  }
  return nullptr;
}

}  // namespace

Finger::Finger(std::string_view widgets) {
  std::istringstream names{std::string(widgets)};
  for (std::string name; std::getline(names, name, ',');) m_widgets.push_back(name);
}

void Finger::move(float seconds) {
  for (size_t i = m_next; i < m_widgets.size(); ++i) {
    const eng::ui::Widget* const widget = findTappable(m_widgets[i]);
    if (!widget) continue;
    m_waited += seconds;
    if (m_waited < kMoment) return;
    const eng::Point middle = widget->worldRect().middle();
    m_isDown = !m_isDown;
    if (m_isDown) return eng::touches().began(kFinger, middle);
    eng::touches().ended(kFinger, middle);
    m_next = i + 1;
    m_waited = 0;
    return;
  }
  m_waited = 0;
}
