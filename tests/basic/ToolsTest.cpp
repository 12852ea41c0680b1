// Texts, times, JSON and events: what needs no screen.
#include <gmock/gmock.h>

#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/tool/JsonValue.h"
#include "Classes/event/CQEventDispatcher.h"

using testing::ElementsAre;

TEST(Utf8, SplitsIntoCharactersUpToTheFirstFault) {
  std::vector<std::string> characters;
  // Characters of one, two, three and four bytes, so every length of UTF-8 is covered.
  EXPECT_TRUE(CToolUtils::parseUTFStr("a\u00e9\u4e2d\U0001f600", characters));
  EXPECT_THAT(characters, ElementsAre("a", "\u00e9", "\u4e2d", "\U0001f600"));

  // In turn: a continuation byte without a start, overlong forms of two and three bytes, a
  // character cut short, and a byte that UTF-8 never uses. What came before the fault is kept,
  // what follows is not, and the result of the call before is cleared.
  for (const char* broken : {"ab\x80z", "ab\xc0\x80", "ab\xe0\x80\x80", "ab\xe4\xb8", "ab\xff"}) {
    EXPECT_FALSE(CToolUtils::parseUTFStr(broken, characters)) << broken;
    EXPECT_THAT(characters, ElementsAre("a", "b")) << broken;
  }
  // The limit counts characters, not bytes: two accented letters take four bytes but fill one line
  // of two. A word longer than the line is cut.
  EXPECT_EQ(CToolUtils::splitUTFStr("\u00e9\u00e9abcd", 2), "\u00e9\u00e9\nab\ncd");
  // Breaks fall after a space where there is one. "Sold in " has 8 characters and "the" would make
  // 11, while "the black " fits the 10 exactly.
  EXPECT_EQ(CToolUtils::splitUTFStr("Sold in the black market.", 10),
            "Sold in \nthe black \nmarket.");
}

TEST(Json, WrongTypesThrowWithTheFieldsName) {
  rapidjson::Document json;
  json.Parse(
      R"({"whole": 3, "part": 3.0, "large": 3000000000, "name": "x", "list": [], "none": null})");
  EXPECT_EQ(GetJsonValue<int>(json, "whole"), 3);
  EXPECT_STREQ(GetJsonValue<const char*>(json, "name"), "x");
  EXPECT_TRUE(GetJsonValue<const rapidjson::Value&>(json, "list").IsArray());
  // For the call with a default, null counts as absent.
  EXPECT_EQ(GetJsonValueDefault<int>(json, "none", 7), 7);
  EXPECT_EQ(GetJsonValueDefault<int>(json, "absent", 7), 7);

  // A number with a fraction part is no int even if it is 3.0, and 3000000000 is beyond the
  // largest int, 2147483647. Without a default, null and absent fail as well.
  for (const char* member : {"part", "large", "name", "none", "absent"}) {
    try {
      GetJsonValue<int>(json, member);
      ADD_FAILURE() << member << " was taken as a whole number";
    } catch (const JsonException& fault) {
      EXPECT_EQ(std::string(fault.what()),
                std::string("Fail to handle field ") + member + ", not int");
    }
  }
  // The default stands in for a missing value only. A value of the wrong type still throws.
  EXPECT_THROW(GetJsonValueDefault<int>(json, "name", 7), JsonException);
  EXPECT_STREQ(GetJsonValueDefault<const char*>(json, "name", "y"), "x");
  EXPECT_STREQ(GetJsonValueDefault<const char*>(json, "none", "y"), "y");
  // With an array at the root there are no members to look up, and this throws as well.
  json.Parse("[1]");
  EXPECT_THROW(GetJsonValue<int>(json, "whole"), JsonException);
}

// --- Events

namespace {

class Monster : public eng::Object, public CQEventDispatcher {};

// Notes who was called; may do something on its first call.
class Witness : public eng::Object {
public:
  void first(const std::string& key, eng::Object*) { note("first", key); }
  void second(const std::string& key, eng::Object*) { note("second", key); }
  void third(const std::string& key, eng::Object*) { note("third", key); }

