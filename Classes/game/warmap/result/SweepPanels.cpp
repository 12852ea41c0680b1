/*
 * Lists what a sweep brought, adding one row at a time on a timer. A derived panel's updateUI
 * turns the server's answer into finished rows and gives them to list, which queues them in
 * m_waitingRows; addNextRow moves them to the view and, after the last, stops the timer and shows
 * the close button. Closing early stops the timer and drops the rows that still wait.
 */
#include "Classes/game/warmap/result/SweepPanels.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/Thing.h"
#include "Classes/game/bag/BagControl.h"
#include "Classes/game/warmap/CLevelControl.h"
#include "Classes/game/warmap/CLevelEnterPanel.h"
#include "Classes/game/warmap/CLevelObj.h"
#include "Classes/game/warmap/StageTexts.h"
#include "Classes/rules/Stages.h"

using namespace eng;

namespace {

constexpr float kSecondsPerRow = 0.8f;
constexpr float kScrollSeconds = 0.5f;
// The no-break space takes more than one char in UTF-8, hence a string and not a char.
constexpr char kFirmBlank[] = "\u00a0";

// Lines break between things, not within one.
std::string describeAll(const Things& things) {
  std::string text;
  for (const Thing& thing : things) {
    // Going char by char works for UTF-8 too, since no byte of a longer character equals a space.
    for (const char letter : describe(thing)) {
      if (letter == ' ')
        text += kFirmBlank;
      else
        text += letter;
    }
    // These ordinary spaces are where a line may wrap. They also follow the last thing.
    text += "    ";
  }
  return text;
}

class CSweepInfoItem : public BaseLayout {
public:
  CSweepInfoItem() : BaseLayout("ui_v2/SweepInfoItemUI.ExportJson") {}

  void setInfo(const vmsg::CSSweepAward& round, size_t index) {
    widget<ui::Label>("num_txt").setText(
        CVLib::formatText(TextStr(TEXT_SWEEP_ROUND), std::to_string(index + 1)));
    widget<ui::Label>("exp_txt").setText(intToString(round.exp()));
    widget<ui::Label>("coin_txt").setText(intToString(round.coin()));
    widget<ui::Label>("award_desc_txt").setText(describeAll(thingsOf(round.award())));
  }
};

class WarSweepInfoItem : public BaseLayout {
public:
  WarSweepInfoItem() : BaseLayout("ui_v2/EliteSweepInfoItemUI.ExportJson") {}

  void updateUI(const vmsg::CSEliteAward& stage) {
    widget<ui::Label>("war_map_name_txt")
        .setText(CVLib::formatText(TextStr(TEXT_SWEPT_STAGE),
                                   rules::placeInEliteChapter(stage.elitewarmapid())));
    widget<ui::Label>("award_desc_txt").setText(describeAll(thingsOf(stage.award())));
  }
};

}  // namespace

void SweepListPanel::onOpen() {
  m_list->removeAllItems();
  m_bagFull->setVisible(false);
  m_close->setVisible(false);
}

void SweepListPanel::onClose() {
  // Without this the timer could go on adding rows to a closed panel.
  unschedule({this, &SweepListPanel::addNextRow});
  m_waitingRows.clear();
  m_list->removeAllItems();
}

void SweepListPanel::list(std::deque<Ref<BaseLayout>> rows, bool wasBagFull) {
  // The qualified name runs the base version only. A virtual call would reach
  // CSweepInfoPanel::onOpen and bring back the loading sign that its updateUI has just removed.
  SweepListPanel::onOpen();
  m_waitingRows = std::move(rows);
  m_wasBagFull = wasBagFull;
  schedule(kSecondsPerRow, {this, &SweepListPanel::addNextRow});
}

void SweepListPanel::addNextRow() {
  if (!m_waitingRows.empty()) {
    m_list->addItem(m_waitingRows.front());
    m_waitingRows.pop_front();
    m_list->scrollToBottom(kScrollSeconds, true);
  }
  // Checked again after a row was taken, so the last row and the close button come in the same
  // call. An empty list gets here as well, and can therefore be closed after the first tick.
  if (!m_waitingRows.empty()) return;
  unschedule({this, &SweepListPanel::addNextRow});
  m_bagFull->setVisible(m_wasBagFull);
  m_close->setVisible(true);
}

// --- A normal stage

void CSweepInfoPanel::onOpen() {
  SweepListPanel::onOpen();
  // The panel opens before the answer is there; updateUI takes the loading sign away.
  showLoading({this, &CSweepInfoPanel::close});
}

void CSweepInfoPanel::updateUI() {
  closeLoading();
  const vmsg::CSSweepWarRsp& sweep = the<CLevelObj>().getSweepInfo();
  std::deque<Ref<BaseLayout>> rows;
  for (const vmsg::CSSweepAward& round : sweep.awardlst()) {
    const Ref<CSweepInfoItem> row = make<CSweepInfoItem>();
    // The size before the push is the round's index: the first row gets 0 and shows 1.
    row->setInfo(round, rows.size());
    rows.push_back(row);
  }
  // Any error number in the answer is shown as a full bag.
  list(std::move(rows), sweep.errorno() != 0);
  // Brings the first row at once instead of after 0.8 seconds, so five rows take 3.2 seconds. It
  // must follow list, which fills the queue and starts the timer that a single row stops again
  // right here.
  addNextRow();
}

void CSweepInfoPanel::onClose() {
  SweepListPanel::onClose();
  // Asks for the bag anew, since the sweep's awards may have changed it.
  the<BagControl>().sendQueryBagInfoRqst();
}

void CSweepInfoPanel::doGlobalBackClose() {
  close();
  CLevelEnterPanel& entry = the<CLevelControl>().getEnterPanel();
  entry.open();
  entry.setLevelID(the<CLevelObj>().getSweepLevelID());
}

// --- An elite chapter

void WarSweepInfoPanel::updateUI() {
  const auto& stages = the<CLevelObj>().getEliteSweepInfo().awardlist();
  std::deque<Ref<BaseLayout>> rows;
  for (const vmsg::CSEliteAward& stage : stages) {
    const Ref<WarSweepInfoItem> row = make<WarSweepInfoItem>();
    row->updateUI(stage);
    rows.push_back(row);
  }
  // Only a full bag stops the sweep before the chapter's boss.
  const bool stoppedEarly =
      !stages.empty() &&
      rules::placeInEliteChapter(stages.rbegin()->elitewarmapid()) < rules::kStagesOfEliteChapter;
  // Only the last stage decides: if a chapter had 10 stages, an end at place 7 would show the
  // notice and an end at 10 would not. No addNextRow follows, so the first row waits for the
  // timer.
  list(std::move(rows), stoppedEarly);
}
