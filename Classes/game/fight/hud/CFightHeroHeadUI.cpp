#include "Classes/game/fight/hud/CFightHeroHeadUI.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/BarPercent.h"
#include "Classes/basic/widget/HeroHead.h"
#include "Classes/game/login/UserObj.h"

using namespace eng;

namespace {

void show(ui::LoadingBar& bar, ui::Label& text, uint64_t value, uint64_t max) {
  bar.setPercent(barPercent(value, max));
  text.setText(std::to_string(value) + "/" + std::to_string(max));
}

}  // namespace

void CFightHeroHeadUI::initUI() {
  setTouchEnabled(false);
  updateUI();
}

void CFightHeroHeadUI::updateUI() {
  const UserInfo& user = the<UserObj>().info;
  m_level->setText(std::to_string(user.level));
  showHeroHead(m_head, user.showID);
}

void CFightHeroHeadUI::setHPPercent(uint64_t hp, uint64_t max) { show(m_hpBar, m_hpText, hp, max); }
void CFightHeroHeadUI::setEPPercent(uint64_t ep, uint64_t max) { show(m_epBar, m_epText, ep, max); }
