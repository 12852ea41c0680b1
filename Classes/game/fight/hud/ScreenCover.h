#pragma once
// The base of what lies over the whole fight for a while. It reaches beyond the screen, and its
// children count from the screen's lower left corner. It takes every touch that its own buttons
// leave, and tells the scene what has happened by named events.

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/event/CQEventDispatcher.h"

class ScreenCover : public BaseLayout, public CQEventDispatcher {
public:
  // A layout file stands in the screen's lower left corner until the subclass places it.
  using BaseLayout::BaseLayout;
  bool init() override;

protected:
  // Takes the cover away, and then raises the event.
  void finish(std::string_view event);
};
