/*
 * Fills one row of a ranking. setRank gives it the look of its place, and setObj the player and a
 * value whose title and form depend on the type of ranking. The player's uin is kept so that the
 * panel can tell whose row was tapped.
 */
#include "Classes/game/rank/CRankItem.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WarMapCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/game/rank/Places.h"

using namespace eng;

namespace {

enum Nouns { NOUN_POWER = 2004, NOUN_STAGE = 2005, NOUN_SCORE = 2006, NOUN_GOLD = 3055 };

constexpr float kNameWidth = 200;
constexpr float kValueWidth = 140;

Nouns titleOf(uint32_t rankType) {
  if (rankType == vmsg::RANK_ENDLESS) return NOUN_SCORE;
  if (rankType == vmsg::RANK_WAR_MAP) return NOUN_STAGE;
  // Any type not named here is titled as power.
  return rankType == vmsg::RANK_FOURTH ? NOUN_GOLD : NOUN_POWER;
}

}  // namespace

void CRankItem::setRank(size_t place) {
  const bool hasMedal =
      showPlace(widget<ui::Image>("rank_img"), widget<ui::Label>("rank_txt"), place);

  auto& stripe = widget<ui::Image>("bg_img");
  stripe.setPicture(hasMedal ? "rank/item_bg_" + std::to_string(place) + ".png"
                             : "rank/item_bg.png");
  // Medal rows always have a stripe, and below them every other row does: place 3 shows the plain
  // one, place 4 none, place 5 shows it again.
  stripe.setVisible(hasMedal || place % 2 == 1);
}

void CRankItem::setObj(const vmsg::CSRankInfo& entry, uint32_t rankType) {
  m_uin = static_cast<uint32_t>(entry.uin());
  widget<ui::Label>("player_level_txt").setText("Lv." + intToString(entry.level()));
  setFittedText(widget<ui::Label>("player_name_txt"), entry.nick(), kNameWidth);
  widget<ui::Label>("rank_title_txt").setText(NounStr(titleOf(rankType)));
  showValue(entry.value(), rankType);
}

void CRankItem::showValue(uint64_t value, uint32_t rankType) {
  auto& label = widget<ui::Label>("rank_value_txt");
  const bool isStage = rankType == vmsg::RANK_WAR_MAP;
  // A stage is shown by its name and needs the text font; other values are digits. The size is
  // taken from the label itself, so only the typeface changes.
  label.setFont((isStage ? textFont : digitFont)(label.font().size));
  if (!isStage)
    return setFittedText(label, std::to_string(static_cast<int64_t>(value)), kValueWidth);

  // For stages the value is the ID of a war map. If there is no such map, the label keeps the text
  // it had and the ID is logged.
  if (const auto* const stage =
          the<CWarMapCfgMaster>().GetWarMapCfgByID(static_cast<uint32_t>(value)))
    return setFittedText(label, stage->name(), kValueWidth);
  log("CRankItem::there is no war map cfg, cfg id == %llu", static_cast<unsigned long long>(value));
}
