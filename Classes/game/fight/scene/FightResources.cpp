/*
 * Walks the configuration tables and asks for the figures, sounds and pictures that a thing needs,
 * following ids from row to row. Figures and sounds reach the scene through loadFigure and
 * loadSound, which drop unnamed ones; pictures are fetched directly with eng::findPicture. The
 * loaders call one another and can come back to where they began, and that loop runs through
 * loadFloorBuffByID, where m_floorBuffsSeen cuts it. A pickup, skill, buff, bullet or trap id
 * without a row ends its branch quietly.
 */
#include "Classes/game/fight/scene/FightResources.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/BuffCfgMaster.h"
#include "Classes/CfgMaster/BulletCfgMaster.h"
#include "Classes/CfgMaster/FightKillNumCfgMaster.h"
#include "Classes/CfgMaster/FloorBuffCfgMaster.h"
#include "Classes/CfgMaster/HeroCfgMaster.h"
#include "Classes/CfgMaster/MonsterCfgMaster.h"
#include "Classes/CfgMaster/SceneItemCfgMaster.h"
#include "Classes/CfgMaster/SkillCfgMaster.h"
#include "Classes/CfgMaster/TrapCfgMaster.h"
#include "Classes/CfgMaster/WeaponBuffCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/CfgMaster/WeaponTypeCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/scene/BaseScene.h"
#include "Classes/basic/table/ConstHelper.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/tool/TableNames.h"
#include "Classes/game/fight/ground/CSceneTrap.h"
#include "Classes/game/fight/hud/CFightBossHeadUI.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/role/CMainHero.h"
#include "engine/graphics/Frames.h"

namespace {

struct Figure {
  const char* folder;
  const char* name;
};

// FightSigns and FlyingCoins play several of these by the same names, such as ut00077 and ut00042.
// A name changed there has to change here too, or its figure is no longer asked for ahead of the
// fight.
constexpr Figure kCommonFigures[] = {
    {"skill", "sanguang"},     // the hero as the one
    {"skill", "warning"},      // where a strike will fall
    {"sceneitem", "sk00003"},  // the ring under a weapon
    {"effect", "ut00021"},     // the red flash of a hit
    {"effect", "ut00035"},     // a button appears
    {"effect", "ut00036"},     // victory
    {"effect", "ut00038"},     // a monster appears
    {"effect", "ut00042"},     // coins
    {"effect", "ut00077"},     // praise for kills
    {"effect", "ut00078"},     // auto fight
    {"effect", "ut00091"},     // the hero appears
    {"effect", "ut00092"},     // the boxes of hidden awards
};

// Bare file names: loadSound puts "sound/" before them. FlyingCoins plays the two coin sounds
// while the fight runs.
constexpr const char* kCommonSounds[] = {"MissionComplete.ogg", "skill_warning.ogg",
                                         "boss_warning.ogg", "goldcoin.ogg", "goldcoin_die.ogg"};

// What the HUD shows when the hero takes it up.
void loadIconsOf(const vo::WeaponCfg& weapon) {
  if (const auto* const type =
          the<CWeaponTypeCfgMaster>().GetWeaponTypeCfgByID(weapon.weapontype()))
    eng::findPicture("icon/weapon_icon/" + type->icon() + ".png");
  // An id of 0 means that the weapon has no such skill, so the table is not asked and no skill
  // icon is fetched.
  const uint32_t skillID = weapon.weaponsuperskill();
  if (const auto* const skill = skillID ? the<CSkillCfgMaster>().GetSkillCfgByID(skillID) : nullptr)
    eng::findPicture("skillicon/" + skill->skillicon() + ".png");
}

}  // namespace

void FightResources::loadFigure(std::string_view folder, const std::string& name) {
  if (isNamed(name)) m_scene.addResToList(CToolUtils::figureFile(folder, name));
}

void FightResources::loadSound(const std::string& name) {
  if (isNamed(name)) m_scene.addEffSound("sound/" + name);
}

