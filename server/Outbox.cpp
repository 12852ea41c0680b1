#include "server/Outbox.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "Classes/socket/wire/FrameRing.h"

namespace server {
namespace {

constexpr uint32_t kReply = 0;

// Power and level precede every record of the hero's values, since the client shows how they grow
// from those that it still holds. What is not named follows, as it was added.
constexpr uint32_t kOrder[] = {
    vmsg::CMD_PLAYER_FIGHT_POWER_NOTIFY,
    kReply,
    vmsg::CMD_PLAYER_LEVEL_UP_NOTIFY,
    vmsg::CMD_TASK_COMMIT,  // its reply: the next task may ask for the level that this one brought
    vmsg::CMD_PLAYER_COIN_NOTIFY,
    vmsg::CMD_GOLD_NOTIFY,
    vmsg::CMD_PLAYER_VIP_NOTIFY,
    vmsg::CMD_PLAYER_MANUAL_NOTIFY,
    vmsg::CMD_BAG_CHANGED_NOTIFY,
    vmsg::CMD_WEAPON_QUERY_BAG,
    vmsg::CMD_FRAGMENT_QUERY_BAG,
    vmsg::CMD_PART_QUERY_BAG,
    vmsg::CMD_PLAYER_QUERY_DETAIL,
    vmsg::CMD_TASK_NOTIFY,
    vmsg::CMD_TASK_DAILY_NOTIFY,
    vmsg::CMD_TASK_MILESTONE_NOTIFY,
    vmsg::CMD_MAIL_CHANGED_NOTIFY,
    vmsg::CMD_FRIEND_QUERY,
};

ptrdiff_t placeOf(uint32_t command) { return std::ranges::find(kOrder, command) - kOrder; }

}  // namespace

Message& Outbox::addReply(Session& to, uint32_t command) {
  return add({&to}, command, placeOf(command == vmsg::CMD_TASK_COMMIT ? command : kReply));
}

Message& Outbox::addNotice(std::vector<Session*> to, uint32_t command) {
  Message& notice = add(std::move(to), command, placeOf(command));
  notice.mutable_msg_head()->set_msgtype(vmsg::MsgHead::MSG_TYPE_NOTIFY);
  return notice;
}

Message& Outbox::add(std::vector<Session*> to, uint32_t command, ptrdiff_t place) {
  Message& message = m_letters.emplace_back(Letter{std::move(to), place}).message;
  vmsg::MsgHead& head = *message.mutable_msg_head();
  head.set_msgid(command);
  head.set_uid(std::numeric_limits<uint32_t>::max());  // as long as any reader's will be
  head.set_act(1);
  head.set_seq(0);
  head.set_msgtype(vmsg::MsgHead::MSG_TYPE_REQUEST);
  return message;
}

void Outbox::check() const {
  for (const Letter& letter : m_letters) {
    const auto fail = [&letter](const char* fault) {
      throw std::logic_error("message " + std::to_string(letter.message.msg_head().msgid()) +
                             fault);
    };
    if (!letter.message.IsInitialized()) fail(" lacks a required field");
    if (letter.message.ByteSizeLong() > FrameRing::kMaxBody) fail(" is too long");
  }
}

void Outbox::send() {
  m_letters.sort([](const Letter& a, const Letter& b) { return a.place < b.place; });
  for (Letter& letter : m_letters) {
    for (Session* const reader : letter.to) {
      letter.message.mutable_msg_head()->set_uid(reader->uin);
      reader->send(letter.message);
    }
  }
}

}  // namespace server
