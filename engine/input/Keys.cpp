/*
 * Keeps the set of keys that are down and tells the listener of changes. A key absent from the
 * set, such as one typed into a text field, is released silently.
 */
#include "engine/input/Keys.h"

#include "engine/input/TextInput.h"

namespace eng {

void Keys::press(const std::string& key) {
  if (TextReceiver* const field = textInput().receiver()) {
    const bool endsWriting = key == "Return" || key == "Keypad Enter" || key == "Escape";
    if (!endsWriting) return;
    textInput().close(*field);
  }
  // A repeated press of a held key stops here.
  if (!m_down.insert(key).second) return;
  if (m_listener) m_listener->keyPressed(key);
}

void Keys::release(const std::string& key) {
  if (m_down.erase(key) > 0 && m_listener) m_listener->keyReleased(key);
}

void Keys::releaseAll() {
  while (!m_down.empty()) release(std::string(*m_down.begin()));
}

void Keys::beginFrame() {
  if (m_listener) m_listener->keysHeld();
}

Keys& keys() {
  static auto* const instance = new Keys;
  return *instance;
}

}  // namespace eng
