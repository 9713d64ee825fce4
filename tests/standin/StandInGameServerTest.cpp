#include "standin/StandInGameServer.h"

#include "engine/base/Time.h"
#include "net/PacketSecurity.h"
#include "net/QFNetErrorCode.h"
#include "net/QFSecManager.h"
#include "standin/StandInReply.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

struct Purse {
    int gold = 0;
};

const StandInReply earn("QFReqEarn", [](StandInExchange& exchange) {
    exchange.retdata.SetField("gold", exchange.state.Of<Purse>().gold += exchange.reqdata["gold"].Int32Or(0));
});

class StandInGameServerTest : public EngineTest {
protected:
    JSONObject Post(std::string_view body) {
        const HttpAnswer answer =
            server.Serve({.method = "POST", .address = server.Address(), .body = {body.begin(), body.end()}});
        return JSONObject::Parse(PacketSecurity::Decrypt(ToText(answer.body), QFSecManager::aes_key).value_or(""));
    }

    JSONObject Ask(std::string_view api, std::string_view sid, int seq, JSONObject reqdata = JSONObject::Array({""})) {
        const auto envelope = JSONObject::Object({{"api", api}, {"sid", sid}, {"seq", seq}, {"reqdata", reqdata}});
        return Post(PacketSecurity::Encrypt(envelope.Print(), QFSecManager::aes_key));
    }

    int32_t CodeOf(std::string_view api, std::string_view sid, int seq) {
        const JSONObject reply = Ask(api, sid, seq);
        return reply["retcode"].Int32();
    }

    StandInGameServer server;
};

TEST_F(StandInGameServerTest, ItServesOnlyTheNewestSessionAndNoNumberTwice) {
    EXPECT_EQ(CodeOf("QFTest", "", 1), QFNetErrorCode::SESSION_EXPIRE);
    const std::string earlier = server.OpenSession();
    server.ReplyNext("QFReqLogin", JSONObject::Object());
    const JSONObject login = Ask("QFReqLogin", "", 1);
    const std::string sid = login["retdata"]["sid"].Str();
    EXPECT_EQ(login["retdata"]["seq"].Int32(), 0);

    EXPECT_EQ(CodeOf("QFTest", earlier, 1), QFNetErrorCode::SESSION_MISSMATCH);
    EXPECT_EQ(CodeOf("QFTest", sid, 1), QFNetErrorCode::SUCCESS);
    EXPECT_EQ(CodeOf("QFTest", sid, 1), QFNetErrorCode::SESSION_MISSMATCH);
    EXPECT_EQ(CodeOf("QFTest", sid, 3), QFNetErrorCode::SUCCESS);
    EXPECT_EQ(CodeOf("QFTest", sid, 2), QFNetErrorCode::SESSION_MISSMATCH);

    server.ExpireSession();
    EXPECT_EQ(CodeOf("QFTest", sid, 4), QFNetErrorCode::SESSION_EXPIRE);
    EXPECT_EQ(CodeOf("QFReqWriteClientLog", sid, 5), QFNetErrorCode::SUCCESS);
}

TEST_F(StandInGameServerTest, WhatItCannotReadOrDoesNotKnowIsRefused) {
    for (const std::string& body : {std::string("rubbish"), PacketSecurity::Encrypt(R"({"api":"QFTest"})", "other key"),
                                    PacketSecurity::Encrypt("[1]", QFSecManager::aes_key)}) {
        EXPECT_EQ(Post(body).Print(), R"({"retcode":444})");
    }
    const std::string sid = server.OpenSession();
    EXPECT_EQ(CodeOf("QFReqUnheardOf", sid, 1), QFNetErrorCode::NETWORK_FAIL);
    EXPECT_EQ(CodeOf("../replies/QFTest", sid, 2), QFNetErrorCode::NETWORK_FAIL);
}

TEST_F(StandInGameServerTest, RepliesFollowThePlayersActsAlsoInsideCombinedOnes) {
    const std::string sid = server.OpenSession();
    server.SetSample("QFReqEarn", JSONObject::Object({{"gold", 0}, {"rank", 1}}));
    server.SetSample("QFReqBoth", JSONObject::Object({{"req_earn", "@QFReqEarn"}, {"note", "@home"}}));
    server.WithState<Purse>([](Purse& purse) { purse.gold = 100; });
    server.FailNext("QFReqEarn", 1202);

    Ask("QFReqEarn", sid, 1, JSONObject::Object({{"gold", 50}}));
    Ask("QFReqEarn", sid, 2, JSONObject::Object({{"gold", 7}}));
    const JSONObject both = Ask("QFReqBoth", sid, 3);
    EXPECT_EQ(both["retdata"].Print(), R"({"req_earn":{"gold":107,"rank":1},"note":"@home"})");
    EXPECT_EQ(both["timestamp"].Int64(), Time::WallClock());
}

}  // namespace
}  // namespace gh
