/*
 * Turns the shared scene's news into deeds of the other players' heroes, and passes those that
 * name a monster on to GuardMonsters. Players and monsters share one range of ids, so removal and
 * movement look for a monster first and for a hero after that. Both searches give null once the
 * fight is over, which stops late news from moving anybody. The roster takes the heroes, and the
 * map here watches them.
 */
#include "Classes/game/guardact/GuardPlayers.h"

#include "Classes/game/fight/CBaseFightScene.h"
#include "Classes/game/fight/rules/Footing.h"
#include "Classes/game/fight/scene/EventValue.h"
#include "Classes/game/fight/scene/Roster.h"
#include "Classes/game/guardact/DummyEnemy.h"
#include "Classes/game/guardact/GuardHeroControl.h"
#include "Classes/game/guardact/GuardMonsters.h"
#include "Classes/game/role/DummyHero.h"
#include "Classes/rules/Defence.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

// At once, for nobody tells how he got there, and what he does counts from here.
void putInPlace(DummyHero& hero, const auto& deed) {
  hero.SetEnityPosition(pointOf(deed.scenepoint()));
}

}  // namespace

DummyHero* GuardPlayers::find(uint32_t uin) const {
  const auto found = m_heroes.find(uin);
  return found == m_heroes.end() || m_scene.isFightOver() ? nullptr : found->second.get();
}

DummyEnemy* GuardPlayers::findMonster(uint32_t id) const {
  return m_scene.isFightOver() ? nullptr : m_monsters.find(id);
}

// --- Coming and going

void GuardPlayers::addRoleQueue(const vmsg::CSPlayerPosInScene& player) {
  addRole(player.comm(), pointOf(player.scenepoint()), pointOf(player.direct()));
  // The newcomer's game knows nothing of the own hero yet. The cast is unchecked, so the scene's
  // control must be a GuardHeroControl.
  static_cast<GuardHeroControl&>(m_scene.control()).tellAgain();
}

void GuardPlayers::addRole(const vmsg::CSPlayerCommInScene& player, Point position,
                           Point direction) {
  const auto uin = static_cast<uint32_t>(player.uin());
  // Ids up to this one belong to monsters. A hero with such an id would be mistaken for a monster
  // when he walks or leaves.
  if (uin <= rules::kLastDefenceMonster)
    return log("[warn]GuardActScene::addRole, can not add enemy!");
  // Somebody already shown is not made twice. The end of the fight is asked separately, since find
  // gives null then as well, which would look like a new player.
  if (find(uin) || m_scene.isFightOver()) return;

  // His pictures have to be loaded before the figure is made from them; those of his skill follow,
  // as the figure names it.
  m_scene.loader().loadHeroResByShowID(player.showid(), player.weaponcfgid());
  const Ref<DummyHero> hero = DummyHero::create(player.showid(), player.weaponcfgid());
  if (!hero) {
    log("[error]GuardActScene::initOneFriend, get hero res name fail! invalid show id %u",
        player.showid());
    return log("[warn]GuardActScene::addRole,role is null, uin %u", uin);
  }
  m_scene.loader().loadSkillRes(hero->getObj().EvolutionSkillID);
  hero->SetEnityPosition(position);
  if (!m_scene.roster().addFighter(*hero, false)) return;
  // No direction, that is 0, turns him to the right.
  hero->face(direction.x < 0 ? -1 : 1);
  hero->showNameOverBar(player.nick());
  hero->AddEventListener(CMainHero::HERO_LOSE_VALUE_EVENT,
                         {this, &GuardPlayers::handleFriendHurtValueEvent});
  m_heroes[uin] = hero.get();
}

void GuardPlayers::removeRole(uint32_t uin) {
  // A monster's departure comes by the same news, with its id in place of the player's.
  if (findMonster(uin)) return m_monsters.remove(uin);
  if (DummyHero* const hero = find(uin)) m_scene.roster().remove(*hero);
  // Happens even if find gave null, so an entry whose figure has gone does not stay behind.
  m_heroes.erase(uin);
}

void GuardPlayers::addMonster(const vmsg::CSOSDMonstersInfo& monster) {
  if (!m_scene.isFightOver()) m_monsters.addMonster(monster);
}

// --- Walking

void GuardPlayers::setRolePos(uint32_t uin, Point position, Point direction) {
  // The direction is set before the walk begins. It concerns heroes alone; a monster gets just the
  // position.
  if (DummyHero* const hero = find(uin)) hero->setDstDirection(direction);
  moveRoleToDestination(uin, position);
}

void GuardPlayers::moveRoleToDestination(uint32_t uin, Point position) {
  if (DummyEnemy* const monster = findMonster(uin)) return monster->SyncPos(position);
  if (DummyHero* const hero = find(uin)) hero->SyncPos(position);
}

void GuardPlayers::moveRoleByDirection(uint32_t uin, Point position, Point direction) {
  if (DummyEnemy* const monster = findMonster(uin)) {
    monster->setFollowDstPos(position);
    return monster->WalkWithDirection(direction);
  }
  DummyHero* const hero = find(uin);
  if (!hero) return;
  // A point of (0, 0) means that no position was told; he then goes on from where he is and not
  // towards the corner.
  hero->setFollowDstPos(position == Point{} ? hero->position() : position);
  hero->stateChangeByMove(direction);
}

void GuardPlayers::keepOnTheGround() {
  // Goes through the map itself and not through find, so the copies are kept inside even after the
  // fight has ended.
  for (const auto& [uin, watched] : m_heroes) {
    if (DummyHero* const hero = watched.get())
      hero->SetEnityPosition(
          keptInside(m_scene.getViewBounds(), hero->position(), hero->getCenterToSides()));
  }
}

// --- Fighting

void GuardPlayers::setPlayerStartAtkStat(uint32_t uin, const vmsg::CSPlayerStartAtk& news) {
  DummyHero* const hero = find(uin);
  if (!hero) return;
  log("[trace]GuardActScene::setPlayerStartAtkStat,uin %u,start atk", uin);
  putInPlace(*hero, news);
  // Only x tells the side, just as GuardHeroControl sends it with a y of 0. He is put in place
  // first, so that the shots start from the right spot.
  hero->startShooting(pointOf(news.direct()).x);
}

void GuardPlayers::setPlayerStopAtkStat(uint32_t uin, const vmsg::CSPlayerStopAtk& news) {
  DummyHero* const hero = find(uin);
  if (!hero) return;
  log("[trace]GuardActScene::setPlayerStopAtkStat,uin %u,stop atk", uin);
  putInPlace(*hero, news);
  hero->stopShooting(pointOf(news.direct()).x);
}

void GuardPlayers::setPlayerSkillInScene(uint32_t uin, const vmsg::CSPlayerSkillInScene& news) {
  DummyHero* const hero = find(uin);
  if (!hero) return;
  log("[trace]GuardActScene::setPlayerSkillInScene,uin %u,skillID=%u", uin, news.skillid());
  putInPlace(*hero, news);
  hero->cast(news.skillid(), pointOf(news.direct()).x);
}

// The loss is only logged; his hit points follow the server's number in syncHP.
void GuardPlayers::handleFriendHurtValueEvent(const std::string&, Object* loss) {
  log("hurt val, %d", static_cast<int>(eventValue(loss)));
}

void GuardPlayers::syncHP(uint32_t uin, uint64_t hp) {
  if (DummyHero* const hero = find(uin)) hero->SyncHP(hp);
}
