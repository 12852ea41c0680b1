/*
 * Shows three kinds of short text on the pop layer of the running scene. Tips and errors are nodes
 * that run an action sequence and are taken away by a callback at its end; m_tips and m_errors
 * hold them meanwhile, so that they can also be cleared early. Notices are plain strings in a
 * queue: one label scrolls at a time, and its callback fetches the next string until the queue is
 * empty. The queue belongs to this object and not to a scene, so it outlasts a change of scene.
 */
#include "Classes/basic/tips/CPopTipLayer.h"

#include <cmath>

#include "Classes/basic/scene/BaseScene.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/GlobalTime.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/basic/widget/NodeColorUtil.h"
#include "engine/actions/Actions.h"
#include "engine/app/View.h"
#include "engine/base/Log.h"
#include "engine/ui/Layout.h"
#include "engine/ui/TouchGroup.h"

using namespace eng;

namespace {

constexpr int kTimesNoun = 27;

// The tip with index n in its burst lies at 100 - n, so earlier tips cover later ones.
constexpr int kTipZ = 100;
constexpr int kTipLabelTag = 10;
constexpr float kTipMargin = 40;
constexpr Size kTip{480, 60};  // those that wait lie unseen behind the first one
constexpr float kGrowSeconds = 0.8f;
constexpr float kRiseSeconds = 0.5f;

constexpr int kErrorTag = 30;
// Checked before a new line is added, so up to six lines can stand at once.
constexpr size_t kMostOldErrors = 5;
constexpr float kErrorLineHeight = 32;
constexpr float kSlipHeight = 38;

constexpr int kNoticeTag = 20;
constexpr Size kNoticeBand{1000, 70};

// The operation's name serves the log alone. Callers must be ready for null, as between two
// scenes.
ui::TouchGroup* findPopLayer(const char* operation) {
  const BaseScene* const scene = BaseScene::running();
  if (!scene) {
    log("[error]CPopTipLayer::%s fail,running scene is null.", operation);
    return nullptr;
  }
  auto* const layer = scene->getLayer<ui::TouchGroup>(LAYER_ID_POP);
  if (!layer) log("[error]CPopTipLayer::%s fail,LAYER_ID_POP is null.", operation);
  return layer;
}

// Where tips and notices go.
ui::TouchGroup* findTipLayer() {
  ui::TouchGroup* const layer = findPopLayer("showPopTip");
  if (layer) log("[trace]ShowTipStrCallBack,pop layer child num=%zu", layer->childCount());
  return layer;
}

Ref<ui::Label> makeLabel(const std::string& text, float size, Color color) {
  const Ref<ui::Label> label = make<ui::Label>(text, textFont(size));
  label->setColor(color);
  return label;
}

// Red alone cannot be read on top of a panel's own words.
void putOnSlip(ui::Label& label) {
  const Ref<ui::Image> slip = make<ui::Image>("share/error_bg.png");
  slip->setNineSlice({});
  slip->setSize({label.size().width + kTipMargin, kSlipHeight});
  slip->setPosition(0, -1);  // down to the letters of the next line
  label.add(slip, -2);
}

// Icon and text side by side, the row centred on the background. Answers the row's width.
float addIcon(ui::Image& background, ui::Label& label, int thingType, int cfgID) {
  // Both are placed by their middles, measured from the row's middle. Icon 80 and label 200 wide:
  // half is 140, the icon goes to -100 and the label to 40, so they meet at -60. Rounding half
  // down keeps it a whole number.
  const Ref<ui::Image> icon = make<ui::Image>(
      thingType == vmsg::THING_EXP
          ? "share/icon_exp.png"
          : ItemUtils::getItemIcon(static_cast<unsigned>(thingType), static_cast<unsigned>(cfgID)));
  icon->setScale(0.8f);
  background.add(icon);
  const float iconWidth = icon->size().width;
  const float labelWidth = label.size().width;
  const float half = std::floor((iconWidth + labelWidth) / 2);
  icon->setPosition(iconWidth / 2 - half, 0);
  label.setPosition(half - labelWidth / 2, 0);
  return iconWidth + labelWidth;
}

}  // namespace

