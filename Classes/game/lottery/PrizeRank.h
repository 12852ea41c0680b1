#pragma once
// How the lottery's reveal values a prize: which comes first, and in what glow it stands.

#include <string>

#include "Classes/basic/widget/Thing.h"

// Whether the first is revealed before the second: weapons, then by type, then the better one.
bool cmpElmtFunc(const Thing& first, const Thing& second);

// A movement of the glow's figure, by the prize's shape and quality: "d_gold", "x_blue". Empty for
// what has no quality.
std::string glowOf(const Thing& prize);
