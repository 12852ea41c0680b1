#pragma once
// Offers the day's awards of the VIP level and of the month card, one after the other.

#include "Classes/basic/panel/BasePanel.h"

class ImageNumber;

class GetAwardPanel : public BasePanel {
public:
  GetAwardPanel();
  ~GetAwardPanel() override;

  // How many awards can still be claimed today. While the panel is open: how many follow the one
  // that it shows.
  size_t getAwardCnt();
  bool isMeetAutoOpen() override { return getAwardCnt() != 0; }
  // The server has answered or refused a claim, or has told of a new month card.
  void claimed();
  // The player's data are new, and may bring others.
  void updateAwards();

private:
  struct Award {
    int textID;
    std::string icon;
    unsigned amount;
    void (*claim)();
  };
  static std::vector<Award> awardsOfToday();

  void initUI() override;
  void onOpen() override;
  void onClose() override;
  void popAward();
  void claim();
  void updateEntry();

  std::vector<Award> m_awards;  // the next one last
  void (*m_claimShown)() = nullptr;
  bool m_isClaimPending = false;
  Child<eng::ui::Image> m_icon{*this, "award_icon_img"};
  eng::Ref<ImageNumber> m_amount;
};
