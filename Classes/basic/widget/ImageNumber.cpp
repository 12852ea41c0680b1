/*
 * Lays out a text as a row of glyph pictures and draws them one by one. setNum() finds the frames
 * and their x positions once, so draw() only walks the list. A roll is a repeated sequence of a
 * delay, a count step and a check for the end; its state is in m_roll, and it changes the number
 * through setNum() as well.
 */
#include "Classes/basic/widget/ImageNumber.h"

#include "Classes/basic/tool/AudioManager.h"
#include "engine/actions/Actions.h"
#include "engine/base/Log.h"
#include "engine/graphics/Canvas.h"

using namespace eng;

namespace {

constexpr float kSecondsPerStep = 0.03f;

std::string nameOf(unsigned set) { return "number_" + std::to_string(set); }

}  // namespace

void ImageNumber::loadSet(unsigned set) {
  frames().addSheet("ui_v2/numbers/" + nameOf(set) + ".plist");
}

Frame ImageNumber::findGlyph(unsigned set, const std::string& name) {
  // A missing picture becomes an empty frame, which drawGlyph() skips for want of a texture.
  return findPicture(nameOf(set) + "/" + name + ".png").value_or(Frame{});
}

void ImageNumber::drawGlyph(Canvas& canvas, const Frame& glyph, float x, const Look& look,
                            bool isGrey) {
  if (!glyph.texture) return;
  const Size size = glyph.source.size();
  // Starts half the height below zero, which centres the glyph on y 0.
  canvas.picture(*glyph.texture, glyph.source, {x, -size.height / 2, size.width, size.height}, look,
                 {}, isGrey);
}

ImageNumber::ImageNumber(unsigned set) : m_set(set) {}

bool ImageNumber::init() {
  if (!Node::init()) return false;
  setAnchor({0.5f, 0.5f});
  // The set has to be loaded before setNum() looks for its glyphs.
  loadSet(m_set);
  setNum("0");
  return true;
}

void ImageNumber::setNum(const std::string& text, float spacing, const std::string& glyph,
                         size_t glyphPosition) {
  m_glyphs.clear();
  m_text = text;
  if (text.empty()) return;  // the size stays

  for (size_t i = 0; i < text.size(); ++i) {
    if (!glyph.empty() && i == glyphPosition) addGlyph(glyph, spacing);
    addGlyph(text.substr(i, 1), spacing);
  }
}

void ImageNumber::addGlyph(const std::string& name, float spacing) {
  // The width so far is where the next glyph begins: glyphs 20 wide with a spacing of 2 stand at
  // 0, 22 and 44.
  const float x = m_glyphs.empty() ? 0 : size().width + spacing;
  const Frame frame = findGlyph(m_set, name);
  m_glyphs.push_back({frame, x});
  // The height is that of the glyph added last.
  setSize({x + frame.source.width, frame.source.height});
}

void ImageNumber::draw(Canvas& canvas, const Look& look) {
  for (const auto& [frame, x] : m_glyphs) drawGlyph(canvas, frame, x, look, isGrey());
}

void ImageNumber::rollNumFromTo(int from, int to, float spacing, int steps) {
  // An earlier roll must end first, or both would advance the same m_roll.
  stopAllActions();
  if (steps < 1) return setNum(std::to_string(to), spacing);
  // Subtracts in 64 bits, as the distance between two ints may not fit an int. The increment is
  // cut to a whole number: 0 to 100 in 30 steps counts by 3.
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
  // In that example step 28 shows 84, and step 29 jumps to 100, which makes up for the cut
  // fraction.
  if (m_roll.step < m_roll.steps - 1) return setNum(std::to_string(m_roll.current), m_roll.spacing);
  stopAllActions();
  setNum(std::to_string(m_roll.end), m_roll.spacing);
}

// Runs in the same step that has just stopped the roll.
void ImageNumber::onRollDoneCallBack() {
  // Called after each count step, but passes only when one step is left, which is where the end
  // value was set.
  if (m_roll.steps - m_roll.step != 1) return;
  log("ImageNumber::onRollDoneCallBack");
  m_onRollDone();
}