void FightResources::loadCommonRes() {
  for (const auto& [folder, name] : kCommonFigures) loadFigure(folder, name);
  for (const char* const sound : kCommonSounds) loadSound(sound);
  loadBulletRes(FighterGun().GetBulletID());  // what monsters shoot
  for (const ConstantID buff : {CONST_RELIVE_BUFF, CONST_DASH_BUFF, CONST_REFILL_BUFF})
    loadBuffRes(ConstHelper(buff));
  // The praise rows are the ones that FightSigns::playKillEff picks from by the number of kills,
  // so each sound it can play is covered here.
  for (const auto& praise : the<CFightKillNumCfgMaster>().rows()) loadSound(praise.killsound());
}

// The figure depends on the hero and the weapon together, so GetResourceNames needs both ids. When
// it reports anything but 0, the weapon's own resources and the hero's voices are left out as
// well.
void FightResources::loadHeroResByShowID(uint32_t showID, uint32_t weaponCfgID) {
  std::string body;
  if (CMainHero::GetResourceNames(weaponCfgID, showID, body) != 0) return;
  loadFigure("hero", body);
  loadWeaponeResByCfgID(weaponCfgID);

  const auto& hero = *the<CHeroCfgMaster>().GetHeroCfgByID(showID);
  for (const std::string& sound : {hero.emergevoice(), hero.hurtvoice(), hero.dievoice(),
                                   hero.switchweaponvoice(), hero.dodgesound()})
    loadSound(sound);
}

// Gathers what the weapon brings along: its skill, its icons, the sound of a shot and its bullet.
// Through the skill this can lead on to a pickup, and from there to another weapon.
void FightResources::loadWeaponeResByCfgID(uint32_t weaponCfgID) {
  const auto* const weapon = the<CWeaponCfgMaster>().GetWeaponCfgByID(weaponCfgID);
  if (!weapon) return;
  loadSkillRes(weapon->weaponsuperskill());
  loadIconsOf(*weapon);
  loadSound(weapon->firesound());
  loadBulletRes(weapon->bulletid());
}

void FightResources::loadBulletRes(uint32_t bulletID) {
  const auto* const bullet = the<CBulletCfgMaster>().GetBulletCfgByID(bulletID);
  if (!bullet) return;
  for (const std::string& figure :
       {bullet->oridinaryani(), bullet->superani(), bullet->beatanis(), bullet->shootanimation()})
    loadFigure("bullet", figure);
  loadFigure("effect", bullet->papapa());
  for (const auto& effect : bullet->additionaleffs()) {
    // The effect's value is a buff id only for this type of effect; for others it must not be
    // looked up as one.
    if (effect.efftype() == SKILL_EFFECT_BUFF) loadBuffRes(effect.effval());
  }
}

// Covers only the stars above the initial one, so a caller that also needs the weapon as it is
// must call loadHeroResByShowID for it, as loadFloorBuffByID does.
void FightResources::loadWeaponStarUpRes(uint32_t weaponCfgID) {
  const CWeaponCfgMaster& weapons = the<CWeaponCfgMaster>();
  const auto* const weapon = weapons.GetWeaponCfgByID(weaponCfgID);
  if (!weapon) return;
  vo::WeaponCfg better;
  // With an initial star of 2 and a maximum of 5 this loads stars 3, 4 and 5; when both are equal
  // it loads nothing. Each star is a weapon row of its own, taken at step 0, and the first star
  // without a row ends the search.
  for (uint32_t star = weapon->initstar() + 1; star <= weapon->maxstar(); ++star) {
    if (weapons.GetWeaponCfgByStarAndStep(weapon->weaponid(), star, 0, better) != 0) return;
    loadHeroResByShowID(the<UserObj>().info.showID, better.cfgid());
  }
}

