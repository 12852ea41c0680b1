// No panel's first opening, at its fullest, may make a frame take longer than two. A veteran opens
// each entry of the city in a new game, and taps all that he can reach there, and in the panels
// that this opens. The panels of fights follow, and at last every layout by itself.
//   panels_bench [VISIT...]   as the second column names them

#include <cstdio>
#include <set>

#include "Classes/GameApplication.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/basic/panel/UIBoxLayer.h"
#include "Classes/game/city/EntryControl.h"
#include "Classes/game/fight/scene/HeroControl.h"
#include "bench/player/Rounds.h"
#include "bench/player/Veteran.h"
#include "engine/graphics/Texture.h"
#include "engine/input/TextInput.h"
#include "engine/ui/LayoutFile.h"
#include "engine/ui/Pointer.h"
#include "tests/player/PanelEntries.h"

using namespace eng;

namespace {

constexpr double kTwoFrames = 2 * 1000 * GameApplication::kFrameInterval;
// Limits both how many taps lead to a panel that is still explored and how many panels comeBackTo
// closes at a time.
constexpr size_t kDeepest = 4;
// 300 seconds of game time, after which a fight that opens no panel is given up.
constexpr int kLongestFight = static_cast<int>(300 / GameApplication::kFrameInterval);  // frames

// These count as tried from the start: tapping them would leave the panel that is being explored.
const std::set<std::string> kWaysOut = {"close_btn", "back_btn", "return_btn"};

template <class Kind>
void collect(Node& node, std::vector<Kind*>& found) {
  if (auto* const kind = dynamic_cast<Kind*>(&node)) found.push_back(kind);
  for (const Ref<Node>& child : node.children()) collect(*child, found);
}

template <class Kind>
std::vector<Kind*> allBelow(Node& root) {
  std::vector<Kind*> found;
  collect(root, found);
  return found;
}

// In the order of the tree, a parent before its children, so the last one is what comeBackTo
// closes first.
std::vector<BasePanel*> openPanels() { return allBelow<BasePanel>(*BaseScene::running()); }

// The rows of a list are alike.
std::string kindOf(const ui::Widget& widget) {
  return widget.name().empty() ? widget.typeName() : widget.name();
}

class Explorer : public Veteran {
public:
  // The beginning is kept as a function because walk plays it again whenever a panel has to be
  // reopened. The scene is noted before the entry is entered, so that whatever leads out of the
  // city counts as out of place.
  Figures behindEntry(unsigned entryID, bool hasGuild) {
    enterCrowdedCity(hasGuild ? Guild::LEADS_A_FULL_ONE : Guild::NONE);
    m_begin = [entryID] { the<EntryControl>().enter(entryID); };
    m_scene = BaseScene::running()->getSceneID();
    UIBoxLayer::running()->removeAllBoxes();
    note({}, longestFrameAfter(m_begin));
    return m_figures;
  }

  // Here the scene is noted only after the entry has been entered and has settled, so exploring
  // returns to that scene and not to the city.
  Figures inOutskirts() {
    enterCrowdedCity(Guild::NONE);
    the<EntryControl>().enter(ENTRY_OUTSKIRTS);
    game.run(5);
    frame();
    m_begin = [this] { game.tap("infinit_entry_btn"); };
    m_scene = BaseScene::running()->getSceneID();
    note({}, longestFrameAfter(m_begin));
    return m_figures;
  }

  // Calls noteOpened and not note: the panels of a fight are timed, but nothing in them is tapped.
  Figures inFight(bool wins) {
    enterStage(1, [](server::Role& role) { role.mutable_player()->set_level(30); });
    frame();
    noteOpened(longestFrameAfterTap(*game.find("pause_btn")));
    game.hit("Escape");
    if (wins)
      scene().control().startAutoFight();
    else
      kill(hero());
    double time = 0;
    // Leaves in time the frame in which the panel came up. The frames after it are timed below,
    // and the longer time counts.
    for (int i = 0; i < kLongestFight && !UIBoxLayer::isAnyPanelOpen(); ++i) time = frame();
    noteOpened(std::max(time, longestFrameAfter([] {})));
    return m_figures;
  }

  // With nothing of it loaded but what the city shows.
  Figures ofLayouts() {
    enterOpenCity();
    frame();
    for (const auto& file : std::filesystem::directory_iterator(kit::builtResources() / "ui_v2")) {
      if (file.path().extension() != ".ExportJson") continue;
      Ref<ui::Layout> layout;
      // Reading the file and showing the layout fall into one timed frame. The reference outside
      // the function keeps the layout at hand for its removal.
      m_figures["layout " + file.path().stem().string()] = frame([&] {
        layout = ui::readLayout("ui_v2/" + file.path().filename().string());
        BaseScene::running()->add(layout, LAYER_ID_TOP);
      });
      // The layout and the frames go before the textures, since what still refers to a texture
      // would keep it in use and the next layout would find it loaded.
      layout->removeFromParent();
      layout.reset();
      frames().removeAll();
      textures().removeUnused();
    }
    return m_figures;
  }

private:
  using Way = std::vector<std::string>;  // the taps after the beginning

  // Answers the panels that are seen for the first time.
  std::vector<BasePanel*> noteOpened(double time) {
    std::vector<BasePanel*> panels = openPanels();
    std::erase_if(panels, [&](BasePanel* const panel) {
      // A type that is already in the figures is not emplaced again, so the time of its first
      // opening stays and it is not explored twice.
      return !m_figures.emplace(panel->typeName(), time).second;
    });
    return panels;
  }

