#pragma once
// The values of the names that a drawing may use: w and h (the size of its box), the counters of
// "repeat" and the parameters of a part. Numbers may be sums such as w/2-10 with rnd(from,to), min,
// max, is (equal), sin and cos (of degrees).

#include <map>
#include <random>
#include <string>
#include <vector>

#include "content/tool/text/Source.h"

namespace content {

class Scope {
public:
  explicit Scope(std::minstd_rand& random) : m_random(&random) {}

  // Knows nothing but the usual pen: what a part starts with.
  Scope fresh() const;

  void setNumber(const std::string& name, double value) { m_numbers[name] = value; }
  void setWord(const std::string& name, const std::string& value) { m_words[name] = value; }

  // Takes over what "text" means here, a number or a word, under the name that a part gave it.
  void bind(const Line& line, const std::string& name, const Word& value, const Scope& outer);

  double number(const Line& line, std::string_view text) const;
  // "x,y" or longer rows.
  std::vector<double> numbers(const Line& line, std::string_view text) const;
  // A parameter's value for its name, other words as they stand. Colours may be followed by sums in
  // brackets: "tint+(i*4)".
  std::string word(const Line& line, const std::string& text) const;

  // What "text" shows for a word: as quoted, a parameter's value, or a number without its fraction.
  std::string shown(const Line& line, const Word& word) const;

private:
  friend class Sum;
  bool isNumber(std::string_view text) const;

  std::minstd_rand* m_random;
  std::map<std::string, double, std::less<>> m_numbers;
  std::map<std::string, std::string, std::less<>> m_words;
};

}  // namespace content
