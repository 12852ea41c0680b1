/*
 * Shows the activities' tabs and the chosen one's page. Opening sends a query; its answer reaches
 * updateUI, which refills the tabs and goes on through setTypeIdx to updateContent. A tap on a tab
 * enters that path at setTypeIdx, the answer to a claim at updateContent. m_pages owns the pages,
 * so one that leaves the area is kept for its next showing.
 */
#include "Classes/game/act/CActPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/game/act/ActItem.h"
#include "Classes/game/act/CActControl.h"
#include "Classes/game/act/pages/ActNewYearCarnivalLayout.h"
#include "Classes/game/act/pages/ActNewYearEnergyLayout.h"
#include "Classes/game/act/pages/ActNewYearGiftBagLayout.h"
#include "Classes/game/act/pages/CActChargeLayout.h"
#include "Classes/game/act/pages/CActNormalLayout.h"

using namespace eng;

namespace {

template <class Page>
Ref<ActLayout> makePage() {
  return make<Page>();
}

// The two code types share a class but not a page, since m_pages is keyed by type. A type without
// an entry here leaves the page area empty.
constexpr struct {
  uint32_t type;  // an ACT_LIST_TYPE
  Ref<ActLayout> (*make)();
} kPages[] = {
    {vmsg::ACT_TYPE_GIFT_CODE, makePage<CActNormalLayout>},
    {vmsg::ACT_TYPE_LUCKY_CODE, makePage<CActNormalLayout>},
    {vmsg::ACT_TYPE_FIRST_CHARGE, makePage<CActChargeLayout>},
    {vmsg::ACT_TYPE_FESTIVAL_GIFT, makePage<ActNewYearGiftBagLayout>},
    {vmsg::ACT_TYPE_RED_ENVELOPES, makePage<ActNewYearCarnivalLayout>},
    {vmsg::ACT_TYPE_STORED_MANUAL, makePage<ActNewYearEnergyLayout>},
};

const CActControl::Acts& acts() { return the<CActControl>().getActs(); }

}  // namespace

CActPanel::CActPanel() : BasePanel("ui_v2/act_panel_ui.ExportJson") {}
CActPanel::~CActPanel() = default;

void CActPanel::initUI() {
  m_tabs->onSelect({this, [this](ui::ListView&, int index) { setTypeIdx(index); }});
}

void CActPanel::query() {
  the<CActControl>().getProxy().sendQueryAllPkgStatusRqst();
  showLoading();
}

// The next opening must not begin with a page that is out of date.
void CActPanel::onClose() {
  m_chosen = 0;
  m_tabs->removeAllItems();
  m_pageArea->removeAll(false);
}

void CActPanel::updateUI() {
  closeLoading();
  refillList<ActItem>(*m_tabs, acts(), &ActItem::setInfo);
  // A choice past the end of the new list falls back to the first tab: with 3 chosen and 3
  // activities left, 3 < 3 fails and 0 is taken.
  setTypeIdx(m_chosen < acts().size() ? m_chosen : 0);
}

void CActPanel::setTypeIdx(int index) {
  m_chosen = index;
  for (const Ref<ui::Widget>& tab : m_tabs->items())
    static_cast<ActItem&>(*tab).selected(m_tabs->indexOf(tab) == index);
  updateContent();
}

void CActPanel::updateContent() {
  ActLayout* const page = m_chosen < acts().size() ? pageOf(acts()[m_chosen].type()) : nullptr;
  // Pages are added only here, so one with a parent is the one on show and is just updated in
  // place. A different page, or none, first clears the area.
  if (!page || !page->parent()) m_pageArea->removeAll(false);
  if (!page) return;
  if (!page->parent()) m_pageArea->add(page);
  page->updateInfo(acts()[m_chosen]);
}

ActLayout* CActPanel::pageOf(uint32_t type) {
  for (const auto& page : kPages) {
    if (page.type != type) continue;
    if (!m_pages.contains(type)) m_pages[type] = page.make();
    return m_pages[type];
  }
  return nullptr;
}
