#pragma once
// Proof that a deed was done, with its answer. A client that has lost its link repeats what it has
// not heard of; with a receipt it is answered as before, and nothing is paid or given again.
// Receipts are saved with what the request has changed, so they outlast the server as well.
//
// Who only asks gets none: he wants to know what is true by now.

#include "server/Feature.h"

namespace server {

class Receipt {
public:
  static bool isFor(const Command& command);

  // Before the request is handled.
  explicit Receipt(Call& call);

  // False when the request is still to be done.
  bool answerAgain();
  // When the turn is saved. What has changed nothing needs no receipt.
  void keep();

private:
  int64_t number() const;

  Call& m_call;
  const uint32_t m_uin;
  const uint64_t m_loginKey;
  const int64_t m_changesBefore;
};

}  // namespace server
