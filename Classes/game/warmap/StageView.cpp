#include "Classes/game/warmap/StageView.h"

#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/bag/ItemInfoPanel.h"
#include "Classes/game/login/EvtLogControl.h"
#include "Classes/rules/Stages.h"

using namespace eng;

void showStar(ui::Image& star, size_t place, uint32_t stars, const std::string& kind) {
  star.setEnabled(stars >= 1 && stars <= rules::kMostStars);
  star.setPicture(kind + (place < stars ? "_light.png" : "_dark.png"));
}

void explainThing(const ThingSlot& slot) {
  const IconCell* const thing = slot.thing();
  if (!thing) return;
  ItemInfoPanel& panel = the<BagControl>().getItemInfoPanel();
  panel.updateInfo(static_cast<uint32_t>(thing->getCfgID()),
                   static_cast<uint32_t>(thing->getType()), false,
                   static_cast<uint32_t>(thing->getCnt()), -1);
  panel.open();
}

void logOnFirstStage(uint32_t stage, int eventID) {
  const auto& stages = the<CWarMapCfgMaster>().rows();
  if (!stages.empty() && stages[0].id() == stage) the<EvtLogControl>().log(eventID, 0);
}
