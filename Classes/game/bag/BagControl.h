#pragma once
// The player's bag.

#include "Classes/ProtoDescCpp/CSBagMsg.pb.h"

class BagControl {
public:
  // Forgets the bag of the player who left.
  void resetOnConnClose() {}

  void sendQueryBagInfoRqst() {}
  // The whole bag, as the server has it now.
  void setBagInfo(const vmsg::CSBagInfo& /*bag*/) {}
  void updateBag() {}
  void updateOtherRoleInfo() {}
};
