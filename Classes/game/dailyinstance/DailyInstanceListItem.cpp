/*
 * Fills one row of the dungeon list from the config table, and plays an endless sign on it if the
 * table has that dungeon open on today's weekday.
 */
#include "Classes/game/dailyinstance/DailyInstanceListItem.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/DailyInstanceCfgMaster.h"
#include "Classes/basic/tool/TimeEx.h"
#include "Classes/basic/widget/Effects.h"
#include "engine/armature/Armature.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {
// In a row whose local rectangle runs from (0, 0) to (400, 100), the sign stands at (230, 45).
constexpr Point kOpenSignPlace{30, -5};  // from the row's middle
constexpr int kOpenSignZ = 11;
}  // namespace

void DailyInstanceListItem::setCfgKey(int key) {
  const DailyInstanceCfgMaster& table = the<DailyInstanceCfgMaster>();
  const auto* const row = table.getOneCfg(key);
  if (!row) return log("[error]DailyInstanceListItem::setCfgKey,fail to get cfg,key=%d", key);

  setName("dungeon_" + std::to_string(key));
  widget<ui::Label>("name_txt").setText(row->instancename());
  widget<ui::Label>("day_txt").setText(row->opendaydesc());
  widget<ui::Image>("icon_cell").setPicture("ui_bg/dailyinstancebg/icon_" + row->bgname());
  // tm_wday counts from 0 for Sunday to 6 for Saturday.
  if (table.isInstanceOpen(TimeEx::getTime().tm_wday, key))
    playForever(*this, kOpenSign, localRect().middle() + kOpenSignPlace, kOpenSignZ);
}
