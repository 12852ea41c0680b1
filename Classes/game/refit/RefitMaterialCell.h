#pragma once
// A refit item in its frame. Its look tells whether it is missing, can be mounted or is mounted.

#include "engine/ui/Controls.h"

class RefitMaterialCell : public eng::ui::Widget {
public:
  enum class CellStat {
    EMPTY,
    MISSING,  // grey
    ADDABLE,  // grey, with a plus
    DONE,     // in a golden frame: mounted, or enough for a recipe
    SHOWN,
  };

  // A share of the usual size.
  explicit RefitMaterialCell(float scale = 1) : m_pictureScale(scale) {}
  bool init() override;

  void show(uint32_t item, CellStat stat = CellStat::SHOWN);
  uint32_t getItemID() const { return m_item; }
  CellStat getStat() const { return m_stat; }

private:
  eng::ui::Image* addPicture(const char* picture);

  const float m_pictureScale;
  uint32_t m_item = 0;
  CellStat m_stat = CellStat::EMPTY;
  eng::Ref<eng::ui::Image> m_icon, m_frame, m_plus;
};
