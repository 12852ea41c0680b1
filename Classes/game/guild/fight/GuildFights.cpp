/*
 * Builds the question that leads into the guild's two fights. Each choice pairs a scene's name
 * from the table with an action that begins the fight of that type, so nothing starts until the
 * player picks one.
 */
#include "Classes/game/guild/fight/GuildFights.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/SceneCfgMaster.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightObj.h"

namespace guildFights {
namespace {

constexpr int kQuestionText = 330;

CommonDialog::Choice choiceOf(FightType type, unsigned sceneID) {
  const auto* const scene = the<SceneCfgMaster>().getSceneCfgByID(sceneID);
  // The type is captured by value because the action runs after this function has returned. A
  // scene missing from the table only leaves the choice without a name.
  return {scene ? scene->scenename() : "", [type] { the<CFightControl>().beginFight(type); }};
}

}  // namespace

void offer() {
  the<CommonDialog>().offer(TextStr(kQuestionText),
                            choiceOf(FightType::GUILD_THIEVES, kThievesScene),
                            choiceOf(FightType::GUILD_CLEAN_UP, kCleanUpScene));
}

}  // namespace guildFights
