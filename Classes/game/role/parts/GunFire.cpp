/*
 * Starts a gun's muzzle flash and looping sound on the first frame of fire, moves the flash along
 * with the muzzle and ends both together. ShowGunFire() may be called every frame, since a flag
 * lets start() run once until HideGunFire() clears it. A change of weapon in between therefore
 * keeps the first one's flash and sound.
 */
#include "Classes/game/role/parts/GunFire.h"

#include "Classes/CVLib/CVFormat.h"
#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/BulletCfgMaster.h"
#include "Classes/CfgMaster/WeaponCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/tool/AudioManager.h"
#include "Classes/basic/tool/TableNames.h"
#include "Classes/basic/widget/Effects.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

constexpr int kFlashZ = 1000;

}  // namespace

Bone* firePointOf(Armature& body, const vo::WeaponCfg* weapon) {
  Bone* const numbered =
      weapon ? body.bone(CVLib::formatText("firepoint%02u", weapon->weapondisp())) : nullptr;
  return numbered ? numbered : body.bone("firepoint");
}

void GunFire::ShowGunFire(Armature& body, const vo::WeaponCfg& weapon) {
  if (!m_isFiring) start(body, weapon);
  const Bone* const muzzle = m_flash ? firePointOf(body, &weapon) : nullptr;
  // The bone's origin in the body's coordinates, which fit because the flash is the body's child.
  if (muzzle) m_flash->setPosition(muzzle->transform().apply(Point{}));
}

void GunFire::start(Armature& body, const vo::WeaponCfg& weapon) {
  // Set before anything can fail, so a missing bullet row is not looked up and logged again every
  // frame.
  m_isFiring = true;
  if (weapon.firesoundtype() == FIRE_SOUND_LOOPING && isNamed(weapon.firesound()))
    m_sound = AudioManager::playEffect(weapon.firesound(), true);

  const vo::BulletCfg* const bullet = the<CBulletCfgMaster>().GetBulletCfgByID(weapon.bulletid());
  if (!bullet) return log("no bullet cfg is found for bullet %u", weapon.bulletid());
  if (!isNamed(bullet->shootanimation())) return;
  m_flash = &playForever(body, bullet->shootanimation(), {}, kFlashZ);
}

void GunFire::HideGunFire() {
  m_isFiring = false;
  // Both handles are cleared as they are given up, so a second call, or the destructor after one,
  // does nothing more.
  if (m_sound != 0) AudioManager::stopEffect(std::exchange(m_sound, 0));
  if (m_flash) std::exchange(m_flash, nullptr)->removeFromParent();
}
