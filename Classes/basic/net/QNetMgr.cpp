/*
 * Frames requests for the game connection and routes what comes back. GenRqstMsgHead fills the
 * header, SendPkg puts a check value behind the message, and DoRecv reads packets until there is
 * none left to take. DoOneCmd settles an answered command in the Backlog before the listening
 * proxy sees the reply. Sending and receiving share m_packet, so a reply is parsed out of it
 * before a handler may send.
 */
#include "Classes/basic/net/QNetMgr.h"

#include "Classes/CVLib/CVSingleton.h"
#include "Classes/CfgMaster/ErrorCodeMaster.h"
#include "Classes/ProtoDescCpp/SpecAppID.pb.h"
#include "Classes/basic/net/Backlog.h"
#include "Classes/basic/net/QBaseProxy.h"
#include "Classes/basic/panel/CommonDialog.h"
#include "Classes/game/login/GameInf.h"
#include "Classes/rules/Errors.h"
#include "Classes/socket/wire/Seal.h"
#include "engine/base/Log.h"

using eng::log;

namespace {

constexpr size_t kLoginKeyBytes = 11;  // which a repeated request bears as well

bool isLost(int result) {
  return result == TCPSocket::SOCK_NONE || result == TCPSocket::SOCK_PEER_CLOSED ||
         result == TCPSocket::SOCK_ERROR;
}

}  // namespace

void QNetMgr::InitNetConnection(const std::string& host, uint16_t port) {
  log("[trace]QNetMgr::InitNetConnection,ip=%s,port=%d", host.c_str(), port);
  m_connection.Connect(host, port);
}

void QNetMgr::GenRqstMsgHead(vmsg::MsgHead& head, uint32_t command, const Sender& sender) {
  // The reset comes before the number is taken, the step after it: with both flags set this
  // request bears 0 and the next one 1. Without advanceSeq the next request bears the same number
  // again.
  if (sender.resetSeq) m_sequence = 0;
  head.set_msgid(command);
  // The server expects the id as a signed number, widened with its sign.
  head.set_uid(static_cast<uint64_t>(static_cast<int32_t>(sender.uin)));
  head.set_act(1);
  head.set_seq(m_sequence);
  head.set_msgtype(vmsg::MsgHead::MSG_TYPE_REQUEST);
  head.set_routeid(the<GameInf>().GetZoneID());
  head.set_appid(vmsg::APP_ID_GAME);
  if (sender.advanceSeq) ++m_sequence;
}

bool QNetMgr::fits(const vmsg::VCli2LogicSvrMsg& request) {
  // The login key is counted already at the first sending, because Backlog::repeat sets it later
  // and the request must still fit then.
  return request.ByteSizeLong() + kLoginKeyBytes + kCheckValueBytes <= TCPSocket::kMostSent;
}

// The caller must have asked fits() first, as Backlog::send does.
void QNetMgr::SendPkg(const vmsg::VCli2LogicSvrMsg& request) {
  const uint32_t command = request.msg_head().msgid();
  const size_t size = request.ByteSizeLong();
  const size_t sealed = size + kCheckValueBytes;
  request.SerializePartialToArray(m_packet.data(), static_cast<int>(size));
  // The check value covers the message bytes together with the sequence number, and is worked out
  // anew at each sending because a login key changes the bytes. Behind a message of 100 bytes it
  // starts at offset 100.
  writeBigEndian(m_packet.data() + size,
                 checkValue({m_packet.data(), size}, request.msg_head().seq()));

  const int result = m_connection.Send(m_packet.data(), static_cast<int>(sealed));
  // A failure is only logged. What the Backlog keeps stays there, and repeat() can send it again.
  if (result == TCPSocket::SOCK_OK)
    log("[trace]send cmd %u", command);
  else
    log("[error]QNetMgr::SendPkg,fail to send cmd %u,ret %d", command, result);
}

int QNetMgr::DoRecv() {
  if (!IsConnect()) {
    the<GameInf>().remindOfLostLink();
    return -1;
  }
  m_connection.Flush();

  int length = 0;
  int result;
  while ((result = m_connection.Recv(m_packet.data(), length)) == TCPSocket::SOCK_OK)
    receiveOne(length);

  // Quiet results only spare the log line; one that isLost() knows still leads to
  // DoConnectionClose().
  const bool isQuiet =
      result < 0 || result == TCPSocket::SOCK_INCOMPLETE || result == TCPSocket::SOCK_NO_DATA;
  if (!isQuiet) log("[warn]QNetMgr::DoRecv, connection recv error,ret %d!!!", result);
  if (isLost(result)) the<GameInf>().DoConnectionClose();
  // This holds for a loss found just now as well: only a link that was down at the start gives -1.
  return 0;
}