// Accepts 0 for "no skill", which lets callers pass a table's field on unchecked. Beside its own
// figures and sounds a skill can bring a pickup and buffs.
void FightResources::loadSkillRes(uint32_t skillID) {
  const auto* const skill = skillID ? the<CSkillCfgMaster>().GetSkillCfgByID(skillID) : nullptr;
  if (!skill) return;
  for (const std::string& figure : {skill->castanimation(), skill->flyanimation(),
                                    skill->hurtanimation(), skill->gunanimation()})
    loadFigure("skill", figure);
  for (const std::string& sound :
       {skill->castsound(), skill->atksound(), skill->hitsound(), skill->nextactsound()})
    loadSound(sound);
  loadFloorBuffByID(skill->floorbuffid());
  for (const auto& effect : skill->effects()) {
    if (effect.effecttype() == SKILL_EFFECT_BUFF) loadBuffRes(effect.effectval());
  }
}

void FightResources::loadMonsterResByCfg(const vo::MonsterCfg& monster) {
  loadFigure("monster", monster.avatar());
  // Only these two kinds get a portrait fetched, the one that the boss's head display names
  // through portraitOf.
  if (monster.monstertype() == ROLE_BOSS || monster.monstertype() == ROLE_GREAT_BOSS)
    eng::findPicture(CFightBossHeadUI::portraitOf(monster.headimg()));
  loadFigure("skill", monster.dieanimation());
  loadFigure("skill", monster.hurtanimation());
  for (const std::string& sound : {monster.emergevoice(), monster.hurtvoice(), monster.dievoice()})
    loadSound(sound);
  loadFloorBuffByID(monster.floorbuffid());
  for (const uint32_t skill : monster.skills()) loadSkillRes(skill);
}

// The second id is that of the pickup which the item leaves. It is followed only when the item
// itself has a row.
void FightResources::loadItemResByID(uint32_t itemID, uint32_t dropID) {
  const auto* const item = the<CSceneItemCfgMaster>().GetSceneItemCfgByID(itemID);
  if (!item) return;
  loadFigure("sceneitem", item->itemres());
  loadSound(item->hurtvoice());
  loadSound(item->dievoice());
  loadFloorBuffByID(dropID);
}

void FightResources::loadFloorBuffByID(uint32_t floorBuffID) {
  // The id is noted before anything is followed, because the calls below may lead back to the same
  // pickup. Noting it afterwards would let such a loop run without end. It also means that a
  // second request for a pickup does nothing.
  if (floorBuffID == 0 || !m_floorBuffsSeen.insert(floorBuffID).second) return;
  const auto* const pickup = the<CFloorBuffCfgMaster>().GetFloorBuffCfgByID(floorBuffID);
  if (!pickup) return;
  loadFigure("sceneitem", pickup->res());
  // What buffid refers to depends on the type: below FLOOR_BUFF_WEAPON it is a row of the buff
  // table, at FLOOR_BUFF_WEAPON a row of the weapon buff table. The comparison relies on the order
  // of the enum's values, so a new type must be placed with care.
  if (pickup->bufftype() < FLOOR_BUFF_WEAPON) return loadBuffRes(pickup->buffid());
  if (pickup->bufftype() != FLOOR_BUFF_WEAPON) return;  // stars load when they are picked up

  const auto* const lent = the<CWeaponBuffCfgMaster>().GetWeaponBuffCfgByID(pickup->buffid());
  if (!lent) return;
  // The lent weapon is shown in the hand of the player's current hero, hence his showID. The
  // second call adds the higher stars, which the first does not cover.
  loadHeroResByShowID(the<UserObj>().info.showID, lent->weaponcfgid());
  loadWeaponStarUpRes(lent->weaponcfgid());
}

void FightResources::loadTrapResByID(uint32_t trapID) {
  const auto* const trap = the<CTrapCfgMaster>().GetTrapCfgByID(trapID);
  if (!trap) return;
  loadFigure("sceneitem", trap->res());
  // Fetched for each trap that has a row, whatever its kind.
  eng::findPicture(CPunctureTrap::kWarningPicture);
  loadBuffRes(trap->buffid());
}

// The end of the chain: it calls no loader but loadFigure, so it cannot take part in a loop. An id
// of 0 stands for no buff.
void FightResources::loadBuffRes(uint32_t buffID) {
  const auto* const buff = buffID ? the<CBuffCfgMaster>().GetBuffCfgByID(buffID) : nullptr;
  if (buff) loadFigure("buff", buff->animation());
}
