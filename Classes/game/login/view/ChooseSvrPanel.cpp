/*
 * Fills two lists with servers, the recent ones and all known ones, and makes the tapped one
 * current. Opening the panel only sends the request; the cells are built by updateSvrList(), which
 * reads both lists from LoginObj and so has to run after the answer is stored there. Cells of both
 * lists end in choose(), which stores the server, closes the panel and refreshes the login screen.
 */
#include "Classes/game/login/view/ChooseSvrPanel.h"

#include <algorithm>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/LoginObj.h"
#include "Classes/game/login/view/LoginScreenView.h"
#include "Classes/game/login/view/SvrCell.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr size_t kColumns = 5;
constexpr float kRowsInView = 2.5f;  // half a cell tells that there are more below

}  // namespace

void ChooseSvrPanel::initUI() {
  CToolUtils::loadSpriteFrameRGBA4444("ui_bg/bg_svr_list.plist");
  auto& background = widget<ui::Image>("bg_img");
  background.setPicture("ui_bg/bg_svr_list.png");
  background.setScale(view().coverScale(background.size()));
  whenTapped("back_btn", &ChooseSvrPanel::close);
}

void ChooseSvrPanel::onOpen() {
  the<LoginControl>().getProxy().sendGetSvrListHttpRqst(the<GameInf>().getDirURL());
}

void ChooseSvrPanel::updateSvrList() {
  if (!isOpen()) return;
  std::vector<svr_info> recent = the<LoginObj>().getRecentLoginSvrInfos();
  // The entry stored last goes to the top.
  std::reverse(recent.begin(), recent.end());
  fillList<SvrCell>(*m_recent, recent, &SvrCell::setInfo);
  widget<ui::Label>("none_txt").setVisible(recent.empty());
  for (const Ref<ui::Widget>& cell : m_recent->items())
    whenTapped(*cell, [this, &cell = static_cast<SvrCell&>(*cell)] { choose(cell); });

  m_all->removeAll();
  std::vector<Ref<SvrCell>> cells;
  for (const svr_info& server : the<LoginObj>().getSvrInfoList()) {
    const Ref<SvrCell> cell = make<SvrCell>();
    cell->setInfo(server);
    cell->setName("svr_cell" + std::to_string(cells.size()));
    whenTapped(*cell, [this, &cell = *cell] { choose(cell); });
    m_all->add(cell);
    cells.push_back(cell);
  }
  // The layout below measures cells[0], so it needs at least one cell.
  if (cells.empty()) return;

  const Size view = m_all->size();
  const Size cell = cells[0]->size();
  // The outer cells touch the edges, so five columns share four gaps.
  const float gapX = (view.width - kColumns * cell.width) / (kColumns - 1);
  // Three gaps are in view, one above each of the two full rows and one above the half row.
  const float gapY = (view.height - kRowsInView * cell.height) / 3;
  // Rounds up: 11 servers make (11 + 4) / 5 = 3 rows.
  const auto rows = static_cast<float>((cells.size() + kColumns - 1) / kColumns);
  const float height = std::max(view.height, rows * cell.height + (rows + 1) * gapY);
  m_all->setInnerSize({view.width, height});
  for (size_t i = 0; i < cells.size(); ++i) {
    const auto column = static_cast<float>(i % kColumns);
    // Rows count from 1 because y is measured from the bottom: index 7 gets column 2 and row 2,
    // two cells and two gaps below the top.
    const auto row = static_cast<float>(i / kColumns + 1);
    cells[i]->setPosition(column * (cell.width + gapX), height - row * (cell.height + gapY));
  }
}

void ChooseSvrPanel::choose(SvrCell& cell) {
  the<LoginObj>().setCurSvrInfo(cell.getInfo());
  close();
  the<LoginControl>().getLoginScreenView().updateUI();
}
