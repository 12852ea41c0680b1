/*
 * Keeps the buffs of one fighter and turns them into changed values, holds and hit points. add()
 * clears out what the new buff replaces, has the fighter's values worked out again, and then
 * applies holds and hit points. RefreshBuffs() later ends or ticks each buff by the fighter's
 * clock. The fighter asks for its values through appliedTo(), so whatever changes the list must be
 * followed by refreshStats(). Hit points go through the fighter's AddHP(), for heals and harm
 * alike.
 */
#include "Classes/game/role/parts/FighterBuffs.h"

#include <algorithm>
#include <cmath>

#include "Classes/CVLib/CVLog.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/BuffCfgMaster.h"
#include "Classes/basic/tool/TableNames.h"
#include "Classes/game/role/CQStageEntity.h"
#include "Classes/game/role/parts/CBuff.h"
#include "Classes/game/warmap/CLevelObj.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

constexpr size_t kMostBuffs = 10;
constexpr double kRefreshSeconds = 0.1;

struct Place {
  uint32_t position;
  float height;  // of the fighter's
  int z;
};
constexpr Place kPlaces[] = {
    {BUFF_POS_ABOVE, 1, 1000},
    {BUFF_POS_CENTER, 0.5f, 1000},
    {BUFF_POS_FEET, 0, 200},
};

// The state is the one the method is meant to bring about; end() compares it to see whether the
// hold still lasts.
struct Hold {
  uint32_t effect;
  void (CQStageEntity::*begin)();
  ActionState state;
};
constexpr Hold kHolds[] = {
    {BUFF_DIZZY, &CQStageEntity::Dizzy, ActionState::DIZZY},
    {BUFF_IMMOBILIZED, &CQStageEntity::Immobilize, ActionState::IMMOBILE},
    {BUFF_BLIND, &CQStageEntity::Blind, ActionState::BLIND},
};

}  // namespace

FighterBuffs::FighterBuffs(CQStageEntity& fighter) : m_fighter(fighter) {}

FighterBuffs::~FighterBuffs() = default;

CBuff* FighterBuffs::find(uint32_t buffID, uint64_t source) const {
  return m_buffs.find([&](const CBuff& buff) { return buff.is(buffID, source); });
}

void FighterBuffs::add(uint32_t buffID, uint64_t source, bool isShown) {
  const vo::BuffCfg* const row = the<CBuffCfgMaster>().GetBuffCfgByID(buffID);
  if (!row) {
    CV_LOG_ERROR("invalid buffid %u, owner id === %llu", buffID,
                 static_cast<unsigned long long>(source));
    return;
  }
  const Keep kept(&m_fighter);
  const Ref<CBuff> buff = make<CBuff>(*row, source, m_fighter.clock());
  // A monster that is stunned while it walks in would never arrive, and stay invincible.
  if (m_fighter.checkIsDied() || (m_fighter.getIsInvincible() && !buff->isBeneficial())) return;

  // Room is counted only afterwards, so a buff that replaces another gets in even when the list
  // was full.
  makeRoomFor(*buff);
  const bool hasRoom = m_buffs.size() < kMostBuffs;
  if (hasRoom) m_buffs.add(buff);
  // Also needed when the new buff found no room, since makeRoomFor() may have ended others. It
  // precedes changeHPAtOnce(), which reckons with the fighter's values.
  m_fighter.refreshStats();
  if (!hasRoom) return;
  if (isShown) show(*buff, *row);
  for (const Hold& hold : kHolds) {
    if (buff->has(hold.effect)) (m_fighter.*hold.begin)();
  }
  changeHPAtOnce(*buff, buff->isBeneficial());
  tick(*buff);  // the short ones may be over before the next look at them
}

// Invincibility also washes off all that does harm.
void FighterBuffs::makeRoomFor(const CBuff& buff) {
  // An invincible newcomer ends harmful buffs and older invincible ones; other newcomers end just
  // those with the same effects.
  const bool cleanses = buff.has(BUFF_INVINCIBLE);
  for (CBuff& old : m_buffs) {
    if (cleanses ? !old.isBeneficial() || old.has(BUFF_INVINCIBLE) : old.isLike(buff)) end(old);
  }
}

