/*
 * Keeps the server's last word on the player's stages and answers questions from it. Stages are
 * found by their distance from the first id in the reply, and later replies patch the stored one
 * in place. For a stage not in it, stars read as 0 and the fights left come from the table.
 */
#include "Classes/game/warmap/CLevelObj.h"

#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/login/UserObj.h"

void CLevelObj::setMapInfo(const vmsg::CSWarMapQueryRsp& info) {
  m_mapInfo = info;
  // The answer to a win may have been lost with the link.
  the<UserObj>().updateNewestWarMap(info.newestwarmapid());
}

const vmsg::CSWarMapInfo* CLevelObj::getStageInfo(uint32_t stage) const {
  // Signed 64-bit, so that a stage before the first one gives a negative index instead of wrapping
  // round. With fromid 101, stage 103 is index 2 and stage 100 is -1, which finds nothing.
  return elementAt(m_mapInfo.infos(), int64_t{stage} - m_mapInfo.fromid());
}

vmsg::CSWarMapInfo* CLevelObj::stageInfo(uint32_t stage) {
  if (!getStageInfo(stage)) return nullptr;
  return m_mapInfo.mutable_infos(static_cast<int>(stage - m_mapInfo.fromid()));
}

uint32_t CLevelObj::getStars(uint32_t stage) const {
  const auto* const info = getStageInfo(stage);
  return info ? info->score() : 0;
}

uint32_t CLevelObj::getFightsLeft(uint32_t stage) const {
  // The smaller count is subtracted because the numbers are unsigned: 4 used of 3 gives 0, not a
  // huge number.
  if (const auto* const info = getStageInfo(stage))
    return info->totalcnt() - std::min(info->fightcnt(), info->totalcnt());
  const auto* const row = the<CWarMapCfgMaster>().GetWarMapCfgByID(stage);
  return row ? row->repeatnum() : 0;
}

void CLevelObj::updateMapInfoByLvID(uint32_t stage, uint32_t fightsUsed) {
  if (auto* const info = stageInfo(stage)) info->set_fightcnt(info->fightcnt() + fightsUsed);
}

void CLevelObj::doBuyFightCntRsp(const vmsg::CSBuyInstanceRsp& bought) {
  auto* const info = stageInfo(bought.warid());
  if (!info) return;
  // These are the server's totals and replace the stored ones, while updateMapInfoByLvID adds to
  // them.
  info->set_fightcnt(bought.usedcnt());
  info->set_totalcnt(bought.totalcnt());
  info->set_boughtcnt(bought.boughtcnt());
}

void CLevelObj::updateNewWarMapId() {
  const uint32_t won = the<CFightObj>().getFightMapID();
  // Winning an older stage again changes nothing: with 12 as the newest, a win on 9 is passed
  // over.
  if (m_mapInfo.newestwarmapid() < won) the<UserObj>().updateNewestWarMap(won);
}

CLevelObj::StarBoxes CLevelObj::getStarBoxes(uint32_t chapter) const {
  // Chapters count from 1 and the list from 0; chapter 0 gives -1 and so an empty result.
  const auto* const awards = elementAt(m_mapInfo.warstarawards(), int64_t{chapter} - 1);
  if (!awards) return {};
  StarBoxes boxes{.stars = awards->totalstarcnt()};
  // Relies on boxes in rising order, as it stops at the first one out of reach. With 7 stars and
  // boxes at 3, 6 and 9, of which only the first is claimed, claimable ends as 6 and next as 9. Of
  // several unclaimed boxes the highest remains.
  for (const auto& box : awards->starawards()) {
    if (box.starcnt() > boxes.stars) {
      boxes.next = box.starcnt();
      break;
    }
    if (box.claimstatus() == 0) boxes.claimable = box.starcnt();
  }
  return boxes;
}

void CLevelObj::setStarAwards(const vmsg::CSWarmapStarAwardRsp& reply) {
  *m_mapInfo.mutable_warstarawards() = reply.warstarawards();
}

void CLevelObj::setFriendDetailInfo(const vmsg::CSPlayerDetailInfo& companion) {
  m_friendDetail = companion;
  m_hasFriend = true;
}

void CLevelObj::setSweepInfo(const vmsg::CSSweepWarRsp& sweep) {
  m_sweepInfo = sweep;
  the<BagControl>().setBagInfo(sweep.baginfo());
  updateMapInfoByLvID(m_sweepLevelID, m_sweepNum);
}
