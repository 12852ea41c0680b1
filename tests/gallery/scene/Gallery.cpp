/*
 * Builds the gallery application, whose single scene shows five titled boxes. A table gives each
 * box its place and the function that fills it; makeBox() lays down panel and title and then calls
 * that function. All boxes hang on one touch group, which the scene holds.
 */
#include "tests/gallery/scene/Gallery.h"

#include "engine/app/Director.h"
#include "engine/app/View.h"
#include "engine/files/Files.h"
#include "engine/graphics/Frames.h"
#include "engine/ui/Controls.h"
#include "engine/ui/TouchGroup.h"

namespace gallery {
namespace {

using namespace eng;

struct Box {
  const char* title;
  Rect place;
  void (*fill)(ui::Layout& box);
};
// Two rows fit the height of 720: the lower ends at 12 + 340 = 352, and the upper runs from 368 to
// 708, again 12 from the edge.
constexpr float kTop = 368, kBottom = 12, kHigh = 340;
const Box kBoxes[] = {
    {"Figures", {12, kTop, 404, kHigh}, addFigures},
    {"Pictures", {428, kTop, 404, kHigh}, addPictures},
    {"Texts", {844, kTop, 424, kHigh}, addTexts},
    {"Widgets", {12, kBottom, 820, kHigh}, addWidgets},
    {"Actions", {844, kBottom, 424, kHigh}, addActions},
};

Ref<ui::Layout> makeBox(const Box& box) {
  const auto layout = make<ui::Layout>();
  layout->setName(box.title);
  layout->setSize(box.place.size());
  layout->setPosition(box.place.corner());

  const auto panel = make<ui::Image>("share/panel.png");
  panel->setNineSlice({30, 30, 60, 60});
  panel->setSize(box.place.size());
  panel->setAnchor({0, 0});
  layout->add(panel);

  const auto title = make<ui::Label>(box.title, Font{"", 22});
  title->setColor({255, 214, 92});
  title->setPosition(Point{box.place.width / 2, box.place.height - 24});
  layout->add(title);
  box.fill(*layout);
  return layout;
}

class Gallery : public Application {
public:
  bool launched() override {
    view().setDesignSize({1280, 720});
    files().addSearchPath(GALLERY_FILES);
    // Must come before the boxes are made, as they ask for pictures of this sheet by name.
    frames().addSheet("ui_v2/share.plist");
    const auto board = make<ui::TouchGroup>();
    for (const Box& box : kBoxes) board->add(makeBox(box));
    const auto scene = make<Scene>();
    scene->add(board);
    director().run(scene);
    return true;
  }
};

}  // namespace

std::unique_ptr<Application> makeGallery() { return std::make_unique<Gallery>(); }

}  // namespace gallery
