#pragma once
// The one instance of a class that the whole process shares, made at its first use:
//   the<CSkillCfgMaster>().GetSkillCfgByID(id)
// The number of CVSingleton tells several instances of one class apart. Main thread only.

#include "Classes/CVLib/CVAutoPtr.h"

namespace CVLib {

// Deletes all singletons, the newest first, also those that a destructor asks for on the way. The
// application does so while everything that they hold (nodes, sounds, messages) still lives.
void releaseSingletons();

// Called once for each new instance; the order of these calls is the order of release, reversed.
void releaseWithSingletons(void (*release)());

template <class T, int N = 0>
class CVSingleton {
public:
  static T* Instance() {
    if (!owner()) {
      owner().reset(new T);
      releaseWithSingletons([] { owner().reset(nullptr); });
    }
    return owner().get();
  }

private:
  static CVAutoPtr<T>& owner() {
    static CVAutoPtr<T> instance;
    return instance;
  }
};

}  // namespace CVLib

// The usual way to reach a singleton.
template <class T>
T& the() {
  return *CVLib::CVSingleton<T>::Instance();
}
