/*
 * Opens itself with a package's name and up to five of its contents, and asks the server to open
 * the package when the player taps.
 */
#include "Classes/game/bag/PackageInfoPanel.h"

#include "Classes/CVLib/CVFormat.h"
#include "Classes/CfgMaster/PackageCfgMaster.h"
#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "Classes/basic/table/Text.h"
#include "Classes/basic/widget/ItemUtils.h"
#include "Classes/game/bag/BagControl.h"

namespace {

constexpr size_t kMostShown = 5;
constexpr int kTextContents = 1117;

}  // namespace

void PackageInfoPanel::showPackage(uint32_t package) {
  open();
  // Keeping 0 for an unknown package makes the later tap close the panel without a request.
  m_package = the<CPackageCfgMaster>().GetPackageCfgByID(package) ? package : 0;
  m_contents.show(thingsOfPackage(m_package, kMostShown));
  if (!m_package) return;
  const std::string name = ItemUtils::getItemName(vmsg::THING_ITEM, package);
  widget<eng::ui::Label>("congratulations_txt")
      .setText(CVLib::formatText(TextStr(kTextContents), name));
}

void PackageInfoPanel::openPackage() {
  close();
  BagControl& bag = the<BagControl>();
  // The cell is looked up at the tap, as the bag may have changed meanwhile.
  if (m_package) bag.sendOpenPackageRqst(bag.getIdxByItemCfgID(m_package), m_package);
}
