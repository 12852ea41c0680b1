#pragma once
// A row of the charge store: two products side by side. A tap on one buys it.

#include <vector>

#include "Classes/ProtoDescCpp/CSGoldMsg.pb.h"
#include "Classes/basic/panel/LayoutPart.h"

class RmbShopListItemOne : public LayoutPart {
public:
  void setInfo(const vmsg::CSRMBStoreProductInfo& product, bool wasBought);

private:
  void initUI() override { whenTapped(*getRootLayout(), &RmbShopListItemOne::onTouch); }
  void onTouch();

  vmsg::CSRMBStoreProductInfo m_product;
};

class RmbShopListItem : public BaseLayout {
public:
  struct Offer {
    vmsg::CSRMBStoreProductInfo product;
    bool wasBought;
  };
  using Offers = std::vector<Offer>;
  static constexpr size_t kHalves = 2;

  RmbShopListItem() : BaseLayout("ui_v2/rmb_shop_list_item.ExportJson") {}

  // Once; a half without an offer is not shown.
  void setInfo(const Offers& offers);
};
