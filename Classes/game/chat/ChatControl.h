#pragma once
// The chat.

class ChatControl {
public:
  // Whether a private message waits.
  bool isNotifySecretChat() const { return false; }
  // Lets go of the panels; none are made yet.
  void finalize() {}
};
