/*
 * Keeps the heroes of a shared map in step with the server's news. A player first lies in
 * m_waiting, where news of his place and walk go on changing his entry; the frame update takes out
 * one entry at a time and turns it into a hero in m_roles, walking already if he was. setRolePos
 * and moveRoleByDirection look into both maps, so a caller need not know whether the player is in
 * yet. The own hero is told by the uin that init stores, so init must run before heroes are
 * created.
 */
#include "Classes/basic/map/BaseOSDScene.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/game/fight/rules/Footing.h"
#include "Classes/game/fight/rules/HitGeometry.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/role/CMainHero.h"
#include "engine/app/Notifications.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

constexpr uint32_t kPlainWeapon = 1;  // for whoever has none that can be shown
constexpr float kSecondsBetweenArrivals = 1;
const std::string kOwnRing = "ut00091";

// Empty when the tables have no such hero with such a weapon.
std::string bodyFile(uint32_t showID, uint32_t weaponID) {
  // CMainHero::GetResourceNames takes the weapon first and the hero second, the other way round
  // than here, and answers 0 on success.
  std::string name;
  if (weaponID == 0 || CMainHero::GetResourceNames(weaponID, showID, name) != 0) return "";
  return CToolUtils::figureFile("hero", name);
}

uint32_t shownWeapon(uint32_t showID, uint32_t weaponID) {
  // The fallback is not checked itself: for a hero that the tables lack it still gives 1, so
  // callers look at the body file again.
  return bodyFile(showID, weaponID).empty() ? kPlainWeapon : weaponID;
}

}  // namespace

BaseOSDScene::BaseOSDScene() = default;
BaseOSDScene::~BaseOSDScene() = default;

bool BaseOSDScene::init() {
  if (!CBaseMapScene::init()) return false;
  for (const ELayerID id :
       {LAYER_ID_GAME, LAYER_ID_SCENE_UI, LAYER_ID_HUD, LAYER_ID_POP, LAYER_ID_UI, LAYER_ID_TOP})
    addLayer(id);
  m_ownUin = the<UserObj>().info.uin;
  notifications().observe("hero_weapon_change_event",
                          {this, &BaseOSDScene::handleHeroWeaponChange});
  return true;
}

void BaseOSDScene::loadHeroRes() {
  const UserInfo& user = the<UserObj>().info;
  const std::string body = bodyFile(user.showID, shownWeapon(user.showID, user.weaponCfgID));
  if (body.empty()) return log("no resource name is found for hero %u", user.showID);
  listResource(body);
  listResource(CToolUtils::effectFile(kOwnRing));
}

// --- Who is here

CMainHero* BaseOSDScene::getRole(uint32_t uin) const {
  const auto role = m_roles.find(uin);
  return role == m_roles.end() ? nullptr : role->second.get();
}

CMainHero* BaseOSDScene::getOwnRole() const { return getRole(m_ownUin); }

void BaseOSDScene::addRoleQueue(const vmsg::CSPlayerPosInScene& player) {
  // emplace leaves an existing entry alone, so a second arrival of someone who waits changes
  // nothing; later news reach him through changeWaiting.
  m_waiting.emplace(static_cast<uint32_t>(player.comm().uin()),
                    Newcomer{.look = player.comm(),
                             .place = pointOf(player.scenepoint()),
                             .side = pointOf(player.direct()).x});
}

void BaseOSDScene::updateRoleToScene(float seconds) {
  // Those who wait are moved first, so whoever is let in on this frame appears where he has got to
  // by now.
  letWaitingWalkOn(seconds);
  // With frames of 0.25 seconds the count reaches 1 after four of them and the fifth lets someone
  // in; from then on it is every fourth. The count starts again even when nobody waits.
  if (m_sinceArrival >= kSecondsBetweenArrivals) {
    m_sinceArrival = 0;
    addRoleToSceneInter();
  }
  m_sinceArrival += seconds;
  for (const auto& [uin, role] : m_roles) role->checkWalk();
}

// Out of fights everybody is as fast as the own hero.
void BaseOSDScene::letWaitingWalkOn(float seconds) {
  const CMainHero* const hero = getOwnRole();
  // Until the own hero is in there is no speed to go by, and those who wait stay where they are.
  if (!hero) return;
  const float length = static_cast<float>(hero->stats().walkSpeed) * seconds;
  // At a walkSpeed of 200 and a frame of 0.05 seconds the length is 10, so a way of {0, -3} lowers
  // the place by 10: only the way's direction counts, not its size.
  for (auto& [uin, newcomer] : m_waiting) newcomer.place += newcomer.way.unit() * length;
}

void BaseOSDScene::addRoleToSceneInter() {
  if (m_waiting.empty()) return;
  // The entry leaves the map before the hero is made but lives on until the method ends, so
  // moveRoleByDirection below finds only the hero. The map is ordered by uin, so the smallest
  // waiting uin goes first.
  const auto next = m_waiting.extract(m_waiting.begin());
  const Newcomer& newcomer = next.mapped();
  addRole(newcomer.look, newcomer.place, {newcomer.side, 0});
  if (newcomer.way != Point{}) moveRoleByDirection(next.key(), newcomer.place, newcomer.way);
}

