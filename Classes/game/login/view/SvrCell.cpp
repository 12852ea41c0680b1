#include "Classes/game/login/view/SvrCell.h"

void SvrCell::setInfo(const svr_info& info) {
  m_info = info;
  m_name->setText(info.name);
}
