#include "engine/input/TextInput.h"

#include <utility>

namespace eng {

TextReceiver::~TextReceiver() {
  // Not close(): the receiver is no longer there to hear of it.
  textInput().forget(*this);
}

void TextInput::open(TextReceiver& receiver) {
  if (m_receiver == &receiver) return;
  TextReceiver* const old = std::exchange(m_receiver, &receiver);
  if (old) old->keyboardClosed();
}

void TextInput::close(const TextReceiver& receiver) {
  if (m_receiver != &receiver) return;
  std::exchange(m_receiver, nullptr)->keyboardClosed();
}

void TextInput::forget(const TextReceiver& receiver) {
  if (m_receiver == &receiver) m_receiver = nullptr;
}

TextInput& textInput() {
  static auto* const instance = new TextInput;
  return *instance;
}

}  // namespace eng
