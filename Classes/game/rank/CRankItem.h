#pragma once
// One player's row of a ranking.

#include "Classes/ProtoDescCpp/CSRankMsg.pb.h"
#include "Classes/basic/panel/BaseLayout.h"

class CRankItem : public BaseLayout {
public:
  CRankItem() : BaseLayout("ui_v2/RankItemUI.ExportJson") {}

  // From 0. The first three have medals.
  void setRank(size_t place);
  void setObj(const vmsg::CSRankInfo& entry, uint32_t rankType);
  uint32_t uin() const { return m_uin; }

private:
  void showValue(uint64_t value, uint32_t rankType);

  uint32_t m_uin = 0;
};
