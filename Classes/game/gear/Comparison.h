#pragma once
// A figure of a gear before and after an advance or a refit, with its two labels. Tabs list theirs
// in rows.

#include <span>

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/rules/Gear.h"

struct Comparison {
  const char* before;
  const char* after;
  std::string (*figure)(const rules::Gear& gear);
};

inline void showComparisons(BaseLayout& layout, std::span<const Comparison> comparisons,
                            const rules::Gear& before, const rules::Gear& after) {
  for (const Comparison& each : comparisons) {
    layout.widget<eng::ui::Label>(each.before).setText(each.figure(before));
    layout.widget<eng::ui::Label>(each.after).setText(each.figure(after));
  }
}
