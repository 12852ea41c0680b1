/*
 * Makes up requests that are random in shape but often plausible in content. For each request,
 * from loads the sender's role and gathers likely numbers by field name in m_likely: table rows,
 * belongings, fights and people. fill then walks the schema, countOf decides how many values a
 * field gets, and put writes them, going back into fill for nested messages. number and text
 * choose between likely and wild values according to the wildness drawn for that request. A tame
 * request finally gets a valid key and login sign.
 */
#include "tests/shake/Nonsense.h"

#include <google/protobuf/descriptor.pb.h>
#include <gtest/gtest.h>

#include <fstream>

#include "Classes/rules/Defence.h"
#include "Classes/socket/wire/Seal.h"
#include "server/ZoneState.pb.h"
#include "server/roles/Rivals.h"

namespace {

namespace pb = google::protobuf;
using Numbers = std::vector<uint64_t>;
using Likely = std::map<std::string, Numbers>;

// Limits of common integer widths and values beyond them. put casts to the field's type, so 1 <<
// 32 becomes 0 in a 32-bit field and 0xFFFFFFFF becomes -1 in a signed one.
constexpr uint64_t kExtremes[] = {0,          99,         255,        10'000,     0x7FFFFFFF,
                                  0x80000000, 0xFFFFFFFF, 1ull << 32, 1ull << 63, ~0ull};
// Repeats are weights: 1 is drawn four times in twelve.
constexpr uint64_t kSmall[] = {0, 0, 0, 1, 1, 1, 1, 2, 2, 3, 4, 5};
constexpr size_t kLongList = 300;

const std::vector<std::string> kWildTexts = {"",
                                             " ",
                                             "%s%n",
                                             "'; DROP TABLE roles; --",
                                             "\xff\x01",
                                             "[#999999999999][#-1][#",
                                             "{[[[[[[[",
                                             "1,99999,-7",
                                             "Max",
                                             std::string(900, 'W'),
                                             std::string(5000, 'w')};
const std::vector<std::string> kNames = {"Ann", "Bob", "Eve", "Zoe", "Open Arms", "Tiny Tim"};
const std::map<std::string, std::vector<std::string>> kLikelyTexts = {
    {"Str", {R"({"productId":"1"})", R"({"productId":"2"})", R"({"productId":"9"})"}},
    {"CouponID", {"welcome", "VONDU"}},
    {"LoginInfo", {R"({"uid":"Eve"})", R"({"uid":7})"}},
};

// Appends and keeps duplicates, so a value given twice, or a field listed twice, is drawn more
// often. Three times "ID" with four values adds twelve entries. An empty list of values still
// creates the field's entry, which number treats as unknown.
void name(Likely& likely, std::initializer_list<const char*> fields, const Numbers& values) {
  for (const char* const field : fields)
    likely[field].insert(likely[field].end(), values.begin(), values.end());
}

void nameTableRows(Likely& likely) {
  name(likely, {"Type"}, {1, 2, 2, 2, 2, 2, 2, 3, 5, 6});
  name(likely, {"ItemType"}, {vmsg::THING_ITEM});
  name(likely, {"Cnt", "Count", "SweepRound"}, {1, 1, 1, 1, 2, 10});
  name(likely, {"ID", "ID", "ID"}, {201, 203, 211, 213});  // more often than the gear to feed
  name(likely, {"ItemCfgID", "CfgID"}, {1, 17001});
  name(likely, {"PackageCfgID"}, {20020, 20041});
  name(likely, {"DebrisCfgID"}, {1001, 1002});
  name(likely, {"DotaItemID"}, {101, 102, 103, 104, 105, 106, 201});
  name(likely, {"NewSceneID"}, {rules::kDefenceScene, rules::kDefenceScene, 10101});
  name(likely, {"StarCnt"}, {15, 30, 45});
  name(likely, {"CommitDailyTaskRqst", "CommitMilestoneRqst", "Day"}, {1, 2, 3, 4, 6, 7, 9, 12});
  name(likely, {"ToId", "Start", "StopPos", "Floor", "WaveCnt"}, {0, 30, 2000});
  name(likely, {"Damage", "Hurt", "Coin"}, {1, 500, 50'000});
  name(likely, {"XPos", "YPos"}, {0, 1, 200, 600});
  name(likely, {"SkillID"}, {1, 2, 301, 1001});
}

void nameBelongings(Likely& likely, const server::Role& role) {
  Numbers weapons = {role.weapons().playerweapon().weaponguid()}, pieces;
  for (const auto& weapon : role.weapons().weapons()) weapons.push_back(weapon.weaponguid());
  weapons.resize(std::min<size_t>(weapons.size(), 5));  // so that lists name one twice
  for (const auto& piece : role.worn()) pieces.push_back(piece.equipguid());
  for (const auto& cell : role.bag().celllst()) {
    // Worn pieces count towards the six as well, so a role that wears many offers few or none from
    // its bag.
    if (!cell.has_equipinfo() || pieces.size() >= 6) continue;
    pieces.push_back(cell.equipinfo().equipguid());
    name(likely, {"CellIdx", "BagIdx"}, {static_cast<uint64_t>(cell.index())});
  }
  // Gives BagIdx something to draw from even when the bag holds no gear.
  name(likely, {"BagIdx"}, {0, 9, 20});
  name(likely, {"WeaponGUID", "NeedWeaponGUIDs", "ID"}, weapons);
  name(likely, {"EquipGUID", "NeedEquipGUIDs", "ID"}, pieces);
  // A mail is addressed by its owner's uin in the upper 32 bits and its number in the lower: uin 5
  // and number 3 make 21474836483.
  for (const auto& mail : role.mails())
    name(likely, {"MailID"}, {role.player().uin() << 32 | mail.number()});
  for (const auto& good : role.arena_goods()) name(likely, {"ItemCfgID"}, {good.itemid()});
}

void nameFights(Likely& likely, const server::Role& role) {
  const uint64_t running = role.fight().id();
  // The fight under way is named twice, so that two of these five values refer to it and requests
  // about a running fight come up often.
  name(likely, {"WarMapId", "WarMapID"}, {running, running, 1, 5, 30});
  name(likely, {"EliteWarMapID"}, {running, running, 1, 2, 6});
  name(likely, {"StartFightUinRqst", "OpponentUin"}, {role.arena_last_offered()});
  for (const auto& record : role.arena_records()) name(likely, {"RecordTime"}, {record.time()});
  // Joins the scenes from nameTableRows, so that moving to the scene where the role already is
  // gets tried too.
  name(likely, {"NewSceneID"}, {role.player().sceneid()});
  for (uint64_t id = 1; id < 12; ++id) name(likely, {"MonsterID"}, {id});
}

void namePeople(Likely& likely, const server::Role& role, const server::ZoneState& zone) {
  name(likely, {"Uin", "UinLst", "ReceiveUin", "QueryOtherPlayerRqst"},
       {server::kFirstUin + 1, server::kFirstUin + 2, server::kFirstUin + 3, server::rivalUin(7)});
  // Without friends this adds no values, and number falls back to small ones.
  name(likely, {"FriendDelRqst", "SendManualUin", "RecvManualUin", "FriendUin"},
       {role.friends().begin(), role.friends().end()});
  name(likely, {"AdminAddFriendUin", "AdminRefuseUin"},
       {role.friend_requests().begin(), role.friend_requests().end()});
  for (const server::Guild& guild : zone.guilds()) {
    name(likely, {"GuildJoinRqst", "DeleteMyGuildReqRqst"}, {guild.id()});
    // Any guild can be applied to, but members and applicants are named for the sender's own guild
    // alone.
    if (guild.id() != role.player().guildid()) continue;
    for (const auto& each : guild.members())
      name(likely, {"ChgUin", "GuildKickRqst"}, {each.uin()});
    for (const auto& each : guild.applications()) name(likely, {"JoinUinLst"}, {each.uin()});
  }
  name(likely, {"NewPrivi"}, {vmsg::GUILD_CHAIRMAN, vmsg::GUILD_OFFICER, vmsg::GUILD_MEMBER});
}

}  // namespace

// The schema is read at run time from a serialized descriptor set. Its files must be ordered with
// imports before their users, because BuildFile fails on an import that the pool does not hold
// yet.
Nonsense::Nonsense(Dice& dice) : m_dice(dice) {
  pb::FileDescriptorSet files;
  std::ifstream schemas(VONDU_PROTOCOL, std::ios::binary);
  EXPECT_TRUE(files.ParseFromIstream(&schemas));
  for (const pb::FileDescriptorProto& file : files.file()) m_pool.BuildFile(file);
}

server::Request Nonsense::from(const server::Session& session, server::Store& store) {
  constexpr size_t kWildnesses[] = {0, 0, 10, 30, 80};
  // Drawn once for the whole request, so that its fields share one degree of wildness; 0 comes up
  // two times in five.
  m_wildness = m_dice.oneOf(kWildnesses);
  // The session's role must be in the store already, otherwise value() throws.
  const server::Role role = store.load(session.uin).value();
  // Roles change between requests, so what was likely for the last one, or for another sender,
  // must not linger.
  m_likely.clear();
  nameTableRows(m_likely);
  nameBelongings(m_likely, role);
  nameFights(m_likely, role);
  namePeople(m_likely, role, store.zone());

  server::Request request;
  const pb::Descriptor* const envelope = m_pool.FindMessageTypeByName(request.GetTypeName());
  // Built from the schema's descriptor, so that fill can work by reflection, and then carried over
  // as bytes into the generated class. Both must agree on the full type name.
  const std::unique_ptr<pb::Message> message(m_factory.GetPrototype(envelope)->New());
  fill(*message, 0);
  EXPECT_TRUE(request.ParseFromString(message->SerializeAsString()));
  // Leaves here with whatever key and sign fill has put in, so the refusal of bad ones gets tried
  // as well.
  if (isWild()) return request;

  vmsg::MsgHead& head = *request.mutable_msg_head();
  head.set_quickloginkey(session.quickLoginKey);
  // Comes after fill because the sign is computed from the time that fill has chosen; a later
  // change of the time would no longer match it.
  if (head.has_loginrqst()) head.mutable_loginrqst()->set_sign(loginSign(head.loginrqst().time()));
  return request;
}

void Nonsense::fill(Message& message, int depth) {
  for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
    const Field& field = *message.GetDescriptor()->field(i);
    for (size_t n = countOf(field, depth); n > 0; --n) put(message, field, depth);
  }
}

// The first two levels are the feature and the operation.
size_t Nonsense::countOf(const Field& field, int depth) {
  // A required field must be set, or the serialized message would not parse in from.
  if (field.is_required()) return 1;
  // Normally none to two elements. A wild field gets the long list one time in twenty.
  if (field.is_repeated()) return isWild() && m_dice.below(20) == 0 ? kLongList : m_dice.below(3);
  return m_dice.below(depth < 2 ? 50 : 4) > 0;
}

void Nonsense::put(Message& message, const Field& field, int depth) {
  using Access = pb::Reflection;
  const Access& access = *message.GetReflection();
  // T is deduced from the setter alone; add merely has to have the same signature. The cast to T
  // is what narrows the 64-bit values of number to the field's width.
  const auto store = [&]<class T>(void (Access::*set)(Message*, const Field*, T) const,
                                  decltype(set) add, auto value) {
    (access.*(field.is_repeated() ? add : set))(&message, &field, static_cast<T>(value));
  };
  switch (field.cpp_type()) {
    case Field::CPPTYPE_MESSAGE:
      return fill(field.is_repeated() ? *access.AddMessage(&message, &field)
                                      : *access.MutableMessage(&message, &field),
                  depth + 1);
    case Field::CPPTYPE_STRING:
      return store(&Access::SetString, &Access::AddString, text(field));
    case Field::CPPTYPE_ENUM:
      // Enums get their first declared value, even in a wild request.
      return store(&Access::SetEnum, &Access::AddEnum, field.enum_type()->value(0));
    case Field::CPPTYPE_INT32:
      return store(&Access::SetInt32, &Access::AddInt32, number(field));
    case Field::CPPTYPE_UINT32:
      return store(&Access::SetUInt32, &Access::AddUInt32, number(field));
    case Field::CPPTYPE_UINT64:
      return store(&Access::SetUInt64, &Access::AddUInt64, number(field));
    default:
      // Other types, such as bool or a signed 64-bit integer, fail the test here, so a schema that
      // starts to use one needs a new case above.
      FAIL() << "no nonsense for " << field.full_name();
  }
}

uint64_t Nonsense::number(const Field& field) {
  const auto likely = m_likely.find(field.name());
  // An entry can exist and still be empty, for instance for a role without friends, and oneOf
  // needs something to choose from.
  const bool isKnown = likely != m_likely.end() && !likely->second.empty();
  const uint64_t value = isKnown ? m_dice.oneOf(likely->second) : m_dice.oneOf(kSmall);
  if (!isWild()) return value;
  // An id with an upper half is the same one to whoever cuts it.
  const uint64_t wild[] = {m_dice.oneOf(kExtremes), m_dice.oneOf(kExtremes), value + 1,
                           value + (1ull << 32)};
  return m_dice.oneOf(wild);
}

std::string Nonsense::text(const Field& field) {
  // Wild texts ignore the field's name, so a field that expects JSON can get a broken tag or 5000
  // letters.
  if (isWild()) return m_dice.oneOf(kWildTexts);
  const auto likely = kLikelyTexts.find(field.name());
  return m_dice.oneOf(likely != kLikelyTexts.end() ? likely->second : kNames);
}
