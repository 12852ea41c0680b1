#pragma once
// The activities as the server last listed them (gift codes, the first top-up's gift, the festival,
// stored stamina), and the panels that show them.
//
//   the<CActControl>().getActPanel().open();

#include "Classes/basic/tool/OnDemand.h"
#include "Classes/game/act/CActProxy.h"

class CActPanel;
class CDKPanel;
class HappyNewYearPanel;

class CActControl {
public:
  using Acts = google::protobuf::RepeatedPtrField<vmsg::CSCouponActStatusItem>;

  CActProxy& getProxy() { return m_proxy; }
  const Acts& getActs() const { return m_acts; }

  CActPanel& getActPanel();
  CDKPanel& getCDKPanel();
  HappyNewYearPanel& getHappyNewYearPanel();

  // --- The server's answers
  void doQueryAllPkgStatusRsp(const vmsg::CSQueryAllPkgStatusRsp& reply);
  void doClaimCouponRsp(const vmsg::CSClaimCouponRsp& reply);
  void doClaimFirstChargePkgRsp(const vmsg::CSClaimFirstChargePkgRsp& reply);
  void doClaimSpringPkgRsp(const vmsg::CSClaimSpringPkgRsp& reply);

private:
  void onClaimed(const vmsg::CSBagInfo& bag, const Acts& acts, int textID);

  CActProxy m_proxy;
  Acts m_acts;
  OnDemand<CActPanel> m_actPanel;
  OnDemand<CDKPanel> m_cdkPanel;
  OnDemand<HappyNewYearPanel> m_happyNewYearPanel;
};
