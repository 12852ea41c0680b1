#pragma once
// The applications to the player's guild. He ticks some or all, and accepts or refuses those.

#include "Classes/ProtoDescCpp/CSGuildMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"

class GuildJoinReplyItem : public BaseLayout {
public:
  GuildJoinReplyItem() : BaseLayout("ui_v2/GuildJoinReplyItemUI.ExportJson") {}

  void setInfo(const vmsg::CSGuildReq& application);
  uint32_t uin() const { return m_uin; }
  void selected(bool isSelected) { m_box->setSelected(isSelected); }
  bool isSelected() const { return m_box->isSelected(); }

private:
  // The whole row takes the tap.
  void initUI() override { m_box->setTouchEnabled(false); }

  uint32_t m_uin = 0;
  Child<eng::ui::CheckBox> m_box{*this, "checkbox_btn"};
};

class GuildJoinReplyPanel : public BasePanel {
public:
  GuildJoinReplyPanel() : BasePanel("ui_v2/GuildJoinReplyPanelUI.ExportJson") {}

  // From what GuildControl holds.
  void updateUI();

private:
  void initUI() override;
  void onOpen() override;
  std::vector<GuildJoinReplyItem*> rows() const;
  std::vector<uint32_t> selectedPlayers() const;
  void toggle(GuildJoinReplyItem& row);
  void toggleAll();
  void updateButtons();
  void reply(bool agrees);

  Child<eng::ui::ListView> m_list{*this, "apply_list"};
  Child<eng::ui::CheckBox> m_all{*this, "checkbox_layout/checkbox_btn"};
  Child<eng::ui::Label> m_nobody{*this, "empty_txt"};
};
