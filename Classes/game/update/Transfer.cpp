#include "Classes/game/update/Transfer.h"

#include <curl/curl.h>

#include "Classes/socket/ThisMachine.h"

namespace {

constexpr long kConnectSeconds = 10;
constexpr long kSilentSeconds = 20;  // without a byte until the server counts as gone

int onProgress(void* progress, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
  const auto& tell = *static_cast<const Transfer::Progress*>(progress);
  return tell(static_cast<double>(total), static_cast<double>(now)) ? 0 : 1;
}

}  // namespace

Transfer::Transfer() : m_handle(curl_easy_init()) {}
Transfer::~Transfer() { curl_easy_cleanup(m_handle); }

TransferResult Transfer::fetch(const std::string& address, FILE* file, const Progress& progress) {
  curl_easy_setopt(m_handle, CURLOPT_URL, address.c_str());
  if (isOnThisMachine(address)) curl_easy_setopt(m_handle, CURLOPT_PROXY, "");
  curl_easy_setopt(m_handle, CURLOPT_WRITEFUNCTION, std::fwrite);
  curl_easy_setopt(m_handle, CURLOPT_WRITEDATA, file);
  curl_easy_setopt(m_handle, CURLOPT_NOPROGRESS, 0L);
  curl_easy_setopt(m_handle, CURLOPT_XFERINFOFUNCTION, onProgress);
  curl_easy_setopt(m_handle, CURLOPT_XFERINFODATA, &progress);
  curl_easy_setopt(m_handle, CURLOPT_FILETIME, 1L);
  curl_easy_setopt(m_handle, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(m_handle, CURLOPT_CONNECTTIMEOUT, kConnectSeconds);
  curl_easy_setopt(m_handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
  curl_easy_setopt(m_handle, CURLOPT_LOW_SPEED_TIME, kSilentSeconds);

  TransferResult result;
  result.code = curl_easy_perform(m_handle);
  curl_easy_getinfo(m_handle, CURLINFO_RESPONSE_CODE, &result.response);
  curl_easy_getinfo(m_handle, CURLINFO_FILETIME, &result.fileTime);
  return result;
}
