#pragma once
// One cell of the bag's grid: a stack of items, or a piece of equipment with a mark when it is
// worth wearing.

#include "Classes/ProtoDescCpp/CSBagMsg.pb.h"
#include "Classes/basic/panel/BaseLayout.h"

class BagCell : public BaseLayout {
public:
  explicit BagCell(const eng::ui::Layout& pattern);

  void setInfo(const vmsg::CSBagCellInfo& cell);
  const vmsg::CSBagCellInfo& getInfo() const { return m_cell; }

private:
  vmsg::CSBagCellInfo m_cell;
  Child<eng::ui::Image> m_icon{*this, "item_img"};
  Child<eng::ui::Image> m_frame{*this, "item_frame_img"};
  Child<eng::ui::Label> m_count{*this, "num_txt"};
};
