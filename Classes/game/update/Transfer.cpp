/*
 * Runs blocking HTTP transfers on one libcurl handle that lives as long as the object. fetch() and
 * post() both let prepare() set the address, the time to connect and the progress callback, then
 * add options of their own and perform the request. Failures of the transfer come back as
 * libcurl's code, apart from what the server answered.
 */
#include "Classes/game/update/Transfer.h"

#include <curl/curl.h>

#include <memory>

#include "Classes/socket/ThisMachine.h"

namespace {

constexpr long kConnectSeconds = 10;
constexpr long kSilentSeconds = 20;  // without a byte until the server counts as gone
constexpr long kPostSeconds = 10;

int onProgress(void* progress, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
  const auto& tell = *static_cast<const Transfer::Progress*>(progress);
  // libcurl goes on at 0 and aborts the transfer at 1, so the answer is turned round.
  return tell(static_cast<double>(total), static_cast<double>(now)) ? 0 : 1;
}

// All bytes have to be claimed: a smaller number makes libcurl fail with a write error.
size_t ignore(const char*, size_t size, size_t count, void*) { return size * count; }

}  // namespace

Transfer::Transfer() : m_handle(curl_easy_init()) {}
Transfer::~Transfer() { curl_easy_cleanup(m_handle); }

void Transfer::prepare(const std::string& address, const Progress& progress) {
  curl_easy_setopt(m_handle, CURLOPT_URL, address.c_str());
  if (isOnThisMachine(address)) curl_easy_setopt(m_handle, CURLOPT_PROXY, "");
  curl_easy_setopt(m_handle, CURLOPT_NOPROGRESS, 0L);
  curl_easy_setopt(m_handle, CURLOPT_XFERINFOFUNCTION, onProgress);
  // Just the pointer is stored, so the caller's function has to live until the transfer is over.
  curl_easy_setopt(m_handle, CURLOPT_XFERINFODATA, &progress);
  // Keeps libcurl from using signals for its timeouts, as a transfer may run beside other threads.
  curl_easy_setopt(m_handle, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(m_handle, CURLOPT_CONNECTTIMEOUT, kConnectSeconds);
}

TransferResult Transfer::fetch(const std::string& address, FILE* file, const Progress& progress) {
  prepare(address, progress);
  curl_easy_setopt(m_handle, CURLOPT_WRITEFUNCTION, std::fwrite);
  curl_easy_setopt(m_handle, CURLOPT_WRITEDATA, file);
  curl_easy_setopt(m_handle, CURLOPT_FILETIME, 1L);
  // Together with the next line: less than 1 byte a second for 20 seconds ends the transfer.
  curl_easy_setopt(m_handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
  curl_easy_setopt(m_handle, CURLOPT_LOW_SPEED_TIME, kSilentSeconds);

  TransferResult result;
  result.code = curl_easy_perform(m_handle);
  curl_easy_getinfo(m_handle, CURLINFO_RESPONSE_CODE, &result.response);
  curl_easy_getinfo(m_handle, CURLINFO_FILETIME, &result.fileTime);
  return result;
}

int Transfer::post(const std::string& address, const std::string& json, const Progress& progress) {
  const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(
      curl_slist_append(nullptr, "Content-Type:application/json;charset=UTF-8"),
      &curl_slist_free_all);
  prepare(address, progress);
  curl_easy_setopt(m_handle, CURLOPT_HTTPHEADER, headers.get());
  curl_easy_setopt(m_handle, CURLOPT_POSTFIELDSIZE, static_cast<long>(json.size()));
  // libcurl does not copy this text, so it must stay unchanged until curl_easy_perform() returns.
  curl_easy_setopt(m_handle, CURLOPT_POSTFIELDS, json.c_str());
  curl_easy_setopt(m_handle, CURLOPT_WRITEFUNCTION, ignore);
  curl_easy_setopt(m_handle, CURLOPT_TIMEOUT, kPostSeconds);
  return curl_easy_perform(m_handle);
}

const char* Transfer::problem(int code) { return curl_easy_strerror(static_cast<CURLcode>(code)); }
