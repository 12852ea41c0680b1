#pragma once
// The one instance of a class that the whole process shares, made at its first use:
//   the<CSkillCfgMaster>().GetSkillCfgByID(id)
// The number of CVSingleton tells several instances of one class apart. Main thread only.

namespace CVLib {

// Deletes all singletons, the newest first. The application does so while everything that they hold
// (nodes, sounds, messages) still lives. What a destructor asks for after its release is made anew
// and stays.
void releaseSingletons();

// Called once for each new instance; the order of these calls is the order of release, reversed.
void releaseWithSingletons(void (*release)());

template <class T, int N = 0>
class CVSingleton {
public:
  static T* Instance() {
    static T* instance = nullptr;
    if (!instance) {
      instance = new T;
      releaseWithSingletons([] {
        delete instance;
        instance = nullptr;
      });
    }
    return instance;
  }
};

}  // namespace CVLib

// The usual way to reach a singleton.
template <class T>
T& the() {
  return *CVLib::CVSingleton<T>::Instance();
}
