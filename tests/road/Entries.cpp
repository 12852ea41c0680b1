// Every entry of the city, opened and left.
#include <map>

#include "Classes/CfgMaster/EntryCfgMaster.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/login/UserObj.h"
#include "tests/player/Requests.h"
#include "tests/road/Explorer.h"

namespace {

// What each entry must show. An entry of the table that stands nowhere in this file fails the test.
const std::map<unsigned, const char*> kScreens = {
    {ENTRY_ROLE, "RoleInfoPanel"},
    {ENTRY_EQUIPMENT, "EquipLibListPanel"},
    {ENTRY_RANKINGS, "CRankPanel"},
    {ENTRY_GOLD_STORE, "RmbShopPanel"},
    {ENTRY_LOTTERY, "LotteryPanel"},
    {ENTRY_SOUL_CARDS, "CQianghunPanel"},
    {ENTRY_CHAT, "ChatPanel"},
    {ENTRY_MAIL, "MailUIPanel"},
    {ENTRY_TASKS, "TaskPanel"},
    {ENTRY_SIGN_IN, "SignInPanel"},
    {ENTRY_BUY_COINS, "BuyCoinPanel"},
    {ENTRY_DAILY_ACTS, "DailyActPanel"},
    {ENTRY_SETTINGS, "CSetPanel"},
    {ENTRY_REFIT, "RefitPanel"},
    {ENTRY_LIMITED_STORE, "CRestrictShopPanel"},
    {ENTRY_ACTIVITIES, "CActPanel"},
    {ENTRY_SECRET_CHAT, "SecretChatPanel"},
    {ENTRY_DAILY_DUNGEONS, "DailyInstancePanel"},
    {ENTRY_WAYS_TO_GROW, "LevelUpEntryPanel"},
    {ENTRY_DAILY_AWARD, "GetAwardPanel"},
    {ENTRY_WEAPON_LIB, "CWeaponLibPanelNew"},
    {ENTRY_WEAPON_ARRAY, "CWeaponArrayPanel"},
    {ENTRY_EVOLUTION, "EvolutionPanel"},
    {ENTRY_ELEMENTS, "AttrStrengthenInfoPanel"},
    {ENTRY_GENES, "CGenStrengthenPanel"},
    {ENTRY_FRIENDS, "FriendPanelUI"},
    {ENTRY_GUILD, "GuildListPanel"},
    {ENTRY_ARENA, "CArenaPanel"},
    {ENTRY_TOWER, "CNihilityPanel"},
    {ENTRY_ELITE_STAGES, "elite_war_page"},
    {ENTRY_OUTSKIRTS, "infinit_entry_btn"},
    {ENTRY_BLACK_MARKET, "BlackShopPanel"},
    {ENTRY_FRAGMENTS, "FragPanel"},
};

constexpr unsigned kMonthCard = 28;
// The first gift's button goes when he fetches gold through it; the others never have one.
constexpr unsigned kWithoutButton[] = {ENTRY_FIRST_CHARGE, ENTRY_WAR_MAP, ENTRY_DAILY_ACTS_HINT,
                                       kMonthCard};

}  // namespace

void Explorer::visitEveryEntry() {
  // The daily reward has a button only for a VIP, the messages only when somebody has written.
  if (!isVIP()) fetchGold();
  sleep();
  accepted(otherPlayer("Ann"), asks::whisper(the<UserObj>().info.uin, "Well done!"));
  pause();

  for (const vo::EntryCfg& row : the<EntryCfgMaster>().rows()) {
    const unsigned entry = row.entryid();
    const bool isGroup = row.childentryid_size() > 0;  // opened on the way to its entries
    if (!isGroup && !std::ranges::count(kWithoutButton, entry)) visit(entry);
  }
}

void Explorer::visit(unsigned entry) {
  const std::string name = "entry " + std::to_string(entry);
  if (!kScreens.contains(entry)) giveUp("he does not know " + name);
  if (!the<EntryControl>().isEntryOpen(entry)) giveUp(name + " is closed");
  openEntry(entry);
  pause();
  if (!game.has(kScreens.at(entry))) giveUp(name + " does not show " + kScreens.at(entry));
  goHome();
}
