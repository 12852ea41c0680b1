/*
 * Runs each piece of work as a turn inside one store transaction: the work changes borrowed data
 * and saves it before it ends, and the collected messages go out only after the transaction has
 * returned. A client's request is parsed, checked, and looked up in a table of commands that the
 * constructor fills from all features. A refusal undoes the turn's changes in memory and is
 * answered by an error message. Turns without a request go the same way through run(), which logs
 * a refusal instead of answering it.
 */
#include "server/World.h"

#include "Classes/socket/wire/Seal.h"
#include "engine/base/Log.h"
#include "server/Feature.h"
#include "server/Receipt.h"
#include "server/roles/OldRoles.h"
#include "server/roles/Rivals.h"

namespace server {
namespace {

// Nothing when all was saved.
std::optional<Reason> refusalOf(Store& store, const std::function<void()>& work) {
  // A plain refusal isn't logged here, since handle() and run() log the reason they get back.
  try {
    store.transaction(work);
    return {};
  } catch (const Refusal& refusal) {
    return refusal.reason;
  } catch (const StoreError& error) {
    eng::log("[server] %s", error.what());
    return error.reason;
  } catch (const std::exception& error) {
    eng::log("[server] failed: %s", error.what());
    return Reason::FAILED;
  }
}

}  // namespace

void showError(uint32_t command, Reason reason, Message& message) {
  message.mutable_errmsg()->set_rqstcmdid(command);
  message.mutable_errmsg()->set_errorcode(static_cast<uint32_t>(reason));
}

// Features are told while the session still has its uin and memory. Afterwards both are cleared,
// so a second call returns at once.
void leaveRole(Turn& turn, Session& session) {
  if (session.uin == 0) return;
  tellFeatures(&Feature::leave, turn, session);
  session.uin = 0;
  session.memory = {};
}

World::World(Store& store) : m_store(store) {
  for (const Feature& feature : allFeatures()) {
    for (const Command& command : feature.commands) {
      // The map keeps pointers into the features' command tables, so these must outlive the world.
      if (m_commands.emplace(command.id, &command).second) continue;
      throw std::logic_error("command " + std::to_string(command.id) + " has two handlers");
    }
  }
  // Each turn is saved before the next begins, so the features start with updated roles and with
  // the rivals in the store.
  run(updateOldRoles);
  run([](Turn& turn) { addRivals(turn.store()); });
  run([](Turn& turn) { tellFeatures(&Feature::start, turn); });
}

Session& World::enter() { return m_sessions.emplace_back(); }

void World::leave(Session& session) {
  run([&session](Turn& turn) { leaveRole(turn, session); });
  m_sessions.remove_if([&](const Session& other) { return &other == &session; });
}

void World::handle(Session& session, std::string_view bytes, uint32_t check) {
  Request request;
  // Partial, since an incomplete request still says which command failed.
  if (!request.ParsePartialFromArray(bytes.data(), static_cast<int>(bytes.size())) ||
      !request.msg_head().has_msgid()) {
    return eng::log("[server] %zu bytes that are no request", bytes.size());
  }

  // Read before the work, which may change the session's role: the log has to name the one that
  // asked.
  const uint32_t uin = session.uin;
  Call call(*this, session, request);
  const std::optional<Reason> refusal = attempt(call, [&] {
    require(checkValue(bytes, request.msg_head().seq()) == check && request.IsInitialized());
    dispatch(call);
  });
  if (!refusal) return;

  const uint32_t command = request.msg_head().msgid();
  eng::log("[server] command %u of role %u refused: %u", command, uin,
           static_cast<uint32_t>(*refusal));
  // A fresh outbox, since the call's own may still hold messages of the refused work.
  Outbox outbox;
  showError(command, *refusal, outbox.addReply(session, vmsg::CMD_ERROR));
  outbox.send();
}

// Each feature has a turn of its own, so that none can hold up another.
void World::tick() {
  for (const Feature& feature : allFeatures()) {
    if (feature.tick) run(feature.tick);
  }
}

bool World::run(const std::function<void(Turn&)>& work) {
  Turn turn(*this);
  const std::optional<Reason> refusal = attempt(turn, [&] {
    work(turn);
    turn.save();
  });
  if (refusal) eng::log("[server] a turn of its own refused: %u", static_cast<uint32_t>(*refusal));
  return !refusal;
}

void World::dispatch(Call& call) const {
  const vmsg::MsgHead& head = call.request.msg_head();
  const auto found = m_commands.find(head.msgid());
  require(found != m_commands.end(), Reason::NOT_OPEN);

  const Command& command = *found->second;
  const Session& session = call.session;
  // The upper half of the id in the head only repeats its sign.
  const bool hasRole = session.uin != 0 && session.uin == static_cast<uint32_t>(head.uid());
  if (command.needs == Needs::ACCOUNT) require(!session.account.empty(), Reason::LOG_IN_AGAIN);
  if (command.needs == Needs::ROLE) require(hasRole, Reason::LOG_IN_AGAIN);

  const bool isDeed = Receipt::isFor(command);
  Receipt receipt(call);
  // For a deed that was answered before, the handler is skipped, so a repeated request doesn't pay
  // or give twice.
  if (isDeed && receipt.answerAgain()) return call.save();
  command.handle(call);
  call.save();
  if (isDeed) receipt.keep();
}

std::optional<Reason> World::attempt(Turn& turn, const std::function<void()>& work) {
  const std::optional<Reason> refusal = refusalOf(m_store, work);
  if (refusal)
    turn.undoMemory();
  else
    turn.m_outbox.send();
  return refusal;
}

}  // namespace server
