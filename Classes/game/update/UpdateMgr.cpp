/*
 * Runs the resource update on a worker thread and publishes its progress through one status that
 * is read and changed under a mutex. startUpdate() starts doUpdate(), which lets installPackages()
 * fetch the version file, pick the packages that are newer than what is there and take them one by
 * one through download, check and unpacking. A failed step throws an UpdateException, which skips
 * the later steps and becomes an error code in the status. The flag set by stop() is looked at in
 * the progress callbacks, so a transfer or an unpacking that is broken off ends like a failed one.
 */
#include "Classes/game/update/UpdateMgr.h"

#include <utime.h>

#include <algorithm>
#include <fstream>
#include <iterator>
#include <system_error>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/tool/JsonValue.h"
#include "Classes/game/login/EvtLogControl.h"
#include "Classes/game/update/Transfer.h"
#include "Classes/game/update/UpdateHelper.h"
#include "Classes/game/update/ZipFile.h"
#include "engine/base/Log.h"
#include "engine/files/Json.h"

using eng::log;

namespace {

enum Milestone {
  VERSION_FILE_STARTS = 10002,
  VERSION_FILE_ARRIVED = 10003,
  VERSION_FILE_DONE = 10004,
  PACKAGE_STARTS = 10005,
  PACKAGE_ARRIVED = 10006,
  PACKAGE_CHECKED = 10007,
  PACKAGE_UNPACKED = 10008,
};

void tell(Milestone milestone) { the<EvtLogControl>().log(milestone, 0); }

}  // namespace

int UpdateMgr::startUpdate() {
  try {
    // A second call would assign to a thread that is still joinable, which ends the program in
    // std::terminate().
    m_worker = std::thread(&UpdateMgr::doUpdate, this);
    return 0;
  } catch (const std::system_error& fault) {
    return fault.code().value();
  }
}

void UpdateMgr::stop() {
  // The flag goes up first, or join() would wait for the whole update. A subclass has to stop the
  // thread while it still exists itself, because the thread calls its virtual methods.
  m_stopping = true;
  if (m_worker.joinable()) m_worker.join();
}

UpdateStatus UpdateMgr::GetStatus() const {
  const std::lock_guard lock(m_mutex);
  return m_status;
}

void UpdateMgr::doUpdate() {
  try {
    installPackages();
    change([](UpdateStatus& status) { status.state = UPDATE_DONE; });
  } catch (const UpdateException& fault) {
    // State and error change under one lock, so whoever sees the end sees its reason too.
    change([&](UpdateStatus& status) {
      status.state = UPDATE_DONE;
      status.errorCode = fault.code;
      status.fileName = fault.what();
    });
  }
}

void UpdateMgr::installPackages() {
  UpdateHelper::MakeDirs(GetExtractPath());
  // Has to come before the current version is asked for below: with 4 downloaded and 6 packed the
  // old downloads go, and the search for packages then starts from 6.
  if (IsApkNewest()) delResDataDir();
  UpdateHelper::MakeDirs(resourceDir());

  const std::string versionFile = GetTempDownloadPath(VERSION_FILE_NAME);
  DownloadVersionFile(versionFile);
  tell(VERSION_FILE_DONE);

  const std::vector<DownloadPackage> packages =
      GetNeedPackageList(versionFile, GetCurrentVersion());
  if (packages.empty()) log("[trace]UpdateMgr::doUpdate,no pkg need to be updated.");
  for (const DownloadPackage& package : packages) UpdateSinglePkg(package);
}

void UpdateMgr::delResDataDir() {
  log("[trace]UpdateMgr::delResDataDir");
  UpdateHelper::RemoveDir(resourceDir());
}

void UpdateMgr::DownloadVersionFile(const std::string& path) {
  tell(VERSION_FILE_STARTS);
  Transfer transfer;
  if (!transfer.isReady()) {
    log("Fail to init curl");
    throw UpdateException(VERSION_FILE_NAME, UPDATE_NO_HANDLE);
  }
  std::remove(path.c_str());
  FILE* const file = std::fopen(path.c_str(), "wb");
  if (!file) throw UpdateException(VERSION_FILE_NAME, UPDATE_NO_LOCAL_FILE);

  const std::string address = GetPkgUrl(VERSION_FILE_NAME);
  const TransferResult result =
      transfer.fetch(address, file, [this](double, double) { return !m_stopping; });
  // Buffered bytes may fail to reach the disk only now, so closing counts as part of the transfer.
  const bool written = std::fclose(file) == 0;
  if (result.code != 0 || !written) {
    log("[warn]UpdateMgr::DownloadVersionFile,Fail to fetch data from %s,curl ret %d",
        address.c_str(), result.code);
    throw UpdateException(VERSION_FILE_NAME, UPDATE_TRANSFER_FAILED);
  }
  log("[trace]curl get code ret %ld", result.response);
  log("[trace]File %s downloaded", path.c_str());
  // Any other answer is no list of packages, which shows when it is read.
  if (result.response != 200) return;
  // An unknown time is -1 and becomes 0, the start of 1970.
  const long time = std::max(result.fileTime, 0L);
  log("%ld server modify time", time);
  const utimbuf times{time, time};
  utime(path.c_str(), &times);
  tell(VERSION_FILE_ARRIVED);
}

