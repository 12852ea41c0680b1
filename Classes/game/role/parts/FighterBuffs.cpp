#include "Classes/game/role/parts/FighterBuffs.h"

#include "Classes/CVLib/CVLog.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/BuffCfgMaster.h"
#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/MonsterLevCfgMaster.h"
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

  makeRoomFor(*buff);
  const bool hasRoom = m_buffs.size() < kMostBuffs;
  if (hasRoom) m_buffs.add(buff);
  m_fighter.refreshStats();
  if (!hasRoom) return;
  if (isShown) show(*buff, *row);
  changeHPAtOnce(*buff, buff->isBeneficial());
}

// Invincibility also washes off all that does harm. That of a dodge leaves the longer one of a
// revival alone.
void FighterBuffs::makeRoomFor(CBuff& buff) {
  const bool cleanses = buff.has(BUFF_INVINCIBLE);
  const auto isWashedOff = [&](const CBuff& old) {
    return !old.isBeneficial() || (old.has(BUFF_INVINCIBLE) && !old.outlasts(buff));
  };
  for (CBuff& old : m_buffs) {
    // Two pools on one spot replace each other in every frame.
    if (old.isLike(buff) && old.isBeneficial() == buff.isBeneficial()) buff.follow(old);
    if (cleanses ? isWashedOff(old) : old.isLike(buff)) end(old);
  }
}

void FighterBuffs::show(CBuff& buff, const vo::BuffCfg& row) {
  if (!isNamed(row.animation()))
    return log("[error]CQStageEntity::AddBuff, the armature resource is null");
  if (!buff.Play(row.animation()))
    return log("[error]CQStageEntity::AddBuff, fail to create armature %s",
               row.animation().c_str());
  for (const Place& place : kPlaces) {
    if (place.position != row.displaypos()) continue;
    buff.setPosition(0, m_fighter.figure().top() * place.height);
    m_fighter.add(&buff, place.z);
  }
}

void FighterBuffs::remove(uint32_t buffID, uint64_t source) {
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
  changeHPAtOnce(buff, !buff.isBeneficial());
}

void FighterBuffs::RefreshBuffs() {
  const double now = m_fighter.clock();
  if (m_buffs.empty() || now - m_lastRefresh < kRefreshSeconds) return;
  m_lastRefresh = now;
  for (CBuff& buff : m_buffs) {
    if (buff.isOver(now)) {
      end(buff);
      m_fighter.refreshStats();
    } else if (buff.takeTick(now)) {
      tick(buff);
    }
  }
}

// A share of a boss's health would outdo any weapon: the big burn like an ordinary monster of their
// level. Those of a player's first arena fight have none.
uint64_t FighterBuffs::mostHealthToBurn() const {
  const uint64_t own = m_fighter.getMaxHP();
  if (!m_fighter.isEliteOrBoss()) return own;
  const auto* const row = the<CMonsterLevCfgMaster>().GetMonsterLevCfgByLev(
      static_cast<uint32_t>(std::max(m_fighter.getLevel(), 1)));
  const auto* const ordinary = row ? elementAt(row->monsteratt(), 0) : nullptr;
  return ordinary ? std::min<uint64_t>(own, ordinary->hp()) : own;
}

void FighterBuffs::tick(const CBuff& buff) {
  const uint64_t most = buff.isBeneficial() ? m_fighter.getMaxHP() : mostHealthToBurn();
  for (const vo::BuffEffect& effect : buff.effects()) {
    const uint64_t amount =
        CInstanceUtils::AddContHP(effect, std::min<uint64_t>(m_fighter.getHP(), most), most);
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

FighterStats FighterBuffs::appliedTo(FighterStats stats) const {
  for (const CBuff& buff : m_buffs) {
    for (const vo::BuffEffect& effect : buff.effects())
      CInstanceUtils::AddEffect(stats, effect, buff.isBeneficial());
  }
  return stats;
}
