/*
 * Ties three check boxes to stored settings and puts a change into effect at once. One table links
 * each box to its flag, the function that reads its state and the one that applies it, so
 * initUI(), onOpen() and change() simply walk or use its rows.
 */
#include "Classes/game/setting/CSetPanel.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/map/HudLayer.h"
#include "Classes/basic/scene/BaseScene.h"
#include "Classes/basic/tool/AudioManager.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/game/setting/SetSysControl.h"

using namespace eng;

namespace {

void applyMusic(bool on) {
  if (!on) return AudioManager::stopBackgroundMusic();
  const std::string music = AudioManager::getNowBgSound();
  // Takes up the track that the audio manager names as the current one; with no name there is
  // nothing to start.
  if (!music.empty()) AudioManager::playBackgroundMusic(music, true);
}

void applySounds(bool on) {
  // Only silences what is sounding now. Switching on restarts nothing.
  if (!on) AudioManager::stopAllEffects();
}

void applyStick(bool isFixed) {
  const BaseScene* const scene = BaseScene::running();
  // Without a running scene or its HUD layer the setting is still stored, and only this immediate
  // effect is left out.
  if (auto* const stick = scene ? scene->getLayer<HudLayer>(LAYER_ID_HUD) : nullptr)
    stick->setIsFollowRole(!isFixed);
}

bool isStickFixed() { return the<SetSysControl>().isSet(SetSysControl::FIXED_STICK); }

constexpr struct Switch {
  const char* box;
  SetSysControl::Flag flag;
  bool (*isOn)();
  void (*apply)(bool on);
} kSwitches[] = {
    {"sound_btn", SetSysControl::MUSIC, AudioManager::isBackgroundOn, applyMusic},
    {"sound_eff_btn", SetSysControl::SOUND_EFFECTS, AudioManager::isEffectOn, applySounds},
    {"hud_btn", SetSysControl::FIXED_STICK, isStickFixed, applyStick},
};

void change(const Switch& changed, bool on) {
  // A report of the value already stored is dropped, so the music does not start over.
  if (on == the<SetSysControl>().isSet(changed.flag)) return;
  the<SetSysControl>().setOpStat(changed.flag, on, true);
  changed.apply(on);
}

}  // namespace

void CSetPanel::initUI() {
  whenTapped("exit_btn", &CSetPanel::logOut);
  // The handlers keep a reference to a table row, which stays valid after this method because the
  // table is static.
  for (const Switch& each : kSwitches)
    widget<ui::CheckBox>(each.box).onChange([&each](ui::CheckBox&, bool on) { change(each, on); });
}

void CSetPanel::onOpen() {
  // Read anew at each opening, so the boxes also show changes made elsewhere.
  for (const Switch& each : kSwitches) widget<ui::CheckBox>(each.box).setSelected(each.isOn());
}

void CSetPanel::logOut() {
  close();
  the<GameInf>().doSDKLogout();
}
