#pragma once
// The base of every fighter. It keeps the rules of what may follow what (walking, shooting,
// casting, being hurt, dying) and leaves the rest to its parts: figure, way, skills, gun and buffs.
// It moves itself every frame, knows nothing of the scene, and tells what happens to it by
// FighterEvents. Its position is between its feet. The node's scale is its BaseScale; where it
// looks is facing().
//
//   const Ref<CEnemy> monster = CEnemy::create(row, placement);
//   monster->AddEventListener(CEnemy::DIE_COMPLETE_EVENT, {this, &Stage::monsterGone});
//   monster->SetEnityPosition(place);
//   monster->LoadActionRes(true);
//   foreground.add(monster);

#include <string>
#include <vector>

#include "Classes/event/CQEventDispatcher.h"
#include "Classes/game/fight/rules/CHurtDamageObj.h"
#include "Classes/game/role/ActionState.h"
#include "Classes/game/role/CQStageEntityObj.h"
#include "Classes/game/role/FighterEvents.h"
#include "Classes/game/role/parts/FighterBuffs.h"
#include "Classes/game/role/parts/FighterFigure.h"
#include "Classes/game/role/parts/FighterGun.h"
#include "Classes/game/role/parts/FighterSigns.h"
#include "Classes/game/role/parts/FighterSkills.h"
#include "Classes/game/role/parts/FighterWay.h"

// What the AI keeps of a fighter that it steers.
struct FighterMind {
  uint32_t AIType = 1;  // a monster's row of AIParamCfg; AI_AUTO_HERO or AI_PROTECTOR for a hero
  float PatrolArea = 0;
  bool IsNeedPath = true;  // goes round what blocks the way
  float FAiTime = 0;       // seconds since its last thought
};

class CQStageEntity : public eng::Node, public CQEventDispatcher, public FighterEvents {
public:
  // Builds the figure, and lets it come on stage or just stand there. False when the figure is not
  // loaded: such a fighter is of no use.
  bool LoadActionRes(bool emerge);

  // --- Who it is
  const CQStageEntityObj& getObj() const { return m_obj; }
  // Other values from now on. Hit points, energy, buffs and skills stay.
  void setObj(const CQStageEntityObj& record);
  uint32_t getRoleParty() const { return m_obj.RoleParty; }
  uint32_t getRoleType() const { return m_obj.RoleType; }
  int getLevel() const { return static_cast<int>(m_obj.Level); }
  // The neutral have no enemies.
  bool IsEnimy(uint32_t party) const {
    return party != getRoleParty() && getRoleParty() != ROLE_PARTY_NEUTRAL;
  }
  bool IsFriend(uint32_t party) const {
    return party == getRoleParty() && getRoleParty() != ROLE_PARTY_NEUTRAL;
  }
  bool isBoss() const { return getRoleType() == ROLE_BOSS || getRoleType() == ROLE_GREAT_BOSS; }
  bool isEliteOrBoss() const { return getRoleType() == ROLE_ELITE || isBoss(); }

  // --- Its values, with the buffs that it has now
  const FighterStats& stats() const { return m_stats; }
  uint64_t getEffAtk() const { return m_stats.effAtk; }
  uint64_t getEffDef() const { return m_stats.effDef; }
  uint32_t GetAtkType() const { return m_obj.AtkType; }
  uint32_t GetArmorType() const { return m_obj.ArmorType; }
  uint32_t GetAtkMagicType() const { return m_obj.AtkAttr; }
  uint32_t GetMagicAtkRatio(uint32_t element) const;  // 1 for an unknown element
  uint32_t GetMagicDefRatio(uint32_t element) const;
  uint64_t getHP() const { return m_hp; }
  uint64_t getMaxHP() const { return m_stats.maxHP; }
  // Does not start a death, even at 0. To revive a fallen fighter, call this and then Idle().
  void setHP(uint64_t hp);
  bool checkIsDied() const { return m_hp == 0; }
  uint32_t getEP() const { return m_ep; }
  uint32_t getMaxEP() const { return m_obj.MaxEP; }
  void setEP(uint32_t ep) { m_ep = std::min(ep, getMaxEP()); }
  FighterGun& gun() { return m_gun; }
  const FighterGun& gun() const { return m_gun; }
  // Seconds that it has been on stage and not paused.
  double clock() const { return m_clock; }

