#pragma once
// Opens the packages of an endless run: a chest springs open and the awards light up one after the
// other. Then it leads on to the result.

#include "Classes/ProtoDescCpp/CSInfiniteMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/Thing.h"
#include "Classes/game/endless/view/HBox.h"
#include "engine/armature/Armature.h"

class CFightEndlessShowPanel : public BasePanel {
public:
  CFightEndlessShowPanel()
      : BasePanel("ui_v2/endless_show_panel_ui.ExportJson", {.clickOutToClose = false}) {}

  void showResult(const vmsg::CSInfiniteEndRsp& reply);

private:
  void initUI() override;
  void onOpen() override;
  void onClose() override;
  // Plays the movement and then its loop; the next award follows the first.
  eng::Ref<eng::Armature> lightUp(const char* figure, const std::string& movement);
  void showNextElmt();
  void goToResult();

  Child<eng::ui::Layout> m_chestPlace{*this, "chest_layout"};
  Child<eng::ui::Layout> m_awardsPlace{*this, "awards_layout"};
  Child<eng::ui::Button> m_sure{*this, "sure_btn"};
  eng::Ref<HBox> m_box;
  Things m_awards;
};
