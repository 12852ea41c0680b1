#pragma once
// The player's settings on this machine, by key. Written to the writable path by flush().

#include <map>
#include <string>
#include <string_view>

namespace eng {

class Settings {
public:
  bool getBool(std::string_view key, bool absent = false) const;
  int getInt(std::string_view key, int absent = 0) const;
  std::string getText(std::string_view key, std::string_view absent = "") const;

  void setBool(std::string_view key, bool value);
  void setInt(std::string_view key, int value);
  void setText(std::string_view key, std::string_view value);

  void flush();
  // Forgets what is in memory: the next use reads the file again.
  void drop();

private:
  std::map<std::string, std::string, std::less<>>& values() const;

  mutable std::map<std::string, std::string, std::less<>> m_values;
  mutable bool m_read = false;
};

Settings& settings();

}  // namespace eng
