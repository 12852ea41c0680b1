#pragma once
// Finds widgets on the running scene by their place, name or key, and tells whether a finger would
// reach them. The mouse's wheel needs it, and whatever taps in place of a player.

#include <string_view>
#include <vector>

#include "engine/ui/Widget.h"

namespace eng::ui {

// The widget or table that a finger there would reach first; null when there is none.
Node* nodeAt(Point world);

// Whether it is on the stage, and neither it nor one above it is hidden or disabled.
bool isShown(const Node& node);
// Whether a finger on its middle would reach it, or something in it.
bool isInReach(const Widget& widget);

// All widgets of that name, the nearest level first. "MailPanel/close_btn" is one inside another.
std::vector<Widget*> widgetsOnStage(std::string_view path);

// Those on the stage that a key taps, such as "enter".
std::vector<Widget*> widgetsWithKey(std::string_view key);

// Scrolls the list that lies there. Positive notches go towards its beginning.
void turnWheel(Point world, float notches);

}  // namespace eng::ui
