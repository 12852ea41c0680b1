#pragma once
// The pages of the war map, one for each chapter: its stages along a road. The layout marks their
// places with pictures, which the cells replace.

#include <vector>

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/game/warmap/WarMapCell.h"

class ChapterPage : public BaseLayout {
public:
  ChapterPage(std::string layoutFile, uint32_t chapter)
      : BaseLayout(std::move(layoutFile)), m_chapter(chapter) {}

  // The stage to be fought next; null when it is not on this page.
  WarMapCell* getCurLevelCell() const { return m_current; }

protected:
  void showIslands();
  // Null when the layout has no such place.
  WarMapCell* addCell(eng::Ref<WarMapCell> cell, const std::string& name, const std::string& place);
  void showCell(WarMapCell& cell, uint32_t stage, WarStat stat);
  virtual void choose(uint32_t stage) = 0;

  const uint32_t m_chapter;
  // In the order of the chapter's stages; null where the layout has no place.
  std::vector<WarMapCell*> m_cells;
  WarMapCell* m_current = nullptr;
};

class WarPage : public ChapterPage {
public:
  // The markers over the next stage, which the map keeps loaded.
  static constexpr const char* kMarker = "ut00004";
  static constexpr const char* kBossMarker = "ut00075";
  static constexpr int kMarkerTag = 101;  // among the cells

  explicit WarPage(uint32_t chapter) : ChapterPage("ui_v2/WarPageUI.ExportJson", chapter) {}

  void updateUI(bool marksNextStage);

private:
  void initUI() override;
  void markNextStage();
  void choose(uint32_t stage) override;
};

class EliteWarPage : public ChapterPage {
public:
  explicit EliteWarPage(uint32_t chapter)
      : ChapterPage("ui_v2/EliteWarPageUI.ExportJson", chapter) {}

  // The server has told about this chapter; until then its stages are locked.
  void updateUI();

private:
  void initUI() override;
  void choose(uint32_t stage) override;
};
