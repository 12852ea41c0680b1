#pragma once
// The nine soul cards in three rows. On a fresh layer they first show their prizes, turn over and
// are shuffled. That is only for the eye: what a card holds is drawn when it is turned.

#include <vector>

#include "Classes/CfgDescCpp/QiangHunCfg.pb.h"
#include "Classes/ProtoDescCpp/CSQiangHunMsg.pb.h"
#include "Classes/basic/panel/LayoutPart.h"
#include "Classes/game/qianghun/CQianghunCard.h"

class CardTable : public LayoutPart {
public:
  // The handler gets the number of a closed card that is tapped.
  explicit CardTable(eng::Handler<uint32_t> onChoose) : m_onChoose(std::move(onChoose)) {}

  // Ends whatever moves: all cards lie in their places, face down and unlocked.
  void reset();
  void playShow(const com::cfg::vo::QiangHunCfg& layer);
  // Gives the card at the element's position its prize.
  CQianghunCard& deal(const vmsg::CSQiangHunElmt& element);
  int countOpen() const;

  void showCost(uint32_t gold);

private:
  void initUI() override;
  eng::Point placeOf(size_t card) const;
  void showPrizes(const com::cfg::vo::QiangHunCfg& layer);
  void hidePrizes();
  void shuffle();

  eng::Handler<uint32_t> m_onChoose;
  std::vector<eng::Ref<CQianghunCard>> m_cards;
  bool m_isLocked = false;
};
