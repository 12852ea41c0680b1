#pragma once
// Floats short texts over the running scene: tips that rise, red errors that pile up, and the
// server's notices that scroll through a band. A null text shows nothing.
//
//   the<CPopTipLayer>().ShowErrorStr(TextStr(1413));

#include <deque>
#include <string>
#include <vector>

#include "engine/ui/Controls.h"

class CPopTipLayer : public eng::Object {
public:
  // A thing type above 0 puts the thing's icon beside the text.
  void ShowTipStr(const std::string& text, int thingType = 0, int cfgID = 0);
  void ShowTipStr(const char* text, int thingType = 0, int cfgID = 0) {
    if (text) ShowTipStr(std::string(text), thingType, cfgID);
  }
  // "name x count" with the icon.
  void ShowAwardTip(int thingType, int cfgID, int count);
  void ShowErrorStr(const std::string& text);
  void ShowErrorStr(const char* text) {
    if (text) ShowErrorStr(std::string(text));
  }
  // Waits while another notice scrolls. The time on screen is always the same.
  void ShowNotifyStr(const std::string& text, int seconds = 0);
  void ShowNotifyStr(const char* text, int seconds = 0) {
    if (text) ShowNotifyStr(std::string(text), seconds);
  }
  // For a new scene: those that still waited in the last one follow each other here.
  void showWaitingNotices();
  // All tips and errors; notices stay.
  void ClearAllTips();

private:
  int nextIndexInBurst();
  void ShowTipStrCallBack(eng::Node& tip);
  void ShowErrorStrCallBack(eng::Node& label);
  void ShowNotifyStrCallBack(eng::Node& label);
  void scroll(eng::ui::Label& notice);

  std::vector<eng::Ref<eng::ui::Image>> m_tips;
  std::vector<eng::Ref<eng::ui::Label>> m_errors;  // oldest first
  eng::Ref<eng::Node> m_errorNode;
  std::deque<std::string> m_notices;
  int64_t m_burstStart = 0;
  int64_t m_lastTip = 0;
  int m_burstIndex = 0;
};
