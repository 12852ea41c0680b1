#pragma once
// What the player sees while the resources are brought up to date, before the login. It asks the
// directory where the packages are, runs the update, and tells the login scene when it may go on:
// an update that fails keeps nobody from playing.

#include "Classes/basic/panel/BaseLayout.h"
#include "Classes/game/update/UpdateMgrImp.h"

class UpdateResScreen : public BaseLayout {
public:
  UpdateResScreen() : BaseLayout("ui_v2/loading_ui.ExportJson") {}

  void onEntered() override;

  void setPercentage(float percentage);
  void setNoticeWords(const std::string& text);

private:
  void initUI() override;
  void showProgress(bool on);

  void queryDirConfig();
  void doDirConfigDone(const std::string& address);
  void checkUpdate();
  void finish(const UpdateStatus& status);
  void offerRestart();
  void onClickDialogRestartBtn();
  void reloadAllCfg();
  void leave();

  Child<eng::ui::Image> m_barBackground{*this, "bg_progress_img"};
  Child<eng::ui::LoadingBar> m_bar{*this, "loading_progress"};
  Child<eng::ui::Label> m_percent{*this, "progress_txt"};
  Child<eng::ui::Label> m_tip{*this, "tip_txt"};
  Child<eng::ui::Image> m_icon{*this, "icon_loading"};
  eng::Point m_tipPosition;  // below the bar
  UpdateMgrImp m_updater;
};
