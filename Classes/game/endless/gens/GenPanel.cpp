/*
 * Shows the gens as rows and sends the purchases. Opening hides all rows and asks GenControl for
 * the list; its answer comes back through updateUI(), and later purchases through
 * updateItemByIdx(). A row's index is the gen's place in the server's list, and the same number is
 * sent to buy it.
 */
#include "Classes/game/endless/gens/GenPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/Needs.h"
#include "Classes/game/endless/gens/GenControl.h"
#include "Classes/game/tips/TipControl.h"
#include "Classes/rules/Runs.h"

using namespace eng;

namespace {
constexpr int kFirstRateText = 401;  // one for each type up to GEN_COINS
constexpr int kRushText = 406;
}  // namespace

std::string getDescByGenInfo(const vmsg::CSGen& gen) {
  // The rates are per 10000, so a param1 of 2000 reads as 20%. Types up to GEN_COINS pick their
  // text by their own number.
  if (gen.type() <= vmsg::GEN_COINS)
    return TextStr(kFirstRateText + static_cast<int>(gen.type())) +
           std::to_string(gen.param1() / 100) + "%";
  if (gen.type() == vmsg::GEN_RUSH) return CVLib::formatText(TextStr(kRushText), gen.param1());
  if (gen.type() != vmsg::GEN_WEAPON) return "";

  // For a weapon, param1 is the id and param2 the level. An unknown id leaves the level alone.
  const auto* const weapon = the<CWeaponCfgMaster>().GetWeaponCfgByID(gen.param1());
  return "LV." + std::to_string(gen.param2()) + (weapon ? " " + weapon->weaponname() : "");
}

// --- A row

void GenItem::setObj(int index, const vmsg::CSGen& gen) {
  m_index = index;
  m_gen = gen;
  whenTapped(*m_buy, &GenItem::buy);
  // A count other than 0 means bought, so a gen can be bought once per list.
  setUsable(*m_buy, gen.cnt() == 0);
  show(index, gen);
}

void GenItem::buy() {
  if (!the<TipControl>().CoinCostTip(m_gen.costcoin())) return;
  the<GenControl>().getProxy().sendInfiniteBuyGenRqst(static_cast<uint32_t>(m_index));
  BasePanel::showLoading();
}

// --- The panel

void GenPanel::addItem(ui::ListView& list, const Ref<GenItem>& item) {
  item->setName("gen_" + std::to_string(m_items.size()));
  list.addItem(item);
  m_items.push_back(item);
}

void GenPanel::onOpen() {
  // Rows stay hidden until the list fills them, so a list shorter than the panel leaves no empty
  // row in sight.
  for (GenItem* const item : m_items) item->setVisible(false);
  showDrawn("");
  the<GenControl>().offerIn(*this);
  showLoading();
}

void GenPanel::updateUI() {
  closeLoading();
  int index = 0;
  for (const vmsg::CSGen& gen : the<GenControl>().getGenInfo().genlist())
    updateItemByIdx(index++, gen);
}

void GenPanel::updateItemByIdx(int index, const vmsg::CSGen& gen) {
  // Gens beyond the rows that the panel added are skipped.
  if (index >= std::ssize(m_items)) return;
  GenItem& item = *m_items[static_cast<size_t>(index)];
  item.setVisible(true);
  item.setObj(index, gen);
  // What the random gen holds is told only after it is bought; until then the hint stands in its
  // place.
  if (index == rules::kRandomGen) showDrawn(gen.cnt() != 0 ? getDescByGenInfo(gen) : "");
}

void GenPanel::showDrawn(const std::string& description) {
  m_hint->setVisible(description.empty());
  updateRandDesc(description);
}
