#pragma once
// How the refit's screens show parts and items.

#include <string>
#include <vector>

#include "Classes/ProtoDescCpp/CSDotaItemMsg.pb.h"

class BaseLayout;

namespace RefitLook {

std::string iconOf(uint32_t part);

// Into the layout's labels "atk", "def", "hp" and "hit" with that ending.
void showValues(BaseLayout& layout, const std::string& ending, const vmsg::CSDotaPart& part);

struct Bonus {
  std::string name;
  uint32_t value = 0;
};

constexpr size_t kShownBonuses = 2;

// The first things that an item adds; what it lacks of them has no name and is 0. None for an
// unknown item.
std::vector<Bonus> bonusesOf(uint32_t item);

}  // namespace RefitLook