void QNetMgr::receiveOne(int length) {
  vmsg::VLogicSvr2CliMsg reply;
  if (reply.ParseFromArray(m_packet.data(), length)) return DoOneCmd(reply);

  // A failed parse leaves the fields read up to then, so the command is known only if the header
  // came through.
  const uint32_t command = reply.msg_head().msgid();
  log("[Error]%s,parse VLogicSvr2CliMsg fail! cmd=%u", "DoRecv", command);
  the<Backlog>().answered(command);
  dropRequest(command);
  the<CommonDialog>().show("parse fail! cmd = " + std::to_string(command), nullptr, "OK");
}

void QNetMgr::DoOneCmd(const vmsg::VLogicSvr2CliMsg& reply) {
  const uint32_t command = reply.msg_head().msgid();
  const bool isFrequent = command == vmsg::CMD_SCENE_SYNC_NOTIFY;
  if (!isFrequent) log("[trace]recv cmd %u", command);

  if (command == vmsg::CMD_ERROR) return handleError(reply.errmsg());
  // News may bear the command of a request that still waits for its answer. Only what comes under
  // the heartbeat's is always the answer.
  const bool isNews = reply.msg_head().msgtype() == vmsg::MsgHead::MSG_TYPE_NOTIFY;
  if (!isNews || command == vmsg::CMD_HEARTBEAT) the<Backlog>().answered(command);
  if (QBaseProxy* const proxy = listenerOf(command)) return proxy->DoRsp(reply);
  if (!isFrequent) log("[warning]QNetMgr::DoOneCmd,not find cmd %u's function", command);
}

void QNetMgr::handleError(const vmsg::CSCommonErrMsg& error) {
  // The error travels under CMD_ERROR; the command that it refuses stands inside it.
  const uint32_t command = error.rqstcmdid();
  const uint32_t code = error.errorcode();
  log("-->Cmd=%u,ErrorCode=%u", command, code);
  // Settled before the proxy hears of it, or isOwed() would hold back the same deed if refuse()
  // led to asking again at once.
  the<Backlog>().answered(command);
  QBaseProxy* const proxy = listenerOf(command);
  if (!proxy) return;

  // Taken beforehand, so that nothing needs the proxy after refuse(), whatever its fault() does.
  const std::string name = proxy->typeName();
  proxy->refuse(error);
  if (command == vmsg::CMD_LOGIN && code == rules::kErrorNoRole) return;

  std::string text = reasonOf(error);
  if (text.empty())
    text =
        "msg=" + std::to_string(command) + "\nErrorCode == " + std::to_string(code) + "\n" + name;
  else
    log("[warn]cmd %u,errorcode %u,%s,%s", command, code, text.c_str(), name.c_str());
  the<CommonDialog>().show(text, nullptr, "");
}

std::string QNetMgr::reasonOf(const vmsg::CSCommonErrMsg& error) {
  const char* const known =
      the<ErrorCodeCfgMaster>().getErrDesc(static_cast<int>(error.errorcode()));
  // A std::string must not be made from null; handleError tests for the empty text instead.
  return known ? known : "";
}

// Goes straight to refuse(), past handleError(), so no error dialog opens here. The error names
// the command but sets no code.
void QNetMgr::dropRequest(uint32_t command) {
  vmsg::CSCommonErrMsg dropped;
  dropped.set_rqstcmdid(command);
  if (QBaseProxy* const proxy = listenerOf(command)) proxy->refuse(dropped);
}

void QNetMgr::RegCmdListener(uint32_t command, QBaseProxy& proxy, bool replaces) {
  const auto [listener, isNew] = m_listeners.try_emplace(command, &proxy);
  if (isNew) return log("[trace]reg cmd %u -> %s success", command, proxy.typeName().c_str());
  // One proxy may list a command in several rows, told apart by their members; its second
  // registration ends here without a warning.
  if (listener->second == &proxy) return;
  log("[warning]cmd %u's function now is %s,tobe reg is %s", command,
      listener->second->typeName().c_str(), proxy.typeName().c_str());
  if (!replaces) return;
  listener->second = &proxy;
  log("[trace]update cmd %u -> %s", command, proxy.typeName().c_str());
}

void QNetMgr::delCmdListener(uint32_t command, const QBaseProxy& proxy) {
  // A proxy that was replaced, or never got the command, must not remove the listener that has it
  // now.
  if (listenerOf(command) == &proxy) m_listeners.erase(command);
}

QBaseProxy* QNetMgr::listenerOf(uint32_t command) const {
  const auto listener = m_listeners.find(command);
  return listener == m_listeners.end() ? nullptr : listener->second;
}
