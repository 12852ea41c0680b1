/*
 * Ties the rows of the entry table to the code behind them. One list leads from an id to the
 * function that opens its feature, a second holds the few ids that have a rule of their own for
 * being open. Name, icon, lock, children and modules come from the table's row. A caller asks
 * isEntryOpen(), has a button made, and hands the chosen id to enter(), which does not ask again.
 * The class keeps no state, so each answer is worked out anew.
 */
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/arena/CArenaControl.h"
#include "Classes/game/arena/panels/CArenaPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/EntryCfgMaster.h"
#include "Classes/basic/scene/SceneManager.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/game/act/CActControl.h"
#include "Classes/game/act/CActPanel.h"
#include "Classes/game/attrstrengthen/AttrStrengthenControl.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/bag/RoleInfoPanel.h"
#include "Classes/game/chat/ChatControl.h"
#include "Classes/game/chat/ChatPanel.h"
#include "Classes/game/chat/SecretChatPanel.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/EntryScene.h"
#include "Classes/game/city/hud/SubEntryPanel.h"
#include "Classes/game/city/popup/GetAwardPanel.h"
#include "Classes/game/dailyact/DailyActControl.h"
#include "Classes/game/dailyact/DailyActPanel.h"
#include "Classes/game/dailyinstance/DailyInstanceControl.h"
#include "Classes/game/dailyinstance/DailyInstancePanel.h"
#include "Classes/game/equiplib/EquipLibControl.h"
#include "Classes/game/equiplib/EquipLibListPanel.h"
#include "Classes/game/evolution/EvolutionControl.h"
#include "Classes/game/firearms/CWeaponLibControl.h"
#include "Classes/game/firearms/array/CWeaponArrayPanel.h"
#include "Classes/game/firearms/library/CWeaponLibPanelNew.h"
#include "Classes/game/frag/FragControl.h"
#include "Classes/game/frag/FragPanel.h"
#include "Classes/game/friend/FriendControl.h"
#include "Classes/game/friend/FriendPanelUI.h"
#include "Classes/game/genstrengthen/CGenStrengthenControl.h"
#include "Classes/game/genstrengthen/CGenStrengthenPanel.h"
#include "Classes/game/guild/GuildControl.h"
#include "Classes/game/lottery/LotteryControl.h"
#include "Classes/game/lottery/LotteryPanel.h"
#include "Classes/game/mail/MailControl.h"
#include "Classes/game/mail/MailUIPanel.h"
#include "Classes/game/nihility/CNihilityControl.h"
#include "Classes/game/nihility/view/CNihilityPanel.h"
#include "Classes/game/qianghun/CQianghunControl.h"
#include "Classes/game/qianghun/CQianghunPanel.h"
#include "Classes/game/rank/CRankControl.h"
#include "Classes/game/rank/CRankPanel.h"
#include "Classes/game/refit/RefitControl.h"
#include "Classes/game/refit/RefitPanel.h"
#include "Classes/game/setting/CSetPanel.h"
#include "Classes/game/setting/SetSysControl.h"
#include "Classes/game/shop/FirstChargePanel.h"
#include "Classes/game/shop/RmbShopPanel.h"
#include "Classes/game/shop/ShopControl.h"
#include "Classes/game/shop/goods/BlackShopItemInfoPanel.h"
#include "Classes/game/shop/goods/BlackShopPanel.h"
#include "Classes/game/shop/goods/CRestrictShopItemInfoPanel.h"
#include "Classes/game/shop/goods/CRestrictShopPanel.h"
#include "Classes/game/signin/SignInControl.h"
#include "Classes/game/signin/SignInPanel.h"
#include "Classes/game/task/TaskControl.h"
#include "Classes/game/task/TaskPanel.h"
#include "Classes/game/vip/BuyCoinPanel.h"
#include "Classes/game/vip/VIPControl.h"
#include "Classes/game/warmap/WarMapControl.h"
#include "Classes/game/warmap/WarMapPanel.h"
#include "Classes/game/warmap/result/LevelUpEntryPanel.h"

using namespace eng;

