#pragma once
// One role of the account, or the invitation to make another one.

#include "Classes/ProtoDescCpp/CSPlayerMsg.pb.h"
#include "Classes/basic/panel/BaseLayout.h"

class RoleCard : public BaseLayout {
public:
  enum State { EMPTY = 0, NORMAL = 1, SELECTED = 2 };

  RoleCard() : BaseLayout("ui_v2/RoleCardUI.ExportJson") {}

  void setState(State state);
  State getState() const { return m_state; }
  void setRoleInfo(const vmsg::CSPlayerRoleInfo& role);
  const vmsg::CSPlayerRoleInfo& getRoleInfo() const { return m_role; }

private:
  State m_state = NORMAL;
  vmsg::CSPlayerRoleInfo m_role;
};
