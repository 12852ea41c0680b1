/*
 * Counts started effects and buff figures, and clears both counts together when the window has run
 * out.
 */
#include "Classes/game/fight/flight/EffectBudget.h"

#include "Classes/basic/table/ConstHelper.h"

EffectBudget::EffectBudget()
    : m_windowLength(static_cast<float>(ConstHelper(CONST_HIT_EFFECTS_WINDOW)) / 1000),
      m_mostBuffFigures(static_cast<int>(ConstHelper(CONST_BUFF_EFFECTS))) {}

void EffectBudget::updateAniEffNum(float seconds) {
  m_windowAge += seconds;
  if (m_windowAge < m_windowLength) return;
  m_windowAge = 0;
  m_effects = 0;
  m_buffFigures = 0;
}

bool EffectBudget::takeBuffFigure() {
  if (m_buffFigures >= m_mostBuffFigures) return false;
  ++m_buffFigures;
  return true;
}
