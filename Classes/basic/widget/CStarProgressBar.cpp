#include "Classes/basic/widget/CStarProgressBar.h"

#include "engine/base/Log.h"

using namespace eng;

namespace {

constexpr float kStarSize = 30;
constexpr char kDark[] = "share/little_star_dark.png";
constexpr char kLit[] = "share/little_star_light.png";

}  // namespace

CStarProgressBar::CStarProgressBar(unsigned total, float gap) {
  frames().addSheet("ui_v2/share.plist");
  float x = 0;
  for (unsigned i = 0; i < total; ++i, x += kStarSize + gap) {
    const Ref<Sprite> star = make<Sprite>(kDark);
    star->setPosition(x + kStarSize / 2, kStarSize / 2);
    add(star);
    m_stars.push_back(star);
  }
  setSize({x - gap, kStarSize});
}

void CStarProgressBar::fitInto(ui::Widget& place) {
  const Rect area = place.localRect();
  setAnchor({0.5f, 0.5f});
  setPosition(area.x + area.width / 2, area.y + area.height / 2);
  setScale(area.width / size().width);
  place.add(this);
}

void CStarProgressBar::setStarNum(unsigned lit) {
  if (lit > m_stars.size()) return log("the number is over total stars");
  for (size_t i = 0; i < m_stars.size(); ++i) m_stars[i]->setFrame(i < lit ? kLit : kDark);
}
