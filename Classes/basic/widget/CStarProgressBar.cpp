/*
 * Keeps a row of star sprites and swaps their frames between dark and lit. The sprites are rebuilt
 * only when the total changes. Both the gap and the size lead to onSizeChanged(), which works out
 * the gap from the width and places the stars.
 */
#include "Classes/basic/widget/CStarProgressBar.h"

#include "engine/base/Log.h"

using namespace eng;

namespace {

constexpr float kStarSize = 30;
constexpr char kDark[] = "share/little_star_dark.png";
constexpr char kLit[] = "share/little_star_light.png";

// Seven stars with a gap of 1 take 7 * 30 + 6 * 1 = 216.
Size sizeOf(size_t total, int gap) {
  const auto stars = static_cast<float>(total);
  return {stars * kStarSize + (stars - 1) * static_cast<float>(gap), kStarSize};
}

}  // namespace

CStarProgressBar::CStarProgressBar(unsigned total, int gap) : m_gap(gap) {
  // The sheet is added before setStarNum() makes sprites from its frames.
  frames().addSheet("ui_v2/share.plist");
  setStarNum(0, total);
}

void CStarProgressBar::fitInto(ui::Widget& place) {
  const Rect area = place.localRect();
  setAnchor({0.5f, 0.5f});
  setPosition(area.x + area.width / 2, area.y + area.height / 2);
  // Scales by the width alone; the height follows in proportion.
  setScale(area.width / size().width);
  place.add(this);
}

void CStarProgressBar::setStarNum(unsigned lit, unsigned total) {
  if (lit > total) return log("the number is over total stars");
  if (total != m_stars.size()) {
    removeAll();
    m_stars.clear();
    for (unsigned i = 0; i < total; ++i) add(m_stars.emplace_back(make<Sprite>(kDark)));
    // Follows the adding of the stars, because the change of size also places them.
    setSize(sizeOf(total, m_gap));
  }
  for (size_t i = 0; i < total; ++i) m_stars[i]->setFrame(i < lit ? kLit : kDark);
}

void CStarProgressBar::setStarMargin(int gap) {
  if (gap == m_gap) return;
  m_gap = gap;
  setSize(sizeOf(m_stars.size(), gap));
}

void CStarProgressBar::setSize(Size size) {
  Node::setSize(size);
  onSizeChanged();
}

void CStarProgressBar::onSizeChanged() {
  const auto total = static_cast<float>(m_stars.size());
  // Rounded toward zero: 7 stars in a width of 220 get (220 - 210) / 6, a gap of 1. A single star
  // keeps the old gap, as there is nothing to divide by.
  if (total > 1) m_gap = static_cast<int>((size().width - total * kStarSize) / (total - 1));
  float x = kStarSize / 2;
  for (const Ref<Sprite>& star : m_stars) {
    star->setPosition(x, kStarSize / 2);
    x += kStarSize + static_cast<float>(m_gap);
  }
}