void BaseOSDScene::changeWaiting(uint32_t uin, Point position, Point direction, Point way) {
  const auto waiting = m_waiting.find(uin);
  if (waiting == m_waiting.end()) return;
  Newcomer& newcomer = waiting->second;
  newcomer.place = position;
  // A way straight up or down has no side: {0, 1} leaves the old one, {-1, 0} makes it -1.
  if (direction.x != 0) newcomer.side = direction.x;
  newcomer.way = way;
}

void BaseOSDScene::addRole(const vmsg::CSPlayerCommInScene& player, Point position,
                           Point direction) {
  const auto uin = static_cast<uint32_t>(player.uin());
  // A second hero would take the first one's place in m_roles and leave him standing in the
  // foreground, out of removeRole's reach.
  if (getRole(uin)) return;
  const Ref<CMainHero> role = createRole(player);
  if (!role) return;
  m_roles[uin] = role;
  role->setWalkableRect(getViewBounds());
  // Exactly {0, 0} counts as no place and becomes {300, 100}. The hero has to exist by now, since
  // onGround keeps his own width inside the bounds.
  const Point place = onGround(*role, position == Point{} ? kBirthPoint : position);
  getSceneForeground()->add(role, CInstanceUtils::GetZOrderByType(Z_FIGURES, place.y));
  role->SetEnityPosition(place);
  role->face(direction.x < 0 ? -1 : 1);
}

Ref<CMainHero> BaseOSDScene::createRole(const vmsg::CSPlayerCommInScene& player) {
  const uint32_t weapon = shownWeapon(player.showid(), player.weaponcfgid());
  const std::string body = bodyFile(player.showid(), weapon);
  if (body.empty()) {
    log("[error]BaseOSDScene::createRole,no resource name is found for hero %u", player.showid());
    return nullptr;
  }
  // loadHeroRes lists only the own hero's figure, so the others' files are added here, ahead of
  // the hero that needs them.
  addResToList(body);
  const Ref<CMainHero> role = CMainHero::createForCity(player.showid(), weapon);
  if (!role) return nullptr;

  const bool isOwn = static_cast<uint32_t>(player.uin()) == m_ownUin;
  role->showName(player.nick(), isOwn);
  role->setVIPLv(player.viplvl());
  if (!isOwn) return role;
  role->keepInFront();
  playForever(*role, kOwnRing, {}, -1);
  return role;
}

void BaseOSDScene::removeRole(uint32_t uin) {
  // Whoever leaves before his turn must not be let in later, so the waiting entry goes too.
  m_waiting.erase(uin);
  if (const auto role = m_roles.extract(uin)) role.mapped()->removeFromParent();
}

void BaseOSDScene::removeOtherRoles() {
  m_waiting.clear();
  // The loop runs over a copy, because removeRole takes entries out of m_roles and would
  // invalidate the iterator in use.
  for (const auto& [uin, role] : std::map(m_roles)) {
    if (uin != m_ownUin) removeRole(uin);
  }
}

void BaseOSDScene::handleHeroWeaponChange() {
  CMainHero* const hero = getOwnRole();
  if (!hero) return;
  const uint32_t weapon = the<UserObj>().info.weaponCfgID;
  // The weapon is not passed through shownWeapon here: without a figure for it the hero keeps what
  // he holds, and does not change to the plain weapon.
  const std::string body = bodyFile(hero->getShowID(), weapon);
  if (body.empty()) return log("no resource name is found for weapon %u", weapon);
  addResToList(body);
  hero->SwitchWeapon(weapon);
}

// --- Where they go

Point BaseOSDScene::onGround(const CMainHero& role, Point point) const {
  return keptInside(getViewBounds(), point, role.getCenterToSides());
}

void BaseOSDScene::setRolePos(uint32_t uin, Point position, Point direction) {
  // The way is empty, so someone who waits stops at the new place, while a hero who is in walks
  // there.
  changeWaiting(uin, position, direction, {});
  if (CMainHero* const role = getRole(uin)) role->setDstDirection(direction);
  moveRoleToDestination(uin, position);
}

void BaseOSDScene::moveRoleByDirection(uint32_t uin, Point position, Point direction) {
  changeWaiting(uin, position, direction, direction);
  CMainHero* const role = getRole(uin);
  if (!role) return;
  role->setFollowDstPos(onGround(*role, position));
  role->stateChangeByMove(direction);
}

void BaseOSDScene::moveRoleToDestination(uint32_t uin, Point position) {
  // Reaches only heroes who are in. A waiting entry stays as it is, which is why setRolePos
  // changes that first.
  if (CMainHero* const role = getRole(uin)) role->WalkTo(onGround(*role, position));
}
