#pragma once
// The phone's Java side. On a desktop there is none: every look-up answers "not found". Calls that
// come from Java on other threads are queued and run on the main thread before the next frame.

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace eng {

using JavaValue = std::variant<int, std::string>;

class Java {
public:
  Java();
  ~Java();

  // Takes a JavaVM; answers the JNI version that the library speaks.
  int load(void* vm);
  bool hasVm() const;

  // A static method by class ("com/game/vondu/JavaHelper"), name and signature ("(I)V").
  bool has(std::string_view type, std::string_view method, std::string_view signature);
  // Nothing when the method is not there; a method without a result answers "".
  std::optional<std::string> call(std::string_view type, std::string_view method,
                                  std::string_view signature,
                                  const std::vector<JavaValue>& arguments);

  // What a jstring says that Java has handed to a native method; empty for null.
  std::string textOf(void* javaText);

  // From any thread.
  void runOnMainThread(std::function<void()> work);
  void runQueued();

private:
  struct State;
  std::unique_ptr<State> m_state;
};

Java& java();

}  // namespace eng
