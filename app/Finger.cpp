#include "app/Finger.h"

#include <sstream>

#include "engine/app/Director.h"
#include "engine/input/Touch.h"
#include "engine/ui/Widget.h"

namespace {

constexpr int kFinger = 0;
constexpr float kMoment = 1;  // panels turn in, screens fade

bool canBeTapped(const eng::ui::Widget& widget) {
  if (!widget.isTouchEnabled()) return false;
  for (const eng::Node* node = &widget; node; node = node->parent()) {
    const auto* const outer = dynamic_cast<const eng::ui::Widget*>(node);
    if (!node->isVisible() || (outer && !outer->isEnabled())) return false;
  }
  return true;
}

// On the topmost layer that has it. "MailPanel/close_btn" is the one inside that panel.
const eng::ui::Widget* findTappable(const std::string& name) {
  const eng::Scene* const scene = eng::director().runningScene();
  if (!scene) return nullptr;
  const size_t slash = name.find('/');
  for (auto layer = scene->children().rbegin(); layer != scene->children().rend(); ++layer) {
    const eng::ui::Widget* widget = eng::ui::findWidget(**layer, name.substr(0, slash));
    if (widget && slash != name.npos) widget = widget->find(name.substr(slash + 1));
    if (widget && canBeTapped(*widget)) return widget;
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
