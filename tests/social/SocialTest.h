#pragma once
// What the tests of mail, rankings, friends, chat and guild share.

#include <gmock/gmock.h>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/game/city/EntryID.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/task/TaskControl.h"
#include "server/roles/Progress.h"
#include "tests/player/Belongings.h"
#include "tests/player/PlayerTest.h"
#include "tests/player/Requests.h"

class SocialTest : public PlayerTest {
protected:
  static uint32_t me() { return the<UserObj>().info.uin; }

  // The task opens a module, which flies in and starts its guide.
  void followGuideOfTask(uint32_t task) {
    enterGame([&](server::Role& role) {
      *role.mutable_task() = server::taskRecord(task, vmsg::TASK_COMMITTABLE);
      role.mutable_player()->set_level(15);
    });
    the<TaskControl>().sendCommitTaskRqst();
    acceptNewModule();
    followWholeGuide();
    settle();
  }

  // Taps, and waits for all that follows from it.
  template <class Widget>
  void tap(const Widget& widget) {
    game.tap(widget);
    settle();
  }
  void enter(EntryID entry) {
    openEntry(entry);
    settle();
  }
  void write(std::string_view field, std::string_view text) {
    game.tap(field);
    game.type(text);
  }

  eng::ui::ListView& list(std::string_view name) {
    return dynamic_cast<eng::ui::ListView&>(found(game.find(name), name));
  }
  // The row of a list that shows this text.
  eng::ui::Widget& row(std::string_view name, std::string_view label, std::string_view text) {
    for (const auto& item : list(name).items()) {
      if (item->get<eng::ui::Label>(label).text() == text) return *item;
    }
    return found(nullptr, text);
  }
  // What a label says in each row of a list.
  std::vector<std::string> column(std::string_view name, std::string_view label) {
    std::vector<std::string> texts;
    for (const auto& item : list(name).items())
      texts.push_back(item->get<eng::ui::Label>(label).text());
    return texts;
  }

private:
  static eng::ui::Widget& found(eng::ui::Widget* widget, std::string_view what) {
    if (!widget) throw std::runtime_error("not on the stage: " + std::string(what));
    return *widget;
  }
};
