/*
 * Lets the guide reach a screen by its number, through a table that constructors fill and
 * destructors clear. Taps and the news that a screen is ready go the other way, to GuideControl.
 */
#include "Classes/basic/panel/GuideContainer.h"

#include <array>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/guide/GuideControl.h"
#include "engine/ui/Pointer.h"

using namespace eng;

namespace {

// By type. A released panel may outlive the making of its successor: the newest one counts.
std::array<GuideContainer*, GUIDE_UI_GEN_STRENGTHEN_EFFECT + 1> containers;

}  // namespace

GuideContainer::GuideContainer(GuideUIType type) : m_guideType(type) { containers.at(type) = this; }

GuideContainer::~GuideContainer() {
  // If a second panel of the type was made before the first one died, the entry is the second's
  // and stays.
  if (containers[m_guideType] == this) containers[m_guideType] = nullptr;
}

GuideContainer* GuideContainer::ofType(unsigned type) {
  return type < containers.size() ? containers[type] : nullptr;
}

Node* GuideContainer::getGuideNodeByName(const std::string& name) {
  // A container that is no widget has nothing to search and answers null unless it overrides this.
  const auto* const screen = dynamic_cast<const ui::Widget*>(this);
  return screen ? ifTappable(screen->find(name)) : nullptr;
}

void GuideContainer::tellTapped(const Node& node) { the<GuideControl>().nodeTapped(&node); }

void GuideContainer::guideShown() const { the<GuideControl>().containerShown(m_guideType); }

Node* GuideContainer::ifTappable(Node* node) {
  if (!node || !ui::isShown(*node)) return nullptr;
  const auto* const widget = dynamic_cast<const ui::Widget*>(node);
  // A node that is no widget has no touch setting to ask, so being shown is enough.
  return !widget || widget->isTouchEnabled() ? node : nullptr;
}
