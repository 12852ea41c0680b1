#pragma once
// The messages of one turn. They wait until all is saved, and then go out in the order in which the
// client needs them.

#include <cstdint>
#include <list>
#include <vector>

#include "server/Session.h"

namespace server {

class Outbox {
public:
  // The message stays where it is while more are added.
  Message& addReply(Session& to, uint32_t command);
  Message& addNotice(std::vector<Session*> to, uint32_t command);

  // Throws when a client could not read one of them.
  void check() const;
  void send();

private:
  struct Letter {
    std::vector<Session*> to;
    ptrdiff_t place;
    Message message;
  };

  Message& add(std::vector<Session*> to, uint32_t command, ptrdiff_t place);

  std::list<Letter> m_letters;
};

}  // namespace server
