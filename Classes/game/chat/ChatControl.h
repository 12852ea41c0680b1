#pragma once
// The chat.

class ChatControl {
public:
  // Lets go of the panels; none are made yet.
  void finalize() {}
};
