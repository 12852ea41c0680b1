/*
 * Pairs an item's cell with the name of a stage, and remembers that stage's type and ID for
 * whoever handles the entry.
 */
#pragma once
// A stage that drops a refit item.

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/game/refit/RefitMaterialCell.h"

class DropItem : public BaseLayout {
public:
  DropItem() : BaseLayout("ui_v2/DropItemUI.ExportJson") {}

  void setInfo(uint32_t item, uint32_t warType, uint32_t warID);
  uint32_t getWarType() const { return m_warType; }
  uint32_t getWarID() const { return m_warID; }

private:
  // The cell is made with the object, so it already exists when the layout is ready to take it.
  void initUI() override { widget<eng::ui::Image>("item_img").add(m_item); }

  uint32_t m_warType = 0;
  uint32_t m_warID = 0;
  const eng::Ref<RefitMaterialCell> m_item = eng::make<RefitMaterialCell>(0.6f);
  Child<eng::ui::Label> m_stage{*this, "desc_txt"};
};