namespace {

// One panel serves all five groups; the type tells it which of them to show.
void openGroup(SubEntryPanel::Type type) {
  the<CityControl>().getSubEntryPanel().openWithType(type);
}

// What the entries lead to. Each feature has a line here.
constexpr struct {
  // The lambdas capture nothing and so turn into plain function pointers: the table is fixed at
  // compile time, and no control or panel is touched before its entry is chosen. An id should
  // stand here once, since enter() stops at the first match. Two ids may share a door, as the
  // daily acts and their hint do.
  EntryID entryID;
  void (*open)();
} kFeatures[] = {
    {ENTRY_WEAPONS_GROUP, [] { openGroup(SubEntryPanel::WEAPONS); }},
    {ENTRY_GROWTH_GROUP, [] { openGroup(SubEntryPanel::GROWTH); }},
    {ENTRY_SOCIAL_GROUP, [] { openGroup(SubEntryPanel::SOCIAL); }},
    {ENTRY_CHALLENGE_GROUP, [] { openGroup(SubEntryPanel::CHALLENGE); }},
    {ENTRY_BUSINESS_GROUP, [] { openGroup(SubEntryPanel::BUSINESS); }},
    {ENTRY_ROLE, [] { the<BagControl>().getRoleInfoPanel().open(); }},
    {ENTRY_EQUIPMENT, [] { the<EquipLibControl>().getEquipLibListPanel().open(); }},
    {ENTRY_WEAPON_LIB, [] { the<CWeaponLibControl>().getWeaponLibPanel().open(); }},
    {ENTRY_WEAPON_ARRAY, [] { the<CWeaponLibControl>().getArrayPanel().open(); }},
    {ENTRY_EVOLUTION, [] { the<EvolutionControl>().openEvolutionPanel(); }},
    {ENTRY_ELEMENTS, [] { the<AttrStrengthenControl>().openAttrStrengthenInfoPanel(); }},
    {ENTRY_GENES, [] { the<CGenStrengthenControl>().getGenPanel().open(); }},
    {ENTRY_REFIT, [] { the<RefitControl>().getRefitPanel().open(); }},
    {ENTRY_FRAGMENTS, [] { the<FragControl>().getFragPanel().open(); }},
    {ENTRY_SOUL_CARDS, [] { the<CQianghunControl>().getQianghunPanel().open(); }},
    {ENTRY_LOTTERY, [] { the<LotteryControl>().getLotteryPanel().open(); }},
    {ENTRY_GOLD_STORE, [] { the<ShopControl>().getRmbShopPanel().open(); }},
    {ENTRY_RANKINGS, [] { the<CRankControl>().getRankPanel().open(); }},
    {ENTRY_FRIENDS, [] { the<FriendControl>().getFriendPanelUI().open(); }},
    {ENTRY_GUILD, [] { the<GuildControl>().openGuild(); }},
    {ENTRY_CHAT, [] { the<ChatControl>().getChatPanel().open(); }},
    {ENTRY_SECRET_CHAT, [] { the<ChatControl>().getSecretChatPanel().open(); }},
    {ENTRY_MAIL, [] { the<MailControl>().getMailUIPanel().open(); }},
    {ENTRY_TASKS, [] { the<TaskControl>().getTaskPanel().open(); }},
    {ENTRY_BLACK_MARKET, [] { the<ShopControl>().getBlackShopPanel().open(); }},
    {ENTRY_LIMITED_STORE, [] { the<ShopControl>().getRestrictShopPanel().open(); }},
    {ENTRY_SIGN_IN, [] { the<SignInControl>().getSignInPanel().open(); }},
    {ENTRY_ACTIVITIES, [] { the<CActControl>().getActPanel().open(); }},
    {ENTRY_DAILY_ACTS, [] { the<DailyActControl>().getDailyActPanel().open(); }},
    {ENTRY_DAILY_ACTS_HINT, [] { the<DailyActControl>().getDailyActPanel().open(); }},
    {ENTRY_DAILY_DUNGEONS, [] { the<DailyInstanceControl>().getDailyInstancePanel().open(); }},
    {ENTRY_BUY_COINS, [] { the<VIPControl>().getBuyCoinPanel().open(); }},
    {ENTRY_SETTINGS, [] { the<SetSysControl>().getSetPanel().open(); }},
    {ENTRY_WAYS_TO_GROW, [] { the<WarMapControl>().getLevelUpEntryPanel().open(); }},
    {ENTRY_WAR_MAP, [] { the<WarMapControl>().getWarMapPanel().open(); }},
    {ENTRY_DAILY_AWARD, [] { the<CityControl>().getGetAwardPanel().open(); }},
    {ENTRY_FIRST_CHARGE, [] { the<ShopControl>().getFirstChargePanel().open(); }},
    {ENTRY_TOWER, [] { the<CNihilityControl>().getNihilityPanel().open(); }},
    {ENTRY_ARENA, [] { the<CArenaControl>().getArenaPanel().open(); }},
    {ENTRY_ELITE_STAGES, [] { the<WarMapControl>().gotoEliteWar(); }},
    {ENTRY_OUTSKIRTS, [] { SceneManager::sharedSceneManager().enterScene(EntryScene::kSceneID); }},
};

// Entries that do not open with a module.
constexpr struct {
  // A rule takes the place of the row's children and modules, but not of the row: an entry that is
  // missing from the table or locked stays closed whatever its rule would say. The hint's rule
  // asks isEntryOpen() about another entry. No rule may lead back to its own id this way, or the
  // calls would never end.
  EntryID entryID;
  bool (*isOpen)();
} kOwnRules[] = {
    {ENTRY_SECRET_CHAT, [] { return the<ChatControl>().isNotifySecretChat(); }},
    {ENTRY_DAILY_ACTS_HINT, [] { return the<EntryControl>().isEntryOpen(ENTRY_DAILY_ACTS); }},
    {ENTRY_DAILY_AWARD, [] { return the<CityControl>().getGetAwardPanel().getAwardCnt() != 0; }},
    {ENTRY_FIRST_CHARGE, [] { return the<ShopControl>().getFirstChargePanel().isMeetAutoOpen(); }},
    {ENTRY_ELITE_STAGES, [] { return the<WarMapControl>().isEliteWarOpen(); }},
};

// Icons alone leave a newcomer guessing.
void addCaption(ui::Button& button, const std::string& name) {
  const Ref<ui::Label> caption = make<ui::Label>("", textFont(18));
  caption->renderer().setOutline({2, {38, 28, 56}});
  // The name goes in through setFittedText() with a limit of 104, since the names come from the
  // table and may be of any length.
  setFittedText(*caption, name, 104);
  // Counted from the middle of the button: at a height of 100 this gives 10 - 50 = -40, ten above
  // the lower edge. The height is read only once, here, so whatever gives the button its size has
  // to be done before.
  caption->setPosition(0, 10 - button.size().height / 2);
  button.add(caption, 1);
}

}  // namespace

