// Every command with values that no game sends, from roles that are logged in.
#include <google/protobuf/descriptor.pb.h>
#include <google/protobuf/dynamic_message.h>

#include <fstream>

#include "engine/base/Log.h"
#include "server/Feature.h"
#include "tests/player/WorldTest.h"
#include "tests/shake/Shaking.h"

namespace server {
namespace {

namespace pb = google::protobuf;

constexpr uint32_t kEndTheSession[] = {vmsg::CMD_LOGIN, vmsg::CMD_PLAYER_REGISTER,
                                       vmsg::CMD_PLAYER_ROLE_LOGIN, vmsg::CMD_PLAYER_ROLE_LOGOUT,
                                       vmsg::CMD_PLAYER_QUICK_LOGIN};
// What the game asks on its way into the city.
constexpr uint32_t kWayIn[] = {vmsg::CMD_PLAYER_QUERY, vmsg::CMD_PLAYER_QUERY_DETAIL,
                               vmsg::CMD_BAG_QUERY,    vmsg::CMD_WEAPON_QUERY_BAG,
                               vmsg::CMD_TASK_QUERY,   vmsg::CMD_MAIL_QUERY,
                               vmsg::CMD_FRIEND_QUERY, vmsg::CMD_ARENA_QUERY};

// Makes requests in which every member of every feature is filled.
class Nonsense {
public:
  explicit Nonsense(std::vector<uint64_t> known) : m_known(std::move(known)) {
    pb::FileDescriptorSet files;
    std::ifstream schemas(VONDU_PROTOCOL, std::ios::binary);
    EXPECT_TRUE(files.ParseFromIstream(&schemas));
    for (const pb::FileDescriptorProto& file : files.file()) m_pool.BuildFile(file);
  }

  Request next() {
    const pb::Descriptor* const envelope = m_pool.FindMessageTypeByName(Request().GetTypeName());
    const std::unique_ptr<pb::Message> message(m_factory.GetPrototype(envelope)->New());
    fill(*message);
    Request request;
    EXPECT_TRUE(request.ParseFromString(message->SerializeAsString()));
    return request;
  }

private:
  // Mostly small, since those get past the first checks.
  uint64_t number() {
    constexpr uint64_t kEdges[] = {99,         255,        10'000,     0x7FFFFFFF,
                                   0x80000000, 0xFFFFFFFF, 1ull << 32, ~0ull};
    const size_t kind = m_dice.below(10);
    if (kind < 4) return m_dice.below(3);
    if (kind < 6) return m_dice.below(12);
    return kind < 8 ? m_dice.oneOf(m_known) : m_dice.oneOf(kEdges);
  }

  std::string text() {
    const std::string kTexts[] = {
        "", "Ann", "Max", "%s%n", "'; DROP TABLE roles; --", "\xff\x01", std::string(5000, 'w')};
    return m_dice.oneOf(kTexts);
  }

  void fill(pb::Message& message) {
    for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
      const pb::FieldDescriptor& field = *message.GetDescriptor()->field(i);
      for (size_t n = field.is_repeated() ? m_dice.below(4) : 1; n > 0; --n) put(message, field);
    }
  }

  void put(pb::Message& message, const pb::FieldDescriptor& field) {
    using Access = pb::Reflection;
    const Access& access = *message.GetReflection();
    const auto store = [&]<class T>(void (Access::*set)(pb::Message*, const pb::FieldDescriptor*, T)
                                        const,
                                    decltype(set) add, auto value) {
      (access.*(field.is_repeated() ? add : set))(&message, &field, static_cast<T>(value));
    };
    switch (field.cpp_type()) {
      case pb::FieldDescriptor::CPPTYPE_MESSAGE:
        return fill(field.is_repeated() ? *access.AddMessage(&message, &field)
                                        : *access.MutableMessage(&message, &field));
      case pb::FieldDescriptor::CPPTYPE_STRING:
        return store(&Access::SetString, &Access::AddString, text());
      case pb::FieldDescriptor::CPPTYPE_ENUM:
        return store(&Access::SetEnum, &Access::AddEnum, field.enum_type()->value(0));
      case pb::FieldDescriptor::CPPTYPE_INT32:
        return store(&Access::SetInt32, &Access::AddInt32, number());
      case pb::FieldDescriptor::CPPTYPE_UINT32:
        return store(&Access::SetUInt32, &Access::AddUInt32, number());
      case pb::FieldDescriptor::CPPTYPE_INT64:
        return store(&Access::SetInt64, &Access::AddInt64, number());
      case pb::FieldDescriptor::CPPTYPE_UINT64:
        return store(&Access::SetUInt64, &Access::AddUInt64, number());
      case pb::FieldDescriptor::CPPTYPE_BOOL:
        return store(&Access::SetBool, &Access::AddBool, number());
      case pb::FieldDescriptor::CPPTYPE_FLOAT:
        return store(&Access::SetFloat, &Access::AddFloat, number());
      case pb::FieldDescriptor::CPPTYPE_DOUBLE:
        return store(&Access::SetDouble, &Access::AddDouble, number());
    }
  }

  const std::vector<uint64_t> m_known;
  Dice m_dice{0};
  pb::DescriptorPool m_pool;
  pb::DynamicMessageFactory m_factory;
};

std::vector<uint32_t> allCommands() {
  std::vector<uint32_t> commands;
  for (const Feature& feature : allFeatures()) {
    for (const Command& command : feature.commands) {
      if (std::ranges::count(kEndTheSession, command.id) == 0) commands.push_back(command.id);
    }
  }
  return commands;
}

TEST_F(WorldTest, NoRequestBreaksTheServerOrARole) {
  Player* const players[] = {&join("Max", makeRich), &join("Ann")};
  std::vector<uint64_t> known = {players[0]->uin, players[1]->uin, 101, 301, 17004, 50001};
  const Role rich = players[0]->role();
  for (const vmsg::CSWeapon& weapon : rich.weapons().weapons())
    known.push_back(weapon.weaponguid());

  // A handler may refuse; it may not throw anything else, nor make an answer that cannot be sent.
  std::string doing;
  eng::setLogListener([&](std::string_view line) {
    if (line.starts_with("[server] failed")) ADD_FAILURE() << doing << ": " << line;
  });
  Nonsense nonsense(known);
  Dice dice(1);
  const std::vector<uint32_t> commands = allCommands();
  for (unsigned round = 0; round < 25 * Dice::rounds() && !HasFailure(); ++round) {
    const Request request = nonsense.next();
    for (size_t i = 0; i < commands.size(); ++i) {
      const uint32_t command = dice.oneOf(commands);
      doing = "command " + std::to_string(command);
      dice.oneOf(players)->refusal(command, request);
    }
    doing = "the tick";
    advance(static_cast<int64_t>(dice.below(kSecondsOfDay / 2)));
    for (Player* const player : players) {
      for (const uint32_t command : kWayIn) player->ask(command);
    }
  }
  eng::setLogListener({});
}

}  // namespace
}  // namespace server
