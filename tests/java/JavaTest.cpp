// The Java side with a real virtual machine behind it.
#include <gmock/gmock.h>
#include <jni.h>

#include <thread>

#include "engine/platform/Java.h"

// The machine uses faults of its own and never gives all its memory back.
extern "C" const char* __asan_default_options() { return "handle_segv=0:detect_leaks=0"; }

namespace {

using eng::java;
using testing::Eq;
using testing::Optional;

TEST(JavaTest, StaticMethodsTakeAndAnswerTexts) {
  JavaVM* vm = nullptr;
  JNIEnv* env = nullptr;
  JavaVMInitArgs options{.version = JNI_VERSION_1_8};
  ASSERT_EQ(JNI_CreateJavaVM(&vm, reinterpret_cast<void**>(&env), &options), JNI_OK);
  // The version that the phone's Java asks for, JNI_VERSION_1_4: 0x00010004, which is 65536 + 4.
  EXPECT_EQ(java().load(vm), 65540);

  const char* const toText = "(I)Ljava/lang/String;";
  EXPECT_THAT(java().call("java/lang/Integer", "toString", toText, {-42}), Optional(Eq("-42")));

  const char* const set = "(Ljava/lang/String;Ljava/lang/String;)Ljava/lang/String;";
  const std::string text = "战 å 🎮";
  // setProperty answers with the former value. At first there is none, and Java's null comes back
  // as an empty text; the second call returns what the first one stored, so the text has gone both
  // ways. The last sign needs two UTF-16 units, which JNI's own UTF-8 writes differently from the
  // usual one.
  EXPECT_THAT(java().call("java/lang/System", "setProperty", set, {"name", text}),
              Optional(Eq("")));
  EXPECT_THAT(java().call("java/lang/System", "setProperty", set, {"name", ""}),
              Optional(Eq(text)));
  EXPECT_THAT(java().call("java/lang/System", "gc", "()V", {}), Optional(Eq("")));

  EXPECT_FALSE(java().has("com/game/Nobody", "call", "()V"));
  EXPECT_FALSE(java().call("java/lang/Integer", "nothing", "()V", {}));
  // A failed lookup leaves an exception pending in JNI. That this one succeeds shows that none was
  // left behind.
  EXPECT_TRUE(java().has("java/lang/Integer", "toString", toText));
}

TEST(JavaTest, CallsFromOtherThreadsWaitForTheFrame) {
  std::thread::id ran;
  std::thread([&] { java().runOnMainThread([&] { ran = std::this_thread::get_id(); }); }).join();
  // The other thread has ended, and still nothing has run.
  EXPECT_EQ(ran, std::thread::id());
  java().runQueued();
  EXPECT_EQ(ran, std::this_thread::get_id());
}

}  // namespace
