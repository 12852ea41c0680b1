/*
 * Sets a part's values from before a refit beside those after it, which works only if refitPart
 * runs before the server's answer.
 */
#include "Classes/game/refit/RefitDonePanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/refit/RefitControl.h"
#include "Classes/game/refit/RefitLook.h"

void RefitDonePanel::refitPart(uint32_t part) {
  m_part = part;
  // A copy, as the answer replaces the control's own entry.
  m_before = the<RefitControl>().getPart(part);
}

void RefitDonePanel::onOpen() {
  m_icon->setPicture(RefitLook::iconOf(m_part));
  RefitLook::showValues(*this, "_val_txt", m_before);
  RefitLook::showValues(*this, "_cur_val_txt", the<RefitControl>().getPart(m_part));
}
