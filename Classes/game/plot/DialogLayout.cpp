/*
 * Plays a story line by line. showDialog() slides the parts in, playDialog() types a line, goOn()
 * moves on at a tap, and hideDialog() slides everything out before the handler is called. Timed
 * steps link these stages through after(). m_mayTap is true only while a line waits for its tap,
 * so taps during the slides do nothing.
 */
#include "Classes/game/plot/DialogLayout.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/NPCCfgMaster.h"
#include "Classes/ProtoDescCpp/Macros.pb.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/basic/widget/Fonts.h"
#include "Classes/ext/AnimSprite.h"
#include "engine/actions/Actions.h"

using namespace eng;

namespace {

enum Nouns { NOUN_RECEIVE = 3034, NOUN_COMMIT = 3035 };
// The moves and the waits in after() share this time, so the next stage starts as the slide ends.
constexpr float kSlideSeconds = 0.8f;
constexpr float kSecondsPerCharacter = 0.02f;
constexpr Point kCaptionPlace{8, 44};

// What a tap on the last line does.
std::string lastCaption(uint32_t storyType) {
  switch (storyType) {
    case STORY_RECEIVE_TASK:
      return NounStr(NOUN_RECEIVE);
    case STORY_COMMIT_TASK:
      return NounStr(NOUN_COMMIT);
    case STORY_GUIDE:
      return "OK";
    default:
      return "";
  }
}

Ref<Action> slide(Ease ease, Point to) {
  return make<Eased>(ease, make<MoveTo>(kSlideSeconds, to));
}

}  // namespace

void DialogLayout::initUI() {
  SpeechLayout::initUI();
  whenTapped(*this, &DialogLayout::goOn);
  m_arrow = AnimSprite::create("ui_bg/next_anim.png", {88, 88}, 2, kSlideSeconds);
  // An empty node stands in for a missing animation, since the caption needs a parent.
  if (!m_arrow) m_arrow = make<Node>();
  m_arrow->setPosition(0, 64);
  add(m_arrow, 1);
  m_caption = make<ui::Label>("", textFont(24));
  m_caption->setAnchor({1, 0.5f});
  m_caption->setPosition(kCaptionPlace);
  m_arrow->add(m_caption);
}

void DialogLayout::showDialog(const vo::StoryCfg& story, Handler<> onHidden) {
  m_story = story;
  m_onHidden = std::move(onHidden);
  m_lineIndex = 0;
  m_mayTap = false;
  m_words->setText("");
  m_caption->setText("");
  showSpeaker();
  arrange(false);

  // Each slide takes its target from the place that arrange() has just set, so it must be made
  // before the node is moved off the screen. On a screen 1136 wide the plate starts at 1136 and
  // ends at 320.
  m_plate->run(slide(Ease::BackOut, m_plate->position()));
  m_plate->setPosition(size().width, 0);
  m_head->run(slide(Ease::BackOut, m_head->position()));
  m_head->setPosition(-m_head->size().width, 0);
  for (Node* const node : std::initializer_list<Node*>{m_arrow, &*m_name}) {
    node->setOpacity(0);
    node->run(make<FadeIn>(kSlideSeconds));
  }
  after(kSlideSeconds, &DialogLayout::playDialog);
}

void DialogLayout::playDialog() {
  m_mayTap = true;
  const bool isLast = m_lineIndex + 1 == m_story.storydialogs_size();
  m_caption->setText(isLast ? lastCaption(m_story.storytype()) : "Next");
  m_words->setText("");
  // A tap may come while the last line is still being typed; its action would otherwise run on
  // beside the new one.
  m_words->stopAllActions();
  m_characters.clear();
  // Split into whole characters, so that typing never cuts a multibyte one. At 0.02 seconds each,
  // 50 take about a second.
  CToolUtils::parseUTFStr(line().words(), m_characters);
  m_typed = 0;
  m_words->run(forever(sequence({make<Delay>(kSecondsPerCharacter),
                                 make<Call>(Handler<Node&>{this, &DialogLayout::literallyShow})})));
  showSpeaker();
  // The first line keeps the head on the left, where it slid in, even when the hero speaks.
  if (m_lineIndex > 0) arrange(line().roletype() == ROLE_HERO);
}

void DialogLayout::literallyShow() {
  if (m_typed < m_characters.size()) m_words->setText(m_words->text() + m_characters[m_typed++]);
  // A line without characters stops here at the first call.
  if (m_typed == m_characters.size()) m_words->stopAllActions();
}

void DialogLayout::goOn() {
  // The tap is used up here. playDialog() allows the next one, and after the last line none is
  // accepted, so hideDialog() runs once.
  if (!std::exchange(m_mayTap, false)) return;
  if (m_lineIndex + 1 == m_story.storydialogs_size()) return hideDialog();
  ++m_lineIndex;
  playDialog();
}

void DialogLayout::hideDialog() {
  const float width = size().width;
  // A mirrored plate reaches left from its position, so 0 takes it off the screen; otherwise it
  // leaves on the right.
  m_plate->run(slide(Ease::BackIn, {m_isHeadRight ? 0 : width, 0}));
  m_head->run(slide(Ease::BackIn, {m_isHeadRight ? width : -m_head->size().width, 0}));
  m_words->stopAllActions();
  m_words->setText("");
  m_arrow->run(make<FadeOut>(kSlideSeconds));
  m_name->run(make<FadeOut>(kSlideSeconds));
  after(kSlideSeconds, &DialogLayout::onHideDialog);
}

// A speaker whom no table knows has no head.
void DialogLayout::showSpeaker() {
  if (line().roletype() == ROLE_HERO) return showPlayer();
  const auto* const person =
      line().roletype() == ROLE_NPC ? the<NPCCfgMaster>().getNPCCfgByID(line().roleid()) : nullptr;
  if (person)
    showPerson(person->npcname(), person->showid());
  else
    showPerson("", "");
}

void DialogLayout::arrange(bool isHeadRight) {
  m_isHeadRight = isHeadRight;
  putHead(isHeadRight);
  // On a screen 1136 wide the plate is 816, which puts the arrow at 556 or 836.
  setX(*m_arrow, isHeadRight ? m_plate->size().width - 260 : size().width - 300);
}

void DialogLayout::after(float seconds, void (DialogLayout::*next)()) {
  // Runs on the layer itself, so stopping the actions of m_words does not cancel it.
  run(sequence({make<Delay>(seconds), make<Call>(Handler<Node&>{this, next})}));
}
