// The gallery as a player sees it. Its picture lies in build/<preset>/pictures afterwards.
#include <gmock/gmock.h>

#include "tests/gallery/scene/Gallery.h"
#include "tests/kit/Game.h"

// Of the address sanitizer, which all tests run with.
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*onMalloc)(const volatile void*,
                                                                          size_t),
                                                         void (*onFree)(const volatile void*));

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

TEST(GalleryTest, EverythingIsFoundAndAnswers) {
  kit::Game game(gallery::makeGallery);
  game.run(1.3);
  game.savePicture("gallery.png");
  game.tap("dull");
  game.tap("row_txt");
  EXPECT_THAT(game.log(), Not(Contains(HasSubstr("[engine]"))));
}

TEST(GalleryTest, ASteadyFrameAllocatesNothing) {
  kit::Game game(gallery::makeGallery);
  game.run(10);  // every action has gone round
  static size_t allocations;
  allocations = 0;
  const auto count = [](const volatile void*, size_t) { ++allocations; };
  ASSERT_TRUE(__sanitizer_install_malloc_and_free_hooks(count, [](const volatile void*) {}));
  game.run(5);
  EXPECT_EQ(allocations, 0u);
}
