/*
 * Asks for the applications each time it opens, behind a loading sign, and fills the list when
 * GuildControl has stored the answer and calls updateUI(). The ticks are kept nowhere but in the
 * rows' check boxes: selectedPlayers() reads them from there, both for the buttons and for the
 * reply. So whatever changes a tick or the rows must call updateButtons() afterwards.
 */
#include "Classes/game/guild/GuildJoinReplyPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/guild/GuildControl.h"

using namespace eng;

namespace {

constexpr float kNameWidth = 400;

}  // namespace

void GuildJoinReplyItem::setInfo(const vmsg::CSGuildReq& application) {
  m_uin = static_cast<uint32_t>(application.uin());
  setFittedText(widget<ui::Label>("name_txt"), application.name(), kNameWidth);
  widget<ui::Label>("level_txt").setText("Lv." + intToString(application.level()));
}

void GuildJoinReplyPanel::initUI() {
  // The layout around the box takes the tap, and toggleAll() sets the box itself.
  m_all->setTouchEnabled(false);
  m_nobody->setVisible(false);
  whenTapped("checkbox_layout", &GuildJoinReplyPanel::toggleAll);
  whenTapped("agree_btn", [this] { reply(true); });
  whenTapped("deny_btn", [this] { reply(false); });
}

void GuildJoinReplyPanel::onOpen() {
  showLoading();
  the<GuildControl>().getProxy().sendGuildQueryJoinListRqst();
}

void GuildJoinReplyPanel::updateUI() {
  closeLoading();
  fillList<GuildJoinReplyItem>(*m_list, the<GuildControl>().getAllGuildRqst().guildreqlst(),
                               &GuildJoinReplyItem::setInfo);
  // The handlers are attached here because the rows exist only once the list is filled.
  for (GuildJoinReplyItem* const row : rows()) whenTapped(*row, &GuildJoinReplyPanel::toggle);
  m_nobody->setVisible(m_list->items().empty());
  updateButtons();
}

std::vector<GuildJoinReplyItem*> GuildJoinReplyPanel::rows() const {
  std::vector<GuildJoinReplyItem*> all;
  for (const Ref<ui::Widget>& item : m_list->items())
    all.push_back(static_cast<GuildJoinReplyItem*>(item.get()));
  return all;
}

std::vector<uint32_t> GuildJoinReplyPanel::selectedPlayers() const {
  std::vector<uint32_t> uins;
  for (const GuildJoinReplyItem* const row : rows()) {
    if (row->isSelected()) uins.push_back(row->uin());
  }
  return uins;
}

void GuildJoinReplyPanel::toggle(GuildJoinReplyItem& row) {
  row.selected(!row.isSelected());
  updateButtons();
}

void GuildJoinReplyPanel::toggleAll() {
  // The box is flipped first and the rows then copy its new state, whatever each was before: with
  // one of three rows ticked and the box off, a tap ticks all three.
  m_all->setSelected(!m_all->isSelected());
  for (GuildJoinReplyItem* const row : rows()) row->selected(m_all->isSelected());
  updateButtons();
}

void GuildJoinReplyPanel::updateButtons() {
  const bool isAnySelected = !selectedPlayers().empty();
  // Accepting and refusing both need at least one ticked row, so an empty list leaves both buttons
  // unusable.
  for (const char* const name : {"agree_btn", "deny_btn"})
    setUsable(widget<ui::Button>(name), isAnySelected);
}

void GuildJoinReplyPanel::reply(bool agrees) {
  close();
  the<GuildControl>().getProxy().sendGuildJoinReplyRqst(selectedPlayers(), agrees);
}
