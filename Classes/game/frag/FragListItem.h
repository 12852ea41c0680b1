#pragma once
// A row of the fragment list: two long cells for weapons, or four square ones for equipment. Each
// shows what its fragment becomes, in grey while the player holds none of it.

#include <vector>

#include "Classes/basic/panel/BaseLayout.h"

class FragListItem : public BaseLayout {
public:
  struct Info {
    std::vector<uint32_t> fragments;
    size_t cellsOfRow;
    bool isFirstMissing;  // it is marked as the beginning of what the player lacks
  };

  FragListItem() : BaseLayout("ui_v2/frag_weapon_list_item.ExportJson") {}

  // The handler gets the fragment that is tapped.
  void setInfo(const Info& info, const eng::Handler<uint32_t>& onChoose);

private:
  void showFragment(eng::ui::Image& cell, uint32_t fragment);
};