std::vector<DownloadPackage> UpdateMgr::GetNeedPackageList(const std::string& path,
                                                           int currentVersion) {
  std::ifstream file(path, std::ios::binary);
  const std::string text{std::istreambuf_iterator<char>(file), {}};
  const rapidjson::Document document = eng::json::parse(text);
  if (document.HasParseError() || !document.IsArray()) {
    log("parse error %s", eng::json::problem(document));
    throw UpdateException(VERSION_FILE_NAME, UPDATE_BAD_VERSION_FILE);
  }

  std::vector<DownloadPackage> packages;
  for (const rapidjson::Value& element : document.GetArray()) {
    if (!element.IsObject()) throw UpdateException(VERSION_FILE_NAME, UPDATE_BAD_ELEMENT);
    try {
      const int version = GetJsonValue<int>(element, "ver");
      // With 3 installed, entries 2, 3, 4 and 5 leave 4 and 5. Nothing sorts them: they are
      // installed in the order of the version file.
      if (version <= currentVersion) continue;
      packages.push_back({GetJsonValue<const char*>(element, "pkg"),
                          GetJsonValue<const char*>(element, "sign"), version});
    } catch (const JsonException& fault) {
      log("[error]catch JsonException, err %s,file %s", fault.what(), VERSION_FILE_NAME);
      throw UpdateException(VERSION_FILE_NAME, UPDATE_BAD_MEMBER);
    }
    const DownloadPackage& needed = packages.back();
    log("[trace]need pkg=%s,sign=%s,version=%d", needed.pkg.c_str(), needed.sign.c_str(),
        needed.ver);
  }
  // pkgCount is set even when it is 0; the screen tells by it whether there was anything new.
  change([&](UpdateStatus& status) {
    status.state = DOWNLOAD_RESOURCE;
    status.pkgCount = static_cast<int>(packages.size());
  });
  return packages;
}

void UpdateMgr::UpdateSinglePkg(const DownloadPackage& package) {
  change([&](UpdateStatus& status) {
    ++status.pkgIndex;
    status.percent = 0;
    status.fileName = package.pkg;
  });
  // The name comes from outside, and the file is deleted in the end.
  if (!UpdateHelper::isInside(package.pkg))
    throw UpdateException(package.pkg, UPDATE_NO_LOCAL_FILE);
  // Declared here so that each way out from now on, exceptions too, deletes the package.
  TempFile file(GetTempDownloadPath(package.pkg));

  tell(PACKAGE_STARTS);
  DownloadFile(file, package.pkg);
  tell(PACKAGE_ARRIVED);

  const std::string sign = file.GetSign();
  // The texts are compared letter by letter. GetSign() writes lower-case digits, so the version
  // file has to do so as well.
  if (sign != package.sign) {
    log("[error]pkg %s's sign not equal,tmp file sign=%s,need sign=%s", package.pkg.c_str(),
        sign.c_str(), package.sign.c_str());
    throw UpdateException(package.pkg, UPDATE_WRONG_SIGN);
  }
  tell(PACKAGE_CHECKED);
  ExtractFile(file, package.pkg);
  tell(PACKAGE_UNPACKED);

  // Comes after the unpacking: a run that breaks off earlier leaves the old version on record, and
  // the next run fetches this package again.
  UpdateVersion(package.ver);
  change([](UpdateStatus& status) { status.percent = 100; });
}

void UpdateMgr::DownloadFile(TempFile& file, const std::string& name) {
  Transfer transfer;
  if (!transfer.isReady()) {
    log("[trace]Fail to init curl");
    throw UpdateException(name, UPDATE_NO_HANDLE);
  }
  if (!file.Open("wb")) {
    log("[trace]Fail to open local file to write %s", file.path().c_str());
    throw UpdateException(name, UPDATE_NO_LOCAL_FILE);
  }
  const std::string address = GetPkgUrl(name);
  const TransferResult result = transfer.fetch(
      address, file.handle(), [this](double total, double now) { return OnProgress(total, now); });
  // Close() stands first so that it runs whatever the transfer's code is. The HTTP answer isn't
  // looked at here: an error page is stored like a package, and the check of its sign refuses it.
  if (!file.Close() || result.code != 0) {
    log("[trace]Fail to fetch data from %s", address.c_str());
    throw UpdateException(name, UPDATE_TRANSFER_FAILED);
  }
  log("[trace]File %s downloaded", file.path().c_str());
}

bool UpdateMgr::OnProgress(double total, double now) {
  // The total is 0 as long as the length is unknown; the percentage then keeps its value. 50 of
  // 200 bytes give 25.
  if (total > 0.1)
    change([&](UpdateStatus& status) { status.percent = static_cast<int>(now * 100 / total); });
  return !m_stopping;
}

void UpdateMgr::ExtractFile(TempFile& file, const std::string& name) {
  ZipFile archive(file.path());
  change([](UpdateStatus& status) {
    status.percent = 0;
    status.state = EXTRACT_RESOURCE;
  });
  if (!archive.isOpen()) {
    log("[error]UpdateMgr::ExtractFile,Fail to open zip file %s", name.c_str());
    throw UpdateException(name, UPDATE_NO_ARCHIVE);
  }
  const bool complete = archive.ExtractTo(GetExtractPath(), [this](int percent) {
    change([&](UpdateStatus& status) { status.percent = percent; });
    return !m_stopping;
  });
  if (!complete) {
    log("[error]UpdateMgr::ExtractFile,Fail to extract zip file %s", name.c_str());
    throw UpdateException(name, UPDATE_EXTRACT_FAILED);
  }
  // Set and not taken back by later packages: one that needs a restart is enough.
  if (archive.needRestart()) change([](UpdateStatus& status) { status.needRestart = true; });
}
