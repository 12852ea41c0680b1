#pragma once
// The keyboard: at most one receiver holds it. Typed text and the delete key go there.

#include <string_view>

namespace eng {

class TextReceiver {
public:
  virtual ~TextReceiver();
  virtual void typed(std::string_view utf8) = 0;
  virtual void deletePressed() = 0;
  // The keyboard was closed or went to another receiver.
  virtual void keyboardClosed() = 0;
};

class TextInput {
public:
  void open(TextReceiver& receiver);
  void close(const TextReceiver& receiver);  // nothing when another one holds it
  TextReceiver* receiver() const { return m_receiver; }

private:
  friend class TextReceiver;
  void forget(const TextReceiver& receiver);

  TextReceiver* m_receiver = nullptr;
};

TextInput& textInput();

}  // namespace eng
