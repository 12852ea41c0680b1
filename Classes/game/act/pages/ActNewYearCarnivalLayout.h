#pragma once
// The page of the festival's twelve red envelopes, in two rows.

#include <vector>

#include "Classes/game/act/pages/ActLayout.h"
#include "Classes/game/act/pages/RedEnvelopeCell.h"

class ActNewYearCarnivalLayout : public ActLayout {
public:
  ActNewYearCarnivalLayout() : ActLayout("ui_v2/ActNewYearCarnivalLayoutUI.ExportJson") {}

  void updateInfo(const Act& act) override;

private:
  void initUI() override;
  void claim(RedEnvelopeCell& envelope);
  static RedEnvelopeCell::Stat statOf(const Act& act, int index);

  std::vector<eng::Ref<RedEnvelopeCell>> m_envelopes;
};
