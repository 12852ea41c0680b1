/*
 * Keeps the record of a fight that is sent to the server, and brings the awards of daily and elite
 * replies into one form for the result screens.
 */
#include "Classes/game/fight/CFightObj.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"

// Choosing a stage also discards all counts, even if it is the same stage again.
void CFightObj::setFightMapID(uint32_t stage) {
  m_mapID = stage;
  resetCheckInfo();
}

void CFightObj::resetCheckInfo() {
  m_checkInfo.Clear();
  m_checkInfo.set_warmapid(m_mapID);
  m_checkInfo.set_bossid(0);
  m_checkInfo.set_evolutionusecnt(0);
  m_checkInfo.set_score(0);

  const auto* const stage = the<CWarMapCfgMaster>().GetWarMapCfgByID(m_mapID);
  // For an unknown stage the monster list stays empty, so no kills are counted.
  if (!stage) return;
  for (const vo::MapMonster& monster : stage->monsters()) {
    vmsg::CSKillMonsterInfo& kills = *m_checkInfo.add_monsterinfos();
    kills.set_monsterid(monster.monsterid());
    kills.set_monstercnt(0);
  }
}

void CFightObj::setWarHideCondition(const std::vector<uint32_t>& conditions) {
  // Appends to the list; only resetCheckInfo() empties it.
  m_checkInfo.mutable_hidenawardcell()->Add(conditions.begin(), conditions.end());
}

void CFightObj::setDailyEndInfo(const vmsg::CSDailyInstancePassRsp& reply) {
  m_awardInfo.Clear();
  for (const vmsg::CSAwardElement& award : reply.awardlst()) {
    // Coins and experience have fields of their own; everything else joins the pack awards in the
    // reply's order.
    if (award.elementtype() == vmsg::THING_COIN)
      m_awardInfo.set_awardcoin(award.elementcnt());
    else if (award.elementtype() == vmsg::THING_EXP)
      m_awardInfo.set_awardexp(award.elementcnt());
    else
      *m_awardInfo.add_packawards() = award;
  }
}

void CFightObj::setEliteEndInfo(const vmsg::CSEndEliteWarMapRsp& reply) {
  m_awardInfo.Clear();
  *m_awardInfo.mutable_packawards() = reply.eliteaward().award();
  m_awardInfo.set_awardcoin(0);
  m_awardInfo.set_awardexp(0);
}
