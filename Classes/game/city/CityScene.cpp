#include "Classes/game/city/CityScene.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgDescCpp/TaskCfg.pb.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/city/hud/CityScreenView.h"
#include "Classes/game/manual/ManualControl.h"
#include "Classes/game/player/PlayerControl.h"
#include "Classes/game/plot/PlotControl.h"
#include "Classes/game/task/TaskControl.h"

void CityScene::onEntered() {
  NamedScene::onEntered();
  the<PlayerControl>();
  CityScreenView& screen = the<CityControl>().getCityScreenView();
  screen.removeFromParent();
  getLayer(LAYER_ID_SCENE_UI)->add(&screen);
  screen.updateUI();
  the<TaskControl>().sendQueryTaskRqst();
  the<ManualControl>().sendQueryManualRqst();
  the<ManualControl>().sendQueryBuyManualRqst();
  the<TaskControl>().sendQueryMilestoneRqst();
}

void CityScene::moveToNPC(unsigned npcID) {
  const TaskControl& tasks = the<TaskControl>();
  if (!tasks.isTaskNPC(npcID)) return;
  const bool isNew = tasks.getCurTask().taskstat() == vmsg::TASK_RECEIVABLE;
  const auto& task = *tasks.getCurTaskCfg();
  the<PlotControl>().setStoryID(isNew ? task.recvstoryid() : task.commitstoryid());
  the<PlotControl>().showDialog();
}

void CityScene::moveToBattlePortal() { the<EntryControl>().enter(ENTRY_WAR_MAP); }
