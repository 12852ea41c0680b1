/*
 * Stores the server for getInfo() and fits its name into the label's area.
 */
#include "Classes/game/login/view/SvrCell.h"

#include "Classes/basic/widget/TextInArea.h"

namespace {

constexpr float kLetterSize = 22;

}  // namespace

void SvrCell::setInfo(const svr_info& info) {
  m_info = info;
  setTextInArea(*m_name, info.name, kLetterSize);
}
