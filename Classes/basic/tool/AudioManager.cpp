/*
 * Passes sound calls on to the engine, with the player's two switches in between. Whatever starts
 * or resumes sound asks its switch first, while stopping and pausing go through regardless. The
 * music's name is the only state kept here.
 */
#include "Classes/basic/tool/AudioManager.h"

#include "engine/files/Settings.h"
#include "engine/sound/Sound.h"

// Both switches count as on until a setting is stored.
bool AudioManager::isBackgroundOn() { return eng::settings().getBool("is_vondu_bg_sound", true); }

bool AudioManager::isEffectOn() { return eng::settings().getBool("is_vondu_sound_effect", true); }

void AudioManager::playBackgroundMusic(const std::string& name, bool loop) {
  // Stored before the switch is asked, so the name is known even when nothing plays.
  m_strNowBgSound = name;
  if (isBackgroundOn()) eng::sound().playMusic("sound/bgsound/" + name, loop);
}

void AudioManager::stopBackgroundMusic() { eng::sound().stopMusic(); }

void AudioManager::pauseBackgroundMusic() { eng::sound().pauseMusic(); }

void AudioManager::resumeBackgroundMusic() {
  if (isBackgroundOn()) eng::sound().resumeMusic();
}

int AudioManager::playEffect(const std::string& name, bool loop) {
  // The folder is added here, whereas preloadEffect and unloadEffect pass their path on unchanged.
  return isEffectOn() ? eng::sound().playEffect("sound/" + name, loop) : 0;
}

void AudioManager::stopEffect(int id) { eng::sound().stopEffect(id); }

void AudioManager::pauseAllEffects() { eng::sound().pauseAllEffects(); }

void AudioManager::stopAllEffects() { eng::sound().stopAllEffects(); }

void AudioManager::resumeAllEffects() {
  if (isEffectOn()) eng::sound().resumeAllEffects();
}

void AudioManager::resumeEffect(int id) {
  if (isEffectOn()) eng::sound().resumeEffect(id);
}

void AudioManager::pauseLoops(bool on) { eng::sound().pauseLoops(on); }

void AudioManager::preloadEffect(const std::string& path) { eng::sound().preload(path); }

void AudioManager::unloadEffect(const std::string& path) { eng::sound().unload(path); }
