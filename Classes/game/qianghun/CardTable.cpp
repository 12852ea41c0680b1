/*
 * Lays out the soul cards, reports taps on closed ones, and plays the opening show as one timed
 * sequence on the table itself. The show locks taps at its start and unlocks them in its last
 * step. Cards are known by their index, which is also the position that the server uses, so the
 * shuffle brings each card back to its own place. reset ends everything and must leave the table
 * unlocked.
 */
#include "Classes/game/qianghun/CardTable.h"

#include <algorithm>

#include "Classes/rules/Limits.h"
#include "engine/actions/Actions.h"
#include "engine/app/Random.h"

using namespace eng;

namespace {

constexpr size_t kColumns = 3;
constexpr size_t kMiddleCard = 4;
constexpr Size kGap{24, 10};

// The show, in seconds.
constexpr float kBeforePrizes = 0.5f;
constexpr float kPrizesShown = 2;
constexpr float kBeforeShuffle = 1;
constexpr float kShuffle = 1;
constexpr float kShuffleMove = 0.3f;
// Each card sets off a little later, in milliseconds.
constexpr int kLeastLag = 50;
constexpr int kLagSpread = 150;

}  // namespace

void CardTable::initUI() {
  for (uint32_t i = 0; i < rules::kSoulCards; ++i) {
    const Ref<CQianghunCard> card = make<CQianghunCard>();
    card->setName("card_" + std::to_string(i));
    // The lock and the side are checked at the time of the tap. During the show a tap does
    // nothing, even on a card that lies face down.
    whenTapped(*card, [this, i](CQianghunCard& tapped) {
      if (!m_isLocked && !tapped.isOpen()) m_onChoose(i);
    });
    add(card);
    m_cards.push_back(card);
  }
  reset();
}

Point CardTable::placeOf(size_t card) const {
  const Size one = m_cards[card]->size();
  const size_t row = card / kColumns;
  // Rows fill from the top while y grows upwards. Card 5 stands in column 5 % 3 = 2 of row 5 / 3 =
  // 1, so it lies two steps to the right and one step below the top row.
  return {static_cast<float>(card % kColumns) * (one.width + kGap.width),
          size().height - one.height - static_cast<float>(row) * (one.height + kGap.height)};
}

void CardTable::reset() {
  stopAllActions();
  // Stopping the show also drops its last step, the one that unlocks, so the lock is opened here.
  m_isLocked = false;
  for (size_t i = 0; i < m_cards.size(); ++i) {
    m_cards[i]->initClose();
    m_cards[i]->setPosition(placeOf(i));
  }
}

void CardTable::playShow(const com::cfg::vo::QiangHunCfg& layer) {
  // Wraps a lambda or a method of the table as a step of the sequence.
  const auto then = [this](auto step) { return make<Call>(Handler<Node&>{this, step}); };
  m_isLocked = true;
  // The row is captured by value, since the steps run after this call has returned. Prizes appear
  // at 0.5 seconds, are hidden at 2.5, the shuffle starts at 3.5 and the lock opens at 4.5.
  run(sequence({make<Delay>(kBeforePrizes), then([this, layer] { showPrizes(layer); }),
                make<Delay>(kPrizesShown), then(&CardTable::hidePrizes),
                make<Delay>(kBeforeShuffle), then(&CardTable::shuffle), make<Delay>(kShuffle),
                then([this] { m_isLocked = false; })}));
}

void CardTable::showPrizes(const com::cfg::vo::QiangHunCfg& layer) {
  // Bounded by both numbers: a shorter row leaves the last cards closed, and a longer one has its
  // extra prizes ignored.
  for (int i = 0; i < std::min(layer.elmtcfgs_size(), rules::kSoulCards); ++i) {
    const auto& prize = layer.elmtcfgs(i);
    CQianghunCard& card = *m_cards[static_cast<size_t>(i)];
    card.setPrize({prize.type(), prize.cfgid(), prize.cnt()}, prize.iskey() == 1);
    card.openCard();
  }
}

void CardTable::hidePrizes() {
  for (const Ref<CQianghunCard>& card : m_cards) card->closeCard();
}

void CardTable::shuffle() {
  for (size_t i = 0; i < m_cards.size(); ++i) {
    // The others gather at this card's place, so it has nowhere to go.
    if (i == kMiddleCard) continue;
    const float lag = static_cast<float>(kLeastLag + eng::random().below(kLagSpread)) / 1000;
    m_cards[i]->run(sequence({make<Delay>(lag), make<MoveTo>(kShuffleMove, placeOf(kMiddleCard)),
                              make<Delay>(kShuffleMove), make<MoveTo>(kShuffleMove, placeOf(i))}));
  }
}

CQianghunCard& CardTable::deal(const vmsg::CSQiangHunElmt& element) {
  // A position beyond the last card is held to it: with nine cards, 12 becomes 8. Only the prize
  // is set here; the caller decides whether the card opens at once or turns.
  CQianghunCard& card = *m_cards[std::min<size_t>(element.pos(), rules::kSoulCards - 1)];
  card.setPrize({element.type(), element.cfgid(), element.cnt()}, element.iskey() == 1);
  return card;
}

int CardTable::countOpen() const {
  // A card counts from the moment its turn begins, so an answer that comes during the flip of the
  // one before still finds the right number.
  return static_cast<int>(
      std::ranges::count_if(m_cards, [](const auto& card) { return card->isOpen(); }));
}

void CardTable::showCost(uint32_t gold) {
  for (const Ref<CQianghunCard>& card : m_cards) {
    if (!card->isOpen()) card->updateCost(gold);
  }
}
