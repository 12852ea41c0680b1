#pragma once
// The one instance of a class that the whole process shares, made at its first use:
//   the<CSkillCfgMaster>().GetSkillCfgByID(id)
// The number of CVSingleton tells several instances of one class apart. Main thread only.

#include <type_traits>

namespace CVLib {

// The base of what stays as long as the process runs. All other singletons know only whoever plays
// now, and are released when he has left: the next one finds them new.
struct Lasting {};

// Deletes all singletons, the newest first. The application does so while everything that they hold
// (nodes, sounds, messages) still lives. What a destructor asks for after its release is made anew
// and stays.
void releaseSingletons();
// The same without the lasting ones.
void releasePassingSingletons();

// Called once for each new instance; the order of these calls is the order of release, reversed.
void releaseWithSingletons(void (*release)(), bool isLasting);

template <class T, int N = 0>
class CVSingleton {
public:
  static T* Instance() {
    static T* instance = nullptr;
    if (!instance) {
      instance = new T;
      const auto release = [] {
        delete instance;
        instance = nullptr;
      };
      releaseWithSingletons(release, std::is_base_of_v<Lasting, T>);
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
