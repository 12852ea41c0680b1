#include "Classes/game/plot/DialogLayout.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/HeroCfgMaster.h"
#include "Classes/CfgMaster/NPCCfgMaster.h"
#include "Classes/basic/tool/CToolUtils.h"
#include "Classes/game/chat/AnimSprite.h"
#include "Classes/game/login/UserObj.h"
#include "engine/actions/Actions.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

enum RoleType { ROLE_HERO = 7, ROLE_NPC = 8 };

constexpr float kSlideSeconds = 0.8f;
constexpr float kSecondsPerCharacter = 0.02f;
constexpr uint8_t kDimming = 64;

constexpr float kHeadRoom = 320;  // beside the plate
constexpr float kPlateHeight = 256;
constexpr float kWordsY = 183;

Ref<Action> slide(Ease ease, Point to) {
  return make<Eased>(ease, make<MoveTo>(kSlideSeconds, to));
}

void setX(Node& node, float x) { node.setPosition(x, node.position().y); }

}  // namespace

void DialogLayout::initUI() {
  setName("dialog_layout");
  setSize(view().visibleSize());
  setPosition(view().visibleOrigin());
  setBackground(kBlack, kDimming);
  whenTapped(*this, &DialogLayout::goOn);

  const float width = size().width - kHeadRoom;
  m_plate->setSize({width, kPlateHeight});
  widget<ui::Image>("light_img").setSize({width - 235, 35});
  m_words->setArea({width - 140, 128});

  m_arrow = AnimSprite::create("ui_bg/next_anim.png", {88, 88}, 2, kSlideSeconds);
  if (!m_arrow) m_arrow = make<Node>();
  m_arrow->setPosition(0, 64);
  add(m_arrow, 1);
}

void DialogLayout::showDialog(const vo::StoryCfg& story, Handler<> onHidden) {
  m_story = story;
  m_onHidden = std::move(onHidden);
  m_lineIndex = 0;
  m_mayTap = false;
  m_words->setText("");
  showSpeaker();
  arrange(false);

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
  m_words->setText("");
  m_words->stopAllActions();
  m_characters.clear();
  CToolUtils::parseUTFStr(line().words(), m_characters);
  m_typed = 0;
  m_words->run(forever(sequence({make<Delay>(kSecondsPerCharacter),
                                 make<Call>(Handler<Node&>{this, &DialogLayout::literallyShow})})));
  showSpeaker();
  if (m_lineIndex > 0) arrange(line().roletype() == ROLE_HERO);
}

void DialogLayout::literallyShow() {
  if (m_typed < m_characters.size()) m_words->setText(m_words->text() + m_characters[m_typed++]);
  if (m_typed == m_characters.size()) m_words->stopAllActions();
}

void DialogLayout::goOn() {
  if (!std::exchange(m_mayTap, false)) return;
  if (m_lineIndex + 1 == m_story.storydialogs_size()) return hideDialog();
  ++m_lineIndex;
  playDialog();
}

void DialogLayout::hideDialog() {
  const float width = size().width;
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
  std::string head;
  if (line().roletype() == ROLE_HERO) {
    const UserInfo& user = the<UserObj>().info;
    if (const auto* const hero = the<CHeroCfgMaster>().GetHeroCfgByID(user.showID))
      head = hero->headicon();
    m_name->setText(user.nick);
  } else if (line().roletype() == ROLE_NPC) {
    const auto* const person = the<NPCCfgMaster>().getNPCCfgByID(line().roleid());
    if (person) head = person->showid();
    m_name->setText(person ? person->npcname() : "");
  }
  m_head->setPicture(head.empty() ? "" : "bighead/" + head + ".png");
}

// With the head on the right the plate is mirrored, and reaches from its position to the left.
void DialogLayout::arrange(bool isHeadRight) {
  m_isHeadRight = isHeadRight;
  const float width = size().width;
  const float plate = m_plate->size().width;
  m_plate->setScaleX(isHeadRight ? -1 : 1);
  m_plate->setPosition(isHeadRight ? plate : kHeadRoom, 0);
  m_head->setPosition(isHeadRight ? width - m_head->size().width : 0, 0);
  setX(*m_namePlate, isHeadRight ? plate - 180 : 242);
  setX(*m_name, isHeadRight ? 180 : kHeadRoom + 242);
  m_words->setPosition(isHeadRight ? 38 : 423, kWordsY);
  setX(*m_arrow, isHeadRight ? plate - 260 : width - 300);
}

void DialogLayout::after(float seconds, void (DialogLayout::*next)()) {
  run(sequence({make<Delay>(seconds), make<Call>(Handler<Node&>{this, next})}));
}
