/*
 * Lets an effect pass over the scene's background from time to time. loadEffRes switches this on
 * if the area's effect has a row, start sets the clock, and updateSceneEff rolls every 20 seconds
 * whether to play. Once an effect of the shaking type runs, its key frames call back through the
 * listeners that play attaches, for the shaking, the falling piece and the sound.
 */
#include "Classes/game/city/scene/SkyShow.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/SceneEffCfgMaster.h"
#include "Classes/basic/map/BaseOSDScene.h"
#include "Classes/basic/scene/Shake.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/tool/GlobalTime.h"
#include "Classes/basic/tool/TableNames.h"
#include "Classes/game/fight/ground/CSceneEffect.h"
#include "Classes/game/role/CMainHero.h"
#include "engine/app/Random.h"

using namespace eng;

namespace {

constexpr uint32_t kEffect = 1;  // in each area that has any
constexpr int64_t kSecondsBetweenRolls = 20;
constexpr int kChancePercent = 75;
constexpr Point kPlace{1480, 400};  // on the foreground
constexpr Point kBesideHero{-50, 50};
constexpr uint32_t kShakingType = 1;

const vo::SceneEffCfg* rowOf(uint32_t effectID) {
  return effectID ? the<CSceneEffCfgMaster>().GetSceneEffCfgByID(effectID) : nullptr;
}

// Null for ID 0 or if LoadRes answers anything but 0; in both cases the layer stays as it was.
Ref<CSceneEffect> playOnce(uint32_t effectID, Node& layer, Point position, int z) {
  const Ref<CSceneEffect> effect = make<CSceneEffect>();
  if (effectID == 0 || effect->LoadRes(effectID) != 0) return nullptr;
  effect->setPosition(position);
  layer.add(effect, z);
  effect->play(false);
  return effect;
}

}  // namespace

std::vector<std::string> SkyShow::loadEffRes(uint32_t effectID) {
  const vo::SceneEffCfg* const first = rowOf(effectID);
  if (!first) return {};
  m_isOn = true;
  std::vector<std::string> figures;
  // The following effect is loaded along with the first, because dropBesideHero plays it later. If
  // there is none, its row is null and is skipped.
  for (const vo::SceneEffCfg* const row : {first, rowOf(first->nexteffid())}) {
    if (!row) continue;
    figures.push_back(CToolUtils::figureFile("map/effect", row->effres()));
    if (isNamed(row->effsound())) m_scene.addEffSound("sound/" + row->effsound());
  }
  return figures;
}

// m_lastRoll begins at 0, so without this call the first update could roll at once.
void SkyShow::start() { m_lastRoll = GlobalTime::m_iNowTime; }

void SkyShow::updateSceneEff() {
  if (!m_isOn || GlobalTime::m_iNowTime - m_lastRoll < kSecondsBetweenRolls) return;
  // Set whether or not the roll succeeds: after two misses the next effect starts about 60 seconds
  // after the last one.
  m_lastRoll = GlobalTime::m_iNowTime;
  if (eng::random().below(100) < kChancePercent) play();
}

void SkyShow::play() {
  Node* const sky = m_scene.getSceneBackground();
  if (!sky) return;
  // The place is given on the foreground, but the effect hangs in the background. Going through
  // world coordinates at this moment puts it over the same spot however the two layers have moved
  // against each other.
  const Point place = sky->toLocal(m_scene.getSceneForeground()->toWorld(kPlace));
  const Ref<CSceneEffect> effect = playOnce(kEffect, *sky, place, 0);
  if (!effect || effect->getEffType() != kShakingType) return;

  // The listeners copy the plain values that they need. One that held the Ref itself would make
  // the effect keep itself alive.
  effect->AddEventListener(CSceneEffect::SHAKE_SCREEN_KEY_FRAME,
                           {this, [this] { CInstanceUtils::ShakeScene(&m_scene, 1, 10); }});
  effect->AddEventListener(CSceneEffect::DUST_PLAY_KEY_FRAME,
                           {this, [this, dust = effect->getNextEffID()] { dropBesideHero(dust); }});
  effect->AddEventListener(CSceneEffect::SCENE_EFFECT_SOUND_FRAME,
                           {this, [sound = effect->getEffSound()] { playNamedSound(sound); }});
}

void SkyShow::dropBesideHero(uint32_t effectID) const {
  // The hero is looked up when the key frame comes, so the piece falls where he is then and not
  // where he was when the effect began. Without a hero nothing falls.
  if (const CMainHero* const hero = m_scene.getOwnRole())
    playOnce(effectID, *m_scene.getSceneForeground(), hero->position() + kBesideHero,
             hero->z() + 5);
}
