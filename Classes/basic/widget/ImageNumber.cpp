#include "Classes/basic/widget/ImageNumber.h"

#include "Classes/basic/tool/AudioManager.h"
#include "engine/actions/Actions.h"
#include "engine/base/Log.h"

using namespace eng;

namespace {

constexpr float kSecondsPerStep = 0.03f;
constexpr size_t kCapacity = 29;

}  // namespace

ImageNumber::ImageNumber(unsigned set) : m_set("number_" + std::to_string(set)) {}

bool ImageNumber::init() {
  if (!Node::init()) return false;
  setAnchor({0.5f, 0.5f});
  const std::string files = "ui_v2/numbers/" + m_set;
  frames().addSheet(files + ".plist");
  m_glyphs = make<BatchNode>(textures().get(files + ".png"), kCapacity);
  add(m_glyphs);
  setNum("0");
  return true;
}

void ImageNumber::setNum(const std::string& text, float spacing, const std::string& glyph,
                         size_t glyphPosition) {
  m_glyphs->removeAll();
  m_text = text;
  if (text.empty()) return;  // the size stays

  std::vector<std::string> names;
  for (const char character : text) names.emplace_back(1, character);
  if (!glyph.empty() && glyphPosition < names.size())
    names.insert(names.begin() + static_cast<std::ptrdiff_t>(glyphPosition), glyph);

  Size size{-spacing, 0};
  for (const std::string& name : names) {
    const Ref<Sprite> sprite = make<Sprite>(m_set + "/" + name + ".png");
    sprite->setAnchor({0, 0.5f});
    sprite->setPosition(size.width + spacing, 0);
    m_glyphs->add(sprite);
    size = {size.width + spacing + sprite->size().width, sprite->size().height};
  }
  setSize(size);
}

void ImageNumber::rollNumFromTo(int from, int to, float spacing, int steps) {
  stopAllActions();
  if (steps < 1) return setNum(std::to_string(to), spacing);
  m_roll = {from, to, static_cast<int>((int64_t{to} - from) / steps), steps, 0, spacing};
  setNum(std::to_string(from), spacing);
  const Ref<Action> step = sequence(
      {make<Delay>(kSecondsPerStep), make<Call>(Handler<Node&>{this, &ImageNumber::reapeatRollNum}),
       make<Call>(Handler<Node&>{this, &ImageNumber::onRollDoneCallBack})});
  run(repeat(step, steps));
}

void ImageNumber::reapeatRollNum() {
  ++m_roll.step;
  m_roll.current += m_roll.increment;
  AudioManager::playEffect("roll_number.ogg");
  if (m_roll.step < m_roll.steps - 1) return setNum(std::to_string(m_roll.current), m_roll.spacing);
  stopAllActions();
  setNum(std::to_string(m_roll.end), m_roll.spacing);
}

// Runs in the same step that has just stopped the roll.
void ImageNumber::onRollDoneCallBack() {
  if (m_roll.steps - m_roll.step != 1) return;
  log("ImageNumber::onRollDoneCallBack");
  m_onRollDone();
}