// Only the look depends on this: a buff without a figure, or with a displaypos not in kPlaces,
// works unseen.
void FighterBuffs::show(CBuff& buff, const vo::BuffCfg& row) {
  if (!isNamed(row.animation()))
    return log("[error]CQStageEntity::AddBuff, the armature resource is null");
  if (!buff.Play(row.animation()))
    return log("[error]CQStageEntity::AddBuff, fail to create armature %s",
               row.animation().c_str());
  for (const Place& place : kPlaces) {
    if (place.position != row.displaypos()) continue;
    // The height is a share of the figure's top: with a top of 180 the centre lies at 90.
    buff.setPosition(0, m_fighter.figure().top() * place.height);
    m_fighter.add(&buff, place.z);
  }
}

void FighterBuffs::remove(uint32_t buffID, uint64_t source) {
  // The reference keeps the buff alive after end() has taken it off the list.
  const Ref<CBuff> buff = find(buffID, source);
  if (!buff) return;
  const Keep kept(&m_fighter);
  end(*buff);
  m_fighter.refreshStats();
}

// The caller holds the buff, and refreshes the fighter's values afterwards.
void FighterBuffs::end(CBuff& buff) {
  m_buffs.remove(buff);
  buff.removeFromParent();
  // Who has shaken it off by his next action goes on with what he does.
  for (const Hold& hold : kHolds) {
    if (buff.has(hold.effect) && m_fighter.getMyState() == hold.state) m_fighter.Idle();
  }
  // Turns round what add() did at once: the points a harmful buff took are given back, those a
  // beneficial one gave are taken.
  changeHPAtOnce(buff, !buff.isBeneficial());
}

void FighterBuffs::RefreshBuffs() {
  const double now = m_fighter.clock();
  // Looks at the buffs at most ten times a second.
  if (m_buffs.empty() || now - m_lastRefresh < kRefreshSeconds) return;
  m_lastRefresh = now;
  for (CBuff& buff : m_buffs) {
    if (buff.isOver(now)) {
      // A buff that is over gets no last tick.
      end(buff);
      m_fighter.refreshStats();
    } else {
      tick(buff);
    }
  }
}

// True once in every second of the clock, also for a buff that is renewed meanwhile: two pools on
// one spot replace each other in every frame.
bool FighterBuffs::takeTick(const CBuff& buff) {
  // A tick is remembered by buffID and source, not by the buff, so it outlives a replacement. One
  // taken at 12.7 blocks until 13: a renewal at 12.9 gets nothing, the look at 13 ticks again.
  const double now = m_fighter.clock();
  std::erase_if(m_ticks, [now](const Tick& tick) { return tick.nextSecond <= now; });
  const auto isOfBuff = [&](const Tick& tick) { return buff.is(tick.buffID, tick.source); };
  if (std::ranges::any_of(m_ticks, isOfBuff)) return false;
  m_ticks.push_back({buff.buffID(), buff.source(), std::floor(now) + 1});
  return true;
}

// For effects that work once a second; changeHPAtOnce() is for those that work at the beginning
// and the end.
void FighterBuffs::tick(const CBuff& buff) {
  if (!takeTick(buff)) return;
  for (const vo::BuffEffect& effect : buff.effects()) {
    const uint64_t amount =
        CInstanceUtils::AddContHP(effect, m_fighter.getHP(), m_fighter.getMaxHP());
    if (amount > 0) m_fighter.AddHP(amount, buff.isBeneficial());
  }
}

void FighterBuffs::changeHPAtOnce(const CBuff& buff, bool heals) {
  const auto stageID = static_cast<int>(the<CLevelObj>().getEnterLevelID());
  for (const vo::BuffEffect& effect : buff.effects()) {
    const uint64_t amount =
        CInstanceUtils::AddMaxHpByFormula(effect, m_fighter.stats(), m_fighter.getLevel(), stageID);
    if (amount > 0) m_fighter.AddHP(amount, heals);
  }
}

// Works on a copy and adds the effects of the present buffs to it, so an ended buff needs no
// undoing: its share is missing from the next result.
FighterStats FighterBuffs::appliedTo(FighterStats stats) const {
  for (const CBuff& buff : m_buffs) {
    for (const vo::BuffEffect& effect : buff.effects())
      CInstanceUtils::AddEffect(stats, effect, buff.isBeneficial());
  }
  return stats;
}
