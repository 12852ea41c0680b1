/*
 * Shows where the chosen thing drops. openWithThing() stores type and id, and onOpen() looks up
 * their row: it fills the list with stages or, if there are none, shows a text. A tap on a stage
 * goes through enterStage() to goToStage(), which opens the entry panel if the stage is reached.
 */
#include "Classes/game/tips/ItemDropTipListPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ItemDropTipCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/game/tips/ItemDropTipListItem.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/game/warmap/CLevelEnterPanel.h"

using namespace eng;

namespace {

constexpr int kStageNotReachedText = 1413;
constexpr unsigned kTipLine = 20;  // characters

// Both bounds must hold: with 7 as the newest stage, 8 is still allowed, but not if the tasks open
// only up to 6.
bool isReached(unsigned stage) {
  return stage <= the<UserObj>().info.newestWarMapID + 1 &&
         stage <= the<TaskControl>().getMaxOpenWarID();
}

}  // namespace

void ItemDropTipListPanel::initUI() {
  m_tip->setVisible(false);
  m_stages->onSelect({this, &ItemDropTipListPanel::enterStage});
  whenTapped("sure_btn", &ItemDropTipListPanel::close);
}

// Type and id are set before open(), because onOpen() reads them; the picture sheet is loaded
// ahead of the rows that are built there.
void ItemDropTipListPanel::openWithThing(unsigned thingType, unsigned cfgID) {
  m_type = thingType;
  m_cfgID = cfgID;
  CToolUtils::loadSpriteFrameRGBA4444("ui_v2/key_stages.plist");
  open();
}

void ItemDropTipListPanel::onOpen() {
  const auto* const row =
      the<ItemDropTipCfgMaster>().GetOneCfg(static_cast<int>(m_cfgID), static_cast<int>(m_type));
  if (!row) {
    close();
    return log("[error]ItemDropTipListPanel::updateUI, fail to get cfg!");
  }
  fillList<ItemDropTipListItem>(*m_stages, row->warlist(), [](auto& item, const auto& war) {
    item.setWarInfo(war.warid(), war.wartype());
  });
  // Either the list or the text is visible, never both.
  const bool hasStages = row->warlist_size() > 0;
  m_stages->setVisible(hasStages);
  m_tip->setVisible(!hasStages);
  if (!hasStages) m_tip->setText(CToolUtils::splitUTFStr(row->tiptxt(), kTipLine));
  showThing();
}

void ItemDropTipListPanel::showThing() {
  m_name->setText(ItemUtils::getItemName(m_type, m_cfgID));
  m_desc->setText(ItemUtils::getItemDesc(m_type, m_cfgID));
  m_thing.show(m_type, m_cfgID, 1);
}

void ItemDropTipListPanel::onClose() {
  m_stages->removeAllItems();
  m_tip->setVisible(false);
}

void ItemDropTipListPanel::enterStage(ui::ListView& list, int row) {
  // A negative row counts as 0, since size_t would turn it into a huge index. If the cast gives
  // null, the tap does nothing.
  const auto* const item =
      dynamic_cast<ItemDropTipListItem*>(list.item(static_cast<size_t>(std::max(row, 0))));
  if (item) goToStage(item->getWarType(), item->getStageID());
}

void ItemDropTipListPanel::goToStage(unsigned warType, unsigned stage) {
  // A tap on a stage that is not normal has no effect, not even a message.
  if (warType != WAR_NORMAL) return;
  if (!isReached(stage)) return the<CPopTipLayer>().ShowErrorStr(TextStr(kStageNotReachedText));
  CLevelEnterPanel& panel = the<CLevelControl>().getEnterPanel();
  panel.open();
  panel.setLevelID(stage);
}
