#pragma once
// Shows stories, the short talks between the hero and the city's people, and goes on with what
// each was for: receiving or committing the main task, or the step of a guide.
//
//   the<PlotControl>().setStoryID(id);
//   the<PlotControl>().showDialog();

#include "Classes/basic/tool/OnDemand.h"

class DialogLayout;

class PlotControl : public eng::Object {
public:
  PlotControl();
  ~PlotControl() override;

  DialogLayout& getDialogLayout();
  // A story that is being told is not interrupted by these two.
  void setStoryID(unsigned storyID);
  // A story without a row or without lines ends at once.
  void showDialog();
  bool isShowing() const;
  unsigned getStoryID() const { return m_storyID; }

private:
  void hideDialog();
  void onStoryEnd();

  OnDemand<DialogLayout> m_dialog;
  unsigned m_storyID = 0;
};
