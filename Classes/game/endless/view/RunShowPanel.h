#pragma once
// The base of the panels that open the packages of a run: a chest springs open and the awards light
// up one after the other. Then it leads on to the result.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/widget/Thing.h"
#include "Classes/game/endless/view/HBox.h"
#include "engine/armature/Armature.h"

class RunShowPanel : public BasePanel {
public:
  RunShowPanel()
      : BasePanel("ui_v2/endless_show_panel_ui.ExportJson", {.clickOutToClose = false}) {}

  // The server's answer to the run's end.
  template <class EndRsp>
  void showResult(const EndRsp& reply) {
    if (isOpen()) showAwards(thingsOf(reply.awardlist()));
  }

private:
  virtual BasePanel& resultPanel() const = 0;
  void initUI() override;
  void onOpen() override;
  void onClose() override;
  void showAwards(Things awards);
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
