#pragma once
// What the city shows unasked, one thing after the other: the day's offers, panels that were queued
// meanwhile, and at last the newcomer's guide or a module that has opened. Each waits until no
// panel, story or guide is in the way, so a panel need not tell when it closes.
//
//   the<AutoPopControl>().addPopPanel(&panel);  // opens if panel.isMeetAutoOpen() by then

#include <deque>
#include <functional>

#include "engine/base/Object.h"

class BasePanel;

class AutoPopControl : public eng::Object {
public:
  AutoPopControl();

  // The queue does not keep the panel alive; one that has died meanwhile is skipped.
  void addPopPanel(BasePanel* panel);
  // Queues whatever the entry opens.
  void addPopEntry(unsigned entryID);
  // Queues the guide that this starts: a GUIDE_TRIGGER_TYPE with its module or task. It closes all
  // panels, so what has come meanwhile is read first.
  void addPopGuide(unsigned triggerType, unsigned linkID);
  // Shows the next thing now, or as soon as the city is free for it.
  void popPanel();
  // Forgets what is queued.
  void clear() { m_queue.clear(); }

private:
  bool hasWork() const;
  void showNext();
  void showNewModule();

  std::deque<std::function<bool()>> m_queue;  // each answers whether it has shown something
};
