/*
 * A tap spans two calls of move: one puts the finger down on the first reachable widget from
 * m_next on, the following one lifts it.
 */
#include "app/Finger.h"

#include <sstream>
#include <utility>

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
  for (std::string name; std::getline(names, name, ',');) m_untapped.push_back(name);
}

void Finger::move(float seconds) {
  if (m_down) return lift();
  for (size_t i = m_next; i < m_untapped.size(); ++i) {
    const eng::ui::Widget* const widget = findTappable(m_untapped[i]);
    if (!widget) continue;
    m_waited += seconds;
    if (m_waited < kMoment) return;
    // Names before this one stay in the list as untapped, but are not looked for again.
    m_next = i;
    m_down = widget->worldRect().middle();
    return eng::touches().began(kFinger, *m_down);
  }
  // Nothing is in reach, so the next widget waits its full moment.
  m_waited = 0;
}

// What has gone under the finger is tapped when it comes back.
void Finger::lift() {
  // Erasing brings the following name to m_next, which therefore stays as it is.
  if (findTappable(m_untapped[m_next]))
    m_untapped.erase(m_untapped.begin() + static_cast<std::ptrdiff_t>(m_next));
  m_waited = 0;
  eng::touches().ended(kFinger, *std::exchange(m_down, {}));
}
