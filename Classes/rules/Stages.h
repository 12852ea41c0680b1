#pragma once
// What client and server must agree on about stages and chapters.

#include <cstdint>
#include <vector>

#include "Classes/CfgDescCpp/EliteAwardLibCfg.pb.h"
#include "Classes/CfgDescCpp/EliteWarMapCfg.pb.h"
#include "Classes/ProtoDescCpp/CSWarMapMsg.pb.h"

namespace rules {

constexpr uint32_t kMostStars = 3;
constexpr uint32_t kBoxOpened = 2;  // the state of a stage's hidden box

constexpr uint32_t kStagesOfEliteChapter = 5;
constexpr int kFreeCellsForElite = 5;

// The normal stages are numbered without a gap; the fights of other features follow far behind.
uint32_t lastStage();
// The chapter of the stage to be won next; the last one when all are won.
uint32_t chapterReached(uint32_t newestStage);
// An elite chapter opens with the last stage of its normal chapter.
uint32_t openEliteChapters(uint32_t newestStage);
// From 1; the last place is the boss's.
uint32_t placeInEliteChapter(uint32_t eliteStage);
// What a win there may bring: one of these, beside the stage's package.
std::vector<const com::cfg::vo::EliteAwardLibCfg*> eliteChances(
    const com::cfg::vo::EliteWarMapCfg& stage);
// Stages are left, and all of the chapter's have been won on some day.
bool canSweepElite(const vmsg::CSEliteWarInfo& chapter);

}  // namespace rules
