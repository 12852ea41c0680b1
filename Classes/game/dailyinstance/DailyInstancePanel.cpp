/*
 * Shows today's dungeons and leads from a choice to a fight. updateUI() sorts the keys, builds the
 * rows and selects one; select() marks it and calls updateSelInsance(), which works out the level
 * to offer; showLvTabByIdx() then shows that level's power and award. m_keys runs parallel to the
 * rows, so an index in the list is an index in m_keys as well. doStartFight() hands the chosen key
 * and level to DailyInstanceControl before it begins the fight.
 */
#include "Classes/game/dailyinstance/DailyInstancePanel.h"

#include <algorithm>
#include <utility>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/CfgElement.h"
#include "Classes/CfgMaster/DailyInstanceCfgMaster.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/CfgMaster/PackageCfgMaster.h"
#include "Classes/CfgMaster/VIPCfgMaster.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/tool/TimeEx.h"
#include "Classes/basic/widget/Effects.h"
#include "Classes/basic/widget/ImageNumber.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/basic/widget/Thing.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/dailyinstance/DailyInstanceControl.h"
#include "Classes/game/dailyinstance/DailyInstanceListItem.h"
#include "Classes/game/fight/CFightControl.h"
#include "Classes/game/fight/CFightObj.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/tips/PrizeChecks.h"
#include "Classes/game/warmap/CLevelObj.h"
#include "Classes/rules/Vip.h"
#include "engine/base/Log.h"
#include "engine/graphics/Texture.h"

using namespace eng;

namespace {

// Matches the four tabs of m_levels and the masks 0 to 3; a change here needs both.
constexpr int kLevels = 4;
constexpr unsigned kDigits = 20;

constexpr float kSlant = -15;

// How each kind of award is shown, and where its count stands beside the picture.
constexpr struct {
  unsigned type;
  const char* picture;
  float countX;
  float countRotation;
  bool showsLevel;
} kAwardLooks[] = {
    {vmsg::THING_COIN, "dailyinstance/coin_tip_img.png", -10, kSlant, false},
    {vmsg::THING_EXP, "dailyinstance/exp_tip_img.png", -10, kSlant, false},
    {vmsg::THING_ITEM, "dailyinstance/energy_tip_img.png", -80, 0, true},
};
constexpr float kNumbersY = 30;
constexpr float kAwardLevelX = 30;
constexpr float kPowerX = 200;

std::string posterSheet(const vo::DailyInstanceCfg& row) {
  return "ui_bg/dailyinstancebg/" + row.bgname() + ".plist";
}

std::string maskOf(int level) {
  return "ui_bg/dailyinstancebg/mask_lv" + std::to_string(level) + ".png";
}

// The number of fights in a day that the player's VIP level allows in a dungeon.
int getNowVipFightNum() {
  return static_cast<int>(rules::vipPrivilege(vmsg::VIP_DAILY_INSTANCE, the<UserObj>().info.VIPLv));
}

}  // namespace

DailyInstancePanel::DailyInstancePanel() : BasePanel("ui_v2/DailyInstancePanel.ExportJson") {}
DailyInstancePanel::~DailyInstancePanel() = default;

void DailyInstancePanel::unloadPictures() {
  CToolUtils::removePlistTexFile("ui_v2/dailyinstance.plist");
  unloadEffect(DailyInstanceListItem::kOpenSign);
  // Goes through the whole table and not just the dungeons that were looked at, as nothing records
  // which sheets were loaded.
  for (const vo::DailyInstanceCfg& row : the<DailyInstanceCfgMaster>().rows())
    CToolUtils::removePlistTexFile(posterSheet(row));
  for (int level = 0; level < kLevels; ++level) textures().remove(maskOf(level));
}

void DailyInstancePanel::initUI() {
  whenTapped(*m_fight, &DailyInstancePanel::doStartFight);
  whenTapped("btn_charge", [] { the<EntryControl>().enter(ENTRY_GOLD_STORE); });
  m_list->onSelect(
      {this, [this](ui::ListView&, int index) { select(static_cast<size_t>(index)); }});
  // The 0 is provisional: showAward() moves the count to suit the kind of award.
  m_awardCount = addNumber(m_award, 0);
  m_awardLevel = addNumber(m_award, kAwardLevelX);
  m_power = addNumber(widget<ui::Widget>("img_fp_tip"), kPowerX);
  m_power->setRotation(kSlant);
}

