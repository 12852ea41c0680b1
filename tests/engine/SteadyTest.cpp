// A scene in which nothing new happens asks for no memory, however much moves in it.
#include <gtest/gtest.h>

#include "engine/actions/Actions.h"
#include "engine/app/Director.h"
#include "engine/app/Scheduler.h"

// The address sanitizer's; other builds have none.
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*allocated)(const volatile void*,
                                                                           size_t),
                                                         void (*freed)(const volatile void*))
    __attribute__((weak));

namespace {

// The hooks are plain function pointers, so their lambdas can capture nothing and the counter has
// to live outside the test.
size_t allocations = 0;

TEST(SteadyTest, AFrameAllocatesNothing) {
  // A weak symbol that nothing defines has a null address, which tells at run time whether the
  // sanitizer is there.
  if (!__sanitizer_install_malloc_and_free_hooks) GTEST_SKIP() << "counts need the sanitizer";
  const auto scene = eng::make<eng::Scene>();
  int ticks = 0;
  for (int i = 0; i < 200; ++i) {
    const auto node = eng::make<eng::Node>();
    scene->add(node);
    node->run(eng::forever(eng::sequence({eng::make<eng::MoveBy>(0.03f, eng::Point{5, 0}),
                                          eng::make<eng::MoveBy>(0.05f, eng::Point{-5, 0}),
                                          eng::make<eng::Call>([&ticks] { ++ticks; })})));
    node->schedule(0.05f, {node.get(), [&ticks] { ++ticks; }});
    node->schedule(0, {node.get(), [node = node.get(), i](float) { node->setZ(i % 7); }});
  }
  eng::director().run(scene);
  // These frames cover 0.1 seconds, more than one round of the 0.08 second sequence, so that
  // first-time allocations are over before counting begins.
  for (int i = 0; i < 5; ++i) eng::director().frame(0.02f);

  __sanitizer_install_malloc_and_free_hooks([](const volatile void*, size_t) { ++allocations; },
                                            [](const volatile void*) {});
  const size_t before = allocations;
  for (int i = 0; i < 20; ++i) {
    eng::director().frame(0.02f);
    (void)scene->children();
  }
  EXPECT_EQ(allocations - before, 0u);
  // Without this check, a hook that is never called would pass the test above as well.
  scene->add(eng::make<eng::Node>());
  EXPECT_GT(allocations, before);  // the count does count
  // Proves that the actions and timers really ran: in 0.5 seconds, 200 nodes make some 3000 ticks.
  EXPECT_GT(ticks, 1000);
  // The director still holds the scene, whose callbacks refer to the local ticks.
  eng::director().reset();
}

}  // namespace
