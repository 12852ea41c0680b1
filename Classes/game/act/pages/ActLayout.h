#pragma once
// The base of the activities' pages. CActPanel makes one for each type and keeps it.

#include "Classes/ProtoDescCpp/CSCouponMsg.pb.h"
#include "Classes/basic/panel/BaseLayout.h"

class ActLayout : public BaseLayout {
public:
  using Act = vmsg::CSCouponActStatusItem;
  using BaseLayout::BaseLayout;

  virtual void updateInfo(const Act& act) = 0;

protected:
  // Writes the table's words about the activity's time and content into these labels.
  void showTexts(const Act& act, const char* timeLabel, const char* contentLabel);
  static bool isOpenNow(const vmsg::CSSpring7DayPkgStatus& window);
};
