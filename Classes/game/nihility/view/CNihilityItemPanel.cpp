/*
 * Lets the player choose one of the tickets he holds and start a climb by helicopter. Opening
 * clears the choice and asks the server for news; updateUI() then rebuilds the list from the bag.
 * Every change of choice goes through choose(), which keeps m_chosen, the look of the rows and the
 * enter button in step.
 */
#include "Classes/game/nihility/view/CNihilityItemPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/NothinglandSweepItemCfgMaster.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/endless/gens/GenControl.h"
#include "Classes/game/nihility/CNihilityControl.h"

using namespace eng;

namespace {

constexpr uint8_t kDullOpacity = 110;

std::vector<uint32_t> heldTickets() {
  std::vector<uint32_t> tickets;
  for (const auto& row : the<CNothinglandSweepItemCfgMaster>().rows()) {
    if (the<BagControl>().getItemCnt(row.itemid()) > 0) tickets.push_back(row.itemid());
  }
  return tickets;
}

}  // namespace

// --- A row

void CNihilityItemLayout::setItem(uint32_t item) {
  m_item = item;
  setName("item_" + std::to_string(item));
  m_icon.show(vmsg::THING_ITEM, item);
  m_name->setText(ItemUtils::getItemName(vmsg::THING_ITEM, item));
  m_count->setText("x" + std::to_string(the<BagControl>().getItemCnt(item)));
}

// With 0 chosen each row is free. With ticket 5 chosen, row 5 is marked and can still be tapped,
// which is how the choice is taken back, while the others are dulled.
void CNihilityItemLayout::showChoice(uint32_t chosenItem) {
  const bool isFree = chosenItem == 0 || chosenItem == m_item;
  m_mark->setSelected(chosenItem == m_item);
  setTouchEnabled(isFree);
  setSubtreeOpacity(isFree ? 255 : kDullOpacity);
}

// --- The panel

void CNihilityItemPanel::initUI() {
  m_list->onSelect({this, &CNihilityItemPanel::tapItem});
  whenTapped(*m_enter, [] { the<CNihilityControl>().startFight(CNihilityControl::Way::BY_AIR); });
}

// Only the server tells whether a run waits to be continued, and that the last one's gens are gone.
void CNihilityItemPanel::onOpen() {
  m_noItems->setVisible(false);
  // Also makes the enter button unusable, so nothing can be started before a ticket is tapped.
  choose(0);
  the<CNihilityControl>().sendNihilityUnfinishedQueryRqst();
  the<GenControl>().getProxy().sendInfiniteGenInfoRqst();
  the<BagControl>().sendQueryBagInfoRqst();
  showLoading();
}

void CNihilityItemPanel::updateUI() {
  closeLoading();
  const std::vector<uint32_t> tickets = heldTickets();
  m_noItems->setVisible(tickets.empty());
  fillList<CNihilityItemLayout>(*m_list, tickets, &CNihilityItemLayout::setItem);
  // Keeps the choice only if that ticket is still in the bag. This has to come after fillList(),
  // since the new rows do not yet know the choice.
  choose(std::ranges::count(tickets, m_chosen) > 0 ? m_chosen : 0);
}

// A second tap takes the choice back.
void CNihilityItemPanel::tapItem(ui::ListView& list, int row) {
  // Relies on the list holding no other kind of row; the cast to a reference would throw
  // std::bad_cast.
  const auto& item = dynamic_cast<CNihilityItemLayout&>(*list.item(static_cast<size_t>(row)));
  choose(item.getItem() == m_chosen ? 0 : item.getItem());
}

void CNihilityItemPanel::choose(uint32_t item) {
  m_chosen = item;
  for (const auto& row : m_list->items()) dynamic_cast<CNihilityItemLayout&>(*row).showChoice(item);
  setUsable(*m_enter, item != 0);
}
