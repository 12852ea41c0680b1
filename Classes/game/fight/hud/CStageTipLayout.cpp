/*
 * Joins the map's name, a noun and the stage number into one text and brings it in. The text
 * slides while the banner fades in, both for 0.8 seconds, and a third action on the layout itself
 * times the removal. Each call sets the starting state before it runs the actions.
 */
#include "Classes/game/fight/hud/CStageTipLayout.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/EliteWarMapCfgMaster.h"
#include "Classes/CfgMaster/FightGuideMapCfgMaster.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/fight/CFightObj.h"
#include "engine/actions/Actions.h"

using namespace eng;

namespace {

constexpr int kStageNoun = 2024;
constexpr float kComing = 0.8f;  // seconds
constexpr float kStaying = 1;
constexpr Point kSlide{100, 0};

std::string nameOfMap(uint32_t mapID) {
  // Without a row the name is empty and has no space after it, so the text then begins with the
  // noun.
  const auto name = [](const auto* row) { return row ? row->name() + " " : ""; };
  switch (the<CFightObj>().getFightType()) {
    case FightType::STAGE:
    case FightType::DAILY_INSTANCE:
      return name(the<CWarMapCfgMaster>().GetWarMapCfgByID(mapID));
    case FightType::LESSON_MAP:
      return name(the<CFightGuideMapCfgMaster>().GetFightGuideMapCfgByID(mapID));
    default:
      return name(the<EliteWarMapCfgMaster>().getEliteWarMapCfg(mapID));
  }
}

}  // namespace

void CStageTipLayout::initUI() {
  setTouchEnabled(false);
  m_textPlace = m_text->position();
}

void CStageTipLayout::showStageTip(uint32_t mapID, uint32_t stage) {
  m_text->setText(nameOfMap(mapID) + NounStr(kStageNoun) + std::to_string(stage));
  // Starts 100 to the left, so that the slide of 100 ends on the layout's place. Starting from the
  // stored place keeps repeated showings from drifting.
  m_text->setPosition(m_textPlace - kSlide);
  m_text->run(make<Eased>(Ease::BackOut, make<MoveBy>(kComing, kSlide)));
  m_banner->setOpacity(0);
  m_banner->run(make<FadeIn>(kComing));
  // Runs beside the other two actions, so the banner is gone after 0.8 + 1 = 1.8 seconds.
  run(sequence({make<Delay>(kComing + kStaying), make<RemoveSelf>()}));
}
