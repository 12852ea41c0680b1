#pragma once
// The resource update of this game: packages come from the content server and are unpacked below
// the writable path, where they hide the packed resources.

#include <optional>

#include "Classes/game/update/UpdateMgr.h"

class UpdateMgrImp : public UpdateMgr {
public:
  UpdateMgrImp();
  ~UpdateMgrImp() override { stop(); }

  // Of what was downloaded; nothing before the first download.
  static std::optional<int> localVersion();
  // Of what came with the application.
  static int packedVersion();

  // Ends with a slash: file names are put right behind it.
  void setResUrl(const std::string& address);
  // Lets the game see the downloaded resources, or the packed ones alone where those are newer. To
  // be called before the update and after it.
  void updateSearchPath();
  // Damaged downloads must not keep the player out: from now on the packed resources serve, and the
  // next update brings the others anew. False when nothing was downloaded.
  bool dropDownloads();

private:
  std::string GetPkgUrl(const std::string& name) const override { return m_resUrl + name; }
  std::string GetTempDownloadPath(const std::string& name) const override;
  std::string GetExtractPath() const override { return m_writablePath + "/data"; }
  int GetCurrentVersion() const override;
  void UpdateVersion(int version) override;
  bool IsApkNewest() const override;
  void delResDataDir() override;

  const std::string m_writablePath;
  std::string m_resUrl;
  bool m_useDownloads = true;
};