  // Calls itself by way of explore. Ways of no to three taps are explored further; a panel that
  // the fourth tap opens is only timed. The common dialog is timed too, but never explored.
  void note(const Way& way, double time) {
    for (BasePanel* const panel : noteOpened(time)) {
      if (panel != &the<CommonDialog>() && way.size() < kDeepest) explore(*panel, way);
    }
  }

  // Taps one widget of each kind, coming back to the panel before every tap. Ends when no untried
  // kind is left or the panel can't be reached again. The panel is asked whether it is open even
  // after it was closed, so its object has to outlive the closing.
  void explore(BasePanel& panel, Way way) {
    std::set<std::string> tried = kWaysOut;
    while (comeBackTo(panel, way)) {
      ui::Widget* const widget = nextToTap(panel, tried);
      if (!widget) return;
      const std::string name = kindOf(*widget);
      // Noted before the tap, so that a widget that leads away or closes the panel is not tapped
      // again on return.
      tried.insert(name);
      const double time = longestFrameAfterTap(*widget);
      if (!isInPlace()) continue;
      // If the tap has opened another panel on top, the time belongs to that one, and note records
      // it under its type.
      if (panel.isPanelOnTop()) m_figures[panel.typeName() + " / " + name] = time;
      way.push_back(name);
      note(way, time);
      way.pop_back();
    }
  }

  // Tabs come last: they hide what the others are on.
  static ui::Widget* nextToTap(BasePanel& panel, const std::set<std::string>& tried) {
    // The first tab is only remembered while the search goes on. With an untried tab_a ahead of an
    // untried buy_btn, buy_btn is answered; what a tab reveals is likewise tapped before the next
    // tab.
    ui::Widget* tab = nullptr;
    for (ui::Widget* const widget : allBelow<ui::Widget>(panel)) {
      const std::string name = kindOf(*widget);
      if (widget == &panel || tried.contains(name) || !isTappable(*widget)) continue;
      if (name.find("tab_") == name.npos) return widget;
      if (!tab) tab = widget;
    }
    return tab;
  }

  static bool isTappable(const ui::Widget& widget) {
    // Asks what a finger would hit at the middle, so a widget that is covered there does not
    // count.
    return widget.isTouchEnabled() && ui::nodeAt(widget.worldRect().middle()) == &widget;
  }

  bool isInPlace() const {
    return BaseScene::running()->getSceneID() == m_scene && !game.has("loading_progress");
  }

  // Goes from the cheapest way back to the dearest: closes what lies on top, and only if the panel
  // itself is closed walks all the way again. Answers false when even that does not open it.
  bool comeBackTo(BasePanel& panel, const Way& way) {
    if (TextReceiver* const field = textInput().receiver()) textInput().close(*field);
    if (!isInPlace()) {
      game.run(5);
      SceneManager::sharedSceneManager().enterScene(m_scene);
      waitForScene(m_scene);
    }
    game.waitFor([] { return !BasePanel::getIsInLoading(); });
    for (size_t i = 0; i < kDeepest && panel.isOpen() && !panel.isPanelOnTop(); ++i) {
      if (openPanels().back() != &panel) openPanels().back()->close();
    }
    if (!panel.isOpen()) walk(way);
    game.step();
    return panel.isOpen() && isInPlace();
  }

  // Repeats the taps from an empty screen. A kind that is not found is passed over, and comeBackTo
  // checks afterwards whether the panel is open.
  void walk(const Way& way) {
    UIBoxLayer::running()->removeAllBoxes();
    longestFrameAfter(m_begin);
    for (const std::string& name : way) {
      for (ui::Widget* const widget : allBelow<ui::Widget>(*BaseScene::running())) {
        if (kindOf(*widget) != name || !isTappable(*widget)) continue;
        longestFrameAfterTap(*widget);
        // The tap may have changed the tree, so the widgets collected before it must not be used
        // any more.
        break;
      }
    }
  }

  std::function<void()> m_begin;
  unsigned m_scene = 0;
  Figures m_figures;
};

const std::vector<unsigned> kEntries =
    panelEntries({ENTRY_WEAPONS_GROUP, ENTRY_SECRET_CHAT, ENTRY_DAILY_AWARD});

// Each visit makes its own Explorer when it is called, so no figures pass from one to another. The
// map sorts by text: entry 10 would come before entry 2.
std::map<std::string, std::function<Figures()>> visits() {
  std::map<std::string, std::function<Figures()>> all = {
      {"own_guild", [] { return Explorer().behindEntry(ENTRY_GUILD, true); }},
      {"outskirts", [] { return Explorer().inOutskirts(); }},
      {"victory", [] { return Explorer().inFight(true); }},
      {"defeat", [] { return Explorer().inFight(false); }},
      {"layouts", [] { return Explorer().ofLayouts(); }}};
  for (const unsigned entry : kEntries)
    all[std::to_string(entry)] = [entry] { return Explorer().behindEntry(entry, false); };
  return all;
}

}  // namespace

int main(int count, char** arguments) try {
  const std::set<std::string> wanted(arguments + 1, arguments + count);
  int tooSlow = 0;
  for (const auto& [visit, work] : visits()) {
    if (!wanted.empty() && !wanted.contains(visit)) continue;
    for (const auto& [name, time] : lowestOfRounds(work)) {
      std::printf("%6.1f ms  %-10s %s\n", time, visit.c_str(), name.c_str());
      tooSlow += time > kTwoFrames;
    }
  }
  std::printf("%d take longer than two frames (%.1f ms)\n", tooSlow, kTwoFrames);
  // Not the count itself, since an exit status keeps only eight bits and 256 would look like
  // success.
  return tooSlow > 0;
} catch (const std::exception& problem) {
  std::fprintf(stderr, "%s\n", problem.what());
  return 1;
}
