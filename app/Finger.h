#pragma once
// Taps the named widgets in their order, each a moment after it has come, where nobody plays. One
// that does not come is left out as soon as a later one is there.
//
//   Finger finger("ok_btn,login_btn");
//   ... every frame: finger.move(seconds);

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Types.h"

class Finger {
public:
  explicit Finger(std::string_view widgets);
  void move(float seconds);

  // Those that were left out, and those that it still waits for, in their order.
  const std::vector<std::string>& untapped() const { return m_untapped; }

private:
  void lift();

  std::vector<std::string> m_untapped;
  size_t m_next = 0;                 // behind those that were left out
  float m_waited = 0;                // since the last tap, or since the next widget has come
  std::optional<eng::Point> m_down;  // on the next widget
};
