#pragma once
// Texts of any length in the area that a label has in its layout.

#include "engine/ui/Controls.h"

// The letters have that size, or as much less as the text needs so that none lies outside.
void setTextInArea(eng::ui::Label& label, const std::string& text, float usualSize);
