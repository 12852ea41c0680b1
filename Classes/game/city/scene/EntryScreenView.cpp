/*
 * Sets up the screen of doors once, in initUI: it ties each button to what it opens, decorates the
 * captions and fits the layout to the visible screen.
 */
#include "Classes/game/city/scene/EntryScreenView.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/widget/NodeColorUtil.h"
#include "Classes/game/city/CityControl.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/endless/CFightEndlessControl.h"
#include "Classes/game/endless/view/CFightEndlessRankPanel.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr Color kCaptionStroke{86, 219, 51};

constexpr struct {
  const char* button;
  void (*open)();
} kDoors[] = {
    {"weapon_entry_btn", [] { the<EntryControl>().enter(ENTRY_WEAPON_LIB); }},
    {"evolution_entry_btn", [] { the<EntryControl>().enter(ENTRY_EVOLUTION); }},
    {"shop_entry_btn", [] { the<EntryControl>().enter(ENTRY_ARENA); }},
    {"infinit_entry_btn", [] { the<CFightEndlessControl>().getEndlessRankPanel().open(); }},
    {"back_btn", [] { the<CityControl>().returnToCity(); }},
};

}  // namespace

void EntryScreenView::initUI() {
  for (const auto& door : kDoors) whenTapped(door.button, door.open);
  for (Node* const child : m_doors->children()) {
    auto* const caption = dynamic_cast<ui::Label*>(child);
    if (!caption) continue;
    NodeColorUtil::addStroke(*caption, 1, kCaptionStroke);
    NodeColorUtil::addShadow(*caption);
  }
  fillScreen();
}

void EntryScreenView::fillScreen() {
  const Size screen = view().visibleSize();
  // Must come before setSize, while size() is still that of the layout file. For a layout 640 high
  // on a screen of 720 the button's y grows by 80, which keeps its distance from the upper edge.
  m_back->setPosition(m_back->position() + Point{0, screen.height - size().height});
  setPosition(view().visibleOrigin());
  setSize(screen);
  if (getRootLayout()) getRootLayout()->setSize(screen);

  m_picture->setPicture(kPicture);
  // Measured after setPicture, since the scale depends on the picture's size. The doors take the
  // same scale so that they stay on their places in the picture.
  const float scale = view().coverScale(m_picture->size());
  m_picture->setScale(scale);
  m_doors->setScale(scale);
  m_scroll->setSize(screen);
  // A picture 1600 wide at scale 1.2 gives 1920 to scroll across. The inner height is the screen's
  // own, so nothing scrolls up or down.
  m_scroll->setInnerSize({m_picture->size().width * scale, screen.height});
}
