/*
 * Decides which resources the game sees by comparing two numbers, the packed version and the one
 * in a small file for the downloads. The update asks these methods for paths and versions on its
 * own thread and reports each unpacked package to UpdateVersion(). That method and dropDownloads()
 * set m_useDownloads, which takes effect at the next updateSearchPath().
 */
#include "Classes/game/update/UpdateMgrImp.h"

#include <cstdio>
#include <filesystem>

#include "Classes/game/update/UpdateHelper.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

using namespace eng;

namespace {

std::string localVersionFile() { return files().writablePath() + "local_version.json"; }

}  // namespace

UpdateMgrImp::UpdateMgrImp() : m_writablePath(files().writablePath()) {}

void UpdateMgrImp::setResUrl(const std::string& address) {
  log("[trace]UpdateMgrImp::setResUrl,set res url [%s]", address.c_str());
  m_resUrl = address;
}

void UpdateMgrImp::updateSearchPath() {
  const std::string path = resourceDir();
  log("[trace]UpdateMgrImp::updateSearchPath,%s search path:%s", m_useDownloads ? "add" : "del",
      path.c_str());
  if (m_useDownloads)
    files().addSearchPathInFront(path);
  else
    files().removeSearchPath(path);
}

bool UpdateMgrImp::dropDownloads() {
  std::error_code missing;
  // is_empty() sets the error before it is read here. Once the folder is deleted the answer is
  // false, so a caller can't drop the same downloads twice.
  if (std::filesystem::is_empty(resourceDir(), missing) || missing) return false;
  log("[warn]UpdateMgrImp::dropDownloads,what was downloaded is damaged");
  delResDataDir();
  m_useDownloads = false;
  updateSearchPath();
  return true;
}

std::string UpdateMgrImp::GetTempDownloadPath(const std::string& name) const {
  return m_writablePath + "/" + name;
}

std::optional<int> UpdateMgrImp::localVersion() {
  const std::string path = localVersionFile();
  const std::optional<std::string> file = files().read(path);
  return file ? std::optional(UpdateHelper::getJsonVer(path, *file)) : std::nullopt;
}

// Never a downloaded copy: a package that brings this file along would seem older than itself.
int UpdateMgrImp::packedVersion() {
  constexpr char kFile[] = "res_version.json";
  return UpdateHelper::getJsonVer(kFile, files().readPacked(kFile).value_or(""));
}

int UpdateMgrImp::GetCurrentVersion() const {
  const std::optional<int> local = localVersion();
  const int version = local ? *local : packedVersion();
  log("[trace]current version = %d", version);
  return version;
}

bool UpdateMgrImp::IsApkNewest() const {
  const std::optional<int> local = localVersion();
  if (!local) return false;
  const int packed = packedVersion();
  // Equal versions keep the downloads. A packed version of 0 or less proves nothing and deletes
  // nothing.
  if (packed <= *local || packed <= 0) return false;
  log("[trace]UpdateMgrImp::IsApkNewest, apk ver [%d] is newest,local ver [%d]", packed, *local);
  return true;
}

void UpdateMgrImp::UpdateVersion(int version) {
  const std::string path = localVersionFile();
  if (UpdateHelper::replaceFile(path, "{\"ver\":" + std::to_string(version) + "}") != 0) {
    log("[error]UpdateMgrImp::UpdateVersion,fail to open file %s for write.", path.c_str());
    return;
  }
  log("[trace]UpdateMgrImp::UpdateVersion,update local version to %d", version);
  const int packed = packedVersion();
  // Version 7 over a packed 5 switches the downloads on; with 7 packed they are switched off here
  // and deleted below.
  m_useDownloads = packed < version || packed < 1;
  if (packed >= version) delResDataDir();
}

void UpdateMgrImp::delResDataDir() {
  log("[trace]UpdateMgrImp::delResDataDir");
  UpdateMgr::delResDataDir();
  // This file lies outside the resource folder and has to go with it, or the deleted downloads
  // would still count as installed.
  std::remove(localVersionFile().c_str());
}
