/*
 * Answers from the server's last bag and part list what the player can do with a part, and passes
 * requests on to m_proxy. The answers come back to the handlers at the end. Each that brings new
 * data stores it first, then updates the open panels, and then sets the city's mark, because both
 * read the stored copy. Bag and parts aren't changed when a request goes out, only when its answer
 * arrives.
 */
#include "Classes/game/refit/RefitControl.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/tips/CPopTipLayer.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/city/NotificationControl.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/refit/RefitDonePanel.h"
#include "Classes/game/refit/RefitLook.h"
#include "Classes/game/refit/RefitMaterialPanel.h"
#include "Classes/game/refit/RefitPanel.h"

namespace {

constexpr unsigned kSomethingToDoTag = 1;

}  // namespace

RefitPanel& RefitControl::getRefitPanel() { return m_panel.get(); }
RefitMaterialPanel& RefitControl::getRefitMaterialPanel() { return m_materialPanel.get(); }
RefitDonePanel& RefitControl::getRefitDonePanel() { return m_donePanel.get(); }

void RefitControl::finalize() {
  m_panel.release();
  m_materialPanel.release();
  m_donePanel.release();
}

// An item that the bag doesn't list counts as 0.
uint32_t RefitControl::getItemCnt(uint32_t item) const {
  const auto found = std::ranges::find(m_bag.items(), item, &vmsg::CSDotaItem::dotaitemid);
  return found != m_bag.items().end() ? found->dotaitemcnt() : 0;
}

rules::HeldItems RefitControl::held() const {
  return [this](uint32_t item) { return getItemCnt(item); };
}

// The part's number is its index in the server's list. The reference points into m_parts, which
// the next answer overwrites, so a caller that compares across answers must copy it.
const vmsg::CSDotaPart& RefitControl::getPart(uint32_t part) const {
  return part < static_cast<uint32_t>(m_parts.parts_size()) ? m_parts.parts(static_cast<int>(part))
                                                            : vmsg::CSDotaPart::default_instance();
}

// has_lv tells a part at level 0 from one that the server hasn't told of; only the first is looked
// up.
const com::cfg::vo::DotaLvCfg* RefitControl::getNextStep(uint32_t part) const {
  return getPart(part).has_lv() ? rules::refitStep(part, getPart(part).lv()) : nullptr;
}

bool RefitControl::isPartCanAdd(uint32_t part) const {
  const auto* const step = getNextStep(part);
  return step && rules::canMountMore(*step, getPart(part).items(), held());
}

bool RefitControl::isPartCanRefit(uint32_t part) const {
  const auto* const step = getNextStep(part);
  return step && rules::isAllMounted(*step, getPart(part).items()) &&
         the<UserObj>().canPayCoin(step->costcoin());
}

void RefitControl::notifyRefit() const {
  bool hasWork = false;
  // Stops at the first part with work. The result is pushed even when it is false, so that the
  // entry hears of it when nothing is left to do.
  for (uint32_t part = 0; part < rules::kRefitParts && !hasWork; ++part)
    hasWork = isPartCanRefit(part) || isPartCanAdd(part);
  the<NotificationControl>().pushNotification(ENTRY_REFIT, kSomethingToDoTag, hasWork);
}

void RefitControl::sendRefitMosaicRqst(uint32_t part, uint32_t item) {
  // Kept for onMounted, which looks up this item's bonuses.
  m_mounting = item;
  m_proxy.sendRefitMosaicRqst(part, item);
}

// --- The server's answers

void RefitControl::onInfo(const vmsg::CSDotaInfo& info) {
  m_bag = info.baginfo();
  m_parts = info.partinfo();
  m_panel.ifOpen(&RefitPanel::updateUI);
  notifyRefit();
}

void RefitControl::onComposed(const vmsg::CSDotaItemBag& bag) {
  m_bag = bag;
  m_panel.ifOpen(&RefitPanel::updateUI);
  m_materialPanel.ifOpen(&RefitMaterialPanel::updateUI);
  notifyRefit();
}

void RefitControl::onMounted(const vmsg::CSDotaInfo& info) {
  for (const RefitLook::Bonus& bonus : RefitLook::bonusesOf(m_mounting))
    the<CPopTipLayer>().ShowTipStr(bonus.name + " +" + std::to_string(bonus.value));
  onInfo(info);
}

// This answer brings the parts but no bag. The panel isn't redrawn at once: refitDone flashes over
// the old cells first and redraws afterwards.
void RefitControl::onRefitted(const vmsg::CSDotaPartInfo& parts) {
  m_parts = parts;
  m_panel.ifOpen(&RefitPanel::refitDone);
  notifyRefit();
}

void RefitControl::onRefused() { m_panel.ifOpen(&RefitPanel::updateUI); }
