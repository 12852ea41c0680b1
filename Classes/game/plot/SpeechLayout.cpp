/*
 * Lays out a speaker's head, name and words for either side of the screen. initUI() must come
 * first, because putHead() relies on the plate's width and on the name's place saved there.
 */
#include "Classes/game/plot/SpeechLayout.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/HeroCfgMaster.h"
#include "Classes/game/login/UserObj.h"
#include "engine/app/View.h"

using namespace eng;

namespace {

constexpr uint8_t kDimming = 64;
constexpr float kHeadRoom = 320;  // beside the plate
constexpr float kPlateHeight = 256;
constexpr float kWordsY = 183;
constexpr float kWidestName = 220;

}  // namespace

void SpeechLayout::initUI() {
  setName("dialog_layout");
  setKeys("enter");
  setSize(view().visibleSize());
  setPosition(view().visibleOrigin());
  setBackground(kBlack, kDimming);

  // Saved before putHead() first moves the name.
  m_nameX = m_name->position().x;
  // A screen 1136 wide gives a plate of 816 and words 676 wide.
  const float width = size().width - kHeadRoom;
  m_plate->setSize({width, kPlateHeight});
  m_words->setArea({width - 140, 128});
}

void SpeechLayout::showPlayer() {
  const UserInfo& user = the<UserObj>().info;
  const auto* const hero = the<CHeroCfgMaster>().GetHeroCfgByID(user.showID);
  showPerson(user.nick, hero ? hero->headicon() : "");
}

void SpeechLayout::showPerson(const std::string& name, const std::string& head) {
  setFittedText(*m_name, name, kWidestName);
  // No head must stay an empty path, not a folder with a bare ending.
  m_head->setPicture(head.empty() ? "" : "bighead/" + head + ".png");
}

// With the head on the right the plate is mirrored, and reaches from its position to the left.
void SpeechLayout::putHead(bool isRight) {
  const float plate = m_plate->size().width;
  m_plate->setScaleX(isRight ? -1 : 1);
  // Mirrored at 816, the plate covers 816 down to 0 and leaves 320 on the right for the head.
  m_plate->setPosition(isRight ? plate : kHeadRoom, 0);
  m_head->setPosition(isRight ? size().width - m_head->size().width : 0, 0);
  setX(*m_namePlate, isRight ? plate - 180 : 242);
  setX(*m_name, isRight ? 179 : m_nameX);
  m_words->setPosition(isRight ? 38 : 423, kWordsY);
}
