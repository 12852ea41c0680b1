#pragma once
// The MD5 signature of data that comes in pieces.

#include <memory>
#include <string>

struct evp_md_ctx_st;

class MD5 {
public:
  MD5();
  void update(const void* data, size_t size);
  // 32 lower-case hexadecimal digits. Ends the signature.
  std::string finish();

private:
  std::unique_ptr<evp_md_ctx_st, void (*)(evp_md_ctx_st*)> m_context;
};
