#pragma once
// Whether the hero should turn round by himself before he attacks: the nearest enemy is behind him,
// and none stands in his line of fire.

#include "Classes/basic/tool/LiveList.h"

class CMainHero;
class CQStageEntity;

// For shots. He does not turn when an elite or a boss stands before him, near his line of fire.
bool needTurnBack(const CMainHero& hero, const LiveList<CQStageEntity>& fighters);
// For skills. He does not turn when an elite or a boss stands before him at any height.
bool needTurnBackForSkill(const CMainHero& hero, const LiveList<CQStageEntity>& fighters);
