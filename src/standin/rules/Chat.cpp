/*
 * Tells the client where the chat server is and hands it a login key, which is worked out from the
 * previous key and the time.
 */
#include "standin/StandInChatServer.h"
#include "standin/StandInReply.h"

namespace gh::StandIn {
namespace {

// The key serves for one login at the chat server.
const StandInReply nameChatServer("QFReqChatServerList", [](StandInExchange& exchange) {
    constexpr int64_t kStep = 48271, kRange = 2147483647;
    auto& desk = exchange.state.Of<StandInChatDesk>();
    // The first remainder keeps the product within 64 bits, the second brings the key back into
    // int32_t.
    desk.key = static_cast<int32_t>((desk.key + exchange.player.now) % kRange * kStep % kRange);
    exchange.Answer("server_ip", desk.address).Answer("server_dns", desk.address).Answer("server_port", desk.port);
    exchange.Answer("game_server_id", 1).Answer("login_key", desk.key);
    exchange.Answer("chat_group_num", 1).Answer("lang_code", 1);
});

}  // namespace
}  // namespace gh::StandIn
