#pragma once
// The fight's medicine button, with the number of medicines in the bag. What a tap on
// "medical_btn" does is the scene's business.

#include "Classes/basic/panel/BaseLayout.h"

class CFightMedicalLayout : public BaseLayout {
public:
  CFightMedicalLayout() : BaseLayout("ui_v2/fight_medical_ui.ExportJson") {}

  eng::ui::Button& getButton() const { return m_button; }
  void updateUI();

private:
  void initUI() override { updateUI(); }

  Child<eng::ui::Button> m_button{*this, "medical_btn"};
  Child<eng::ui::Label> m_count{*this, "num_txt"};
};
