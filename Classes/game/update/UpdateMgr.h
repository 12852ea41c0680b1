#pragma once
// Brings the game's resources up to the newest version: a thread of its own reads the version file
// of the content server, and downloads, checks and unpacks one package after the other. Where
// things lie and which version is there is told by UpdateMgrImp.
//
//   m_updater.startUpdate();
//   ... every now and then: m_updater.GetStatus(), until its state is UPDATE_DONE
//
// Whatever goes wrong ends the run; packages that were complete by then stay installed. Destroying
// the object ends the thread first, so subclasses call stop() in their destructor.

#include <atomic>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "Classes/game/update/TempFile.h"
#include "Classes/game/update/UpdateStatus.h"

inline constexpr char VERSION_FILE_NAME[] = "version.json";

struct DownloadPackage {
  std::string pkg;   // the file's name
  std::string sign;  // its MD5
  int ver;           // what it brings the resources to
};

class UpdateMgr {
public:
  UpdateMgr() = default;
  virtual ~UpdateMgr() = default;
  UpdateMgr(const UpdateMgr&) = delete;
  UpdateMgr& operator=(const UpdateMgr&) = delete;

  // Once per object. 0, or why there is no thread.
  int startUpdate();
  UpdateStatus GetStatus() const;

protected:
  virtual std::string GetPkgUrl(const std::string& name) const = 0;
  virtual std::string GetTempDownloadPath(const std::string& name) const = 0;
  virtual std::string GetExtractPath() const = 0;
  virtual int GetCurrentVersion() const = 0;
  virtual void UpdateVersion(int version) = 0;
  // The application was replaced by one that is newer than what was downloaded.
  virtual bool IsApkNewest() const = 0;
  virtual void delResDataDir();

  std::string resourceDir() const { return GetExtractPath() + "/Resources/"; }
  // Ends the thread, in the middle of a transfer too.
  void stop();

private:
  void doUpdate();
  void installPackages();
  void DownloadVersionFile(const std::string& path);
  std::vector<DownloadPackage> GetNeedPackageList(const std::string& path, int currentVersion);
  void UpdateSinglePkg(const DownloadPackage& package);
  void DownloadFile(TempFile& file, const std::string& name);
  void ExtractFile(TempFile& file, const std::string& name);
  bool OnProgress(double total, double now);

  // Changes the status under its lock.
  template <class F>
  void change(F function) {
    const std::lock_guard lock(m_mutex);
    function(m_status);
  }

  mutable std::mutex m_mutex;
  UpdateStatus m_status;  // guarded by the mutex
  std::atomic<bool> m_stopping = false;
  std::thread m_worker;
};