Ref<ImageNumber> DailyInstancePanel::addNumber(const Node& beside, float x) {
  const Ref<ImageNumber> number = make<ImageNumber>(kDigits);
  number->setNum("");
  number->setAnchor({0, 0});
  // The number joins the picture's own parent, so both positions use the same coordinates. Beside
  // a picture at (100, 50), an x of 200 puts it at (300, 80).
  number->setPosition(beside.position() + Point{x, kNumbersY});
  beside.parent()->add(number, 1);
  return number;
}

void DailyInstancePanel::onOpen() {
  // Has to precede updateUI(), whose rows may play this effect at once.
  loadEffect(DailyInstanceListItem::kOpenSign);
  // Forgets the last offer, so that the first update after opening chooses the level afresh even
  // if the player had picked another tab before.
  m_offered = {};
  // Also has to stand before query(): updateUI() takes the loading sign away, and query() puts it
  // up.
  updateUI();  // as last heard, until the answer is there
  query();
}

void DailyInstancePanel::query() {
  the<DailyInstanceControl>().getProxy().sendQueryRqst();
  showLoading();
}

void DailyInstancePanel::updateUI() {
  closeLoading();
  // Kept to tell whether the sorting changes the list. If the keys are the same, the selected
  // index still means the same dungeon and is kept; otherwise the first row is selected.
  const std::vector<int> before = m_keys;
  the<DailyInstanceCfgMaster>().sortTodayInstance(TimeEx::getTime().tm_wday, m_keys);
  fillList<DailyInstanceListItem>(*m_list, m_keys, &DailyInstanceListItem::setCfgKey);
  updateVipTipTxt();
  select(m_keys == before ? m_selected : 0);  // a new day opens others
}

void DailyInstancePanel::select(size_t index) {
  // Set before updateSelInsance(), which finds the dungeon through selectedKey(). With an empty
  // list that key is 0.
  m_selected = index;
  for (size_t i = 0; i < m_list->items().size(); ++i)
    static_cast<DailyInstanceListItem*>(m_list->item(i))->setSelected(i == index);
  updateSelInsance();
}

// Names the next VIP level that allows more fights, if there is one.
void DailyInstancePanel::updateVipTipTxt() {
  if (!the<VIPCfgMaster>().getVIPCfg(vmsg::VIP_DAILY_INSTANCE))
    return log("[warn]DailyInstancePanel::updateVipTipTxt, fail to get vip cfg ");
  const uint32_t own = the<UserObj>().info.VIPLv;
  // 0 means that no higher level allows more. The three widgets of the hint are then hidden,
  // whatever text they were given.
  const uint32_t next = rules::vipLevelWithMore(vmsg::VIP_DAILY_INSTANCE, own);
  widget<ui::Label>("now_vip_lv_txt").setText("VIP " + std::to_string(own));
  widget<ui::Label>("next_vip_lv_txt").setText("VIP " + std::to_string(next));
  for (const char* name : {"next_tip_txt_0", "next_vip_lv_txt", "next_tip_txt_1"})
    widget<ui::Widget>(name).setVisible(next != 0);
}

