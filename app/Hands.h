#pragma once
// Lets a keyboard play a game that is made for fingers. While this object lives, each key of its
// tables puts a finger on a control of the stage. A key reaches only what a finger would reach: it
// does nothing while a panel or a guide covers its control.

#include <map>
#include <set>
#include <string>

#include "engine/base/Types.h"
#include "engine/input/Keys.h"

class Hands final : public eng::KeyListener {
public:
  Hands();
  ~Hands();

private:
  void keyPressed(std::string_view key) override;
  void keyReleased(std::string_view key) override;
  void keysHeld() override;

  bool isPressed(size_t button) const;
  void putDown(size_t button);
  void lift(int finger);
  void steer();

  std::set<std::string, std::less<>> m_keys;  // those that are down
  std::map<int, eng::Point> m_fingers;        // where those are that are down
  int m_thumb = 0;                            // the finger that it was last
  eng::Point m_direction;                     // of the finger on the pad
};
