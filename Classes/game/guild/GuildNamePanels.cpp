/*
 * Takes a guild's name from the player and sends it, either to found a guild or to search for one.
 * Both panels go through takeName, which closes the panel and checks the text; an empty answer
 * means that the player has already been told, and the callers then send nothing.
 */
#include "Classes/game/guild/GuildNamePanels.h"

#include "Classes/CVLib/CVFormat.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/GlobalCfgMaster.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/table/Text.h"
#include "Classes/game/guild/GuildControl.h"
#include "Classes/game/tips/TipControl.h"
#include "engine/text/Utf8.h"
#include "engine/ui/TextField.h"

using namespace eng;

namespace {

enum Texts { TEXT_PRICE = 301, TEXT_NO_NAME = 302, TEXT_LEADING_BLANK = 303 };
constexpr uint32_t kUnitOfPriceText = 10000;

uint32_t price() { return the<CGlobalCfg>().row().createguildcostcoin(); }

}  // namespace

std::string GuildNamePanel::takeName() {
  close();
  const std::string& name = widget<ui::TextField>("guild_name_input_txt").text();
  // The test for an empty text comes first, so that firstLetter has a letter to look at. Only the
  // first letter is checked: blanks further on are let through.
  if (!name.empty() && !isUnseen(firstLetter(name).code)) return name;
  the<CommonDialog>().ask(TextStr(name.empty() ? TEXT_NO_NAME : TEXT_LEADING_BLANK), {});
  return "";
}

void GuildCreatePanel::initUI() {
  // The text counts in units of 10000: a price of 50000 is shown as 5, and a remainder is cut off.
  widget<ui::Label>("words_txt")
      .setText(CVLib::formatText(TextStr(TEXT_PRICE), price() / kUnitOfPriceText));
  whenTapped("create_btn", &GuildCreatePanel::create);
}

void GuildCreatePanel::create() {
  const std::string name = takeName();
  // The cost is looked at only once there is a usable name, and the request goes out only if
  // CoinCostTip agrees.
  if (!name.empty() && the<TipControl>().CoinCostTip(price()))
    the<GuildControl>().getProxy().sendGuildCreateRqst(name);
}

void GuildFindPanel::search() {
  const std::string name = takeName();
  if (!name.empty()) the<GuildControl>().getProxy().sendGuildSearchRqst(name);
}
