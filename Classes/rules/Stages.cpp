/*
 * Derives progress through normal and elite chapters from the stage tables, mostly from the number
 * of the newest stage. Normal stages are found by counting ids upwards, elite ones by their place
 * in a chapter of fixed size.
 */
#include "Classes/rules/Stages.h"

#include "Classes/CfgMaster/EliteAwardLibCfgMaster.h"
#include "Classes/CfgMaster/EliteWarMapCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"

namespace rules {

uint32_t lastStage() {
  uint32_t last = 0;
  while (the<CWarMapCfgMaster>().GetWarMapCfgByID(last + 1)) ++last;
  return last;
}

uint32_t chapterReached(uint32_t newestStage) {
  const CWarMapCfgMaster& stages = the<CWarMapCfgMaster>();
  // The next stage may already belong to the following chapter. Without a row for either stage the
  // answer is chapter 1.
  const auto* row = stages.GetWarMapCfgByID(newestStage + 1);
  if (!row) row = stages.GetWarMapCfgByID(newestStage);
  return row ? row->warid() : 1;
}

uint32_t openEliteChapters(uint32_t newestStage) {
  const CWarMapCfgMaster& stages = the<CWarMapCfgMaster>();
  const auto* const row = stages.GetWarMapCfgByID(newestStage);
  if (!row) return 0;
  const bool isChapterDone = newestStage == stages.GetIDXByWarID(row->warid()).second;
  uint32_t open = 0;
  // In an unfinished chapter 3 this stops at 2, after its last stage at 3, and earlier at the
  // first chapter without elite stages.
  while (open + (isChapterDone ? 0 : 1) < row->warid() &&
         !the<EliteWarMapCfgMaster>().getEliteWarChapter(open + 1).empty())
    ++open;
  return open;
}

uint32_t placeInEliteChapter(uint32_t eliteStage) {
  const uint32_t place = eliteStage % kStagesOfEliteChapter;
  // Stage 5 has remainder 0 and so place 5; stage 7 has place 2.
  return place == 0 ? kStagesOfEliteChapter : place;
}

std::vector<const vo::EliteAwardLibCfg*> eliteChances(const vo::EliteWarMapCfg& stage) {
  const bool hasBoss = placeInEliteChapter(stage.id()) == kStagesOfEliteChapter;
  auto chances = the<EliteAwardLibCfgMaster>().getChapterAwards(stage.warid());
  std::erase_if(chances, [&](const auto* row) { return (row->isboss() != 0) != hasBoss; });
  return chances;
}

bool canSweepElite(const vmsg::CSEliteWarInfo& chapter) {
  const auto& stages = the<EliteWarMapCfgMaster>().getEliteWarChapter(chapter.elitewarid());
  // The count is tested first, so an empty chapter never reaches the access to its last stage.
  return chapter.fightmapids_size() < std::ssize(stages) &&
         chapter.maxelitewarmapid() >= stages.back()->id();
}

}  // namespace rules
