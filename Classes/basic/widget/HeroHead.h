#pragma once
// The portrait of a hero, as rows and cards of players show it.

#include <cstdint>

namespace eng::ui {
class Image;
}

// The picture stays as it is when HeroCfg has no such row.
void showHeroHead(eng::ui::Image& picture, uint32_t showID);
