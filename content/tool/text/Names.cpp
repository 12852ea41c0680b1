/*
 * Splits names at their underscores, and builds a readable sentence or the closing number from
 * these words.
 */
#include "content/tool/text/Names.h"

#include <cctype>
#include <charconv>
#include <filesystem>
#include <sstream>

namespace content {

std::vector<std::string> nameWords(const std::string& name) {
  // stem drops folders and the last extension.
  std::istringstream in(std::filesystem::path(name).stem().string());
  std::vector<std::string> words;
  for (std::string word; std::getline(in, word, '_');) {
    // Doubled or leading underscores leave no empty words.
    if (!word.empty()) words.push_back(word);
  }
  return words;
}

std::string nameSentence(const std::string& name) {
  std::string sentence;
  for (const auto& word : nameWords(name)) sentence += (sentence.empty() ? "" : " ") + word;
  if (!sentence.empty()) sentence[0] = static_cast<char>(std::toupper(sentence[0]));
  return sentence;
}

int nameNumber(const std::string& name) {
  const auto words = nameWords(name);
  int number = 0;
  if (!words.empty()) {
    const std::string& last = words.back();
    // Leaves number at 0 when the last word does not start with a number; "rifle_2b" gives 2.
    std::from_chars(last.data(), last.data() + last.size(), number);
  }
  return number;
}

}  // namespace content
