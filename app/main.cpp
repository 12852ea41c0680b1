#include "engine/base/Log.h"

int main() {
  eng::log("[engine]started");
  return 0;
}
