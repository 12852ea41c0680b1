#pragma once
// A picture that runs up and down beside a list and shows how far that is scrolled. The layout puts
// it where it stands when the list is at its top.
//
//   ScrollMark m_mark{*this, "item_list", "slider_img"};
//   m_mark.reset();  // after the list is filled

#include <optional>

#include "Classes/basic/panel/BaseLayout.h"

class ScrollMark {
public:
  ScrollMark(BaseLayout& owner, const char* list, const char* picture)
      : m_owner(owner), m_list(owner, list), m_picture(owner, picture) {}

  // Brings both to the top. The mark is hidden while there is nothing to scroll.
  void reset();

private:
  void listScrollEvent();
  float hiddenHeight() const;

  BaseLayout& m_owner;
  Child<eng::ui::ScrollView> m_list;
  Child<eng::ui::Image> m_picture;
  std::optional<float> m_top;
};
