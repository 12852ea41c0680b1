#pragma once
// Knows which figures, pictures and sounds a thing of the tables needs, with all that it may bring
// about: a monster's skills, their buffs, the pickup that it leaves. The scene loads them before it
// is shown, or at once when it runs already.
//
//   loader().loadMonsterResByCfg(row);

#include <cstdint>
#include <set>
#include <string>
#include <string_view>

class BaseScene;
namespace com::cfg::vo {
class MonsterCfg;
}

class FightResources {
public:
  explicit FightResources(BaseScene& scene) : m_scene(scene) {}

  // What every fight shows and plays, whoever fights it.
  void loadCommonRes();
  // His figure with that weapon in its hand, and the weapon's own resources.
  void loadHeroResByShowID(uint32_t showID, uint32_t weaponCfgID);
  // The same for each star that the weapon can still gain.
  void loadWeaponStarUpRes(uint32_t weaponCfgID);
  void loadSkillRes(uint32_t skillID);
  void loadMonsterResByCfg(const com::cfg::vo::MonsterCfg& monster);
  void loadItemResByID(uint32_t itemID, uint32_t dropID);
  void loadFloorBuffByID(uint32_t floorBuffID);
  void loadTrapResByID(uint32_t trapID);

  // As tables name them: nothing is loaded for "null".
  void loadFigure(std::string_view folder, const std::string& name);
  void loadSound(const std::string& name);

private:
  void loadWeaponeResByCfgID(uint32_t weaponCfgID);
  void loadBulletRes(uint32_t bulletID);
  void loadBuffRes(uint32_t buffID);

  BaseScene& m_scene;
  // A pickup may lend a weapon whose skill leaves that pickup.
  std::set<uint32_t> m_floorBuffsSeen;
};
