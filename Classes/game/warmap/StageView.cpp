/*
 * Draws single stars and logs events for the first row of the stage table.
 */
#include "Classes/game/warmap/StageView.h"

#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/game/login/EvtLogControl.h"
#include "Classes/rules/Stages.h"

using namespace eng;

void showStar(ui::Image& star, size_t place, uint32_t stars, const std::string& kind) {
  star.setEnabled(stars >= 1 && stars <= rules::kMostStars);
  // With 2 stars, places 0 and 1 are light and place 2 is dark.
  star.setPicture(kind + (place < stars ? "_light.png" : "_dark.png"));
}

void logOnFirstStage(uint32_t stage, int eventID) {
  const auto& stages = the<CWarMapCfgMaster>().rows();
  if (!stages.empty() && stages[0].id() == stage) the<EvtLogControl>().log(eventID, 0);
}
