// The game in a phone application: the small one in com/game/vondu.
#include <gmock/gmock.h>
#include <jni.h>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/platform/ChannelInf.h"
#include "Classes/platform/ZelkInf.h"
#include "Classes/platform/local/LocalChannel.h"
#include "engine/app/Director.h"
#include "engine/base/Log.h"
#include "engine/platform/Java.h"
#include "tests/kit/Stage.h"

using eng::java;
using testing::Contains;
using testing::Each;
using testing::HasSubstr;
using testing::Not;

extern "C" JNIEXPORT jint JNICALL JNI_OnLoad(JavaVM* vm, void* reserved);

// The library is a part of this program. That asks for a newer version than the phone's.
extern "C" JNIEXPORT jint JNICALL JNI_OnLoad_vondu(JavaVM* vm, void* reserved) {
  // The machine looks for this name, with the library's own at its end, when a library is linked
  // into the program, and accepts no version below 1.8 from it. The answer meant for the phone is
  // checked here and then replaced.
  EXPECT_EQ(JNI_OnLoad(vm, reserved), JNI_VERSION_1_4);
  return JNI_VERSION_1_8;
}

namespace {

constexpr char kHelper[] = "com/game/vondu/JavaHelper";
constexpr char kRenderer[] = "com/game/vondu/GameRenderer";

// Starts the virtual machine, whose application then loads the library.
void startJava() {
  // A process can have only one machine, so all tests of this program share the one that the first
  // of them starts.
  if (java().hasVm()) return;
  // A string of its own, because the option wants a pointer to changeable characters. It must live
  // until the machine has been created.
  std::string classes = "-Djava.class.path=" PHONE_CLASSES;
  JavaVMOption option{classes.data(), nullptr};
  JavaVMInitArgs arguments{JNI_VERSION_1_8, 1, &option, JNI_FALSE};
  JavaVM* vm = nullptr;
  void* env = nullptr;
  ASSERT_EQ(JNI_CreateJavaVM(&vm, &env, &arguments), JNI_OK);
  // Finding the class makes Java load the library, which runs JNI_OnLoad_vondu. Only then does
  // java() know the machine.
  static_cast<JNIEnv*>(env)->FindClass(kHelper);
  ASSERT_TRUE(java().hasVm());
}

// Answers with the calls that Java has received since the last time, one on each line. "no answer"
// keeps a failed call apart from an empty list.
std::string takeCalls() {
  return java().call(kHelper, "takeCalls", "()Ljava/lang/String;", {}).value_or("no answer");
}

class PhoneTest : public testing::Test {
protected:
  void SetUp() override { startJava(); }
};

}  // namespace

TEST_F(PhoneTest, ThePhoneIsAskedForItsServices) {
  kit::Game game(kit::makeVondu);
  // Starting the game makes this one call. Taking it here also keeps it out of the lists below.
  EXPECT_EQ(takeCalls(), "doAction[vondu_key, vondu_val]");

  EXPECT_EQ(the<GameInf>().getUmengDeviceToken(), "push-token 枪魂 🔫");
  // The game may use the token but must not write it to the log.
  EXPECT_THAT(game.log(), Each(Not(HasSubstr("push-token"))));
  the<GameInf>().doRestartGame();
  localChannel().exit(3);
  game.step();
  EXPECT_EQ(takeCalls(), "restartGame[]\ndoSDKExit[3]");

  EXPECT_EQ(ZelkInf::getSDKUid(), "z7");
  the<UserObj>().info.uid = "u1";
  ZelkInf::submitPlayerInfo("7", "枪魂 🔫", "12", 3, "");
  ZelkInf::buy(1, 600, "gold", "order");  // throws in Java
  // Has to arrive although the call before it threw: an exception left pending would spoil the
  // next call into Java.
  the<GameInf>().sendSysNotify("Full again", "Your stamina", 5);
  // The payment carries u1, which buy() was not given: it comes from the player's info set above.
  EXPECT_EQ(takeCalls(),
            "doZelkSubmitRoleInfo[7, 枪魂 🔫, 12, 3, ]\ndoZelkPay[1, 600, gold, order, u1, ]\n"
            "doSysNotify[Vondu, Full again, Your stamina, 5]");
}

TEST_F(PhoneTest, AnswersFromOtherThreadsWaitForTheFrame) {
  kit::Game game(kit::makeVondu);
  // Only the first is as it should be. The second has its code as a text, which counts as -1 while
  // its message is still read; the others lack fields, are no object, or are no JSON at all. None
  // of them may stop the game.
  const std::vector<std::string> results = {R"({"state_code":4,"message":"好 🔫"})",
                                            R"({"state_code":"4","message":"odd"})",
                                            R"({"message":7})",
                                            "[]",
                                            "{",
                                            ""};
  for (const std::string& result : results) {
    java().call(kHelper, "answer", "(Ljava/lang/String;Ljava/lang/String;I)V",
                {std::string(R"({"token":"s3cret"})"), result, 1});
  }
  // Nothing has been handled yet: the answers wait in the queue until the next frame.
  EXPECT_THAT(game.log(), Not(Contains(HasSubstr("ChannelInfoCallback::onZelk"))));
  game.step();
  EXPECT_THAT(game.log(), Contains("[trace]ChannelInfoCallback::onZelkSDKLogin,isSuccess=[1]"));
  EXPECT_THAT(game.log(), Contains("[trace]retcode[4],msg[好 🔫]"));
  EXPECT_THAT(game.log(), Contains("[trace]retcode[-1],msg[odd]"));
  EXPECT_THAT(game.log(), Contains("[trace]ChannelInfoCallback::onSDKLogout,ret 1"));
  EXPECT_THAT(game.log(), Each(Not(HasSubstr("s3cret"))));
}

TEST_F(PhoneTest, ANewSurfaceFindsTheGameRunning) {
  // SDL reads these when it starts, so they come before nativeInit. The game then needs neither a
  // screen nor a sound device.
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  std::vector<std::string> log;
  eng::setLogListener([&](std::string_view line) { log.emplace_back(line); });
  const kit::TemporaryFolder writable;
  java().call(kRenderer, "nativeSetFolders", "(Ljava/lang/String;Ljava/lang/String;)V",
              {kit::builtResources().string(), writable.path().string()});

  const auto start = [] { java().call(kRenderer, "nativeInit", "(II)V", {640, 360}); };
  // Queued before the game starts, so it runs inside one of its frames. There nativeInit is called
  // a second time, as for a new surface, and must return at once. Only then is the end queued; if
  // the inner call began another game loop, the test would never finish.
  java().runOnMainThread([&] {
    start();
    java().runOnMainThread([] { eng::director().end(); });
  });
  start();  // comes back when the game has ended
  // The listener refers to the local log and must not outlive it.
  eng::setLogListener({});

  const auto count = [&](const char* line) { return std::ranges::count(log, line); };
  // Init is reached at each nativeInit, but the application is launched once.
  EXPECT_EQ(count("[trace]ChannelInfImp,ChannelInf::Init"), 2);
  EXPECT_EQ(count("[trace]GameApplication::InitLog"), 1);
}
