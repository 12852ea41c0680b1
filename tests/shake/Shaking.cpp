#include "tests/shake/Shaking.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ItemCfgMaster.h"
#include "server/roles/Awards.h"

void makeRich(server::Role& role) {
  using namespace server;
  role.mutable_player()->set_level(45);
  role.mutable_player()->set_viplv(6);
  role.mutable_player()->set_newestwarmapid(30);
  give(role, {coins(50'000'000), gold(500'000), stamina(500)});
  for (const uint32_t id : {210, 210, 310, 710, 810, 1210}) give(role, {vmsg::THING_WEAPON, id, 1});
  for (const uint32_t id : {1110, 1110, 1120}) give(role, {vmsg::THING_EQUIPMENT, id, 1});
  for (const uint32_t id : {1001, 1002}) give(role, {vmsg::THING_FRAGMENT, id, 99});
  for (const uint32_t type : {0, 1, 2}) {
    for (const int id : the<CItemCfgMaster>().GetItemsByType(type))
      give(role, item(static_cast<uint32_t>(id), 99));
  }
}
