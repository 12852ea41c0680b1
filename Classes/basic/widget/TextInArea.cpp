/*
 * Fits a text into a label by trying smaller and smaller font sizes until its height is within the
 * area.
 */
#include "Classes/basic/widget/TextInArea.h"

using namespace eng;

void setTextInArea(ui::Label& label, const std::string& text, float usualSize) {
  constexpr float kSmallestSize = 12;
  const Size area = label.renderer().area();
  // Height 0 leaves the height open, so that the label's size tells what the text needs.
  label.setArea({area.width, 0});
  label.setText(text);
  for (float size = usualSize; size >= kSmallestSize; --size) {
    label.setFont({label.font().file, size});
    if (label.size().height <= area.height) break;
  }
  label.setArea(area);
}
