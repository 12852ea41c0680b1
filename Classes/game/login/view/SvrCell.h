/*
 * Ties a server's data to the cell that shows it, so a tap handler can get the server from the
 * cell.
 */
#pragma once
// One server to choose.

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/game/login/LoginObj.h"

class SvrCell : public BaseLayout {
public:
  SvrCell() : BaseLayout("ui_v2/SvrCellUI.ExportJson") {}

  void setInfo(const svr_info& info);
  // Refers to the cell's own copy, so it is valid only as long as the cell.
  const svr_info& getInfo() const { return m_info; }

private:
  svr_info m_info;
  Child<eng::ui::Label> m_name{*this, "svr_name_txt"};
};
