/*
 * Hands a finished request envelope to the Backlog when the Request dies, and offers each reply to
 * the rows registered by listen(), in their order, until one takes it. A reply with an error skips
 * the rows and goes through refuse().
 */
#include "Classes/basic/net/QBaseProxy.h"

#include <utility>

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/basic/net/Backlog.h"
#include "Classes/basic/panel/BasePanel.h"
#include "Classes/game/login/UserObj.h"
#include "engine/base/Log.h"

Request::Request(uint32_t command, const QNetMgr::Sender& sender) {
  the<QNetMgr>().GenRqstMsgHead(*m_envelope.mutable_msg_head(), command, sender);
}

Request::~Request() { the<Backlog>().send(std::move(m_envelope)); }

Request QBaseProxy::request(uint32_t command) {
  return {command, {.uin = the<UserObj>().info.uin}};
}

void QBaseProxy::listen(std::vector<Row> rows) {
  m_rows = std::move(rows);
  for (const Row& row : m_rows) the<QNetMgr>().RegCmdListener(row.command, *this);
}

// QNetMgr holds bare pointers to its listeners, so the proxy must leave the table before it is
// gone.
QBaseProxy::~QBaseProxy() {
  for (const Row& row : m_rows) the<QNetMgr>().delCmdListener(row.command, *this);
}

void QBaseProxy::refuse(const vmsg::CSCommonErrMsg& error) {
  fault(error);
  BasePanel::closeLoading();
}

void QBaseProxy::DoRsp(const Envelope& reply) {
  if (reply.has_errmsg()) {
    eng::log("error code %u", reply.errmsg().errorcode());
    return refuse(reply.errmsg());
  }
  for (const Row& row : m_rows) {
    if (row.take(reply)) return;
  }
}
