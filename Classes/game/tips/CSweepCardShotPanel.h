#pragma once
// Opens when sweep cards are short, and offers to buy some.

#include "Classes/ProtoDescCpp/CSGoldMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"

class CSweepCardShotPanel : public BasePanel {
public:
  CSweepCardShotPanel()
      : BasePanel("ui_v2/sweep_card_shot_panel_ui.ExportJson", {.isOffer = true}) {}

  // The server's answer to what the panel asked when it opened.
  void updateUI(const vmsg::CSQueryRMBStoreItemRsp& reply);
  // Nothing before the answer is there.
  void doBuy();

private:
  void initUI() override;
  void onOpen() override;
  void onClose() override { closeLoading(); }

  vmsg::CSQueryRMBStoreItemRsp m_reply;
  Child<eng::ui::Button> m_buy{*this, "buy_btn"};
};
