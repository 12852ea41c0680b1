#pragma once
// How every ranking shows a place. Places count from 0, and players read them from 1.

#include <cstdint>
#include <string>

#include "engine/ui/Controls.h"

// The first three by their medals, the others by their numbers. True for a medal.
bool showPlace(eng::ui::Image& medal, eng::ui::Label& number, size_t place);
// Below 0 is "not ranked".
std::string placeText(int64_t place);
