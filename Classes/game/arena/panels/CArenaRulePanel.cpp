/*
 * Fills one list with two kinds of items: a row of daily awards for each arena level, then a
 * single block with the text of the rules. Everything comes from the configuration tables, so the
 * panel opens without asking the server.
 */
#include "Classes/game/arena/panels/CArenaRulePanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ArenaLvCfgMaster.h"
#include "Classes/CfgMaster/ArenaRuleCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/game/arena/ArenaTexts.h"

using namespace eng;

namespace {

constexpr unsigned kLettersPerLine = 58;
constexpr float kRulesWidth = 750;
constexpr Point kRulesMargin{25, 10};

class CArenaRuleItem : public BaseLayout {
public:
  CArenaRuleItem() : BaseLayout("ui_v2/arena_rule_item_ui.ExportJson") {}

  void setLevel(const vo::ArenaLvCfg& level) {
    widget<ui::Label>("lv_txt").setText(level.name());
    widget<ui::Label>("award_coin_txt").setText(dailyAwardText(level.level(), vmsg::THING_COIN));
    widget<ui::Label>("award_arena_coin_txt")
        .setText(dailyAwardText(level.level(), vmsg::THING_ARENA_COIN));
  }
};

Ref<ui::Layout> makeRules() {
  const std::string& rules = the<CArenaRuleCfgMaster>().row().ruledesc();
  // The text is split into lines before the label is made, because its height decides the size of
  // the block.
  const Ref<ui::Label> text =
      make<ui::Label>(CToolUtils::splitUTFStr(rules, kLettersPerLine), textFont(26));
  // With the anchor in the corner, the position below is the margin itself.
  text->setAnchor({0, 0});
  text->setPosition(kRulesMargin);
  const Ref<ui::Layout> block = make<ui::Layout>();
  // The margin counts above and below: a text 200 high gives a block of 220. The width is fixed.
  block->setSize({kRulesWidth, text->size().height + 2 * kRulesMargin.y});
  block->add(text);
  return block;
}

}  // namespace

void CArenaRulePanel::onOpen() {
  fillList<CArenaRuleItem>(*m_list, the<CArenaLvCfgMaster>().rows(), &CArenaRuleItem::setLevel);
  // Added after the levels, so that the rules stand at the end of the list.
  m_list->addItem(makeRules());
}