  // --- Where it is and how it looks
  void SetEnityPosition(eng::Point position) { setPosition(position); }
  eng::Point GetFootPos() const { return position(); }
  eng::Point GetCenterPos() const { return position() + eng::Point{0, getCenterToBottom()}; }
  eng::Point GetTopPos() const { return position() + eng::Point{0, 2 * getCenterToBottom()}; }
  float getCenterToSides() const { return size().width / 2; }
  float getCenterToBottom() const { return size().height / 2; }
  float getBaseScale() const { return scale(); }
  eng::Point GetFirePosition() const;
  // Where skills leave it, from its feet.
  eng::Point GetSkillGunPoint() const;
  // Zero unless it blocks the way.
  eng::Size getBlockSize() const;
  eng::Point getVelocity() const { return m_way.velocity(); }
  // 1 to the right, -1 to the left.
  float facing() const { return m_figure.facing(); }
  // To the right for a number above 0, to the left for one below. 0 changes nothing.
  void face(float x) { m_figure.face(x); }
  void turnAround() { face(-facing()); }
  eng::Armature* getArmature() const { return m_figure.body(); }
  FighterFigure& figure() { return m_figure; }
  const FighterFigure& figure() const { return m_figure; }
  const FighterSigns& signs() const { return *m_signs; }
  void setShadowVisiable(bool isVisible) { m_figure.showShadow(isVisible); }
  // Drawn in front of everything.
  void setIsTheOne(bool isTheOne) { m_isTheOne = isTheOne; }
  // From now on drawn in front of whoever stands on its line: the player's own hero.
  void keepInFront() { m_isInFront = true; }

  // --- What it is doing, and what it may do
  ActionState getMyState() const { return m_state; }
  bool IsActionInterruptable() const;
  bool IsWalkable() const;
  bool IsAttackable() const;
  bool IsWalking() const;
  bool IsForwardDashing() const { return m_state == ActionState::FORWARD_DASH; }
  bool IsDizzy() const { return m_state == ActionState::DIZZY; }
  virtual bool isShooting() const { return false; }
  // In a frenzy: its bullets are drawn by their SuperAni. Nobody falls into one yet.
  virtual bool IsInThrash() const { return false; }
  // Skills and harmful ground pass it by.
  bool IsImmune() const;
  // Takes no damage at all.
  bool getIsInvincible() const { return m_isInvincible || m_stats.isInvincible; }
  void setIsInvincible(bool isInvincible) { m_isInvincible = isInvincible; }

  // --- Who steers it
  FighterMind mind;
  virtual void setIsControlledByAI(bool isControlled) { m_isControlledByAI = isControlled; }
  bool GetIsControlledByAI() const { return m_isControlledByAI && !IsDizzy(); }
  // Whether the scene keeps it inside the stage.
  void setIsCheckOutSize(bool isKeptInside) { m_isCheckOutSize = isKeptInside; }
  bool getIsCheckOutSize() const { return m_isCheckOutSize; }

  // --- Standing and walking. What it may not do now is not done.
  void Idle();
  // Also out of a cast, a dash or a pose.
  void ForceIdle();
  // Hold it until its next action: the dizzy can do nothing, the others can attack or walk. Who is
  // casting, dodging or leaping is not held, and dizziness does not stop a charge.
  void Dizzy();
  void Immobilize();
  void Blind();
  void WalkWithDirection(eng::Point direction);
  void WanderWithDirection(eng::Point direction);
  void CounterMarchWithDirection(eng::Point direction);
  // Both end with WALK_DONE_EVENT. The path's last point is the first to be reached.
  void WalkTo(eng::Point target);
  void WalkByPath(std::vector<eng::Point> path);
  // Where another player really is. The figure catches up with that point while it walks the
  // way he does.
  void setFollowDstPos(eng::Point point);
  // Takes back the step of this frame.
  void RollBackPosition(bool idle);
  // Brings it back and stops it when it is outside.
  void CheckRollBack(const eng::Rect& area);
  // Brings it back into an area of its own, if it has one, with its whole width.
  void checkWalk();
  void setWalkableRect(const eng::Rect& area) { m_walkableRect = area; }
  bool isBackDashable() const { return m_nextBackDash <= m_clock; }
  void BackDash();

  // --- Attacks and skills
  FighterSkills& skills() { return m_skills; }
  const FighterSkills& skills() const { return m_skills; }
  // Null unless it is casting.
  CQSkillCell* GetCurSkillCell() { return m_skills.current(); }
  virtual void AttackWithSkillAtIdx(size_t index);
  void AttackWithSkill(uint32_t skillID);
  // How a cast may go on at its key frame.
  void AttackWithAction(const std::string& action, const std::string& sound);
  // From standing: fires one burst at a run, and then runs on. A later call only turns it.
  void AttackDashWithDirection(eng::Point direction);
  // Carries it on as fast as it was.
  void Jump();
  void ForwardDash(float distance);
  void JumpAtkWithAction(eng::Point offset, const std::string& action);
  void Kick();

  // --- Being hit
  virtual void HurtWithDamage(const CHurtDamageObj& hit);
  virtual void HurtWithDamage(float damage);
  // Gives the hit points, or takes them. The fallen are not healed.
  void AddHP(uint64_t amount, bool heal);
  void ShowMiss() { m_signs->showMiss(); }
  void FloatText(const std::string& text) { m_signs->FloatText(text); }
  void ShowBeatenAnimation(const std::string& figure);
  bool canBeKnockedDown() const;
  void KnockDown();
  // Whatever hit points it had.
  void Die();
  void setIsPlayDieVoice(bool isPlayed) { m_isPlayDieVoice = isPlayed; }

