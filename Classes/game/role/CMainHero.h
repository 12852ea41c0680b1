#pragma once
// The player's hero, whose stance follows the weapon in its hand. So far it is a figure that stands
// and plays its movements; it takes part in no fight.
//
//   if (const Ref<CMainHero> hero = CMainHero::createForShow(showID, weaponCfgID)) disc.add(hero);

#include <cstdint>
#include <string>

#include "engine/armature/Armature.h"

class CMainHero : public eng::Node {
public:
  // What every hero begins with.
  static constexpr uint32_t kFirstWeapon = 58;

  // The name of the hero's armature with that weapon. 0, or -1 when a table lacks one of them.
  static int GetResourceNames(uint32_t weaponCfgID, uint32_t showID, std::string& name);
  // Loads that armature and answers its name; empty, with a line in the log, when there is none.
  static std::string loadBody(uint32_t showID, uint32_t weaponCfgID);

  // Stands idle with the weapon in its hand: for screens that present a hero. Null when it has no
  // armature.
  static eng::Ref<CMainHero> createForShow(uint32_t showID, uint32_t weaponCfgID);

  eng::Armature& getArmature() const { return *m_body; }
  void Idle() { m_body->play("stand", eng::Armature::Loop::Forever); }

private:
  void takeWeapon(const std::string& picture);

  eng::Ref<eng::Armature> m_body;
};
