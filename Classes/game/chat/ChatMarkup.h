#pragma once
// Turns what players write into the mark-up of ExRichText. Whatever a line holds, it shows as it
// was typed and cannot disturb the others; only "[#1]" to "[#24]" become emoticons.

#include <string>
#include <string_view>

namespace chat {

constexpr int kEmoticons = 24;
constexpr int kEmoticonSize = 40;

// They count from 1.
std::string emoticonFile(int emoticon);
std::string emoticonCode(int emoticon);

// A line of the world or the guild, behind the name of its sender.
std::string channelMarkup(std::string_view nick, std::string_view text);
std::string bubbleMarkup(std::string_view text);

}  // namespace chat
