#include "standin/StandInRelease.h"
#include "standin/StandInReply.h"

// The way into the game leads to the stand-in content server.

namespace gh::StandIn {
namespace {

void NameContentServer(StandInExchange& exchange) {
    const auto& release = exchange.state.Of<StandInRelease>();
    if (release.staticDataVersion == 0) return;
    exchange.Answer("CDN_rsc_url", release.staticDataAddress);
    exchange.Answer("CDN_contents_root_url", release.contentAddress());
}

const StandInReply checkCountry("QFReqCheckCountry", [](StandInExchange& exchange) {
    if (exchange.state.Of<StandInRelease>().offersServers) exchange.Answer("interface", 0);
});

const StandInReply checkVersion("QFReqCheckVersion", NameContentServer);
const StandInReply combineVersion("QFReqCombineVersion", NameContentServer);

const StandInReply dataVersion("QFReqGetRscVersion", [](StandInExchange& exchange) {
    const int32_t announced = exchange.state.Of<StandInRelease>().staticDataVersion;
    const int32_t version = announced == 0 ? exchange.tables.version : announced;
    exchange.Answer("version", JSONObject::Array({JSONObject::Object({{"name", "version"}, {"ver", version}})}));
});

}  // namespace
}  // namespace gh::StandIn
