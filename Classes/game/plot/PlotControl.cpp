/*
 * Shows the story chosen by setStoryID() and, when it ends, acts on its type. showDialog() and
 * onStoryEnd() each look the story up by m_storyID, which is why the ID cannot change while the
 * dialog is on the stage.
 */
#include "Classes/game/plot/PlotControl.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/StoryCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/scene/Cover.h"
#include "Classes/basic/tool/AudioManager.h"
#include "Classes/game/guide/GuideControl.h"
#include "Classes/game/plot/DialogLayout.h"
#include "Classes/game/task/TaskControl.h"

namespace {

constexpr int kAboveGuide = 2;

void playSound(const std::string& name) {
  AudioManager::preloadEffect("sound/" + name);
  AudioManager::playEffect(name);
}

void receiveTask() {
  TaskControl& tasks = the<TaskControl>();
  // A task already in progress needs no request, so the hero simply goes on with it.
  if (tasks.getCurTask().taskstat() == vmsg::TASK_IN_PROGRESS) return tasks.autoTask();
  playSound("ut00028.ogg");
  tasks.sendRecvTaskRqst();
}

void commitTask() {
  playSound("ut00029.ogg");
  the<TaskControl>().sendCommitTaskRqst();
}

}  // namespace

// Defaulted here, where DialogLayout is a complete type; the header only declares it.
PlotControl::PlotControl() = default;
PlotControl::~PlotControl() = default;

DialogLayout& PlotControl::getDialogLayout() { return m_dialog.get(); }

// The dialog may not exist yet, so peek() is tested first.
bool PlotControl::isShowing() const { return m_dialog.peek() && m_dialog.peek()->onStage(); }

void PlotControl::setStoryID(unsigned storyID) {
  if (!isShowing()) m_storyID = storyID;
}

void PlotControl::showDialog() {
  if (isShowing()) return;
  const vo::StoryCfg* const story = the<StoryCfgMaster>().getStoryCfg(m_storyID);
  if (!story || story->storydialogs().empty()) return onStoryEnd();

  if (coverScene(getDialogLayout(), kAboveGuide))
    getDialogLayout().showDialog(*story, {this, &PlotControl::hideDialog});
}

void PlotControl::hideDialog() {
  // The dialog leaves first: whatever follows may set another story, which isShowing() would
  // otherwise block.
  getDialogLayout().removeFromParent();
  onStoryEnd();
}

void PlotControl::onStoryEnd() {
  GuideControl& guide = the<GuideControl>();
  const vo::StoryCfg* const story = the<StoryCfgMaster>().getStoryCfg(m_storyID);
  // A missing story counts as type 0. The task stories run the guide's current step again, while a
  // guide's story moves it forward, and only if that step was a story.
  switch (story ? story->storytype() : 0) {
    case STORY_RECEIVE_TASK:
      receiveTask();
      return guide.execStep();
    case STORY_COMMIT_TASK:
      commitTask();
      return guide.execStep();
    case STORY_GUIDE:
      if (guide.isStoryStep()) guide.nextStep();
  }
}
