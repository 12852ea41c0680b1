#include "Classes/game/pay/BuyProductInfo.h"

#include "Classes/ProtoDescCpp/CSGoldMsg.pb.h"
#include "Classes/basic/widget/ItemUtils.h"

// Turns a product of the server's store into the form that UserGoldControl orders and pays for,
// with the name that ItemUtils finds for it.
BuyProductInfo BuyProductInfo::of(const vmsg::CSRMBStoreProductInfo& product, int count) {
  const int price = static_cast<int>(product.price() * 100);
  return {.productID = product.channelproductid(),
          .count = count,
          .realPayMoney = price,
          .singlePrice = price,
          .name = ItemUtils::getItemName(product.elmttype(), product.elmtcfgid())};
}