void CPopTipLayer::ShowTipStr(const std::string& text, int thingType, int cfgID) {
  ui::TouchGroup* const layer = findTipLayer();
  if (!layer) return;

  const Ref<ui::Image> tip = make<ui::Image>("share/tip_bg.png");
  const Ref<ui::Label> label = makeLabel(text, 30, {254, 248, 151});
  tip->add(label, 1, kTipLabelTag);
  const float width = thingType > 0 ? addIcon(*tip, *label, thingType, cfgID) : label->size().width;
  tip->setNineSlice({});
  // The background grows only for long rows: a width of 300 stays at 480, a width of 500 gives
  // 580.
  tip->setSize({std::max(kTip.width, width + 2 * kTipMargin), kTip.height});

  // Must come before the new tip joins the layer and m_tips, because it may call ClearAllTips,
  // which would take the new one as well.
  const int index = nextIndexInBurst();
  const auto order = static_cast<float>(index);
  const Point middle = view().visibleMiddle();
  tip->setPosition(middle);
  layer->add(tip, kTipZ - index);
  m_tips.push_back(tip);
  // The delay lets the tips of a burst appear in turn. The third one has order 2: it waits 1.6
  // seconds, grows for 0.8, rises 210 points in 0.5, and is removed after 2.9 seconds.
  tip->run(sequence({make<Delay>(kGrowSeconds * order), make<ScaleTo>(kGrowSeconds, 1.3f),
                     together({make<MoveTo>(kRiseSeconds, middle + Point{0, 200 + 5 * order}),
                               make<ScaleTo>(kRiseSeconds, 0.5f)}),
                     make<Call>(Handler<Node&>{this, &CPopTipLayer::ShowTipStrCallBack})}));
}

// Tips of the same two seconds follow each other; after a longer rest the old ones are cleared.
int CPopTipLayer::nextIndexInBurst() {
  const int64_t now = GlobalTime::m_iNowTime;
  // The span is counted from the first tip of the burst and not from the latest: tips at 10, 11
  // and 12 get the indexes 0, 1 and 0.
  if (now >= m_burstStart && now - m_burstStart < 2) {  // the clock may have been set back
    ++m_burstIndex;
  } else {
    m_burstStart = now;
    m_burstIndex = 0;
  }
  if (now - m_lastTip > 3) ClearAllTips();
  m_lastTip = now;
  return m_burstIndex;
}

void CPopTipLayer::ShowTipStrCallBack(Node& tip) {
  // Parent and list both let go of the tip below; this reference keeps it alive until the method
  // ends.
  const Ref<Node> held = &tip;
  tip.removeFromParent();
  std::erase(m_tips, &tip);
}

void CPopTipLayer::ShowAwardTip(int thingType, int cfgID, int count) {
  if (count < 1)
    return log("[warn]CPopTipLayer::ShowAwardTip, cnt <= 0! type %d, cfgid %d", thingType, cfgID);
  const std::string name =
      ItemUtils::getItemName(static_cast<unsigned>(thingType), static_cast<unsigned>(cfgID));
  // Without a name there is nothing to show, so an unknown thing leaves only a line in the log.
  if (name.empty())
    return log("[warn]CPopTipLayer::ShowAwardTip, fail to get name! type %d, cfgid %d", thingType,
               cfgID);
  log("[trace]CPopTipLayer::ShowAwardTip, type %d, cfgid %d, cnt %d", thingType, cfgID, count);
  ShowTipStr(name + NounStr(kTimesNoun) + std::to_string(count), thingType, cfgID);
}

void CPopTipLayer::ShowErrorStr(const std::string& text) {
  // Made once and then kept: the same node moves from scene to scene and carries all error lines.
  if (!m_errorNode) {
    const Rect screen = view().visibleRect();
    m_errorNode = make<Node>();
    m_errorNode->setPosition(screen.middle().x, screen.y + screen.height * 0.8f);
  }
  // True for a new node and for one whose former layer has let it go. Without a pop layer the
  // error is dropped, and the next call tries again.
  if (!m_errorNode->parent()) {
    ui::TouchGroup* const layer = findPopLayer("ShowErrorStr");
    if (!layer) return;
    // The lines of the last scene would stay for ever: their actions are gone.
    m_errorNode->removeAll();
    // The list must be emptied along with the node, or the next line would take its height from a
    // label that is no longer shown.
    m_errors.clear();
    layer->add(m_errorNode, 2, kErrorTag);
  }
  while (m_errors.size() > kMostOldErrors) ShowErrorStrCallBack(*m_errors.front());
  log("[trace]CPopTipLayer::ShowErrorStr, error=[%s]. tips num %zu", text.c_str(), m_errors.size());

  // The newest line stands in the middle of the screen, the older ones above it.
  const float y = m_errors.empty() ? 0 : m_errors.back()->position().y - kErrorLineHeight;
  const Ref<ui::Label> label = makeLabel(text, 35, {255, 0, 0});
  NodeColorUtil::addStroke(*label, 1, kBlack);
  putOnSlip(*label);
  label->setScale(0.8f);
  label->setPosition(0, y);
  // Lines go downwards inside the node, at 0, -32, -64, and the node is raised by as much. With
  // the third line it stands 64 above the middle, which puts that line exactly in the middle.
  m_errorNode->setPosition(m_errorNode->position().x, view().visibleMiddle().y - y);
  // Below the older ones, whose letters reach into its slip.
  m_errorNode->add(label, static_cast<int>(y));
  m_errors.push_back(label);
  label->run(sequence({make<Eased>(Ease::ElasticOut, make<ScaleTo>(0.8f, 1.0f)), make<Delay>(1.5f),
                       make<Call>(Handler<Node&>{this, &CPopTipLayer::ShowErrorStrCallBack})}));
}

