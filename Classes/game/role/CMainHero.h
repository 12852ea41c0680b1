#pragma once
// A player's hero: a fighter with a gun, whose stance follows the weapon in his hand. The pad and
// the fire button, or the AI in their place, tell him what to do, and he turns that into walking,
// and shooting on the spot or on the move. Companions, opponents and the heroes in the city and on
// screens are of this class, too.
//
//   const Ref<CMainHero> hero = CMainHero::create(record);
//   if (!hero || !hero->LoadActionRes(true)) return;
//   hero->stateChangeByAttack(true);  // FIRE_EVENT from now on, at the weapon's pace

#include <cstdint>
#include <string>

#include "Classes/game/role/CQStageEntity.h"
#include "Classes/game/role/parts/GunFire.h"

class CMainHero : public CQStageEntity {
public:
  // What every hero begins with.
  static constexpr uint32_t kFirstWeapon = 58;

  // The name of the hero's armature with that weapon. 0, or -1 when a table lacks one of them.
  static int GetResourceNames(uint32_t weaponCfgID, uint32_t showID, std::string& name);
  // Loads that armature and answers its name; empty, with a line in the log, when there is none.
  static std::string loadBody(uint32_t showID, uint32_t weaponCfgID);

  // For fights; LoadActionRes comes next. Null when the tables lack his look or his weapon.
  static eng::Ref<CMainHero> create(const CQStageEntityObj& record);
  // These load what they need and stand ready; null when there is no figure. The first walks, the
  // second is for screens that present a hero and has no shadow.
  static eng::Ref<CMainHero> createForCity(uint32_t showID, uint32_t weaponCfgID);
  static eng::Ref<CMainHero> createForShow(uint32_t showID, uint32_t weaponCfgID);
  CMainHero(const CQStageEntityObj& record, std::string resPath);

  uint32_t getShowID() const { return getObj().ShowID; }
  uint32_t getWeaponCfgID() const { return getObj().WeaponCfgID; }

  // --- The pad and the fire button
  void stateChangeByMove(eng::Point direction);
  void stateChangeByReleaseHud();
  void stateChangeByAttack(bool isHeld);
  // When the enemy is behind him these replace stateChangeByMove() and stateChangeByAttack(true).
  void turnBackShooting(eng::Point direction);
  void turnBackShooting();
  // Of a pad with keys: 1 to 4 let him dash up, down, left and right, 5 jump. No pad has them yet.
  void stateChangeByKeyTouch(int key);
  // His velocity when the pad was last let go.
  eng::Point getDstDirection() const { return m_dstDirection; }
  // What the server says of that. He turns that way where his walk ends: he may have run on, and
  // come back.
  void setDstDirection(eng::Point direction);

  // --- Shooting
  bool isShooting() const override;
  bool IsShootable() const;
  // Seconds since the fire button went down or up.
  double getFireStateChgTime() const { return clock() - m_fireChangedAt; }
  // The area in front of him in which an enemy counts as aimed at.
  float getBulletDamageRangeHight() const { return 50; }
  float getBulletDamageRangeWidth() const;
  // Takes the body for that weapon, which must be loaded. Given the player who holds it, he also
  // takes that one's values, and the weapon's skill. 0, or -1 when nothing has changed.
  int SwitchWeapon(uint32_t weaponCfgID, const UserInfo* player = nullptr);

  // --- Skills, paid with energy
  void CastSkill(size_t index);
  void CastSkillWithSkillID(uint32_t skillID);
  // The second of his clock in which it can be cast again.
  uint32_t GetSkillNextActSec(size_t index) const;

  // What flew to him (a FallingItem) is his now.
  void pickupItem(const eng::Node& item);

  // --- Looks
  void winAct(bool loop);
  void showName(const std::string& name, bool highlight);
  // The title above the name; level 0 has none.
  void setVIPLv(uint32_t level);

  void setIsControlledByAI(bool isControlled) override;
  void update(float seconds) override;
  void pause() override;
  void onLeave() override;

protected:
  void LoadOtherRes() override { ReloadWeaponRes(); }
  void playStand() override { FirstRand(); }
  float runAnimationSpeed() const override;
  void RandStand() override;
  void HandleMovementEvent(const std::string& movement) override;
  void EmergeComplete() override { raise(HERO_EMERGE_COMPLETE_EVENT); }
  void WalkToDstDoneCallback() override;
  void ShowHurt(uint64_t loss) override;
  void HPChange() override;
  void HandleEntityDeath() override { raise(HERO_KILLED_EVENT); }

private:
  enum class FireState { NONE, STANDING, ADVANCING, RETREATING, WALKING };

  FireState fireState() const;
  bool playsFiring() const;
  bool castsOrDodges() const;
  bool isLoaded() const;
  void holdFire(bool isHeld);
  void openFire();
  void ceaseFire();
  void CheckShooting();
  void ChangeWeapon(const UserInfo& player);
  void ReloadWeaponRes();
  void FirstRand();
  std::string randomPose(const std::string& kind) const;

  bool m_isFireHeld = false;
  bool m_isBeamOn = false;
  double m_fireChangedAt = 0;
  std::optional<double> m_lastShot;
  bool m_kickedLast = false;  // and has not shot since
  eng::Point m_dstDirection;
  float m_facingAtGoal = 0;  // 0 leaves him as he comes
  GunFire m_gunFire;
  eng::Ref<eng::Node> m_name;
  eng::Ref<eng::Node> m_title;
};
