#pragma once
// Things side by side in a widget of a layout, each in its frame; a tap on one tells what it is. In
// a list they begin at its start and scroll; in a plain layout they shrink until all of them fit.
//
//   AwardRow m_awards{*this, "awards_layout"};
//   m_awards.show(thingsOfPackage(packageID, 4));
//
// Where the layout has a picture for each thing, ThingSlots and showInSlots() do the same.

#include <span>

#include "Classes/basic/widget/Thing.h"
#include "Classes/basic/widget/ThingSlot.h"

class AwardRow {
public:
  AwardRow(BaseLayout& owner, const char* box, eng::Align align = eng::Align::Center)
      : m_box(owner, box), m_align(align) {}

  // The cells are named "cell_0" and so on.
  void show(const Things& things);
  eng::ui::Layout& operator*() const { return *m_box; }

private:
  Child<eng::ui::Layout> m_box;
  eng::Align m_align;
};

// Fills the slots from the first on, empties the others, and moves the filled ones together in
// that area of their parent: the frames of weapons are longer than the rest.
void showInSlots(std::span<ThingSlot> slots, const Things& things, const eng::Rect& area,
                 eng::Align align = eng::Align::Center);
