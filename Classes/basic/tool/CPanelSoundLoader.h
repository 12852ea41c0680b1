#pragma once
// Preloads the sounds with which panels open and close, each once.

class CPanelSoundLoader {
public:
  int LoadAllPanelSound();
};
