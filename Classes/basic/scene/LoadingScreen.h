#pragma once
// Covers the running scene while the next one loads: a picture, a progress bar and a tip. It takes
// every touch and rests the direction stick. SceneManager opens and closes it; scenes that load
// long tell their progress.

#include "engine/nodes/Layer.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Layout.h"

class LoadingScreen : public eng::Layer {
public:
  static LoadingScreen& getInstance();
  ~LoadingScreen() override;

  bool init() override;

  void open();
  void close();
  bool isOpen() const { return m_isOpen; }
  void setPercentage(float percent);
  // Nothing follows: its words are the tips of the table.
  void setNoticeWords(const std::string&) {}

  bool touchBegan(const eng::Touch&) override { return true; }
  void onEnter() override;
  void onLeave() override;

private:
  void showPercentage();
  void showTip();
  void setStickActive(bool active);

  eng::Ref<eng::ui::Layout> m_root;
  float m_percentage = 0;
  bool m_isOpen = false;
};
