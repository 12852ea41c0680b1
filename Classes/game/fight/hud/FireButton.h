#pragma once
// The buttons that shoot and cast. Guides and lessons tell them from other buttons by their kind.

#include "engine/ui/Controls.h"

class FireButton : public eng::ui::Button {
public:
  std::string description() const override { return "FireButton"; }
};