void CPopTipLayer::ShowErrorStrCallBack(Node& label) {
  // ShowErrorStr also calls this directly for the oldest line, passing a label that m_errors
  // holds. The extra reference keeps it alive while it leaves the list.
  const Ref<Node> held = &label;
  label.removeFromParent();
  std::erase(m_errors, &label);
}

void CPopTipLayer::ShowNotifyStr(const std::string& text, int) {
  // A notice that comes while there is no pop layer is dropped and not queued.
  if (!findTipLayer()) return;
  m_notices.push_back(text);
  showWaitingNotices();
}

void CPopTipLayer::showWaitingNotices() {
  ui::TouchGroup* const layer = m_notices.empty() ? nullptr : findTipLayer();
  // A background with this tag means that a notice is scrolling; its callback will fetch the
  // waiting ones, so a second band must not be built.
  if (!layer || layer->childByTag(kNoticeTag)) return;

  const Ref<ui::Image> background = make<ui::Image>("share/server_notify_bg.png");
  background->setPosition(view().visibleMiddle() + Point{0, 200});
  layer->add(background, 1, kNoticeTag);

  const Ref<ui::Layout> band = make<ui::Layout>();
  band->setSize(kNoticeBand);
  band->setClipping(true);
  band->setPosition(-kNoticeBand.width / 2, -kNoticeBand.height / 2);
  background->add(band);

  const Ref<ui::Label> label = makeLabel(m_notices.front(), 40, {0, 255, 246});
  m_notices.pop_front();
  NodeColorUtil::addStroke(*label, 1, kBlack);
  band->add(label);
  scroll(*label);
}

// In from the right, a rest in the middle, out to the left.
void CPopTipLayer::scroll(ui::Label& notice) {
  // Positions are those of the label's middle. A text 400 wide starts at 1200, its left edge on
  // the band's right end, rests at 500 and leaves at -200. Speed therefore depends on the length,
  // while the whole run takes 12 seconds for any text.
  const float half = notice.size().width / 2;
  const float y = kNoticeBand.height / 2;
  notice.setPosition(half + kNoticeBand.width, y);
  notice.run(sequence({make<Delay>(0.5f), make<MoveTo>(6.0f, Point{kNoticeBand.width / 2, y}),
                       make<Delay>(1.0f), make<MoveTo>(4.0f, Point{-half, y}), make<Delay>(0.5f),
                       make<Call>(Handler<Node&>{this, &CPopTipLayer::ShowNotifyStrCallBack})}));
}

void CPopTipLayer::ShowNotifyStrCallBack(Node& label) {
  if (m_notices.empty()) {
    // The label sits in the band and the band in the background. Removing the background frees the
    // tag, so that the next notice can build a new one.
    Node* const background = label.parent()->parent();
    return background->removeFromParent();
  }
  auto& notice = static_cast<ui::Label&>(label);
  // The label is used again. Its text must be set before scroll, which works out the path from the
  // label's width.
  notice.setText(m_notices.front());
  m_notices.pop_front();
  scroll(notice);
}

void CPopTipLayer::ClearAllTips() {
  // The members are emptied first, and the loop runs over the list taken out of them, whose
  // references keep the nodes alive while they leave their parents.
  for (const Ref<ui::Image>& tip : std::exchange(m_tips, {})) tip->removeFromParent();
  for (const Ref<ui::Label>& error : std::exchange(m_errors, {})) error->removeFromParent();
}
