#pragma once
// The game's one way to play sound. Callers name sounds by their file alone; the player's two
// switches are read at every call.

#include <string>

class AudioManager {
public:
  static bool isBackgroundOn();
  static bool isEffectOn();

  // The name is kept also while the music is off, so that switching it on can start it.
  static void playBackgroundMusic(const std::string& name, bool loop = false);
  static const std::string& getNowBgSound() { return m_strNowBgSound; }
  static void stopBackgroundMusic();
  static void pauseBackgroundMusic();
  static void resumeBackgroundMusic();

  // Answers the effect's id for the calls below; 0 when it does not play.
  static int playEffect(const std::string& name, bool loop = false);
  static void stopEffect(int id);
  static void pauseAllEffects();
  static void stopAllEffects();
  static void resumeAllEffects();
  static void resumeEffect(int id);
  // Only what sounds until it is stopped, as a gun that fires.
  static void pauseLoops(bool on);

  // With the full path ("sound/x.ogg"), whatever the switches say.
  static void preloadEffect(const std::string& path);
  static void unloadEffect(const std::string& path);

private:
  static inline std::string m_strNowBgSound;
};
