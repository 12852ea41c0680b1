#pragma once
// The card of one weapon or piece of equipment. While materials are chosen, its level, its main
// figure and its experience bar blink between what they are and what they will be; a level-up and
// an advance play over its picture.

#include "Classes/basic/panel/LayoutPart.h"
#include "Classes/basic/widget/CStarProgressBar.h"
#include "Classes/rules/Growth.h"
#include "engine/armature/Armature.h"

class GearCard : public LayoutPart {
public:
  void show(const rules::Gear& gear);
  // Blinks until the next show().
  void preview(uint64_t moreExp);
  void playLvUpEff(uint32_t levels);
  void playAdvEff();
  // Ends the effects.
  virtual void resetUI();

protected:
  // A figure that plays over the picture.
  struct Effect {
    const char* figure;
    eng::Point anchor;
    eng::Point offset;  // of its anchor from the picture's place
  };
  struct Style {
    // Widgets
    const char* picture;
    std::vector<const char*> changing;  // make way for what the advance brings
    const char* level;
    const char* figure;
    const char* percent;
    const char* starsPlace;
    unsigned stars;

    Effect levelUpEffect;
    Effect advanceEffect;
  };
  explicit GearCard(const Style& style) : m_style(style) {}

  // All that does not blink.
  virtual void fill(const rules::Gear& gear) = 0;
  virtual std::string levelText(const rules::Gear& gear) const = 0;
  virtual std::string figureText(const rules::Gear& gear) const = 0;

  void setText(const char* label, const std::string& text) {
    widget<eng::ui::Label>(label).setText(text);
  }

private:
  void initUI() override;
  void showPercent(int percent);
  void blink(eng::ui::Label& label, const std::string& coming);
  void blink(eng::Node& node, eng::Handler<eng::Node&> showComing,
             eng::Handler<eng::Node&> showPresent);
  eng::Ref<eng::Armature> playOverPicture(const Effect& effect, eng::Armature::Loop loop);
  void showChanging(bool visible);
  void endAdvEff();

  const Style m_style;
  rules::Gear m_gear;
  Child<eng::ui::Widget> m_picture{*this, m_style.picture};
  Child<eng::ui::Label> m_level{*this, m_style.level};
  Child<eng::ui::Label> m_figure{*this, m_style.figure};
  Child<eng::ui::Label> m_percent{*this, m_style.percent};
  Child<eng::ui::LoadingBar> m_bar{*this, "exp_bar"};
  CStarProgressBar m_stars{m_style.stars};
  eng::Ref<eng::Armature> m_levelUpEffect;
  eng::Ref<eng::Armature> m_advanceEffect;
};
