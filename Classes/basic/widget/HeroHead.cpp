/*
 * Finds the hero's row by its id and builds the path of the portrait from the row's headicon.
 */
#include "Classes/basic/widget/HeroHead.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/HeroCfgMaster.h"
#include "engine/ui/Controls.h"

void showHeroHead(eng::ui::Image& picture, uint32_t showID) {
  if (const auto* const hero = the<CHeroCfgMaster>().GetHeroCfgByID(showID))
    picture.setPicture("head/" + hero->headicon() + ".png");
}
