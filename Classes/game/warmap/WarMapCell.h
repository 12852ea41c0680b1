#pragma once
// A stage on a page of the war map. Its picture tells whether it is locked, the next to be fought,
// or won; its stars hang below.

#include <array>

#include "engine/ui/Controls.h"

enum class WarStat { LOCKED, OPENED, PASSED };

class WarMapCell : public eng::ui::Widget {
public:
  bool init() override;

  void setStage(uint32_t stage, WarStat stat);
  uint32_t getStageID() const { return m_stage; }
  void setStarNum(uint32_t stars);

protected:
  virtual std::string pictureOf(WarStat stat) const;
  virtual std::string starKind() const { return "war_map/little_star"; }
  // What the kind of cell does beyond showing its picture.
  virtual void showStat(WarStat stat);

private:
  uint32_t m_stage = 0;
  eng::Ref<eng::ui::Image> m_picture;
  std::array<eng::Ref<eng::ui::Image>, 3> m_stars;
  eng::Ref<eng::ui::Label> m_number;
};

// Every third stage of a chapter has a picture of its own, and large stars.
class StageWarMapCell : public WarMapCell {
protected:
  std::string pictureOf(WarStat stat) const override;
  std::string starKind() const override { return "war_map/star"; }
};

// An elite stage is stamped when it is won, and cannot be fought again before a reset.
class EliteWarMapCell : public WarMapCell {
public:
  bool init() override;

protected:
  std::string pictureOf(WarStat stat) const override;
  void showStat(WarStat stat) override;

private:
  eng::Ref<eng::ui::Image> m_stamp;
};
