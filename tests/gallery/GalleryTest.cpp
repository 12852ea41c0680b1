// The gallery as a player sees it. Its picture lies in build/<preset>/pictures afterwards.
#include <gmock/gmock.h>

#include "tests/gallery/scene/Gallery.h"
#include "tests/kit/Game.h"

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
