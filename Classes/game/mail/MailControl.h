#pragma once
// The mail.

class MailProxy {
public:
  void sendQueryMail() {}
};

class MailControl {
public:
  MailProxy& getProxy() { return m_proxy; }
  // Lets go of the panels; none are made yet.
  void finalizePanel() {}

private:
  MailProxy m_proxy;
};
