/*
 * Holds the name field, the flip buttons and the hero track together. The children are looked up
 * by their layout paths, while the track and the particles are made in code, the first by initUI()
 * and the second by onOpen().
 */
#pragma once
// Makes a new role: the player picks a hero from the track and gives it a name.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/game/login/view/HeroTrack.h"

class CreateRolePanel : public BasePanel {
public:
  CreateRolePanel()
      : BasePanel("ui_v2/CreateRolePanelUI.ExportJson",
                  {.clickOutToClose = false, .backButton = true}) {}

  // The server has refused the name.
  void showTip();

private:
  void initUI() override;
  void onOpen() override;
  void onClose() override;

  void flip(bool forward);
  void swipe(eng::ui::Widget& area, eng::ui::TouchPhase phase);
  void showHero(uint32_t playerID);
  void showFlipButtons();
  void textFieldEventHandler(eng::ui::TextField& field, eng::ui::TextField::Event event);
  void rollName();
  void checkName();

  Child<eng::ui::ScrollView> m_area{*this, "roles_scroll"};
  Child<eng::ui::Label> m_heroName{*this, "role_intro_layout/role_name_txt"};
  Child<eng::ui::Label> m_heroIntro{*this, "role_intro_layout/role_intro_txt"};
  Child<eng::ui::TextField> m_name{*this, "role_name_input_txt"};
  Child<eng::ui::Label> m_tip{*this, "tip_txt"};
  Child<eng::ui::Button> m_left{*this, "left_flip_btn"};
  Child<eng::ui::Button> m_right{*this, "right_flip_btn"};
  // Null until initUI() has run; flip() and checkName() rely on it being there.
  eng::Ref<HeroTrack> m_track;
  // Set only between onOpen() and onClose(); onOpen() takes a set one as already added.
  eng::Ref<eng::Node> m_sparks;
};