  std::vector<std::string> calls;
  std::function<void()> onFirst;

private:
  void note(const std::string& who, const std::string& key) {
    calls.push_back(who + " " + CQEventDispatcher::GetEventString(key));
    // Runs in the middle of the dispatch and after the call was noted, so a test can change the
    // listeners or the sender while the others are still waiting.
    if (who == "first" && onFirst) onFirst();
  }
};

class Events : public testing::Test {
protected:
  Events() {
    monster->AddEventListener(&witness, "hit_key", &Witness::first);
    monster->AddEventListener(&witness, "hit_key", &Witness::second);
    monster->AddEventListener(&witness, "hit_key", &Witness::third);
  }

  // Declared before the witness and so destroyed after it, which means that the monster outlives
  // its listener.
  eng::Ref<Monster> monster = eng::make<Monster>();
  Witness witness;
};

}  // namespace

TEST_F(Events, ReachTheSendersListenersInOrder) {
  const eng::Ref<Monster> other = eng::make<Monster>();
  other->DispatchEvent("hit_key", other);
  EXPECT_TRUE(witness.calls.empty());
  // The names are separated by semicolons. One without listeners and the empty rest after the last
  // semicolon do nothing.
  monster->DispatchEvents("a;hit_key;", monster);
  EXPECT_THAT(witness.calls, ElementsAre("first hit_key", "second hit_key", "third hit_key"));
}

TEST_F(Events, AListenerThatRemovesItselfHidesTheNextOneOnce) {
  witness.onFirst = [this] { monster->RemoveEventListener(&witness, "hit_key", &Witness::first); };
  monster->DispatchEvent("hit_key", monster);
  // When the first listener goes, the second moves up into the place the walk has just passed, so
  // the third is called next. The second is back in the following dispatch.
  EXPECT_THAT(witness.calls, ElementsAre("first hit_key", "third hit_key"));
  witness.calls.clear();
  monster->DispatchEvent("hit_key", monster);
  EXPECT_THAT(witness.calls, ElementsAre("second hit_key", "third hit_key"));
}

TEST_F(Events, AListenerIsRemovedInWhicheverWayItWasAdded) {
  monster->AddEventListener("die_key", {&witness, &Witness::first});
  // Added as a handler but removed by object and function: both forms must describe the same
  // listener.
  monster->RemoveEventListener(&witness, "die_key", &Witness::first);
  monster->DispatchEvent("die_key", monster);
  EXPECT_TRUE(witness.calls.empty());
}

TEST_F(Events, TheSenderMayDieInItsOwnEvent) {
  // Drops the fixture's reference to the sender. Neither the two listeners behind nor the second
  // hit_key of the list may be reached after that.
  witness.onFirst = [this] { monster.reset(); };
  monster->DispatchEvents("hit_key;hit_key", monster);
  EXPECT_THAT(witness.calls, ElementsAre("first hit_key"));
}

TEST_F(Events, OneMemberFunctionListensOnce) {
  Witness other;
  // The same function is already registered for this key by the witness. The object is not
  // compared, so this registration is ignored.
  monster->AddEventListener(&other, "hit_key", &Witness::first);
  monster->DispatchEvent("hit_key", monster);
  EXPECT_TRUE(other.calls.empty());
}

TEST_F(Events, ADeadListenerKeepsNobodyOut) {
  {
    Witness gone;
    monster->AddEventListener(&gone, "die_key", &Witness::first);
  }
  // The entry left by the dead object has the same key and function, but it must not block this
  // registration as a living one would.
  monster->AddEventListener(&witness, "die_key", &Witness::first);
  monster->DispatchEvent("die_key", monster);
  EXPECT_THAT(witness.calls, ElementsAre("first die_key"));
}
