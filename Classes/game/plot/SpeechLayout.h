#pragma once
// Somebody speaks: the dimmed screen, his head in a lower corner, and beside it a plate with his
// name and his words. The base of the stories and of the first lesson's talks.

#include "Classes/basic/panel/BaseLayout.h"

class SpeechLayout : public BaseLayout {
protected:
  using BaseLayout::BaseLayout;
  void initUI() override;

  void showPlayer();
  // The head is a picture of "bighead/", or empty.
  void showPerson(const std::string& name, const std::string& head);
  void putHead(bool isRight);
  static void setX(eng::Node& node, float x) { node.setPosition(x, node.position().y); }

  Child<eng::ui::Image> m_plate{*this, "bg_words_img"};
  Child<eng::ui::Image> m_head{*this, "role_head_img"};
  Child<eng::ui::Label> m_name{*this, "role_name_txt"};
  Child<eng::ui::Label> m_words{*this, "words_txt"};

private:
  Child<eng::ui::Image> m_namePlate{*this, "name_bg"};
  float m_nameX = 0;  // where the layout places it, beside a head on the left
};
