// What the phone application's Java side calls. Java finds these functions by their names, and may
// call them from any thread but the game's own.
#if __has_include(<jni.h>)
#include <jni.h>

#include <atomic>

#include "Classes/GameApplication.h"
#include "Classes/platform/ChannelInf.h"
#include "Classes/platform/ChannelInfoCallback.h"
#include "Classes/platform/local/ChameleonChannelAPI.h"
#include "engine/platform/Java.h"

using eng::java;

namespace {

eng::Setup s_setup{.title = "Vondu"};

}  // namespace

extern "C" {

JNIEXPORT jint JNICALL JNI_OnLoad(JavaVM* vm, void* /*reserved*/) {
  Chameleon::ChameleonChannelAPI::setJavaVM(vm);
  return java().load(vm);
}

// --- The renderer

// Where the application has its packed resources, and where it may write. Before the first start.
JNIEXPORT void JNICALL Java_com_game_vondu_GameRenderer_nativeSetFolders(JNIEnv*, jclass,
                                                                         jstring resources,
                                                                         jstring writable) {
  s_setup.resources = java().textOf(resources);
  s_setup.writable = java().textOf(writable);
}

// The first start runs the game on this thread until it ends. Later ones only tell that the surface
// was made anew.
JNIEXPORT void JNICALL Java_com_game_vondu_GameRenderer_nativeInit(JNIEnv*, jclass, jint width,
                                                                   jint height) {
  static std::atomic_flag hasStarted;
  if (hasStarted.test_and_set()) return java().runOnMainThread(ChannelInf::Init);
  s_setup.frame = {static_cast<float>(width), static_cast<float>(height)};
  eng::run(s_setup, [] { return std::make_unique<GameApplication>(); });
}

// --- The publisher's service, and the account's end

JNIEXPORT void JNICALL Java_com_game_vondu_JavaHelper_onZelkSDKLogin(JNIEnv*, jclass,
                                                                     jboolean isSuccess,
                                                                     jstring info) {
  java().runOnMainThread([isSuccess, text = java().textOf(info)] {
    ChannelInfoCallback::onZelkSDKLogin(isSuccess, text);
  });
}

JNIEXPORT void JNICALL Java_com_game_vondu_JavaHelper_onZelkSDKPayResult(JNIEnv*, jclass,
                                                                         jstring result) {
  java().runOnMainThread(
      [text = java().textOf(result)] { ChannelInfoCallback::onZelkSDKPayResult(text); });
}

JNIEXPORT void JNICALL Java_com_game_vondu_JavaHelper_onSDKLogout(JNIEnv*, jclass, jint code) {
  java().runOnMainThread([code] { ChannelInfoCallback::onSDKLogout(code); });
}

}  // extern "C"
#endif
