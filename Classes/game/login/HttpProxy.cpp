/*
 * Runs blocking transfers through libcurl and turns the directory's JSON reply into what the login
 * screens show. HttpGet and HttpPost share perform; sendGetDirInfoRqst hands a fetched body to
 * parseDirInfoRsp, which fills LoginObj before it has the views redraw. A transfer that fails ends
 * in a dialog, while a reply that cannot be parsed or names no zones is logged and leaves the
 * earlier list in place.
 */
#include "Classes/game/login/HttpProxy.h"

#include <curl/curl.h>

#include <cstdlib>
#include <memory>
#include <optional>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/game/login/EvtLogControl.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/game/login/LoginControl.h"
#include "Classes/game/login/LoginObj.h"
#include "Classes/game/login/view/ChooseSvrPanel.h"
#include "Classes/game/login/view/LoginScreenView.h"
#include "Classes/socket/ThisMachine.h"
#include "engine/base/Log.h"
#include "engine/files/Json.h"

using eng::log;

namespace json = eng::json;

namespace {

constexpr long kTimeoutSeconds = 10;
constexpr int kEventServerList = 10018;

// libcurl may call this several times for one body, with data that has no closing zero. A result
// other than the number of bytes given makes it break the transfer off.
size_t append(char* data, size_t size, size_t count, void* body) {
  static_cast<std::string*>(body)->append(data, size * count);
  return size * count;
}

void takeShortWay(CURL* transfer) {
  curl_easy_setopt(transfer, CURLOPT_PROXY, "");
  // Without known ports the URL keeps its own. The option is read as a long from a variable
  // argument list, hence the exact type.
  if (const std::optional<Ports> ports = portsHere())
    curl_easy_setopt(transfer, CURLOPT_PORT, long{ports->directory});
}

// Posts the text unless it is null.
int perform(const std::string& url, const std::string* post, std::string& body) {
  const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> transfer(curl_easy_init(),
                                                                     &curl_easy_cleanup);
  if (!transfer) return CURLE_FAILED_INIT;
  curl_easy_setopt(transfer.get(), CURLOPT_URL, url.c_str());
  if (isOnThisMachine(url)) takeShortWay(transfer.get());
  if (post) {
    // With the size given, zero bytes inside the text are sent too. libcurl keeps the pointer and
    // does not copy, so the text must outlive the transfer; the caller's string does.
    curl_easy_setopt(transfer.get(), CURLOPT_POSTFIELDSIZE, static_cast<long>(post->size()));
    curl_easy_setopt(transfer.get(), CURLOPT_POSTFIELDS, post->data());
  }
  curl_easy_setopt(transfer.get(), CURLOPT_WRITEFUNCTION, &append);
  curl_easy_setopt(transfer.get(), CURLOPT_WRITEDATA, &body);
  // Keeps libcurl from using signals for its time-outs, which would not go together with transfers
  // on more than one thread.
  curl_easy_setopt(transfer.get(), CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(transfer.get(), CURLOPT_CONNECTTIMEOUT, kTimeoutSeconds);
  // Counts from the start and includes connecting, so the two limits do not add up to 20 seconds.
  curl_easy_setopt(transfer.get(), CURLOPT_TIMEOUT, kTimeoutSeconds);
  return curl_easy_perform(transfer.get());
}

int toInt(const std::string& text) {
  // Text without a leading number gives 0, and "12a" gives 12.
  return static_cast<int>(std::strtol(text.c_str(), nullptr, 10));
}

}  // namespace

// Never undone: the update's thread may still transfer when the process ends.
HttpProxy::HttpProxy() { curl_global_init(CURL_GLOBAL_ALL); }

int HttpProxy::HttpGet(const std::string& url, std::string& body) const {
  return perform(url, nullptr, body);
}

int HttpProxy::HttpPost(const std::string& url, const std::string& post, std::string& body) const {
  return perform(url, &post, body);
}

void HttpProxy::sendGetDirInfoRqst(const std::string& url) {
  the<EvtLogControl>().log(kEventServerList, 0);
  log("[trace]HttpProxy::sendGetSvrListRqst,get svr list url %s", url.c_str());
  std::string body;
  const int code = HttpGet(url, body);
  if (bIsDoCurlOK(code)) return parseDirInfoRsp(body);

  log("[trace]HttpProxy::sendGetSvrListRqst, fail to do curl,url %s, ret %d", url.c_str(), code);
  the<GameInf>().showHttpFail();
  the<EvtLogControl>().log(kEventServerList, "_fail" + std::to_string(code));
}

void HttpProxy::parseDirInfoRsp(const std::string& reply) {
  const rapidjson::Document document = json::parse(reply);
  if (document.HasParseError()) {
    the<EvtLogControl>().log(kEventServerList, "JsonError");
    log("HttpProxy::parseSvrListRsp,json parse error [%s]", json::problem(document));
    return;
  }
  the<EvtLogControl>().log(kEventServerList, "success");

  std::vector<svr_info> servers;
  json::forEach(document, "zones", [&](const json::Value& zone) {
    servers.push_back({.zoneID = toInt(json::text(zone, "zoneid")),
                       .name = json::text(zone, "name"),
                       .ip = json::text(zone, "ip"),
                       .status = json::text(zone, "status")});
  });
  // Checked before anything is stored, so that an answer without zones wipes out neither the
  // servers nor the directory's word.
  if (servers.empty()) {
    log("HttpProxy::parseSvrListRsp, invalid json format");
    return;
  }

  // The directory names the newest zone last; players see it first.
  the<LoginObj>().getSvrInfoList().assign(servers.rbegin(), servers.rend());
  the<LoginObj>().setDirSvrInfo({.cdn = json::text(document, "cdn"),
                                 .notification = json::text(document, "notification"),
                                 .isStop = toInt(json::text(document, "isstop")) == 1,
                                 .whitelist = json::text(document, "whitelist")});
  the<LoginControl>().getLoginScreenView().updateUI();
  the<LoginControl>().getChooseSvrPanel().updateSvrList();
}
