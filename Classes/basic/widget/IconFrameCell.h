#pragma once
// The icon of a thing in the frame of its quality, with a mark for fragments and its count. The
// frame's size is the cell's.

#include "engine/ui/Controls.h"

class IconFrameCell : public eng::ui::Widget {
public:
  bool init() override;

  void setInfo(unsigned thingType, unsigned cfgID, unsigned count);
  void clear();

  unsigned getType() const { return m_type; }
  unsigned getCfgID() const { return m_cfgID; }
  unsigned getCnt() const { return m_count; }
  eng::ui::Image& getIconImg() const { return *m_icon; }
  eng::ui::Image& getFrameImg() const { return *m_frame; }

private:
  void setFrame(const std::string& picture);
  void showFragmentMark(bool show);
  void showCount(bool isWeapon);

  eng::Ref<eng::ui::Image> m_icon;  // the empty cell's background while there is no thing
  eng::Ref<eng::ui::Image> m_frame;
  eng::Ref<eng::ui::Image> m_fragmentMark;
  eng::Ref<eng::ui::Label> m_number;
  unsigned m_type = 0;
  unsigned m_cfgID = 0;
  unsigned m_count = 0;
};
