#include "app/Hands.h"

#include <algorithm>
#include <array>
#include <optional>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/map/HudLayer.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/scene/BaseScene.h"
#include "Classes/game/guide/GuideControl.h"
#include "engine/app/View.h"
#include "engine/input/Touch.h"
#include "engine/ui/Pointer.h"

using eng::Point;
using eng::ui::Widget;

namespace {

using KeyNames = std::array<std::string_view, 2>;

constexpr struct {
  KeyNames keys;
  Point way;
} kWays[] = {
    {{"W", "Up"}, {0, 1}},
    {{"A", "Left"}, {-1, 0}},
    {{"S", "Down"}, {0, -1}},
    {{"D", "Right"}, {1, 0}},
};

constexpr struct {
  KeyNames keys;
  std::array<std::string_view, 3> widgets;  // the first one in reach
  std::string_view inLayouts = {};          // else the one that bears this key
  bool isHeld = false;                      // the finger comes back when the control does
  bool isThumbs = false;                    // one thumb serves these, as on a phone
  bool closesPanels = false;                // also those that have no button for it
  bool followsGuide = false;                // to what it points at, before all else
} kButtons[] = {
    {.keys = {"Space", "J"}, .widgets = {"fire_button"}, .isHeld = true, .isThumbs = true},
    {.keys = {"K"}, .widgets = {"trick_layout/skill_button"}, .isThumbs = true},
    {.keys = {"L"}, .widgets = {"skill_layout/skill_button"}, .isThumbs = true},
    {.keys = {"Left Shift", "Right Shift"},
     .widgets = {"dodge_layout/skill_button"},
     .isThumbs = true},
    {.keys = {"Q"}, .widgets = {"change_weapon_btn"}, .isThumbs = true},
    {{"E"}, {"medical_btn"}},
    {.keys = {"Return", "Keypad Enter"},
     .widgets = {},
     .inLayouts = "enter",
     .followsGuide = true},
    {.keys = {"Escape"},
     .widgets = {"close_btn", "back_btn", "pause_btn"},
     .inLayouts = "escape",
     .closesPanels = true},
};

// Below the numbers of the mouse and of real fingers.
constexpr int kPadFinger = -1;
int fingerOf(size_t button) { return kPadFinger - 1 - static_cast<int>(button); }

constexpr float kKnobReach = 30;  // well inside the pad's ring
constexpr std::string_view kGuideStick = "guide_stick";

Widget* inReach(const std::vector<Widget*>& widgets) {
  const auto found = std::ranges::find_if(
      widgets, [](const Widget* widget) { return eng::ui::isInReach(*widget); });
  return found == widgets.end() ? nullptr : *found;
}

Widget* widgetOf(size_t button) {
  if (kButtons[button].followsGuide) {
    auto* const shown = dynamic_cast<Widget*>(the<GuideControl>().getGuideNode());
    if (shown && eng::ui::isInReach(*shown)) return shown;
  }
  for (const std::string_view path : kButtons[button].widgets) {
    if (path.empty()) break;
    if (Widget* const widget = inReach(eng::ui::widgetsOnStage(path))) return widget;
  }
  const std::string_view key = kButtons[button].inLayouts;
  return key.empty() ? nullptr : inReach(eng::ui::widgetsWithKey(key));
}

std::optional<Point> besideTopPanel() {
  const Point corner = eng::view().visibleOrigin() + Point{1, 1};
  if (dynamic_cast<BasePanel*>(eng::ui::nodeAt(corner))) return corner;
  return {};
}

// The middle of the pad, or of the stick that takes its place in the first lesson.
std::optional<Point> padCentre() {
  const BaseScene* const scene = BaseScene::running();
  auto* const pad = scene ? dynamic_cast<HudLayer*>(scene->childByTag(LAYER_ID_HUD)) : nullptr;
  if (pad && pad->isTouchEnabled()) return pad->baseCentre();
  const Widget* const stick = inReach(eng::ui::widgetsOnStage(kGuideStick));
  return stick ? std::optional(stick->worldRect().middle()) : std::nullopt;
}

// From the pad's middle to where the finger comes down. On the right and above the ring may lie
// outside of where it can, and the very middle is a way to the right, which would turn the hero.
Point offTheMiddle(Point direction) {
  return {std::min(direction.x, 0.f), direction.x == 0 ? -1.f : 0.f};
}

bool isCovered(Point place) {
  const eng::Node* const above = eng::ui::nodeAt(place);
  return above && above->name() != kGuideStick;
}

}  // namespace

Hands::Hands() { eng::keys().setListener(this); }
Hands::~Hands() { eng::keys().setListener(nullptr); }

void Hands::keyPressed(std::string_view key) {
  m_keys.emplace(key);
  for (size_t button = 0; button < std::size(kButtons); ++button) {
    if (std::ranges::count(kButtons[button].keys, key) > 0) putDown(button);
  }
}

void Hands::keyReleased(std::string_view key) {
  m_keys.erase(std::string(key));
  for (size_t button = 0; button < std::size(kButtons); ++button) {
    if (!isPressed(button)) lift(fingerOf(button));
  }
}

void Hands::keysHeld() {
  std::erase_if(m_fingers, [](const auto& finger) { return !eng::touches().isHeld(finger.first); });
  for (size_t button = 0; button < std::size(kButtons); ++button) {
    if (kButtons[button].isHeld && isPressed(button) && !m_fingers.contains(m_thumb))
      putDown(button);
  }
  steer();
}

bool Hands::isPressed(size_t button) const {
  return std::ranges::any_of(kButtons[button].keys,
                             [this](std::string_view key) { return m_keys.contains(key); });
}

void Hands::putDown(size_t button) {
  if (m_fingers.contains(fingerOf(button))) return;
  std::optional<Point> place;
  if (const Widget* const widget = widgetOf(button))
    place = widget->worldRect().middle();
  else if (kButtons[button].closesPanels)
    place = besideTopPanel();
  if (!place) return;
  if (kButtons[button].isThumbs) lift(std::exchange(m_thumb, fingerOf(button)));
  m_fingers[fingerOf(button)] = *place;
  eng::touches().began(fingerOf(button), *place);
}

void Hands::lift(int finger) {
  if (const auto down = m_fingers.extract(finger)) eng::touches().ended(finger, down.mapped());
}

void Hands::steer() {
  Point direction;
  for (const auto& [keys, way] : kWays) {
    if (m_keys.contains(keys[0]) || m_keys.contains(keys[1])) direction += way;
  }
  const std::optional<Point> centre = direction != Point{} ? padCentre() : std::nullopt;
  if (!centre) return lift(kPadFinger);

  const Point place = *centre + direction * kKnobReach;
  const bool isDown = m_fingers.contains(kPadFinger);
  if (isDown ? direction == m_direction : isCovered(*centre)) return;
  m_direction = direction;
  m_fingers[kPadFinger] = place;
  if (!isDown) eng::touches().began(kPadFinger, *centre + offTheMiddle(direction));
  eng::touches().moved(kPadFinger, place);
}
