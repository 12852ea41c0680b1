#pragma once
// What the player buys for real money. Amounts are hundredths of the price.

#include <string>

struct BuyProductInfo {
  std::string productID;  // the channel's name for it
  int count = 1;
  int realPayMoney = 0;
  int singlePrice = 0;
  std::string name;
};
