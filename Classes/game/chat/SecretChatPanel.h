#pragma once
// The private chat: the partners on the left, the latest first, and the talk with the chosen one in
// bubbles on the right. Who writes meanwhile joins the list when the panel opens again.

#include "Classes/game/chat/BaseChatPanel.h"

class SecretChatPanel : public BaseChatPanel {
public:
  SecretChatPanel()
      : BaseChatPanel("ui_v2/SecretChatPanelUI.ExportJson",
                      {.perRow = 10, .step = 55, .first = {35, 305}}) {}

  // Shows the new line of the talk with this partner. False when he is not the chosen one.
  bool pushChatRecord(uint32_t partner);
  void updateChatRecords();

private:
  void initUI() override;
  void onOpen() override;
  SentLines::Readers readers() const override { return {vmsg::CHAT_CHANNEL_PRIVATE, m_partner}; }
  bool send(const std::string& text) override;
  void choose(uint32_t partner);

  uint32_t m_partner = 0;  // 0 while there is none
  Child<eng::ui::ListView> m_partners{*this, "player_list"};
  const eng::Ref<eng::ui::Layout> m_bubbles = eng::make<eng::ui::Layout>();
};