// Goes from the strongest reason to the weakest: the row's lock, then a rule of its own, then what
// lies behind the entry. A group asks this method again for each child until one is open, so the
// table must not make an entry its own descendant.
bool EntryControl::isEntryOpen(unsigned entryID) const {
  const vo::EntryCfg* const row = the<EntryCfgMaster>().getEntryCfg(entryID);
  // An id that the table lacks counts as closed, which also covers a child that is named in a
  // group but has no row.
  if (!row || row->locked()) return false;
  for (const auto& rule : kOwnRules) {
    if (rule.entryID == entryID) return rule.isOpen();
  }
  // An entry with neither children nor modules has nothing to wait for and is open. Otherwise a
  // single open one of either kind is enough: two modules of which one is open give true, one
  // closed child and no modules give false.
  const auto& children = row->childentryid();
  const auto& modules = row->moduleid();
  return (children.empty() && modules.empty()) ||
         std::any_of(children.begin(), children.end(),
                     [this](unsigned child) { return isEntryOpen(child); }) ||
         std::any_of(modules.begin(), modules.end(),
                     [](unsigned module) { return the<CityControl>().isModuleOpen(module); });
}

// Does not ask whether the entry is open; that is up to the caller, as in showOpenEntries(). There
// is always a button to work with: for an id that the table lacks it has its name, but neither
// pictures nor caption.
Ref<ui::Button> EntryControl::createEntryBtn(unsigned entryID) {
  const Ref<ui::Button> button = make<ui::Button>();
  button->setName("entry_" + std::to_string(entryID));
  if (const vo::EntryCfg* const row = the<EntryCfgMaster>().getEntryCfg(entryID)) {
    // The pictures come before the caption, which is placed by the button's height.
    button->setPictures(getEntryIcon(entryID));
    addCaption(*button, row->entryname());
  }
  return button;
}

std::string EntryControl::getEntryIcon(unsigned entryID) const {
  const vo::EntryCfg* const row = the<EntryCfgMaster>().getEntryCfg(entryID);
  // The table holds the bare name of the picture: "mail" would become "icon/entry/mail.png".
  return row ? "icon/entry/" + row->entryicon() + ".png" : "";
}

unsigned EntryControl::getEntryIDByModuleID(unsigned moduleID) const {
  return the<EntryCfgMaster>().getEntryIDByModuleID(moduleID);
}

void EntryControl::enter(unsigned entryID) {
  // An id without a line in kFeatures runs through to the end and nothing happens, even if the
  // table has a row for it and isEntryOpen() calls it open. So a new entry needs both its row and
  // its line.
  for (const auto& feature : kFeatures) {
    if (feature.entryID == entryID) return feature.open();
  }
}
