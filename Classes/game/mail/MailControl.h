#pragma once
// The mail.

class MailControl {
public:
  // Lets go of the panels; none are made yet.
  void finalizePanel() {}
};
