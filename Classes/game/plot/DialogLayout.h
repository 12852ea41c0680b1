#pragma once
// A story on the screen: the speaker's head beside a plate on which the line is typed. A tap
// brings the next line, and after the last one all slides out again. Shown by PlotControl.

#include "Classes/CfgDescCpp/StoryCfg.pb.h"
#include "Classes/game/plot/SpeechLayout.h"

class DialogLayout : public SpeechLayout {
public:
  DialogLayout() : SpeechLayout("ui_v2/StoryScreenUI.ExportJson") {}

  // The story has lines. The handler is called when the dialog has slid out.
  void showDialog(const com::cfg::vo::StoryCfg& story, eng::Handler<> onHidden);

private:
  void initUI() override;
  void playDialog();
  void literallyShow();
  void goOn();
  void hideDialog();
  void onHideDialog() { m_onHidden(); }

  const com::cfg::vo::StoryDialog& line() const { return m_story.storydialogs(m_lineIndex); }
  void showSpeaker();
  void arrange(bool isHeadRight);
  void after(float seconds, void (DialogLayout::*next)());

  com::cfg::vo::StoryCfg m_story;
  eng::Handler<> m_onHidden;
  int m_lineIndex = 0;
  std::vector<std::string> m_characters;  // of the line
  size_t m_typed = 0;
  bool m_mayTap = false;
  bool m_isHeadRight = false;
  eng::Ref<eng::Node> m_arrow;
  eng::Ref<eng::ui::Label> m_caption;  // beside the arrow
};
