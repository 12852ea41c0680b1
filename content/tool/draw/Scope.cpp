/*
 * Resolves the names and sums in a description's words. A Scope holds numbers and words by name;
 * bind decides which of the two a value is, number and numbers evaluate sums, and word fills in
 * names and bracketed sums within text. Sum does the arithmetic, reading the scope's numbers and
 * its random engine. That engine is shared with the scopes made by fresh, so results depend on the
 * order in which sums are evaluated.
 */
#include "content/tool/draw/Scope.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <numbers>

namespace content {

namespace {

// The dot belongs to names, so "1.5" is read as one piece too.
bool isNamePart(char c) {
  return std::isalnum(static_cast<unsigned char>(c)) != 0 || c == '_' || c == '.';
}

std::string_view leadingName(std::string_view text) {
  size_t end = 0;
  while (end < text.size() && isNamePart(text[end])) ++end;
  return text.substr(0, end);
}

// Splits at the commas that stand outside brackets.
std::vector<std::string_view> splitRow(std::string_view text) {
  std::vector<std::string_view> parts;
  int depth = 0;
  size_t from = 0;
  for (size_t at = 0; at < text.size(); ++at) {
    if (text[at] == '(') ++depth;
    if (text[at] == ')') --depth;
    // "min(1,2),3" gives "min(1,2)" and "3".
    if (text[at] != ',' || depth > 0) continue;
    parts.push_back(text.substr(from, at - from));
    from = at + 1;
  }
  parts.push_back(text.substr(from));
  return parts;
}

}  // namespace

// Reads one sum by recursive descent.
class Sum {
public:
  Sum(const Scope& scope, const Line& line, std::string_view text)
      : m_scope(scope), m_line(line), m_text(text) {}

  double value() {
    const double result = sum();
    // The whole text has to be used up, so "2 3" fails, and so does a division by 0.
    if (m_at != m_text.size() || !std::isfinite(result)) broken();
    return result;
  }

private:
  // Gives '\0' at the end, so take needs no check of its own.
  char next() const { return m_at < m_text.size() ? m_text[m_at] : '\0'; }
  bool take(char c) {
    if (next() != c) return false;
    ++m_at;
    return true;
  }
  [[noreturn]] void broken() const {
    fail(m_line, "a number, not \"" + std::string(m_text) + "\"");
  }

  // The loop works from the left: 8-3-2 is 3. Products are read first, which gives them
  // precedence.
  double sum() {
    double result = product();
    while (true) {
      if (take('+')) {
        result += product();
      } else if (take('-')) {
        result -= product();
      } else {
        return result;
      }
    }
  }

  double product() {
    double result = factor();
    while (true) {
      if (take('*')) {
        result *= factor();
      } else if (take('/')) {
        result /= factor();
      } else if (take('%')) {
        result = std::fmod(result, factor());
      } else {
        return result;
      }
    }
  }

  double factor() {
    if (take('-')) return -factor();
    if (take('(')) {
      const double result = sum();
      if (!take(')')) broken();
      return result;
    }
    const auto name = leadingName(m_text.substr(m_at));
    if (name.empty()) broken();
    m_at += name.size();
    // Has to be tested before the numbers, or a function's name would be looked up as a bound one.
    if (take('(')) return call(name);
    if (std::isdigit(static_cast<unsigned char>(name[0])) || name[0] == '.') return literal(name);
    const auto found = m_scope.m_numbers.find(name);
    if (found == m_scope.m_numbers.end()) broken();
    return found->second;
  }

  double literal(std::string_view text) const {
    double result = 0;
    const char* end = text.data() + text.size();
    if (std::from_chars(text.data(), end, result).ptr != end) broken();
    return result;
  }

  double call(std::string_view name) {
    const double a = sum();
    // A second argument left out is 0, so rnd(5) lies between 5 and 0. A new function also has to
    // be listed in isNumber, or bind takes a call of it for a word.
    const double b = take(',') ? sum() : 0;
    if (!take(')')) broken();
    if (name == "rnd") return a + (b - a) * random();
    if (name == "min") return std::min(a, b);
    if (name == "max") return std::max(a, b);
    if (name == "is") return a == b ? 1 : 0;
    if (name == "floor") return std::floor(a);
    if (name == "sin") return std::sin(a * std::numbers::pi / 180);
    if (name == "cos") return std::cos(a * std::numbers::pi / 180);
    broken();
  }

  // Not std::uniform_real_distribution: its numbers differ between libraries.
  double random() const {
    auto& engine = *m_scope.m_random;
    return static_cast<double>(engine() - engine.min()) / (engine.max() - engine.min());
  }

  const Scope& m_scope;
  const Line& m_line;
  std::string_view m_text;
  size_t m_at = 0;
};

Scope Scope::fresh() const {
  // Sets what Painter::style reads when a line says nothing.
  Scope scope(*m_random);
  scope.setWord("edge", "ink");
  scope.setNumber("thick", 4);
  scope.setNumber("shade", 1);
  return scope;
}

// Judges by the beginning alone. Text that starts with a sign or bracket counts as a number, and
// so does "2nd", which then fails in number unless it is quoted.
bool Scope::isNumber(std::string_view text) const {
  const auto name = leadingName(text);
  if (name.empty()) return !text.empty();
  constexpr std::string_view functions[] = {"rnd", "min", "max", "is", "floor", "sin", "cos"};
  const bool call =
      name.size() < text.size() && text[name.size()] == '(' &&
      std::find(std::begin(functions), std::end(functions), name) != std::end(functions);
  return call || std::isdigit(static_cast<unsigned char>(name[0])) || m_numbers.contains(name);
}

void Scope::bind(const Line& line, const std::string& name, const Word& value, const Scope& outer) {
  // Erased from both maps, so that a name is not a number and a word at once. When "outer" is this
  // same scope, the old value is gone by now.
  m_numbers.erase(name);
  m_words.erase(name);
  if (!value.quoted && outer.isNumber(value.text)) {
    setNumber(name, outer.number(line, value.text));
  } else {
    setWord(name, value.quoted ? value.text : outer.word(line, value.text));
  }
}

double Scope::number(const Line& line, std::string_view text) const {
  return Sum(*this, line, text).value();
}

std::vector<double> Scope::numbers(const Line& line, std::string_view text) const {
  std::vector<double> row;
  for (const auto part : splitRow(text)) row.push_back(number(line, part));
  return row;
}

std::string Scope::shown(const Line& line, const Word& word) const {
  if (word.quoted) return word.text;
  if (!isNumber(word.text)) return this->word(line, word.text);
  // Rounds to the nearest whole number: 2.5 is shown as 3.
  return std::to_string(std::lround(number(line, word.text)));
}

// Replaces a bound name at the start, then works out each bracket and cuts the result to a whole
// number: with i at 2, "star_(i+1)" gives "star_3" and "star_(7/i)" also "star_3".
std::string Scope::word(const Line& line, const std::string& text) const {
  const auto name = leadingName(text);
  const auto found = m_words.find(name);
  std::string word = found == m_words.end() ? text : found->second + text.substr(name.size());
  for (size_t open = 0; (open = word.find('(', open)) != std::string::npos;) {
    size_t end = open;
    for (int depth = 0; end < word.size(); ++end) {
      if (word[end] == '(') ++depth;
      if (word[end] == ')' && --depth == 0) break;
    }
    // If the bracket is not closed, this is the rest of the word, and number fails on it.
    const std::string sum = word.substr(open, end + 1 - open);
    word.replace(open, sum.size(), std::to_string(static_cast<int>(number(line, sum))));
  }
  return word;
}

}  // namespace content
