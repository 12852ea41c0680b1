#pragma once
// One step of the world, which happens whole or not at all. It lends out roles and the zone's
// record to be changed, and takes notices. Afterwards all that changed is saved together, and only
// then is anything sent: the notices, and to each role what has changed about it.
//
//   void endWar(Turn& turn, uint32_t killer) {
//     earn(turn.roleOf(killer), {gold(50)});
//     turn.announce(kBossBeaten, {turn.roleOf(killer).player().nick()});
//   }
//
// A request's turn is a Call.

#include <list>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "server/Outbox.h"
#include "server/Store.h"

namespace server {

class World;

class Turn {
public:
  explicit Turn(World& world);
  ~Turn();

  // Anybody's role, online or not, brought up to this moment. Refuses with NO_SUCH_PLAYER.
  Role& roleOf(uint64_t uin);
  // For lists, which go on without a role that is unknown or damaged: then null.
  Role* findRole(uint64_t uin);
  ZoneState& zone();

  // To look roles up. It knows nothing yet of this turn's changes.
  Store& store();
  // What lives only as long as the server runs.
  Memory& memory();
  // A refusal undoes what changes there, and in the sessions, from here on.
  void guardMemory();
  // Those who play a role.
  std::vector<Session*> online();
  // Null when the role is offline.
  Session* sessionOf(uint64_t uin);

  // News to be filled with one member; clients read no more. Who is offline never hears of it.
  Message& noticeTo(uint64_t uin, vmsg::CS_CMD_ID command);
  Message& noticeTo(const std::vector<uint32_t>& uins, vmsg::CS_CMD_ID command);
  Message& noticeToAll(vmsg::CS_CMD_ID command);
  // Shows everybody a row of ServerNotifyCfg, with these words in its places.
  void announce(uint32_t notice, const std::vector<std::string>& words = {});

protected:
  struct Loan {
    Role before;
    Role role;
    Session* player = nullptr;  // whose client knows the role as it was before
    bool isBehind = false;      // that client may have missed earlier changes
    bool hasChanged() const;
    std::set<uint32_t> carried;  // pushes that the player gets with the reply
  };

  Loan& borrow(uint64_t uin);
  // What announce() sends.
  static void fillNotice(Message& news, uint32_t notice, const std::vector<std::string>& words);

  World& m_world;
  Outbox m_outbox;

private:
  friend World;

  void save();
  void undoMemory();
  void tellFeaturesOfChanges();
  void pushChanges(const Loan& loan);

  std::map<uint32_t, Loan> m_loans;
  std::vector<Loan*> m_lent;  // the same, in the order of lending
  std::unique_ptr<ZoneState> m_zone;
  std::string m_zoneBefore;
  std::optional<Memory> m_memoryBefore;
  std::list<Session> m_sessionsBefore;
};

}  // namespace server
