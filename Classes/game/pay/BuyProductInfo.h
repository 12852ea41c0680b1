#pragma once
// What the player buys for real money. Amounts of money are in hundredths: a price of 6 is 600.

#include <string>

namespace vmsg {
class CSRMBStoreProductInfo;
}

struct BuyProductInfo {
  // A product as the server's store offers it.
  static BuyProductInfo of(const vmsg::CSRMBStoreProductInfo& product, int count = 1);

  std::string productID;  // the channel's name for it
  int count = 1;
  int realPayMoney = 0;
  int singlePrice = 0;
  std::string name;
};
