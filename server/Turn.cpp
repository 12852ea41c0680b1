/*
 * Carries the working state of one turn. Roles are borrowed from the store as copies, handlers
 * change those, and save() finds out by comparison what is new, tells the features, queues news
 * for the players and writes the records. Messages gather in the outbox and are not sent from
 * here. The world's memory is different: it is changed directly, and only guardMemory() makes it
 * possible to put it back.
 */
#include "server/Turn.h"

#include <algorithm>
#include <limits>

#include "engine/base/Log.h"
#include "server/Feature.h"
#include "server/World.h"
#include "server/ZoneState.pb.h"

namespace server {
namespace {

bool isSame(const google::protobuf::MessageLite& a, const google::protobuf::MessageLite& b) {
  return a.SerializePartialAsString() == b.SerializePartialAsString();
}

Message shown(const Push& push, const Role& role) {
  Message message;
  push.show(role, message);
  return message;
}

// No timer waits for midnight: a role learns of the time that has passed when it is next needed.
void catchUp(Role& role) {
  // The day is set before the features are told, so they find a fresh daily part. After three days
  // away newDay still runs just once.
  if (role.daily().day() != today()) {
    role.clear_daily();
    role.mutable_daily()->set_day(today());
    tellFeatures(&Feature::newDay, role);
  }
  tellFeatures(&Feature::catchUp, role);
}

}  // namespace

Turn::Turn(World& world) : m_world(world) {}
Turn::~Turn() = default;

Turn::Loan& Turn::borrow(uint64_t uin) {
  require(uin <= std::numeric_limits<uint32_t>::max(), Reason::NO_SUCH_PLAYER);
  const auto id = static_cast<uint32_t>(uin);
  // Everybody who asks for the same role in a turn gets the same copy, so changes add up instead
  // of overwriting each other.
  if (const auto lent = m_loans.find(id); lent != m_loans.end()) return lent->second;

  const std::optional<Role> stored = store().load(id);
  require(stored.has_value(), Reason::NO_SUCH_PLAYER);
  // The state before is taken ahead of catchUp(), so what the passing of time has changed counts
  // as a change and is saved too.
  Loan loan{.before = *stored, .role = *stored, .player = sessionOf(id)};
  catchUp(loan.role);
  Loan& lent = m_loans[id] = std::move(loan);
  m_lent.push_back(&lent);
  return lent;
}

Role& Turn::roleOf(uint64_t uin) { return borrow(uin).role; }

// Null for a role that does not exist and for one that cannot be loaded; the latter is logged as
// well.
Role* Turn::findRole(uint64_t uin) {
  try {
    return &roleOf(uin);
  } catch (const Refusal&) {
    return nullptr;
  } catch (const StoreError& error) {
    eng::log("[server] %s", error.what());
    return nullptr;
  }
}

ZoneState& Turn::zone() {
  if (!m_zone) {
    m_zone = std::make_unique<ZoneState>(store().zone());
    // Kept as bytes, against which save() checks whether the zone needs writing.
    m_zoneBefore = m_zone->SerializeAsString();
  }
  return *m_zone;
}

Store& Turn::store() { return m_world.store(); }

Memory& Turn::memory() { return m_world.memory(); }

void Turn::guardMemory() {
  // The first call in a turn sets the state to return to; later ones must not replace it with one
  // already changed.
  if (m_memoryBefore) return;
  m_memoryBefore = m_world.memory();
  m_sessionsBefore = m_world.sessions();
}

// Sessions are put back by position, so none may be added or removed between guardMemory() and
// this call.
void Turn::undoMemory() {
  if (!m_memoryBefore) return;
  m_world.memory() = *m_memoryBefore;
  // In place, since their links point at them.
  std::ranges::copy(m_sessionsBefore, m_world.sessions().begin());
}

std::vector<Session*> Turn::online() {
  std::vector<Session*> players;
  for (Session& session : m_world.sessions()) {
    if (session.uin != 0) players.push_back(&session);
  }
  return players;
}

Session* Turn::sessionOf(uint64_t uin) {
  for (Session& session : m_world.sessions()) {
    // 0 marks a client without a role, so asking for 0 must not find one of them.
    if (uin != 0 && session.uin == uin) return &session;
  }
  return nullptr;
}

Message& Turn::noticeTo(uint64_t uin, vmsg::CS_CMD_ID command) {
  Session* const reader = sessionOf(uin);
  // For a player who is offline the notice has no readers. Callers can fill it in all the same
  // without checking first.
  return m_outbox.addNotice(reader ? std::vector{reader} : std::vector<Session*>(), command);
}

Message& Turn::noticeTo(const std::vector<uint32_t>& uins, vmsg::CS_CMD_ID command) {
  std::vector<Session*> readers;
  for (const uint32_t uin : uins) {
    if (Session* const reader = sessionOf(uin)) readers.push_back(reader);
  }
  return m_outbox.addNotice(std::move(readers), command);
}

Message& Turn::noticeToAll(vmsg::CS_CMD_ID command) {
  return m_outbox.addNotice(online(), command);
}

void Turn::announce(uint32_t notice, const std::vector<std::string>& words) {
  fillNotice(noticeToAll(vmsg::CMD_SERVER_NOTIFY), notice, words);
}

void Turn::fillNotice(Message& news, uint32_t notice, const std::vector<std::string>& words) {
  auto& line = *news.mutable_servernotifyrespond()->mutable_servernotify();
  line.set_notifyid(notice);
  for (const std::string& word : words) line.add_notifystr(word);
}

bool Turn::Loan::hasChanged() const { return isBehind || !isSame(before, role); }

// A feature may then ask for further roles, of which it is told as well.
void Turn::tellFeaturesOfChanges() {
  // Counted by index, since the list may grow meanwhile. Each role is visited once: what a later
  // feature changes in an earlier role is still saved, but not told again.
  for (size_t i = 0; i < m_lent.size(); ++i) {
    Loan& loan = *m_lent[i];
    if (!loan.hasChanged()) continue;
    tellFeatures(&Feature::settle, loan.role);
    const Role* const before = loan.isBehind ? nullptr : &loan.before;
    tellFeatures(&Feature::changed, *this, before, loan.role);
  }
}

void Turn::save() {
  // Comes first, because features may still change roles and add notices. The messages are checked
  // last, when the pushes are among them.
  tellFeaturesOfChanges();
  for (auto& [uin, loan] : m_loans) {
    if (!loan.hasChanged()) continue;
    // The session may have changed its role since the loan was made, and must not get news of
    // another one.
    if (loan.player && loan.player->uin == uin) pushChanges(loan);
    store().save(uin, loan.role);
  }
  if (m_zone && m_zone->SerializePartialAsString() != m_zoneBefore) store().save(*m_zone);
  m_outbox.check();
}

void Turn::pushChanges(const Loan& loan) {
  for (const Feature& feature : allFeatures()) {
    for (const Push& push : feature.pushes) {
      if (loan.carried.contains(push.command)) continue;
      const Message news = shown(push, loan.role);
      // A push goes out only if it would look different from before, unless isBehind is set; then
      // the comparison is skipped.
      if (!loan.isBehind && isSame(news, shown(push, loan.before))) continue;
      // Merged rather than assigned, so that the head written by addNotice() stays.
      m_outbox.addNotice({loan.player}, push.command).MergeFrom(news);
    }
  }
}

}  // namespace server
