/*
 * Fills one row of the charge store from up to two offers. Each half is a part laid over its own
 * place in the row; it derives title, description, gift and picture from the product and keeps a
 * copy for the tap, which starts the purchase.
 */
#include "Classes/game/shop/RmbShopListItem.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/login/UserObj.h"
#include "Classes/game/pay/UserGoldControl.h"

using namespace eng;

namespace {

using Product = vmsg::CSRMBStoreProductInfo;

enum TextID {
  TEXT_ALSO = 808,
  TEXT_FIRST_BONUS = 2005,
  TEXT_BONUS = 2006,
  TEXT_MONTH_CARD = 2007,
};
constexpr unsigned kMonthCard = vmsg::THING_MANUAL;  // as the store reads that kind
constexpr size_t kLongestDescription = 99;
constexpr float kTitleWidth = 146;
constexpr float kGiftWidth = 216;
constexpr float kDescriptionY = 31;
constexpr float kDescriptionAboveGift = 47;

std::string titleOf(const Product& product) {
  const std::string name = ItemUtils::getItemName(product.elmttype(), product.elmtcfgid());
  // A count of 0 or 1 shows the bare name, while 60 puts the number and a space before it.
  return product.elmtcnt() < 2 ? name : intToString(product.elmtcnt()) + " " + name;
}

std::string descriptionOf(const Product& product, bool wasBought) {
  if (product.elmttype() == vmsg::THING_ITEM)
    return ItemUtils::getItemDesc(vmsg::THING_ITEM, product.elmtcfgid());
  // The amount comes from the player's month card data, not from the product.
  if (product.elmttype() == kMonthCard)
    return CVLib::formatText(TextStr(TEXT_MONTH_CARD), the<UserObj>().info.monthCardInfo.gold());
  // The first purchase has a bonus of its own. With firstextracnt 50 and extracnt 10, a new buyer
  // reads 50 in the text for first purchases and a returning one reads 10 in the usual text; a
  // bonus of 0 leaves the description empty.
  const uint32_t bonus = wasBought ? product.extracnt() : product.firstextracnt();
  return bonus ? CVLib::formatText(TextStr(wasBought ? TEXT_BONUS : TEXT_FIRST_BONUS), bonus) : "";
}

std::string giftOf(const Product& product) {
  // An item never announces a gift, even with extraitemcnt set. The empty result also tells
  // setInfo where to put the description.
  if (product.elmttype() == vmsg::THING_ITEM || product.extraitemcnt() == 0) return "";
  return TextStr(TEXT_ALSO) +
         ItemUtils::getItemName(product.extraitemtype(), product.extraitemid()) + "x" +
         intToString(product.extraitemcnt());
}

// The name comes from the server: it must not lead out of its folder.
std::string pictureOf(const Product& product) {
  const std::string& name = product.icon();
  // Both kinds of slash are refused, and two dots anywhere, so a name like a..b gets no path
  // either.
  if (name.find_first_of("/\\") != name.npos || name.find("..") != name.npos) return "";
  return (product.elmttype() == vmsg::THING_ITEM ? "item/" : "icon/") + name + ".png";
}

}  // namespace

void RmbShopListItemOne::setInfo(const Product& product, bool wasBought) {
  // onTouch buys from this copy, so the caller's list need not outlive the call.
  m_product = product;
  setFittedText(widget<ui::Label>("gold_num_txt"), titleOf(product), kTitleWidth);
  const std::string gift = giftOf(product);
  setFittedText(widget<ui::Label>("award_txt"), gift, kGiftWidth);
  auto& description = widget<ui::Label>("desc_txt");
  description.setText(CVLib::cutText(descriptionOf(product, wasBought), kLongestDescription));
  // Only the height changes: 31 without a gift, 47 when the gift's line needs room.
  description.setPosition(description.position().x,
                          gift.empty() ? kDescriptionY : kDescriptionAboveGift);
  widget<ui::Label>("rmb_num_txt").setText(intToString(product.price()));
  widget<ui::Image>("cell_img").setPicture(pictureOf(product));
  widget<ui::Image>("discount_img").setVisible(product.elmttype() == vmsg::THING_ITEM);
}

void RmbShopListItemOne::onTouch() {
  the<UserGoldControl>().startBuy(BuyProductInfo::of(m_product));
}

void RmbShopListItem::setInfo(const Offers& offers) {
  for (size_t i = 0; i < kHalves; ++i) {
    auto& place = widget<ui::Layout>("item_" + std::to_string(i));
    place.setEnabled(i < offers.size());
    // With one offer the second place is switched off and skipped here, before offers[1] would be
    // read past the end.
    if (i >= offers.size()) continue;
    const Ref<RmbShopListItemOne> half = make<RmbShopListItemOne>();
    // The layout must be there before setInfo looks up its labels and pictures.
    half->initWithLayout(place);
    half->setInfo(offers[i].product, offers[i].wasBought);
  }
}
