#pragma once
// The one modal dialog of the game: a text with one button, or with a question's two. The handler
// runs when the player confirms; any other way out calls nothing, unless it was given one too.
//
//   the<CommonDialog>().ask(TextStr(kReallyLeaveText), {this, &GuildPanel::leave});

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/basic/panel/GuideContainer.h"

class CommonDialog : public BasePanel, public GuideContainer {
public:
  static constexpr int kOkNoun = 29;

  struct Choice {
    std::string title;
    eng::Handler<> onChosen;
  };

  CommonDialog();

  void show(const std::string& text);
  // An empty confirm text is the usual "OK"; without a decline text there is one button.
  void show(const std::string& text, eng::Handler<> onConfirm, const std::string& confirmText,
            const std::string& declineText = "");
  // With "OK" and "Cancel".
  void ask(const std::string& text, eng::Handler<> onConfirm);
  // The same for a price. It may change with the day: whoever still wants it then is asked anew.
  void askForPrice(const std::string& text, eng::Handler<> onConfirm);
  // It must be answered: closing it is the other choice, and a tap beside it does nothing.
  void insist(const std::string& text, const Choice& choice, eng::Handler<> onClose);
  // Two ways to go on; who wants neither closes it.
  void offer(const std::string& text, const Choice& left, const Choice& right);

  void query() override;
  // For a new scene: what came while it was loading has not been read yet.
  void showUnread();

  eng::Node* getGuideNodeByName(const std::string& name) override;

private:
  void initUI() override;
  void onOpen() override;
  void onClose() override;
  void closeAndCall(eng::Handler<> handler);
  // A message that came in the same moment cannot have been read yet: both are told.
  void showText(const std::string& text, bool isMessage);
  void forgetNews() { m_news.clear(); }
  void showButtons(const std::string& confirmText, const std::string& declineText);

  Child<eng::ui::Button> m_confirm{*this, "yes_btn"};
  Child<eng::ui::Button> m_decline{*this, "no_btn"};
  Child<eng::ui::Button> m_close{*this, "close_btn"};
  Child<eng::ui::Label> m_text{*this, "desc_txt"};
  eng::Ref<eng::ui::Layout> m_shield;  // takes the taps beside it while it insists
  float m_confirmX = 0;                // where the layout places it beside the other button
  bool m_isUnread = false;             // the loading screen lies over it
  bool m_isAboutPrice = false;         // it closes with the day
  std::string m_news;                  // the messages of this frame
  eng::Handler<> m_onConfirm;
  eng::Handler<> m_onDecline;
  eng::Handler<> m_onClose;
};
