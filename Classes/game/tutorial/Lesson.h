#pragma once
// What the two lessons of a new role have in common. The first is a script (CFightGuideControl),
// the second a small stage; the server hears of neither.

class CBaseFightScene;
namespace eng {
struct Point;
}  // namespace eng

namespace lesson {

constexpr unsigned kFirstScene = 90001;
constexpr unsigned kMapScene = 90002;

// Who is to walk somewhere and stands that near has arrived.
constexpr float kNearEnough = 40;

// For the event log.
enum Event {
  EVENT_START = 10027,
  EVENT_FIRE,
  EVENT_UP,
  EVENT_DOWN,
  EVENT_TRICK,
  EVENT_END,
  EVENT_MAP_END,
};
void report(Event event);

// Once the hero is made: he waits left of the screen with one weapon that never runs dry and no
// medicine, and the buttons name their keys.
void prepare(CBaseFightScene& scene);
// Where the remarks stand on the screen.
eng::Point remarkPlace();

}  // namespace lesson
