#include "Classes/game/login/view/SvrCell.h"

namespace {

constexpr float kNameWidth = 144;

}  // namespace

void SvrCell::setInfo(const svr_info& info) {
  m_info = info;
  setFittedText(*m_name, info.name, kNameWidth);
}
