/*
 * Lays buffs on the ground, ages them in each frame, and on the frames that m_cadence allows
 * offers each one to the fighters. offer() decides who may have it, touch() gives the effect, and
 * removeFloorBuff() takes away what is gone. A pool holds its buff on a fighter only while it
 * covers him; a pickup is used up by the first who gets it. The id of the laid thing goes with
 * each buff given, so that exactly this one can be taken back later.
 */
#include "Classes/game/fight/ground/FloorBuffs.h"

#include "Classes/CfgMaster/FloorBuffCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/map/Placements.h"
#include "Classes/game/fight/ground/CSceneBuff.h"
#include "Classes/game/fight/ground/Prey.h"
#include "Classes/game/role/CQStageEntity.h"
#include "engine/base/Log.h"

namespace {

const CSceneBuff::Row* findRow(uint32_t id) {
  const auto* row = the<CFloorBuffCfgMaster>().GetFloorBuffCfgByID(id);
  if (!row) eng::log("unknown floor buff id %u", id);
  return row;
}

// Whether its buff lasts only while one stands on it.
bool isPool(const CSceneBuff& buff) {
  // Relies on the order of the enum: all values from FLOOR_BUFF_PICKUP to FLOOR_BUFF_STAR_MAX are
  // pickups, so a new kind of pickup must be numbered between them.
  const uint32_t type = buff.row().bufftype();
  return type < FLOOR_BUFF_PICKUP || type > FLOOR_BUFF_STAR_MAX;
}

// Such a one stays until the hero has a hand free.
bool changesWeapon(uint32_t type) {
  return type == FLOOR_BUFF_WEAPON || type == FLOOR_BUFF_STAR_UP || type == FLOOR_BUFF_STAR_MAX;
}

}  // namespace

FloorBuffs::FloorBuffs(Battlefield& field) : m_field(field) {}
FloorBuffs::~FloorBuffs() = default;

void FloorBuffs::addFloorBuff(const CFloorBuffObj& placement, bool fromStart) {
  addFloorBuff(placement.Id, placement.Party, m_field.placeOnMap(placement.X, placement.Y),
               fromStart);
}

void FloorBuffs::addFloorBuff(uint32_t id, uint32_t party, eng::Point place, bool fromStart) {
  const auto* row = findRow(id);
  if (!row) return;
  if (row->bufftype() == FLOOR_BUFF_WEAPON) {
    lay(*eng::make<CWeaponBuff>(*row, party), place, fromStart);
  } else {
    lay(*eng::make<CSceneBuff>(*row, party), place, fromStart);
  }
}

void FloorBuffs::addWeaponBuff(uint32_t id, uint32_t party, eng::Point place) {
  if (const auto* row = findRow(id)) lay(*eng::make<CWeaponBuff>(*row, party), place, false);
}

void FloorBuffs::lay(CSceneBuff& buff, eng::Point place, bool fromStart) {
  buff.setPosition(place);
  // The position must be set before this test. What fails it is neither listed nor shown.
  if (!buff.reachesInto(m_field.walkArea())) return;
  buff.appear(fromStart);
  m_buffs.add(&buff);
  m_field.foreground().add(&buff, groundZ(buff.row().modeltype(), place.y));
}

void FloorBuffs::updateSceneBuffs(float seconds) {
  // Asked once for the whole frame, so that all buffs get the same answer. Ageing does not wait
  // for it.
  const bool isDue = m_cadence.isDue();
  for (CSceneBuff& buff : m_buffs) {
    buff.age(seconds);
    if (buff.isGone()) {
      // This takes an entry out of the list that the loop is walking, so m_buffs must allow
      // removal during a walk.
      removeFloorBuff(buff);
    } else if (isDue) {
      offer(buff);
    }
  }
}

void FloorBuffs::offer(CSceneBuff& buff) {
  for (CQStageEntity& fighter : m_field.fighters()) {
    // Asked again for each fighter, since touch() may just have used up the pickup; without it two
    // who stand there would both get it.
    if (buff.getIsDie()) return;
    if (!isPrey(buff, buff.row().targettype(), fighter, m_field)) continue;
    if (buff.covers(fighter.position())) {
      touch(buff, fighter);
    } else if (isPool(buff)) {
      // Done for any prey outside the pool, whether or not he was in it before.
      fighter.RemoveBuff(buff.row().buffid(), buff.id());
    }
  }
}

void FloorBuffs::touch(CSceneBuff& buff, CQStageEntity& fighter) {
  const CSceneBuff::Row& row = buff.row();
  // Returns before Die(), so the weapon or star stays and is offered again on the next due frame.
  if (changesWeapon(row.bufftype()) && !m_field.hero().IsActionInterruptable()) return;
  switch (row.bufftype()) {
    case FLOOR_BUFF_WEAPON:
      m_field.changeTempWeapon(row.buffid());
      break;
    case FLOOR_BUFF_STAR_UP:
    case FLOOR_BUFF_STAR_MAX:
      m_field.weaponUpStar(row.bufftype());
      break;
    default:
      // An immune fighter does not use up a harmful pickup either: it stays for somebody else.
      if (isSpared(fighter, row.buffid())) return;
      // Standing in a pool brings one here on each due frame; the buff is added only if he does
      // not have it from this very pool.
      if (!fighter.CheckHasBuff(row.buffid(), buff.id())) {
        fighter.AddBuff(row.buffid(), buff.id(), true);
      }
  }
  if (!isPool(buff)) buff.Die();
}

void FloorBuffs::endEffect(const CSceneBuff& buff) {
  for (CQStageEntity& fighter : m_field.fighters())
    fighter.RemoveBuff(buff.row().buffid(), buff.id());
}

void FloorBuffs::removeFloorBuff(CSceneBuff& buff) {
  // Comes first, because it still reads the buff's row and id. A pickup's effect outlasts the
  // pickup and is left alone here.
  if (isPool(buff)) endEffect(buff);
  buff.removeFromParent();
  m_buffs.remove(buff);
}

void FloorBuffs::clearAllBuffs() {
  for (CSceneBuff& buff : m_buffs) {
    if (!isPool(buff)) endEffect(buff);  // a pool's ends with it
    removeFloorBuff(buff);
  }
}
