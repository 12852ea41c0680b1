/*
 * Walks a node tree depth first, each parent before its children, and writes one indented line per
 * node. dumpTree() hands a single string down the recursion, line() builds the text of one node,
 * and the helpers find by dynamic_cast what only some kinds of node have. A part with nothing to
 * tell, such as an empty name, is left out of its line.
 */
#include "engine/app/Dump.h"

#include <cstdio>

#include "engine/armature/Armature.h"
#include "engine/ui/Controls.h"

namespace eng {
namespace {

// The first of the kinds that the node is tells its text.
std::string textOf(const Node& node) {
  if (const auto* const label = dynamic_cast<const Label*>(&node)) return label->text();
  if (const auto* const label = dynamic_cast<const AtlasLabel*>(&node)) return label->text();
  if (const auto* const label = dynamic_cast<const ui::Label*>(&node)) return label->text();
  if (const auto* const label = dynamic_cast<const ui::AtlasLabel*>(&node)) return label->text();
  if (const auto* const button = dynamic_cast<const ui::Button*>(&node)) return button->title();
  if (const auto* const field = dynamic_cast<const ui::TextField*>(&node)) return field->text();
  return {};
}

// A button is known here by its normal picture alone, so a change in its other pictures does not
// show in the text.
std::string pictureOf(const Node& node) {
  if (const auto* const sprite = dynamic_cast<const Sprite*>(&node)) return sprite->pictureName();
  if (const auto* const image = dynamic_cast<const ui::Image*>(&node)) return image->pictureName();
  if (const auto* const button = dynamic_cast<const ui::Button*>(&node))
    return button->normalPicture();
  return {};
}

// Six significant digits without trailing zeros: 640.0 becomes 640, and 0.1f becomes 0.1 instead
// of showing the tail of the float.
std::string number(float value) {
  char text[32];
  std::snprintf(text, sizeof text, "%.6g", static_cast<double>(value));
  return text;
}

std::string line(const Node& node) {
  std::string line = node.typeName();
  if (!node.name().empty()) line += ' ' + node.name();
  // A tag of -1 counts as none.
  if (node.tag() != -1) line += " #" + std::to_string(node.tag());
  line += " at " + number(node.position().x) + ',' + number(node.position().y);
  line += " size " + number(node.size().width) + 'x' + number(node.size().height);
  if (!node.isVisible()) line += " hidden";
  if (const auto* const widget = dynamic_cast<const ui::Widget*>(&node);
      widget && !widget->isEnabled())
    line += " disabled";
  if (const std::string text = textOf(node); !text.empty()) line += " \"" + text + '"';
  if (const std::string picture = pictureOf(node); !picture.empty()) line += " [" + picture + ']';
  if (const auto* const armature = dynamic_cast<const Armature*>(&node);
      armature && !armature->currentMovement().empty())
    line += " plays " + armature->currentMovement();
  return line;
}

// Two spaces per level: the root starts at the margin, its grandchildren after four spaces.
void dump(const Node& node, int depth, std::string& text) {
  text.append(static_cast<size_t>(depth) * 2, ' ').append(line(node)).append("\n");
  for (const Ref<Node>& child : node.children()) dump(*child, depth + 1, text);
}

}  // namespace

std::string dumpTree(const Node& root) {
  std::string text;
  dump(root, 0, text);
  return text;
}

}  // namespace eng
