#pragma once
// Opens panels one after the other when the city is next free for them.

#include "Classes/basic/panel/BasePanel.h"

class AutoPopControl {
public:
  void addPopPanel(BasePanel* /*panel*/) {}
};
