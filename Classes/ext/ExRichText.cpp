/*
 * Turns markup into nodes in two steps. parse fills m_elements with texts, pictures and line
 * breaks; formatText spreads their nodes over lines, splits texts that are too wide and places
 * everything in m_container. setText does both, and beforeDraw repeats the second step when it is
 * due. m_lines and m_leftWidth serve only while formatting: startLine, append and appendText share
 * them to know where the next node goes.
 */
#include "Classes/ext/ExRichText.h"

#include <algorithm>
#include <cstdlib>
#include <limits>
#include <map>
#include <ranges>

#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/ext/AnimSprite.h"
#include "engine/base/Log.h"
#include "engine/text/Markup.h"

using namespace eng;

namespace {

using Attributes = std::map<std::string, std::string>;

// An empty value counts as none.
std::string value(const Attributes& attributes, const char* name, const char* absent = "") {
  const auto found = attributes.find(name);
  return found == attributes.end() || found->second.empty() ? absent : found->second;
}

float number(const Attributes& attributes, const char* name, const char* absent = "0") {
  return std::strtof(value(attributes, name, absent).c_str(), nullptr);
}

Size sizeOf(const Attributes& attributes) {
  return {number(attributes, "width"), number(attributes, "height")};
}

Color colorOf(const std::string& text) {
  // Whatever isn't written like "#ff8800" is white, a missing colour included.
  if (text.size() != 7 || text[0] != '#') return kWhite;
  return CToolUtils::parseColorToCC3(static_cast<int>(std::strtol(&text[1], nullptr, 16)));
}

// Measuring changes the label: it keeps the last text tried, so appendText has to set the final
// one afterwards.
float widthOf(ui::Label& label, const std::string& text) {
  label.setText(text);
  return label.size().width;
}

}  // namespace

bool ExRichText::init() {
  if (!Widget::init()) return false;
  m_container = make<ui::Widget>();
  m_container->setAnchor({0, 0});
  m_container->setAdaptToContent(false);
  add(m_container);
  return true;
}

void ExRichText::setText(const std::string& markup) {
  m_elements.clear();
  parse(markup);
  formatText();
}

void ExRichText::setLimitWidth(float width) { setSize({width, size().height}); }

void ExRichText::setSize(Size size) {
  // The width doubles as the limit for lines. Zero or less means no limit, as startLine reads it.
  m_limitWidth = size.width;
  Widget::setSize(size);
}

void ExRichText::beforeDraw() {
  // Content that adapts is laid out in one line and other content in several, so a change of that
  // mode calls for a new layout.
  if (!m_isFormatted || m_formattedToContent != adaptsToContent()) formatText();
}

void ExRichText::touchEventHandler(ui::Widget& run, ui::TouchPhase phase) { m_onTouch(run, phase); }

void ExRichText::parse(const std::string& markup) {
  // The text that receives characters. It points into m_elements, so every begin clears it before
  // an element is added, which could move the others.
  ExRichElementText* current = nullptr;
  MarkupEvents events;
  events.begin = [&](const std::string& element, const Attributes& attributes) {
    current = nullptr;
    if (element == "br") {
      m_elements.emplace_back(ExRichElementNewLine{});
    } else if (element == "txt") {
      const Font font{value(attributes, "face"), number(attributes, "size", "24")};
      const Ref<ui::Label> label = make<ui::Label>("", font);
      label->setName(value(attributes, "name"));
      label->setColor(colorOf(value(attributes, "color")));
      label->setTouchEnabled(value(attributes, "touchable") == "true");
      label->onTouch({this, &ExRichText::touchEventHandler});
      m_elements.emplace_back(ExRichElementText{"", label});
      current = &std::get<ExRichElementText>(m_elements.back());
    } else if (element == "img" || element == "anim") {
      const std::string source = value(attributes, "src");
      const Size size = sizeOf(attributes);
      Ref<Node> node;
      if (element == "img")
        node = Sprite::fromFile(source);
      else
        node = AnimSprite::create(source, size, static_cast<int>(number(attributes, "frames", "1")),
                                  number(attributes, "delay", "0.1"));
      // This leaves just the handler: the missing picture is skipped and parsing goes on with the
      // next element.
      if (!node) return logOnce("[warn]ExRichText, no picture %s", source.c_str());
      // For an animation, width and height are also the size of one picture in the strip.
      node->setSize(size);
      m_elements.emplace_back(ExRichElementNode{node});
    }
  };
  events.end = [&](const std::string&) { current = nullptr; };
  events.characters = [&](const std::string& text) {
    // Added to what is there, because a text may come in several pieces. Characters outside a txt
    // element are dropped.
    if (current) current->text += text;
  };
  // The outer element lets the markup hold several elements side by side. It matches no branch of
  // begin and so adds nothing itself.
  parseMarkup("<root>" + markup + "</root>", events);
}

