#pragma once
// The world's and the guild's chat, each as one block of text. The player's own line shows when the
// server has delivered it.

#include "Classes/basic/panel/TabRow.h"
#include "Classes/ext/ExRichText.h"
#include "Classes/game/chat/BaseChatPanel.h"

class ChatPanel : public BaseChatPanel {
public:
  ChatPanel()
      : BaseChatPanel("ui_v2/ChatPanelUI.ExportJson",
                      {.perRow = 12, .step = 49, .first = {29, 331}}) {}

  void updateUI();

private:
  // The one that is shown, a CHAT_CHANNEL_TYPE.
  uint32_t channel() const;
  void initUI() override;
  void onOpen() override;
  void showChannel();
  SentLines::Readers readers() const override { return {channel()}; }
  bool send(const std::string& text) override;

  TabRow m_channels{*this,
                    {"channel_world_btn", "channel_guild_btn"},
                    {this, &ChatPanel::showChannel},
                    TabRow::Titles::GROWING};
  const eng::Ref<ExRichText> m_text = eng::make<ExRichText>();
};
