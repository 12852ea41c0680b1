/*
 * Calls static Java methods through JNI and hands work from other threads to the main thread.
 * load() stores the virtual machine; each look-up or call then gets the environment of its own
 * thread, opens a frame for local references, finds the method by name and turns texts into Java
 * strings and back. Work queued by runOnMainThread() waits until runQueued() takes it. Where jni.h
 * is not there at build time, look-ups and calls answer that nothing was found.
 */
#include "engine/platform/Java.h"

#include <mutex>

#include "engine/base/Log.h"

#if __has_include(<jni.h>)
#include <jni.h>
#else
// Built without a Java kit: a virtual machine can never be handed over.
struct JavaVM;
#endif

namespace eng {
namespace {

constexpr int kJniVersion = 0x00010004;

}  // namespace

// The mutex guards the queue alone; load() writes vm without it.
struct Java::State {
  JavaVM* vm = nullptr;
  std::mutex mutex;
  std::vector<std::function<void()>> queue;
};

Java::Java() : m_state(std::make_unique<State>()) {}
Java::~Java() = default;

int Java::load(void* vm) {
  m_state->vm = static_cast<JavaVM*>(vm);
  return kJniVersion;
}

bool Java::hasVm() const { return m_state->vm != nullptr; }

void Java::runOnMainThread(std::function<void()> work) {
  const std::scoped_lock lock(m_state->mutex);
  m_state->queue.push_back(std::move(work));
}

// The queue is swapped out so that the lock is free while the work runs. Work may therefore queue
// more without blocking itself, and that waits for the next call.
void Java::runQueued() {
  std::vector<std::function<void()>> queue;
  {
    const std::scoped_lock lock(m_state->mutex);
    queue.swap(m_state->queue);
  }
  for (const std::function<void()>& work : queue) work();
}

#if __has_include(<jni.h>)

namespace {

// Null without a virtual machine or when attaching fails. A thread that Java does not know yet is
// attached here, and the two branches differ because Android's jni.h declares another parameter
// type.
JNIEnv* environment(JavaVM* vm) {
  void* env = nullptr;
  if (!vm) return nullptr;
  if (vm->GetEnv(&env, kJniVersion) == JNI_OK) return static_cast<JNIEnv*>(env);
#ifdef __ANDROID__
  JNIEnv* attached = nullptr;
  return vm->AttachCurrentThread(&attached, nullptr) == JNI_OK ? attached : nullptr;
#else
  return vm->AttachCurrentThread(&env, nullptr) == JNI_OK ? static_cast<JNIEnv*>(env) : nullptr;
#endif
}

// Everything that one call makes on the Java side goes with it.
class LocalFrame {
public:
  explicit LocalFrame(JNIEnv* env) : m_env(env) {
    // A frame that could not be pushed must not be popped, so the destructor is told by a null. It
    // takes a null environment too, which lets callers open the frame before they check.
    if (m_env && m_env->PushLocalFrame(32) != 0) m_env = nullptr;
  }
  ~LocalFrame() {
    if (m_env) m_env->PopLocalFrame(nullptr);
  }
  LocalFrame(const LocalFrame&) = delete;
  LocalFrame& operator=(const LocalFrame&) = delete;

private:
  JNIEnv* m_env;
};

struct Method {
  jclass type = nullptr;
  jmethodID id = nullptr;
};

// The views are copied because JNI needs a closing zero, which a view does not promise.
Method findMethod(JNIEnv* env, std::string_view type, std::string_view method,
                  std::string_view signature) {
  Method found;
  found.type = env->FindClass(std::string(type).c_str());
  if (found.type)
    found.id = env->GetStaticMethodID(found.type, std::string(method).c_str(),
                                      std::string(signature).c_str());
  // A failed look-up leaves a Java exception pending, and hardly any JNI call is allowed until it
  // is cleared.
  env->ExceptionClear();
  return found;
}

// By way of bytes: the short cuts speak a UTF-8 of their own, which breaks on emoji.
jstring toJava(JNIEnv* env, const std::string& text) {
  const auto length = static_cast<jsize>(text.size());
  const jbyteArray bytes = env->NewByteArray(length);
  env->SetByteArrayRegion(bytes, 0, length, reinterpret_cast<const jbyte*>(text.data()));
  const jclass type = env->FindClass("java/lang/String");
  const jmethodID make = env->GetMethodID(type, "<init>", "([BLjava/lang/String;)V");
  return static_cast<jstring>(env->NewObject(type, make, bytes, env->NewStringUTF("UTF-8")));
}

// Asks Java for the UTF-8 bytes, so the length counts bytes and not characters.
std::string fromJava(JNIEnv* env, jobject text) {
  if (!text) return {};
  const jmethodID getBytes =
      env->GetMethodID(env->FindClass("java/lang/String"), "getBytes", "(Ljava/lang/String;)[B");
  const auto bytes =
      static_cast<jbyteArray>(env->CallObjectMethod(text, getBytes, env->NewStringUTF("UTF-8")));
  if (!bytes) return {};
  std::string result(static_cast<size_t>(env->GetArrayLength(bytes)), '\0');
  env->GetByteArrayRegion(bytes, 0, static_cast<jsize>(result.size()),
                          reinterpret_cast<jbyte*>(result.data()));
  return result;
}

}  // namespace

bool Java::has(std::string_view type, std::string_view method, std::string_view signature) {
  JNIEnv* const env = environment(m_state->vm);
  const LocalFrame frame(env);
  return env && findMethod(env, type, method, signature).id;
}

std::optional<std::string> Java::call(std::string_view type, std::string_view method,
                                      std::string_view signature,
                                      const std::vector<JavaValue>& arguments) {
  JNIEnv* const env = environment(m_state->vm);
  const LocalFrame frame(env);
  // Only these two kinds of result are handled: "(I)V" passes, while "()I" answers nothing even if
  // the method exists.
  const bool answersText = signature.ends_with(")Ljava/lang/String;");
  if (!env || (!answersText && !signature.ends_with(")V"))) return {};
  const Method found = findMethod(env, type, method, signature);
  if (!found.id) return {};

  // The array carries no count or types to Java, so the arguments must match the signature in
  // number, order and kind.
  std::vector<jvalue> values;
  for (const JavaValue& argument : arguments) {
    jvalue value{};
    if (const auto* const text = std::get_if<std::string>(&argument))
      value.l = toJava(env, *text);
    else
      value.i = std::get<int>(argument);
    values.push_back(value);
  }
  std::string result;
  if (!answersText)
    env->CallStaticVoidMethodA(found.type, found.id, values.data());
  else if (const jobject answer = env->CallStaticObjectMethodA(found.type, found.id, values.data());
           !env->ExceptionCheck())
    result = fromJava(env, answer);
  // Covers the call as well as reading its answer. A method that has thrown still gives a text,
  // mostly "", and not the empty optional that stands for "not there".
  if (!env->ExceptionCheck()) return result;
  env->ExceptionClear();
  log("[engine]%s.%s has thrown", std::string(type).c_str(), std::string(method).c_str());
  return result;
}

std::string Java::textOf(void* javaText) {
  JNIEnv* const env = environment(m_state->vm);
  const LocalFrame frame(env);
  return env ? fromJava(env, static_cast<jobject>(javaText)) : std::string();
}

#else

bool Java::has(std::string_view, std::string_view, std::string_view) { return false; }

std::optional<std::string> Java::call(std::string_view, std::string_view, std::string_view,
                                      const std::vector<JavaValue>&) {
  return {};
}

std::string Java::textOf(void*) { return {}; }

#endif

// Never deleted, so it can still be used while other static objects are torn down at exit.
Java& java() {
  static auto* const instance = new Java;
  return *instance;
}

}  // namespace eng