// May run again for the same elements: each time the nodes first leave the container.
void ExRichText::formatText() {
  m_container->removeAll();
  m_lines.clear();
  // append and appendText write to the last line, so one must exist before the first element.
  startLine();
  for (const ExRichElement& element : m_elements) {
    if (const auto* const run = std::get_if<ExRichElementText>(&element))
      appendText(*run);
    else if (const auto* const picture = std::get_if<ExRichElementNode>(&element))
      append(picture->node);
    else
      startLine();
  }

  // A text that follows its content has one line, which stands on the position.
  m_formattedToContent = adaptsToContent();
  // Nodes of later lines are dropped here and never reach the container.
  if (m_formattedToContent) m_lines.resize(1);
  Size whole;
  for (size_t i = 0; i < m_lines.size(); ++i) {
    Size line;
    for (const Ref<Node>& node : m_lines[i])
      line = {line.width + node->size().width, std::max(line.height, node->size().height)};
    whole = {std::max(whole.width, line.width), whole.height + line.height};
    // The height already includes this line, so y is its lower edge: lines of 30 and 20 stand at
    // -30 and -50. Tags start at 0, 10, 20 and so on, line by line.
    placeLine(m_lines[i], m_formattedToContent ? 0 : -whole.height, static_cast<int>(i) * 10);
  }
  m_container->setSize(whole);
  m_lines.clear();
  m_isFormatted = true;
  contentSizeChanged();
}

void ExRichText::startLine() {
  m_lines.emplace_back();
  m_leftWidth = m_limitWidth > 0 ? m_limitWidth : std::numeric_limits<float>::max();
}

void ExRichText::append(Node* node) {
  // The width is tested once, so a node wider than the limit still gets its place on the new line
  // instead of starting lines without end.
  if (node->size().width > m_leftWidth) startLine();
  m_leftWidth -= node->size().width;
  m_lines.back().emplace_back(node);
}

// Fills the line and goes on in the next ones, with a copy of the label for each.
void ExRichText::appendText(const ExRichElementText& run) {
  Ref<ui::Label> label = run.label;
  if (widthOf(*label, run.text) <= m_leftWidth) return append(label);

  std::vector<std::string> characters;
  // Split into whole characters, so that no cut falls inside a multi-byte one.
  CToolUtils::parseUTFStr(run.text, characters);
  for (size_t from = 0; from < characters.size();) {
    const auto joined = [&](size_t to) {
      std::string text;
      for (size_t i = from; i < to; ++i) text += characters[i];
      return text;
    };
    // The first end whose text is too wide: wider texts stay so.
    const auto ends = std::views::iota(from + 1, characters.size() + 1);
    // A binary search, which measures far fewer texts than trying each end. If from is 10 and the
    // ends 11 to 14 fit, it stops at 15, the fifth end, and full becomes 14. If all fit, full is
    // the end of the text.
    const auto tooWide = std::ranges::partition_point(
        ends, [&](size_t to) { return widthOf(*label, joined(to)) <= m_leftWidth; });
    const size_t full = from + static_cast<size_t>(tooWide - ends.begin());
    size_t to = CToolUtils::endOfLine(characters, from, full);
    const bool isFirstPiece = label == run.label;
    // The first piece may stay empty, since other nodes may have used up its line and the next one
    // offers the full width. Later pieces already have a line to themselves, so they take at least
    // one character, or the loop would not end.
    if (to == from && !isFirstPiece) ++to;  // no line stays empty for ever
    label->setText(joined(to));
    m_leftWidth -= label->size().width;
    m_lines.back().emplace_back(label);
    from = to;
    if (from == characters.size()) return;
    startLine();
    // A node can stand in one place only, so each further line needs its own label. The run's
    // label stays with the first piece, and a later formatText starts from it again.
    label = dynamic_cast<ui::Label*>(run.label->clone().get());
  }
}

void ExRichText::placeLine(const Line& line, float y, int firstTag) {
  float x = 0;
  int tag = firstTag;
  for (const Ref<Node>& node : line) {
    // Anchored at the lower left corner, the nodes of a line share its lower edge and x just adds
    // up their widths.
    node->setAnchor({0, 0});
    node->setPosition(x, y);
    m_container->add(node, 1, tag++);
    x += node->size().width;
  }
}
