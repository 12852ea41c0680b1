#pragma once
// The keys of a desktop's keyboard; what they write goes to TextInput. They are named by their
// place on an American keyboard, whatever is printed on them: "W", "Space", "Left Shift", "Escape".
// While a text field has the keyboard only Enter and Escape are pressed; they end the writing.
// Who heard a press hears its release.

#include <set>
#include <string>
#include <string_view>

namespace eng {

class KeyListener {
public:
  virtual void keyPressed(std::string_view key) = 0;
  virtual void keyReleased(std::string_view key) = 0;
  // Before each frame, behind the presses and releases that came for it.
  virtual void keysHeld() = 0;

protected:
  ~KeyListener() = default;
};

class Keys {
public:
  // There is one at most; null takes it away.
  void setListener(KeyListener* listener) { m_listener = listener; }
  // False on a phone, whose keyboard covers half the screen.
  bool areThere() const { return m_listener != nullptr; }
  // Not those that were pressed while a text field had the keyboard.
  bool isDown(const std::string& key) const { return m_down.contains(key); }

  // --- Input
  void press(const std::string& key);
  void release(const std::string& key);
  void releaseAll();
  void beginFrame();

private:
  KeyListener* m_listener = nullptr;
  std::set<std::string> m_down;
};

Keys& keys();

}  // namespace eng
