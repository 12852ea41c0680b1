#pragma once
// A full-screen piece that opens above the running scene and closes again; all feature screens
// derive from it. It dims what lies behind, closes itself by "close_btn" and by a tap beside its
// layout, plays its sounds and shows the wait for the server. docs/panels.md tells the rules.
//
//   class NoticePanel : public BasePanel {
//   public:
//     NoticePanel() : BasePanel("ui_v2/NoticePanelUI.ExportJson", {.sound = 3}) {}
//
//   private:
//     void initUI() override { whenTapped("ok_btn", &NoticePanel::close); }
//     void onOpen() override { m_text->setText(notice()); }
//     Child<eng::ui::Label> m_text{*this, "notice_txt"};
//   };

#include "Classes/basic/panel/BaseLayout.h"

class UIBoxLayer;

enum PopType : uint32_t { POP_LEFT = 0, POP_CENTER = 1, POP_RIGHT = 2 };

// What a panel wants from the panel layer.
struct PanelStyle {
  uint32_t popType = POP_CENTER;  // where the layout stands; others: the lower left corner
  uint32_t sound = 1;             // the row of the panel-sound table; 0 is silent
  bool clickOutToClose = true;
  bool backButton = false;
  bool backgroundImage = false;
  bool moneyBar = false;
  bool isOffer = false;  // of something for real money: a payment that was made closes it
};

class BasePanel : public BaseLayout {
public:
  explicit BasePanel(std::string layoutFile = "", PanelStyle style = {});
  ~BasePanel() override;

  bool init() override;
  void initLayoutFromJsonFile(const std::string& path) override;

  // --- Opening and closing
  virtual void open();
  void close();
  bool isOpen() const { return m_isOpen; }
  bool isPanelOnTop() const;
  // Opens in place of the other panel: closing this one opens that one again.
  void openInSeq(BasePanel* previous);
  // The panel above this one has closed.
  virtual void refresh() {}
  // What the player may do changes with the day, his VIP level and a purchase. This asks the server
  // for it: called by onOpen(), and again at each such change while the panel is open. So the
  // answer must leave the player what he has chosen or typed.
  virtual void query() {}
  virtual void doGlobalBackClose() { close(); }
  // Asked before the city opens the panel by itself.
  virtual bool isMeetAutoOpen() { return true; }

  // --- The wait for an answer: one overlay for all panels. It swallows every touch and gives up
  // after 10 s, then calling the handler.
  static bool getIsInLoading();
  static void showLoading(eng::Handler<> onTimeout = {});
  static void closeLoading();

  // --- Style
  void setPopType(uint32_t popType);
  bool isClickOutToClose() const { return m_style.clickOutToClose; }
  void setClickOutToClose(bool on) { m_style.clickOutToClose = on; }
  // The panel layer follows these three when the panel next comes to its top.
  bool isUseBackForClose() const { return m_style.backButton; }
  void setUseBackForClose(bool on) { m_style.backButton = on; }
  bool isOpenWithBgImg() const { return m_style.backgroundImage; }
  void setOpenWithBgImg(bool on) { m_style.backgroundImage = on; }
  bool isShowMoneyTopBar() const { return m_style.moneyBar; }
  void setShowMoneyTopBar(bool on);
  bool isOffer() const { return m_style.isOffer; }
  // A companion that stands left of this panel and leaves with it.
  BasePanel* getLinkedPanel() const { return m_linkedPanel; }
  void setLinkedPanel(BasePanel* panel) { m_linkedPanel = panel; }

  void onEntered() override;
  void onLeave() override;

protected:
  // Called by each open(), also of a panel that is open already: to fill its widgets and to ask
  // the server.
  virtual void onOpen() {}
  // Called each time it has closed.
  virtual void onClose() {}

private:
  bool enterLayer();
  UIBoxLayer* findLayer(const char* operation) const;

  void tapBesideRoot();

  PanelStyle m_style;
  bool m_isOpen = false;
  bool m_savedSwallow = true;
  BasePanel* m_linkedPanel = nullptr;
};
