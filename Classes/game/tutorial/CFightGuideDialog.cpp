/*
 * Shows the speaker and the words of one table row, and passes a tap on to CFightGuideControl,
 * whose nextStep has the scene take the dialog away again.
 */
#include "Classes/game/tutorial/CFightGuideDialog.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/tutorial/CFightGuideControl.h"

namespace {

constexpr char kTeacher[] = "fight_guide";

}  // namespace

void CFightGuideDialog::initUI() {
  SpeechLayout::initUI();
  // So that both heads are read before the fight.
  showPlayer();
  // The name stays empty until showDialog gives the row's own.
  showPerson("", kTeacher);
  whenTapped(*this, [] { the<CFightGuideControl>().nextStep(); });
}

void CFightGuideDialog::showDialog(const com::cfg::vo::FightGuideCfg& step) {
  if (step.isplayer())
    showPlayer();
  else
    showPerson(step.monname(), kTeacher);
  putHead(!step.isplayer());
  m_words->setText(step.desc());
  setX(*m_tip, m_words->position().x + m_words->size().width / 2);
}
