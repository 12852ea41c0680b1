// Giving, taking and owing things, and the mails that carry them.
#include "server/roles/Awards.h"

#include "Classes/CfgMaster/DotaItemCfgMaster.h"
#include "Classes/CfgMaster/ExpCfgMaster.h"
#include "Classes/rules/Limits.h"
#include "server/Limits.h"
#include "server/Lists.h"
#include "server/Texts.h"
#include "server/roles/Belongings.h"
#include "server/roles/Fights.h"
#include "server/roles/Mails.h"
#include "server/roles/NewRole.h"
#include "tests/player/Requests.h"
#include "tests/player/WorldTest.h"

namespace server {
namespace {

// Tests a role's belongings along two paths. Some tests build a bare Role with newRole and call
// give, take and earn on it directly, reading a refusal through refusalOf. Others join a Player to
// the world, prepare its stored role with a callback or change, and then send requests as a game
// would. In both, the role is read back afterwards, so that a refusal is also seen to have left
// things as they were. The two tests of texts need neither role nor world.
constexpr Thing pieces(uint64_t count) { return {vmsg::THING_EQUIPMENT, 1110, count}; }
constexpr Thing weapons(uint64_t count) { return {vmsg::THING_WEAPON, 210, count}; }

// Each kind is paired with the reason for which taking too much of it is refused.
TEST_F(WorldTest, WhatIsGivenCanBeTakenAndNoMore) {
  const uint32_t part = the<DotaItemCfgMaster>().rows()[0].dotaitemid();
  const std::pair<Thing, Reason> cases[] = {
      {coins(7), Reason::COIN},
      {gold(7), Reason::GOLD},
      {stamina(7), Reason::STAMINA},
      {item(301, 7), Reason::MISSING},
      {{vmsg::THING_SPECIAL_ITEM, 1, 7}, Reason::MISSING},
      {{vmsg::THING_ARENA_COIN, 0, 7}, Reason::MISSING},
      {{vmsg::THING_FRAGMENT, 1001, 7}, Reason::MISSING},
      {{vmsg::THING_PART, part, 7}, Reason::MISSING},
  };
  Role role = newRole(1, "Max");
  for (const auto& example : cases) {
    const Thing& thing = example.first;
    SCOPED_TRACE(vmsg::THING_TYPE_Name(thing.kind));
    // The thing is given twice in one call, so the two sevens must add up: a role that held 100
    // coins now holds 114.
    const uint64_t all = held(role, thing.kind, thing.id) + 14;
    give(role, {thing, thing});
    // One more than he has is the nearest miss. The other count would shrink to 1 if it were cut
    // to 32 bits, and would then be granted.
    for (const uint64_t count : {all + 1, (uint64_t{1} << 32) + 1}) {
      EXPECT_EQ(refusalOf([&] { take(role, Thing{thing.kind, thing.id, count}); }), example.second);
    }
    // Taking exactly everything also shows that the two refused attempts took nothing.
    take(role, Thing{thing.kind, thing.id, all});
    EXPECT_EQ(held(role, thing.kind, thing.id), 0u);
  }
  // No empty cell, fragment or part entry may stay behind at a count of zero.
  EXPECT_EQ(freeCells(role), kBagCells);
  EXPECT_EQ(role.fragments().debrisinfos_size() + role.parts().items_size(), 0);

  // Each gift exceeds a signed 32-bit number, and their sum of 8,000,000,000 exceeds an unsigned
  // one too. The balance must stop at the ceiling and not wrap round.
  give(role, {gold(4'000'000'000), gold(4'000'000'000)});
  EXPECT_EQ(role.gold().gold(), 2'147'483'647u);
  for (const uint32_t kind : {2, 3, 6, 9, 12, 99}) {
    EXPECT_EQ(refusalOf([&] { give(role, Thing{kind, 987'654, 1}); }), Reason::FAILED) << kind;
  }
}

TEST_F(WorldTest, EachLevelBringsStamina) {
  Role role = newRole(1, "Max");
  // The largest count there is must not overflow when it is added to what he has. He climbs from
  // level 1 to 60, which is 59 steps of 20 stamina on top of the first 100: 1280.
  give(role, experience(~uint64_t{0}));
  EXPECT_EQ(role.player().level(), 60u);
  EXPECT_EQ(role.player().remainmanual(), 100u + 59 * 20);

  // The bar is full, and what comes now is worth coins.
  const uint32_t full = role.player().exp();
  // Read after the first gift, so that only the second one counts. Its 1000 experience turns into
  // 500 coins, two points for a coin.
  const uint32_t coinsBefore = role.player().coin();
  EXPECT_EQ(full, the<ExpCfgMaster>().getExpCfgByID(60)->exp());
  give(role, experience(1000));
  EXPECT_EQ(role.player().exp(), full);
  EXPECT_EQ(role.player().coin(), coinsBefore + 500);
}

TEST_F(WorldTest, WhatIsOwedAndFindsNoRoomComesByMail) {
  Role role = newRole(1, "Max");
  const int mails = role.mails_size();
  // The item takes one cell and the pieces take one each, which leaves a single free cell. The
  // weapons fill the armoury to its last place.
  give(role, {item(301), pieces(kBagCells - 2), weapons(freeWeaponPlaces(role))});
  // Two pieces do not fit into one cell, and a refused gift must not leave half of itself behind:
  // the cell has to be free for earn below.
  EXPECT_EQ(refusalOf([&] { give(role, pieces(2)); }), Reason::BAG_FULL);
  EXPECT_EQ(refusalOf([&] { give(role, weapons(1)); }), Reason::ARMOURY_FULL);

  // Unlike give, earn does not refuse. One piece goes into the last cell and two are left over.
  // The four items join the stack of 301, which makes five, while 302 and the weapon find no
  // place. The result is false because something had to go by mail.
  EXPECT_FALSE(earn(role, {pieces(3), item(301, 4), item(302, 5), weapons(1), coins(1)}));
  EXPECT_EQ(freeCells(role), 0);
  EXPECT_EQ(held(role, vmsg::THING_ITEM, 301), 5u);
  ASSERT_EQ(role.mails_size(), mails + 2);
  // The two pieces and item 302 share the first mail, and the weapon comes in the second.
  EXPECT_EQ(role.mails(mails).things(0).attachcnt(), 2u);
  EXPECT_EQ(role.mails(mails).things(1).attachcfgid(), 302u);
  EXPECT_EQ(role.mails(mails + 1).things(0).attachtype(), vmsg::THING_WEAPON);
}

TEST_F(WorldTest, AFightIsPaidAfterALostLinkAndWithAFullBag) {
  // The fight is begun in the stored role and not by a request, so the report below arrives with
  // no start before it on this connection.
  Player& max = join("Max", [](Role& role) {
    beginFight(role, vmsg::CMD_WAR_MAP_START, 1);
    give(role, pieces(kBagCells));
  });
  Request report;
  auto& end = *report.mutable_warmaprequest()->mutable_warmapend_rqst();
  end.set_warmapid(1);
  end.set_bossid(0);
  end.set_evolutionusecnt(0);
  end.set_score(3);
  max.ask(vmsg::CMD_WAR_MAP_END, report);
  // The bag has no free cell, so the prize can only come by mail.
  EXPECT_THAT(max.heard(), testing::Contains(vmsg::CMD_MAIL_CHANGED_NOTIFY));
  // The first report has used up the fight, so the same report cannot be paid twice.
  EXPECT_EQ(max.refusal(vmsg::CMD_WAR_MAP_END, report), Reason::FAILED);

  // An elite fight cannot be ended with the command for ordinary ones.
  max.change([](Role& role) { beginFight(role, vmsg::CMD_WAR_MAP_START_ELITE, 1); });
  EXPECT_EQ(max.refusal(vmsg::CMD_WAR_MAP_END, report), Reason::FAILED);
}

TEST_F(WorldTest, AFullMailboxKeepsPresentsUntilTheyAreOld) {
  Player& max = join("Max", [](Role& role) {
    // With the box emptied first, the present is the oldest mail and stands at index 0.
    role.clear_mails();
    sendMail(role, "Present", "", {gold(1)});
  });
  advance(kSecondsOfDay);
  max.change([](Role& role) {
    // These letters carry nothing. Together with the present they are six more than the box holds,
    // so letters must give way, although the present is older than all of them.
    for (int i = 0; i < rules::kMostMails + 5; ++i) sendMail(role, std::string(99, 'x'), "");
  });
  EXPECT_EQ(max.role().mails_size(), rules::kMostMails);
  EXPECT_EQ(max.role().mails(0).title(), "Present");
  EXPECT_EQ(max.role().mails().rbegin()->title().size(), kLongestMailTitle);

  // The present is now 30 days old and goes. The letters came a day later, so there is still a
  // mail at index 0 to look at.
  advance(29 * kSecondsOfDay);
  max.ask(vmsg::CMD_GOLD_QUERY);
  EXPECT_NE(max.role().mails(0).title(), "Present");
}

TEST_F(WorldTest, PresentsForWhichTheMailboxHasNoPlaceComeUpWhenOthersAreTaken) {
  // Two full boxes and one more, so the presents need three rounds, the last of which brings a
  // single one.
  constexpr int kPresents = 2 * rules::kMostMails + 1;
  Player& max = join("Max", [](Role& role) {
    role.clear_mails();
    for (int i = 0; i < kPresents; ++i) sendMail(role, "Present", "", {gold(1)});
    sendMail(role, "Letter", "");
  });
  const uint64_t before = max.role().gold().gold();
  const auto takeAll = [&max] {
    Request request;
    const Message box = max.ask(vmsg::CMD_MAIL_QUERY);
    for (const vmsg::CSMail& mail : box.mailrespond().querymailrsp().selfmaillst()) {
      // A mail stays in the box after its things are taken, so those of earlier rounds are passed
      // over. Merging appends each number to one request.
      if (!mail.hadgetattach()) request.MergeFrom(asks::takeMail(mail.mailid()).request);
    }
    max.ask(vmsg::CMD_MAIL_GET_ATTACHMENTS, request);
  };
  for (const int taken : {rules::kMostMails, 2 * rules::kMostMails, kPresents}) {
    takeAll();
    EXPECT_EQ(max.role().gold().gold(), before + taken);
    // The player is told of a change only while more presents move up; after the last one there is
    // nothing to tell.
    const bool isTold = has(max.heard(), vmsg::CMD_MAIL_CHANGED_NOTIFY);
    EXPECT_EQ(isTold, taken < kPresents);
  }
  EXPECT_EQ(max.role().mails_size(), rules::kMostMails);
  EXPECT_EQ(max.role().mails().rbegin()->title(), "Letter");
}

TEST_F(WorldTest, EveryProductOfThePayStoreCanBeGiven) {
  Player& max = join("Max");
  const Message store = max.ask(vmsg::CMD_GOLD_QUERY_STORE);
  for (const auto& product : store.goldrespond().queryrmbstorersp().products()) {
    Request order;
    // The order is JSON text and names the product by its channel id, not by the id that the
    // failure message prints.
    order.mutable_goldrequest()->mutable_buyrmbstorerqst()->set_str(
        R"({"productId":")" + product.channelproductid() + R"("})");
    max.ask(vmsg::CMD_GOLD_BUY_STORE, order);
    EXPECT_GT(max.heard().size(), 1u) << "nothing came of product " << product.id();
  }
}

TEST(Texts, AreWholeLettersWithoutControls) {
  // The limit of 5 counts bytes, not letters. "abcdë" has six, and a cut after the fifth would
  // split the ë, so all of it goes. A lone lead byte is dropped as well, and so is U+0085, a
  // control of two bytes.
  const std::pair<const char*, const char*> cases[] = {
      {"Zoë", "Zoë"}, {"abcdë", "abcd"}, {"a\nb\x7F", "ab"}, {"a\xC3", "a"}, {"a\xC2\x85", "a"},
  };
  for (const auto& [text, fit] : cases) {
    EXPECT_EQ(madeFit(text, 5), fit);
    // A text is fit exactly when making it fit would change nothing.
    EXPECT_EQ(isFitText(text, 5), std::string(text) == fit) << text;
  }
  for (const char* const name : {"Night Owls", "Ночь", "夜"}) EXPECT_TRUE(isFitName(name)) << name;
  for (const char* const name : {"", " Owls", "Owls ", "Night  Owls", "\xFF"})
    EXPECT_FALSE(isFitName(name)) << name;
}

TEST(Texts, OfUnseenLettersAreEmptyAndNoNameHidesAny) {
  const std::string unseen[] = {"\u00A0", "\u00AD", "\u034F",     "\u115F",    "\u180E",
                                "\u2003", "\u200B", "\u200D",     "\u2028",    "\u202E",
                                "\u2060", "\u2800", "\u3000",     "\u3164",    "\uFE0F",
                                "\uFEFF", "\uFFA0", "\U0001D173", "\U000E0020"};
  for (const std::string& letter : unseen) {
    // A text in which nothing can be seen comes out empty, even with a plain space in the middle.
    EXPECT_EQ(madeFit(letter + " " + letter, 200), "") << testing::PrintToString(letter);
    EXPECT_FALSE(isFitName(letter + letter)) << testing::PrintToString(letter);
    EXPECT_FALSE(isFitName("Night" + letter + "Owls")) << testing::PrintToString(letter);
  }
  // Both the selector U+FE0F and the joiner U+200D are in the list above, yet they must survive
  // beside visible letters, or the emoji would fall apart. A text therefore cannot simply be
  // stripped of them, though a name may hold neither.
  const std::string joined = "\u2764\uFE0F \U0001F469\u200D\U0001F680";  // a heart, an astronaut
  EXPECT_EQ(madeFit(joined, 200), joined);
}

}  // namespace
}  // namespace server
