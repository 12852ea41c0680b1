#pragma once
// The city's screen with its entries and the money bar. It shows nothing yet.

#include "engine/base/Object.h"

class CityScreenView : public eng::Object {
public:
  // Moves the money bar over the panels, and back.
  void bringAssetsToTop() {}
  void bringAssetsToBottom() {}
};
