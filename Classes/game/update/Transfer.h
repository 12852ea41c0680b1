#pragma once
// One transfer over HTTP that can be called off: a download into an open file, or a text for a
// service.

#include <cstdio>
#include <functional>
#include <string>

struct TransferResult {
  int code = 0;  // of libcurl; 0 when all has arrived, whatever the server answered
  long response = 0;
  long fileTime = -1;  // of the file at the server, when it tells
};

class Transfer {
public:
  // Told now and then during the transfer; false ends it.
  using Progress = std::function<bool(double total, double now)>;

  Transfer();
  ~Transfer();
  Transfer(const Transfer&) = delete;
  Transfer& operator=(const Transfer&) = delete;

  bool isReady() const { return m_handle; }
  // Long ones are fine as long as something arrives.
  TransferResult fetch(const std::string& address, FILE* file, const Progress& progress);
  // Within ten seconds. Answers libcurl's code, whatever the service answered.
  int post(const std::string& address, const std::string& json, const Progress& progress);
  static const char* problem(int code);

private:
  void prepare(const std::string& address, const Progress& progress);

  void* m_handle;
};
