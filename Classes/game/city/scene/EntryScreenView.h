#pragma once
// All that EntryScene shows. The picture fills the screen and scrolls sideways with its doors.

#include "Classes/basic/panel/BaseLayout.h"

class EntryScreenView : public BaseLayout {
public:
  static constexpr char kPicture[] = "ui_bg/bg_entry_scene.jpg";

  EntryScreenView() : BaseLayout("ui_v2/EntryScreenViewUI.ExportJson") {}

private:
  void initUI() override;
  void fillScreen();

  Child<eng::ui::ScrollView> m_scroll{*this, "screen_scroll"};
  Child<eng::ui::Image> m_picture{*this, "bg_img"};
  Child<eng::ui::Layout> m_doors{*this, "entry_layout"};
  Child<eng::ui::Button> m_back{*this, "back_btn"};
};
