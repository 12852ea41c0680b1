/*
 * Sends the typed gift code and closes without waiting for the answer, which CActControl handles.
 * An empty field keeps the panel open and blinks the hint instead.
 */
#include "Classes/game/act/CDKPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/act/CActControl.h"
#include "engine/actions/Actions.h"
#include "engine/text/Utf8.h"

namespace {

constexpr float kHintSeconds = 3;
constexpr int kHintBlinks = 3;

}  // namespace

void CDKPanel::initUI() {
  whenTapped("sure_btn", &CDKPanel::sureFun);
  whenTapped("cancel_btn", &CDKPanel::close);
  hideHint();
}

void CDKPanel::hideHint() {
  m_hint->stopAllActions();
  m_hint->setVisible(false);
}

void CDKPanel::sureFun() {
  // Ends a blink still running from an earlier tap before another starts.
  hideHint();
  if (m_input->text().empty()) {
    m_hint->run(eng::make<eng::Blink>(kHintSeconds, kHintBlinks));
    return;
  }
  the<CActControl>().getProxy().sendClaimCouponRqst(eng::withoutUnseen(m_input->text()));
  m_input->setText("");
  close();
}
