#pragma once
// Small things that several screens of the stages do alike.

#include <string>

#include "engine/ui/Controls.h"

// The star at that place, from 0, is light or dark; all are hidden for a stage without stars. The
// pictures are the kind's name with "_light.png" or "_dark.png".
void showStar(eng::ui::Image& star, size_t place, uint32_t stars, const std::string& kind);

// Counts a step of a newcomer's way, which leads through the first stage only.
void logOnFirstStage(uint32_t stage, int eventID);
