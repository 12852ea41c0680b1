/*
 * Fills in the figures that the result panels share, stands the player's hero in its place, and
 * returns to the city after closing.
 */
#include "Classes/game/endless/view/RunResultPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/role/CMainHero.h"

using namespace eng;

namespace {
constexpr Point kFeet{0, -100};
constexpr float kHeroScale = 2;
}  // namespace

void RunResultPanel::showRun(uint32_t coins, uint32_t maxScore, bool hasAwards) {
  m_noAwards->setVisible(!hasAwards);
  m_coins->setText(std::to_string(coins));
  m_maxScore->setText(std::to_string(maxScore));
  updateRole();
}

void RunResultPanel::updateRole() {
  // The hero of an earlier call goes first, or two would stand there. If none can be made, the
  // place stays empty.
  m_heroPlace->removeAll();
  const UserInfo& player = the<UserObj>().info;
  const Ref<CMainHero> hero = CMainHero::createForShow(player.showID, player.weaponCfgID);
  if (!hero) return;
  hero->setPosition(kFeet);
  hero->setScale(kHeroScale);
  m_heroPlace->add(hero);
}

void RunResultPanel::leave() {
  close();
  the<CityControl>().returnToCity();
}
