#pragma once
// Offers the real-money product that supplies a missing item.

#include "Classes/ProtoDescCpp/CSGoldMsg.pb.h"
#include "Classes/basic/panel/BasePanel.h"

class ItemLackPanel : public BasePanel {
public:
  ItemLackPanel() : BasePanel("ui_v2/ItemLackPanelUI.ExportJson", {.isOffer = true}) {}

  // Asks the server for the product; the panel opens with the answer.
  void promptBuyItem(unsigned productID);
  void showProductInfo(const vmsg::CSRMBStoreProductInfo& product);
  void buyItem();
  // Whether an answer is awaited.
  bool isPaying() const { return m_isPaying; }

private:
  void initUI() override;
  void openShop();

  vmsg::CSRMBStoreProductInfo m_product;
  bool m_isPaying = false;
  Child<eng::ui::Image> m_icon{*this, "item_img"};
  Child<eng::ui::Label> m_count{*this, "cnt_txt"};
  Child<eng::ui::Label> m_text{*this, "desc_txt"};
  Child<eng::ui::Button> m_buy{*this, "buy_btn"};
};
