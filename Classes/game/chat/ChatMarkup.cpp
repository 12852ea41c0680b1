/*
 * Builds the mark-up for a channel line and for a private bubble. lineMarkup cuts the text at each
 * emoticon code, hands the pieces between to textElement and puts a picture in place of the code.
 * textElement goes through its piece letter by letter, and written escapes or drops each one; the
 * sender's name takes the same path.
 */
#include "Classes/game/chat/ChatMarkup.h"

#include <utility>

#include "Classes/CVLib/CVFormat.h"
#include "engine/text/Utf8.h"

namespace chat {
namespace {

constexpr std::string_view kChannelLook = "face='fonts/vondufont.ttf' size='24' color='#8ffad8'";
constexpr std::string_view kBubbleLook = "face='fonts/vondufont.ttf' size='22' color='#ffffff'";

constexpr std::pair<char32_t, std::string_view> kEscapes[] = {
    {'&', "&amp;"}, {'<', "&lt;"}, {'>', "&gt;"}, {'\'', "&apos;"}, {'"', "&quot;"},
};

// What XML forbids would end the reading of the whole channel, and a line break would let a sender
// write under another's name.
std::string_view written(const eng::Letter& letter, std::string_view bytes) {
  // Everything below the space is dropped, the tab included, although XML would allow that one.
  if (!letter.valid || letter.code < ' ' || letter.code == 0xFFFE || letter.code == 0xFFFF)
    return "";
  for (const auto& [code, escape] : kEscapes) {
    if (code == letter.code) return escape;
  }
  return bytes;
}

std::string textElement(std::string_view attributes, std::string_view text) {
  // Two emoticons side by side leave an empty piece between them, which needs no element.
  if (text.empty()) return "";
  std::string element = "<txt " + std::string(attributes) + ">";
  while (!text.empty()) {
    // The loop relies on at least one byte being reported, for a broken sequence too; with 0 it
    // would not end.
    const eng::Letter letter = eng::firstLetter(text);
    element += written(letter, text.substr(0, letter.bytes));
    text.remove_prefix(letter.bytes);
  }
  return element + "</txt>";
}

// The emoticon whose code the text begins with; else 0.
int leadingEmoticon(std::string_view text) {
  if (!text.starts_with("[#")) return 0;
  for (int emoticon = 1; emoticon <= kEmoticons; ++emoticon) {
    // The code is compared with its closing bracket, so "[#12]" is not taken for number 1.
    if (text.starts_with(emoticonCode(emoticon))) return emoticon;
  }
  return 0;
}

std::string lineMarkup(std::string_view look, std::string_view text) {
  std::string markup;
  // Steps by bytes, which is fine in UTF-8, as '[' cannot occur inside a longer letter. In
  // "hi[#3]!" the code is found at 2: "hi" and the picture are written, 2 + 4 bytes are removed,
  // and the search starts again at 0 with "!". What remains after the last code is written below
  // the loop.
  for (size_t at = 0; at < text.size();) {
    const int emoticon = leadingEmoticon(text.substr(at));
    if (emoticon == 0) {
      ++at;
      continue;
    }
    markup += textElement(look, text.substr(0, at));
    markup += CVLib::formatText("<anim src='%s' width='%d' height='%d' frames='1'/>",
                                emoticonFile(emoticon), kEmoticonSize, kEmoticonSize);
    text.remove_prefix(std::exchange(at, 0) + emoticonCode(emoticon).size());
  }
  return markup + textElement(look, text) + "<br/>";
}

}  // namespace

std::string emoticonFile(int emoticon) { return "ani/e_" + std::to_string(emoticon) + ".jpg"; }
std::string emoticonCode(int emoticon) { return "[#" + std::to_string(emoticon) + "]"; }

std::string channelMarkup(std::string_view nick, std::string_view text) {
  // The name alone is marked touchable; ChatPanel listens for taps on it.
  const std::string nickLook = "name='test' " + std::string(kChannelLook) + " touchable='true'";
  return textElement(nickLook, "[" + std::string(nick) + "]: ") + lineMarkup(kChannelLook, text);
}

std::string bubbleMarkup(std::string_view text) { return lineMarkup(kBubbleLook, text); }

}  // namespace chat
