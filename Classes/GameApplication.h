#pragma once
// The game as the engine starts it: sets up the screen, the logs and the start-up tables, asks for
// the first scene, and then runs the beat of every frame: network, calendar, scene loading.

#include "engine/app/Application.h"

class GameApplication : public eng::Application {
public:
  static constexpr double kFrameInterval = 1.0 / 45;  // seconds
  // A notification: nothing moves from now on, until the game is seen again.
  static constexpr char BACKGROUND_EVENT[] = "background_event";

  GameApplication();
  ~GameApplication() override;

  bool launched() override;
  void toBackground() override;
  void toForeground() override;

  static void mainLoopCallback();

private:
  void InitLog();
  void CheckResPath();
  bool LoadCfg();

  bool m_isLaunching = true;
};