  // --- Buffs. The source is the id of the object that gave it.
  void AddBuff(uint32_t buffID, uint64_t source, bool show) { m_buffs.add(buffID, source, show); }
  void RemoveBuff(uint32_t buffID, uint64_t source) { m_buffs.remove(buffID, source); }
  bool CheckHasBuff(uint32_t buffID, uint64_t source) const { return m_buffs.has(buffID, source); }

  // --- Time
  // With all that hangs on it.
  void Pause();
  void Resume();
  // Freezes the figure alone: what else hangs on it goes on.
  void Stop();
  // The figure goes on, but stays on its spot.
  void PauseMovement() { m_isPlayingMovement = false; }
  void ResumeMovement() { m_isPlayingMovement = true; }
  void onEnter() override;
  void update(float seconds) override;

protected:
  static constexpr int kSkillGunEffectTag = 3000;  // a child of the body

  CQStageEntity(const CQStageEntityObj& record, std::string resPath, float baseScale);

  // --- For the kinds of fighters
  bool loadBody(const std::string& resPath);
  void enter(ActionState state);
  bool isSteeredByAI() const { return m_isControlledByAI; }  // also while dizzy
  void raise(std::string_view event) { DispatchEvent(event, this); }
  void raise(std::string_view event, uint64_t number);
  void Attack();
  void AttackWalkWithDirection(eng::Point direction);
  void AttackCounterMarchWithDirection(eng::Point direction);
  // Only for one who has entered DASHING.
  void DashWithDirection(eng::Point direction);
  // Shows the loss and all that follows from it. Those whose hit points a server keeps say
  // themselves what is left.
  void loseHP(uint64_t loss, uint64_t left);
  // Reels back from the hit, then goes on with what it did.
  void Flinch();

  // --- What they do differently
  virtual void LoadOtherRes() {}  // for every new body
  virtual void playStand() { m_figure.play("stand", FighterFigure::Loop::Forever); }
  virtual float runAnimationSpeed() const { return 1; }
  // One pose of standing is over.
  virtual void RandStand() { playStand(); }
  // The movement is over, and what follows from that for every fighter is done.
  virtual void HandleMovementEvent(const std::string&) {}
  virtual void EmergeComplete() {}
  virtual void WalkToDstDoneCallback() { raise(WALK_DONE_EVENT); }
  virtual void ShowHurt(uint64_t loss) = 0;
  // How the living show a hit.
  virtual void Hurt();
  virtual void HPChange();
  virtual void HandleEntityDeath() = 0;

private:
  friend class FighterBuffs;
  using Node::scaleX;
  using Node::setScaleX;

  void Emerge();
  bool isResting() const;
  bool isStriding() const;
  void stopIn(ActionState hold);
  void playRun();
  void ForceWalk();
  void updatePosition(float seconds);
  bool followsPath() const;
  bool movesFreely() const;
  void stepOnPath(float seconds);
  void CastSkillGunAnimation(const CQSkillCell& cell);
  void refreshStats();
  void showHitEffects(const CHurtDamageObj& hit);
  eng::Ref<eng::Armature> makeLimitedEffect(const std::string& name);
  void DieWithAction(const std::string& action, float facing);
  void finishDying();
  bool takeHurtAction();
  void resumeAfterFlinch();
  void movementCompleted(const std::string& movement);
  void MovementCallback(eng::Armature&, eng::MovementEvent event, const std::string& movement);
  void HandleFrameEvent(eng::Armature&, const eng::FrameEvent& event);
  void HandleSingleEvent(std::string_view event);

  CQStageEntityObj m_obj;
  std::string m_resPath;
  FighterStats m_stats;
  uint64_t m_hp;
  uint32_t m_ep = 0;
  FighterFigure m_figure{*this};
  const eng::Ref<FighterSigns> m_signs = eng::make<FighterSigns>(*this, m_figure);
  FighterWay m_way;
  eng::Rect m_walkableRect;
  FighterSkills m_skills;
  FighterGun m_gun;
  FighterBuffs m_buffs{*this};

  ActionState m_state = ActionState::NONE;
  double m_clock = 0;
  eng::Point m_previousPosition;
  double m_nextBackDash = 0;
  double m_lastWalkingShot = 0;
  double m_nextHurtAction = 0;
  uint32_t m_hurtActionCD;   // milliseconds
  int m_effectsOnStage = 0;  // as the last hit told
  struct {
    ActionState state = ActionState::NONE;
    eng::Point direction;
  } m_beforeFlinch;
  bool m_isControlledByAI = false;
  bool m_isInvincible = false;
  bool m_isCheckOutSize = true;
  bool m_isTheOne = false;
  bool m_isInFront = false;
  bool m_isPlayingMovement = true;
  bool m_isPlayDieVoice = true;
};
