#pragma once
// Asks the directory service over HTTP. A request blocks until the answer is there, at most ten
// seconds.
//
//   std::string body;
//   if (HttpProxy::bIsDoCurlOK(the<HttpProxy>().HttpGet(url, body))) use(body);

#include <string>

#include "Classes/CVLib/CVSingleton.h"

class HttpProxy : public CVLib::Lasting {
public:
  HttpProxy();

  // The transfer library's result code. The body holds whatever arrived.
  int HttpGet(const std::string& url, std::string& body) const;
  int HttpPost(const std::string& url, const std::string& post, std::string& body) const;
  static bool bIsDoCurlOK(int code) { return code == 0; }

  // Fetches the server list and shows it on the login screen.
  void sendGetDirInfoRqst(const std::string& url);
  void parseDirInfoRsp(const std::string& reply);
};
