/*
 * Sets traps and runs their attacks in two steps. On due frames feel() looks for prey and springs
 * the passive ones; when an attack reaches its key frame, the trap calls back into
 * handleSceneTrapHitKeyEvent(), which puts the buff on those it covers at that moment. Both steps
 * share the trap's damage count, which limits how often it can give its buff and is refilled when
 * prey is seen outside.
 */
#include "Classes/game/fight/ground/Traps.h"

#include "Classes/CfgMaster/TrapCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/map/Placements.h"
#include "Classes/game/fight/ground/CSceneTrap.h"
#include "Classes/game/fight/ground/Prey.h"
#include "Classes/game/role/CQStageEntity.h"
#include "engine/base/Log.h"

namespace {

eng::Ref<CSceneTrap> makeTrap(const CSceneTrap::Row& row, uint32_t party) {
  if (row.type() == TRAP_PUNCTURE) return eng::make<CPunctureTrap>(row, party);
  return eng::make<CSceneTrap>(row, party);
}

}  // namespace

Traps::Traps(Battlefield& field) : m_field(field) {}
Traps::~Traps() = default;

bool Traps::isPuncture(const CTrapObj& placement) {
  const auto* row = the<CTrapCfgMaster>().GetTrapCfgByID(placement.Id);
  return row && row->type() == TRAP_PUNCTURE;
}

void Traps::addSceneTrap(const CTrapObj& placement, bool fromStart) {
  const auto* row = the<CTrapCfgMaster>().GetTrapCfgByID(placement.Id);
  if (!row) return eng::log("unknown trap id %d", placement.Id);
  const bool lurks = row->type() == TRAP_PUNCTURE;
  const eng::Ref<CSceneTrap> trap = makeTrap(*row, placement.Party);
  const eng::Point place = m_field.placeOnMap(placement.X, placement.Y);
  trap->setPosition(place);
  // Tested at the place on the map, before a puncture trap is moved, so its placement still
  // decides whether it is added.
  if (!trap->reachesInto(m_field.walkArea())) return;
  // Moves it to the right edge of what is shown now, half its width inwards; only the height comes
  // from the placement.
  if (lurks) trap->setPosition(m_field.shownArea().right() - trap->size().width / 2, place.y);
  // The callback holds this object, so it must outlive its traps' attacks.
  trap->arm(fromStart || lurks, [this](CSceneTrap& hit) { handleSceneTrapHitKeyEvent(hit); });
  m_traps.add(trap);
  m_field.foreground().add(trap, groundZ(row->modeltype(), place.y));
}

void Traps::updateSceneTraps(float seconds) {
  const bool isDue = m_cadence.isDue();
  for (CSceneTrap& trap : m_traps) {
    trap.wait(seconds);
    if (trap.isGone()) {
      removeTrap(trap);
    } else if (isDue && !trap.isAttacking() && trap.row().type() != TRAP_PUNCTURE) {
      feel(trap);
    }
  }
}

// A trap gets its strength back when its prey has stepped off.
void Traps::feel(CSceneTrap& trap) {
  for (const CQStageEntity& fighter : m_field.fighters()) {
    if (!isPrey(trap, trap.row().targettype(), fighter, m_field)) continue;
    if (!trap.covers(fighter.position())) {
      trap.resetDamageCnt();
    } else if (trap.row().type() == TRAP_PASSIVE) {
      // One victim is enough to spring it; the fighters after him are not looked at in this pass.
      return trap.spring();
    }
  }
}

void Traps::handleSceneTrapHitKeyEvent(CSceneTrap& trap) {
  const uint32_t buff = trap.row().buffid();
  for (CQStageEntity& fighter : m_field.fighters()) {
    if (!isPrey(trap, trap.row().targettype(), fighter, m_field)) continue;
    // Comes before the test of place, so an immune fighter outside does not refill the count of a
    // harmful trap.
    if (isSpared(fighter, buff)) continue;
    if (!trap.covers(fighter.position())) {
      trap.resetDamageCnt();
    } else if (!fighter.CheckHasBuff(buff, trap.id()) && trap.takeDamageCnt()) {
      fighter.AddBuff(buff, trap.id(), true);
    }
  }
}

void Traps::removeTrap(CSceneTrap& trap) {
  trap.removeFromParent();
  m_traps.remove(trap);
}

void Traps::clearAllTraps() {
  for (CSceneTrap& trap : m_traps) removeTrap(trap);
}
