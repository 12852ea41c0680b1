/*
 * Answers at once whether the player may go on, and leaves a dialog on the screen if not.
 */
#include "Classes/game/tips/PrizeChecks.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/manual/ManualControl.h"
#include "Classes/game/warmap/StageTexts.h"

void offerStamina() { the<ManualControl>().offerManual(); }

bool requireStamina(uint32_t cost, void (*offer)()) {
  if (the<UserObj>().canPayManual(static_cast<int>(cost))) return true;
  // The result is false even if the player accepts the offer, so the caller has to check again
  // afterwards.
  the<CommonDialog>().ask(TextStr(TEXT_STAMINA_SHORT), offer);
  return false;
}

bool requireRoomInBag() {
  if (!the<BagControl>().isFull()) return true;
  the<CommonDialog>().show(TextStr(TEXT_BAG_FULL));
  return false;
}
