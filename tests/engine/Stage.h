#pragma once
// A running game with one touch group, for tests of widgets.

#include <SDL_image.h>

#include "engine/app/Director.h"
#include "engine/files/Files.h"
#include "engine/graphics/Frames.h"
#include "engine/ui/TouchGroup.h"
#include "tests/kit/Game.h"

class Stage {
public:
  Stage() {
    eng::director().runningScene()->add(m_group);
    eng::files().addSearchPathInFront(folder.path());
  }

  eng::ui::TouchGroup& group() { return *m_group; }

  // A layout of that size with its lower left corner there.
  template <class Kind = eng::ui::Layout>
  eng::Ref<Kind> add(const eng::Rect& place, eng::Node* parent = nullptr) {
    const auto widget = eng::make<Kind>();
    widget->setAnchor({0, 0});
    widget->setAdaptToContent(false);
    widget->setSize(place.size());
    widget->setPosition(place.corner());
    (parent ? parent : m_group.get())->add(widget);
    return widget;
  }

  // Adds the sheet "test.plist" with the frames "cell.png" and "wide.png", 100 x 100 and 150 x 100.
  void addPictures() {
    SDL_Surface* const surface =
        SDL_CreateRGBSurfaceWithFormat(0, 250, 100, 32, SDL_PIXELFORMAT_RGBA32);
    IMG_SavePNG(surface, (folder.path() / "test.png").c_str());
    SDL_FreeSurface(surface);
    folder.put("test.plist", R"({"frames": {"cell.png": {"x": 0, "y": 0, "w": 100, "h": 100},
                                            "wide.png": {"x": 100, "y": 0, "w": 150, "h": 100}}})");
    eng::frames().addSheet("test.plist");
  }

  kit::Game game;
  kit::TemporaryFolder folder;  // the first search path

private:
  eng::Ref<eng::ui::TouchGroup> m_group = eng::make<eng::ui::TouchGroup>();
};
