#pragma once
// What both chat panels have: the lines so far, scrolled to the latest, and below them the field
// to write in, with its button and the grid of emoticons.

#include "Classes/basic/panel/BasePanel.h"
#include "Classes/game/chat/SentLines.h"
#include "engine/ui/TextField.h"

class BaseChatPanel : public BasePanel {
public:
  // A refused line returns to the field, once that holds nothing else.
  void takeBackWords();

protected:
  struct Grid {
    int perRow;
    float step;  // from one emoticon to the next
    eng::Point first;
  };

  BaseChatPanel(std::string layoutFile, Grid grid)
      : BasePanel(std::move(layoutFile)), m_grid(grid) {}

  void initUI() override;
  void onClose() override { m_emoticons->setEnabled(false); }

  // Who would read what stands in the field.
  virtual SentLines::Readers readers() const = 0;
  // The text is not empty. False leaves it in the field.
  virtual bool send(const std::string& text) = 0;
  void dropDraft() { m_input->setText(""); }
  // A tap on anything else took the keyboard away.
  void goOnWriting() { m_input->offerKeyboard(); }

  // Makes room for lines that hang so far down from the node's position, and shows their end.
  void showEndOf(eng::Node& lines, float height);

  Child<eng::ui::ScrollView> m_records{*this, "chat_records_scroll"};

private:
  eng::Rect cellOf(int emoticon) const;
  void pickEmoticon();
  // Not at all if the field has no room for all of it.
  void addEmoticon(const std::string& code);
  void sendLine();

  const Grid m_grid;
  Child<eng::ui::TextField> m_input{*this, "chat_input_txt"};
  Child<eng::ui::Layout> m_emoticons{*this, "expression_layout"};
};
