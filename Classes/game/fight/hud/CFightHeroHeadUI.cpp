/*
 * Fills the hero's corner of the screen from two sources: portrait and level are read from
 * UserObj, hit points and energy are handed in by the caller. Neither is watched, so a change
 * shows only after the next call.
 */
#include "Classes/game/fight/hud/CFightHeroHeadUI.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/BarPercent.h"
#include "Classes/basic/widget/HeroHead.h"
#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/game/login/UserObj.h"

using namespace eng;

namespace {

constexpr unsigned kDigits = 10;
constexpr float kNumberAfterPicture = 80;

void show(ui::LoadingBar& bar, ui::Label& text, uint64_t value, uint64_t max) {
  bar.setPercent(barPercent(value, max));
  // The text takes both values as they come, as in "750/1000".
  text.setText(std::to_string(value) + "/" + std::to_string(max));
}

}  // namespace

void CFightHeroHeadUI::initUI() {
  setTouchEnabled(false);
  const Node& picture = widget<ui::Image>("num_layout/num_img");
  const Ref<ImageNumber> number = make<ImageNumber>(kDigits);
  number->setNum("40");
  number->setAnchor({0, 0});
  // Measured from the picture, so it must be added to the same layout.
  number->setPosition(picture.position() + Point{kNumberAfterPicture, 0});
  widget<ui::Layout>("num_layout").add(number);
  // Portrait and level are right from the start; the bars wait for their first values.
  updateUI();
}

void CFightHeroHeadUI::updateUI() {
  const UserInfo& user = the<UserObj>().info;
  m_level->setText(std::to_string(user.level));
  showHeroHead(m_head, user.showID);
}

void CFightHeroHeadUI::setHPPercent(uint64_t hp, uint64_t max) { show(m_hpBar, m_hpText, hp, max); }
void CFightHeroHeadUI::setEPPercent(uint64_t ep, uint64_t max) { show(m_epBar, m_epText, ep, max); }
