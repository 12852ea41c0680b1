// What one client sends may not harm the clients of others.
#include "Classes/rules/Defence.h"
#include "server/roles/Awards.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

using namespace vmsg;

// Ann and Eve share a scene; Eve sends padded, far-off or far too many requests, and the tests
// measure what reaches Ann. The fixture joins both before a test's body runs, meetIn() brings them
// together, and stepTo() and line() build the requests. Where messages are counted, ann.forget()
// has to come right before Eve's requests, or earlier news would be counted too.
constexpr uint32_t kOtherWeapon = 210;

class NeighbourTest : public WorldTest {
protected:
  // Each of them arrives and asks before the next one does, so Ann's question comes before Eve is
  // there and Eve's after both are. A further call moves both on to another scene.
  void meetIn(uint32_t scene) {
    Request arrival;
    arrival.mutable_sceneosdrequest()->mutable_playerchangescene_rqst()->set_newsceneid(scene);
    for (Player* const player : {&ann, &eve}) {
      player->ask(CMD_SCENE_CHANGE, arrival);
      player->ask(CMD_SCENE_QUERY_PLAYERS);
    }
  }

  static Request stepTo(int32_t x, int32_t y) {
    Request request;
    CSPlayerMoveInScene& step = *request.mutable_sceneosdrequest()->mutable_playermove_rqst();
    step.set_uin(0);
    for (CSScenePoint* const point : {step.mutable_direct(), step.mutable_scenepoint()}) {
      point->set_xpos(x);
      point->set_ypos(y);
    }
    return request;
  }

  static Request line() {
    Request request;
    CSChatSendMsgRqst& line = *request.mutable_chatrequest()->mutable_sendmsgrqst();
    line.set_channeltype(CHAT_CHANNEL_WORLD);
    line.set_msgcontent("Cheap gold!");
    return request;
  }

  Player& ann = join("Ann");
  Player& eve = join("Eve");
};

TEST_F(NeighbourTest, OnlyWhatTheSchemaKnowsIsKeptAndHandedOn) {
  meetIn(ann.role().player().sceneid());
  const std::string padding = "\xFA\x3E\xB8\x17" + std::string(3000, '?');  // field 1007
  Request padded = stepTo(100, 200);
  CSPlayerMoveInScene& step = *padded.mutable_sceneosdrequest()->mutable_playermove_rqst();
  *step.mutable_unknown_fields() = padding;
  *step.mutable_scenepoint()->mutable_unknown_fields() = padding;
  // The padding is put in twice, and 2 * (4 + 3000) makes 6008 bytes. Without this check the small
  // sizes below could just mean that nothing big was ever sent.
  ASSERT_GT(padded.ByteSizeLong(), 6000u);

  ann.forget();
  eve.ask(CMD_SCENE_MOVE, padded);
  EXPECT_LT(ann.last(CMD_SCENE_SYNC_NOTIFY).ByteSizeLong(), 200u);
  // The line above measures what is pushed to Ann at once, this one what the server kept of Eve
  // and hands out when asked.
  EXPECT_LT(ann.ask(CMD_SCENE_QUERY_PLAYERS).ByteSizeLong(), 200u);
}

TEST_F(NeighbourTest, NobodyStandsBeyondAllMaps) {
  meetIn(ann.role().player().sceneid());
  // The ends of the range could overflow in sums and differences; 200'000 overflows nothing and
  // needs a real bound.
  for (const int32_t place : {INT32_MAX, INT32_MIN, 200'000})
    EXPECT_EQ(eve.refusal(CMD_SCENE_MOVE, stepTo(place, 100)), Reason::FAILED) << place;

  meetIn(rules::kDefenceScene);
  advance(30);
  const auto given = eve.last(CMD_DEFENCE_NOTIFY_1903).cvzrespond().controlnotify();
  ASSERT_GT(given.monsters_size(), 0);
  for (const int32_t place : {100, INT32_MAX}) {
    Request report;
    CSCVZMonsterInfo& monster =
        *report.mutable_cvzrequest()->mutable_submitmonsterrqst()->add_monsters();
    // An id the server gave out itself, so that the place is all that differs between the accepted
    // report and the dropped one.
    monster.set_monsterid(given.monsters(0).monsterid());
    monster.mutable_pos()->set_xpos(place);
    monster.mutable_pos()->set_ypos(place);
    monster.set_action(MONSTER_ACTION_WALK);
    monster.set_wave(0);
    monster.set_lv(1);
    monster.set_skillid(0);
    ann.forget();
    eve.ask(CMD_DEFENCE_SUBMIT_MONSTERS, report);
    EXPECT_EQ(ann.heard().size(), place == 100 ? 1u : 0u);
  }
}

TEST_F(NeighbourTest, AFloodEndsAtItsSource) {
  meetIn(ann.role().player().sceneid());
  eve.ask(CMD_SCENE_MOVE, stepTo(100, 100));  // now she is seen
  eve.change([](Role& role) { give(role, Thing{vmsg::THING_WEAPON, kOtherWeapon, 1}); });
  // Built anew for each send, as a swap can change which weapon lies first in the bag, and a guid
  // read once would then name the wrong one.
  const auto changeWeapon = [this] {
    Request request;
    auto& change = *request.mutable_weaponrequest()->mutable_weaponchange_rqst();
    change.set_bagidx(0);
    change.set_weaponguid(eve.role().weapons().weapons(0).weaponguid());
    return request;
  };
  const struct {
    uint32_t command;
    std::function<Request()> request;
    // What Ann hears of 2001 requests sent without a pause. The weapon's number is a product, two
    // messages for each of 600 changes.
    size_t mostHeard;
    // Empty where the surplus is dropped without a word, as with steps.
    std::optional<Reason> refusal;
  } kFloods[] = {{CMD_CHAT_SEND, line, 10, Reason::TOO_FAST},
                 {CMD_SCENE_MOVE, [] { return stepTo(100, 200); }, 600, {}},
                 {CMD_WEAPON_CHANGE, changeWeapon, 2 * 600, Reason::TOO_FAST}};
  for (const auto& [command, request, mostHeard, refusal] : kFloods) {
    SCOPED_TRACE(CS_CMD_ID_Name(command));
    // A minute's rest, so that an earlier flood takes nothing from this one's allowance.
    advance(60);
    ann.forget();
    for (int i = 0; i < 2000; ++i) eve.refusal(command, request());
    EXPECT_EQ(eve.refusal(command, request()), refusal);
    EXPECT_EQ(ann.heard().size(), mostHeard);
    // One second is enough to be heard again: the limit slows a player down and does not shut him
    // out.
    advance(1);
    ann.forget();
    eve.ask(command, request());
    EXPECT_FALSE(ann.heard().empty());
  }
}

TEST_F(NeighbourTest, ANewLoginLeadsPastNoPace) {
  // Ten lines use up the allowance for chat. The eleventh is refused after the new login too, so
  // the count belongs to the role and not to the login.
  for (int i = 0; i < 10; ++i) eve.ask(CMD_CHAT_SEND, line());
  eve.logIn(eve.uin);
  EXPECT_EQ(eve.refusal(CMD_CHAT_SEND, line()), Reason::TOO_FAST);
}

}  // namespace
}  // namespace server
