#include "Classes/game/role/CMainHero.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/HeroCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

// How the weapons are held, in the order of WeaponCfg's numbers from 1.
constexpr const char* kStances[] = {"", "sq", "cq", "hj", "jtl"};

}  // namespace

int CMainHero::GetResourceNames(uint32_t weaponCfgID, uint32_t showID, std::string& name) {
  const auto* const weapon = the<CWeaponCfgMaster>().GetWeaponCfgByID(weaponCfgID);
  if (!weapon) return log("no cfg is found for weapon %u", weaponCfgID), -1;
  const char* const hero = the<CHeroCfgMaster>().GetResName(showID);
  if (!hero) {
    log("[error]CBaseFightScene::initMainHero, get hero res name fail! cfg id %u", showID);
    return -1;
  }
  const uint32_t stance = weapon->guesture();
  name = std::string(hero) + "_body_" + (stance < std::size(kStances) ? kStances[stance] : "");
  return 0;
}

std::string CMainHero::loadBody(uint32_t showID, uint32_t weaponCfgID) {
  std::string name;
  if (GetResourceNames(weaponCfgID, showID, name) == 0 &&
      armatures().load("hero/" + name + "/" + name + ".ExportJson"))
    return name;
  log("Fail to get hero res! ShowID=%u WeaponCfgID=%u", showID, weaponCfgID);
  return "";
}

Ref<CMainHero> CMainHero::createForShow(uint32_t showID, uint32_t weaponCfgID) {
  const std::string name = loadBody(showID, weaponCfgID);
  if (name.empty()) return nullptr;
  const Ref<CMainHero> hero = make<CMainHero>();
  hero->m_body = make<Armature>(name);
  hero->add(hero->m_body);
  hero->takeWeapon(the<CWeaponCfgMaster>().GetWeaponCfgByID(weaponCfgID)->weaponpic());
  hero->Idle();
  return hero;
}

void CMainHero::takeWeapon(const std::string& picture) {
  frames().addSheet("guns/guns.plist");
  for (Bone& bone : m_body->bones()) {
    if (bone.name().find("qiang") != std::string::npos) bone.showDisplay(bone.addDisplay(picture));
  }
}