// Offers the level that today's wins lead to. News that change nothing there leave the player's own
// choice.
void DailyInstancePanel::updateSelInsance() {
  // Done before the table is asked, so that a dungeon without fights left, or no selection at all,
  // turns the fight button off in any case.
  const int left = the<DailyInstanceControl>().getRemainChallengeCnt(selectedKey());
  widget<ui::Label>("today_num_txt").setText(std::to_string(left));
  m_fight->setEnabled(left > 0);
  widget<ui::Label>("closed_txt").setVisible(left <= 0);
  const auto* const row = the<DailyInstanceCfgMaster>().getOneCfg(selectedKey());
  if (!row) return log("[warn]DailyInstancePanel::updateSelInsance, now sel item is null!");

  // The sheet is loaded when its dungeon is first selected, ahead of the picture that is set next;
  // unloadPictures() removes it.
  CToolUtils::loadSpriteFrameRGBA4444(posterSheet(*row));
  widget<ui::Image>("war_bg").setPicture("dailyinstancebg/" + row->bgname());
  // The fights already used give the level. If the VIP level allows 4 and 3 are left, 4 - 3 = 1
  // offers the second tab. The floor of 0 covers a count left that is above the allowance.
  const Offer offer{selectedKey(), std::max(getNowVipFightNum() - left, 0)};
  // Stores the new offer and compares the old one with it in a single step. Another dungeon or
  // another number of fights used makes it new; a repeated answer does not.
  const bool isNew = std::exchange(m_offered, offer) != offer;
  // From the fourth fight used on there is no tab for the level, so none is chosen and the level
  // is shown directly.
  if (isNew && offer.second >= kLevels) {
    m_levels.chooseNone();
    return showLvTabByIdx(offer.second);
  }
  m_levels.choose(isNew ? offer.second : m_levels.chosen());
}

// Serves as the handler of m_levels, and is also called directly for a level beyond the tabs.
void DailyInstancePanel::showLvTabByIdx(int level) {
  const auto* const row = the<DailyInstanceCfgMaster>().getOneCfg(selectedKey());
  if (!row)
    return log("[warn]DailyInstancePanel::showLvTabByIdx, invalid iSelCfgKey %d!", selectedKey());
  const auto* const chosen = elementAt(row->todayinstances(), level);
  if (!chosen) return log("[warn]DailyInstancePanel::showLvTabByIdx, invalid tab idx %d!", level);

  widget<ui::Image>("img_mask").setPicture(maskOf(level));
  m_power->setNum(std::to_string(chosen->fp()));
  showAward(chosen->awardpkgid(), level);
}

void DailyInstancePanel::showAward(uint32_t packageID, int level) {
  if (!the<CPackageCfgMaster>().GetPackageCfgByID(packageID))
    return log("[warn]DailyInstancePanel::showLvTabByIdx, invalid iPkgID %u!", packageID);
  const Things things = thingsOfPackage(packageID);
  // There is room for one picture and one count, so a package with no thing or with several is
  // refused and the award shown stays.
  if (things.size() != 1)
    return log("[warn]DailyInstancePanel::showLvTabByIdx, invalid pkg elmt size: %zu!",
               things.size());

  for (const auto& look : kAwardLooks) {
    if (look.type != things[0].type) continue;
    m_award->setPicture(look.picture);
    // Only an item has an icon of its own. For coins and experience the empty name and number take
    // away what an item shown before may have left.
    m_awardThing->setPicture(look.showsLevel ? ItemUtils::getItemIcon(look.type, things[0].cfgID)
                                             : "");
    m_awardCount->setNum(std::to_string(things[0].count));
    m_awardCount->setPosition(m_award->position() + Point{look.countX, kNumbersY});
    m_awardCount->setRotation(look.countRotation);
    // Levels count from 0 but are shown from 1, so level 0 reads "1".
    m_awardLevel->setNum(look.showsLevel ? std::to_string(level + 1) : "");
  }
}

void DailyInstancePanel::doStartFight() {
  DailyInstanceControl& control = the<DailyInstanceControl>();
  const int level = m_levels.chosen();
  // Has to come before getWarMapID(), which returns the scene found by this call. The key and
  // level stored here are also those that doWarWin() reports.
  control.setNowFightInfo(selectedKey(), level);
  if (control.getWarMapID() == 0)
    return log("[warn]DailyInstancePanel::doStartFight, invalid lv idx %d!", level);
  log("[warn]DailyInstancePanel::doStartFight, cfg key %d, lv idx %d!", selectedKey(), level);
  // Stamina is checked first; if it is short, the bag is not looked at.
  if (!requireStamina(the<CGlobalCfg>().row().dailyinstancemanualcost()) || !requireRoomInBag())
    return;

  // The scene and the absence of a friend are settled before beginFight().
  the<CFightObj>().setFightMapID(control.getWarMapID());
  the<CLevelObj>().setIsHasFriend(false);
  the<CFightControl>().beginFight(FightType::DAILY_INSTANCE);
  showLoading();
}
