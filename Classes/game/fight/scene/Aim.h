#pragma once
// Saves the player the turn: whether the hero should face the other way, because the nearest enemy
// is behind him and none stands in his line of fire.

#include "Classes/basic/tool/LiveList.h"

class CMainHero;
class CQStageEntity;

// An elite or a boss before him keeps him from turning when it is near his line.
bool needTurnBack(const CMainHero& hero, const LiveList<CQStageEntity>& fighters);
// For a skill it does so wherever it stands.
bool needTurnBackForSkill(const CMainHero& hero, const LiveList<CQStageEntity>& fighters);
