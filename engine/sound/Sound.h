#pragma once
// One music channel and many effects. Missing files are logged and silent; without a sound card
// everything is accepted. Tests read what was asked for.

#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace eng {

struct SoundCall {
  std::string kind;  // "music", "effect", "preload", "stop", "pause"...
  std::string path;
  bool loop = false;
  int id = 0;
};

class Sound {
public:
  Sound();
  ~Sound();

  void start(bool silent);
  // Calls after this do nothing.
  void end();

  void playMusic(std::string_view path, bool loop);
  void stopMusic();
  void pauseMusic();
  void resumeMusic();
  bool isMusicPlaying() const;

  // Answers the effect's id, 0 when it is not played.
  int playEffect(std::string_view path, bool loop = false);
  void stopEffect(int id);
  void stopAllEffects();
  // Resuming wakes exactly those that the pause has silenced.
  void pauseAllEffects();
  void resumeAllEffects();
  // One alone, whatever has silenced it.
  void resumeEffect(int id);
  // Only those that would not end by themselves.
  void pauseLoops(bool on);
  void preload(std::string_view path);
  void unload(std::string_view path);
  void unloadAll();

  void setListener(std::function<void(const SoundCall&)> listener);

private:
  struct State;
  std::unique_ptr<State> m_state;
};

Sound& sound();

}  // namespace eng
