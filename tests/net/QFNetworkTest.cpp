#include "net/QFNetwork.h"

#include "Probe.h"
#include "app/Game.h"
#include "engine/base/Error.h"
#include "engine/base/Time.h"
#include "engine/io/ScriptedPhone.h"
#include "engine/io/Settings.h"
#include "engine/text/Strings.h"
#include "net/PacketSecurity.h"
#include "net/QFNetErrorCode.h"
#include "net/QFReqUpdateCheckSession.h"
#include "net/QFReqWriteClientLog.h"
#include "net/QFSecManager.h"
#include "net/QFServerManager.h"
#include "player/PlayerInfo.h"
#include "ui/GameUI.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

using QFNetworkTest = RequestProbeTest;

static_assert(RequestOf<Probe, int> && !RequestOf<Probe> && !RequestOf<Probe, std::string> &&
              !RequestOf<Probe, int, int>);

struct UnmakableProbe : IProtocol {
    static void MakePacket(JSONObject&) { throw Error("no data"); }
};

HttpAnswer Enciphered(std::string_view reply) {
    return {.body = ToBytes(PacketSecurity::Encrypt(reply, QFSecManager::aes_key))};
}

TEST_F(QFNetworkTest, TheEnvelopeNamesSessionPlayerAndServer) {
    Send<Probe>(7);
    QFNetwork::RequestPacket("QFTest");
    QFNetwork::RequestPacket("QFReqCheckCountry");
    RunRequests();

    const auto envelope = [](std::string_view api, int seq, int64_t user, int serverId, JSONObject reqdata) {
        return JSONObject::Object({{"api", api},
                                   {"apiver", JSONObject::Array({9, 3, 2, 0})},
                                   {"sid", QFNetwork::server_sid},
                                   {"seq", seq},
                                   {"timestamp", Time::WallClock()},
                                   {"user_id", user},
                                   {"server_id", serverId},
                                   {"reqdata", reqdata}});
    };
    const auto seen = server.Seen();
    ASSERT_THAT(seen, SizeIs(3));
    EXPECT_EQ(seen[0].envelope, envelope("Probe", 1, kUserId, 2, JSONObject::Object({{"number", 7}})));
    EXPECT_EQ(seen[1].envelope, envelope("QFTest", 2, kUserId, 2, JSONObject::Array({""})));
    EXPECT_EQ(seen[2].envelope, envelope("QFReqCheckCountry", 3, 0, 0, JSONObject::Array({""})));
}

TEST_F(QFNetworkTest, ARequestForAnotherServerGoesToItsGatewayInTheNameOfTheCurrentOne) {
    Settings::Set("server-guild", "https://guild.test/gateway.php");
    int calls = 0;
    const HttpStandIn guild("https://guild.test/", [&](const HttpCall& call) { return ++calls, server.Serve(call); });

    QFNetwork::RequestPacketByServerId<Probe>(QFServerManager::GetCurrentGuildServer(), 1);
    Send<QFReqUpdateCheckSession>(SERVER_TYPE::REAL_SERVER_GUILD);

    EXPECT_EQ(calls, 1);
    const auto seen = server.Seen();
    ASSERT_THAT(seen, SizeIs(2));
    EXPECT_EQ(seen[0].envelope["server_id"].Int32(), 2);
    EXPECT_EQ(seen[1].Data().Print(), R"({"req_server_id":10})");
}

TEST_F(QFNetworkTest, OneRequestIsInFlightAndTheInputWaitsForTheLastLockingOne) {
    std::vector<std::string> events;
    const auto note = [&](QFNetResult& result) {
        events.push_back(
            Format("{0}: {1} sent, locked {2}", NumberOf(result), server.Seen().size(), GameUI::IsLockedInput()));
    };
    QFNetwork::RequestPacketByUnLock<Probe>(1)->delSuccessCallback = note;
    EXPECT_FALSE(GameUI::IsLockedInput());
    QFNetwork::RequestPacket<Probe>(2)->delSuccessCallback = note;
    QFNetwork::RequestPacket<Probe>(3)->delSuccessCallback = note;
    const auto last = QFNetwork::RequestPacketByUnLock<Probe>(4);
    last->delSuccessCallback = note;
    EXPECT_TRUE(QFNetwork::IsExistPacketQueue<Probe>());
    RunRequests();

    EXPECT_THAT(events, ElementsAre("1: 1 sent, locked True", "2: 2 sent, locked True", "3: 3 sent, locked False",
                                    "4: 4 sent, locked False"));
    EXPECT_FALSE(QFNetwork::IsExistPacketQueue<Probe>());
    EXPECT_FALSE(last->RequestJSONData() || last->ReceivedJSONData());
    EXPECT_EQ(last->GetJsonDataObj(), JSONObject::Object());
}

TEST_F(QFNetworkTest, ARoutineWaitsForItsRequestAndADestroyedOwnerIsNotCalledBack) {
    int32_t answer = 0;
    Game::Instance()->StartRoutine([&]() -> Routine {
        const auto request = QFNetwork::RequestPacket<Probe>(5);
        co_await request->Finished();
        answer = NumberOf(*request);
    });
    GameObject &staying = GameObject::Create("Staying"), &going = GameObject::Create("Going");
    std::vector<int32_t> calledBack;
    const auto note = [&](QFNetResult& result) { calledBack.push_back(NumberOf(result)); };
    QFNetwork::RequestPacket<Probe>(6)->SetCallback(staying, note);
    QFNetwork::RequestPacket<Probe>(7)->SetCallback(going, note);
    going.Destroy();
    RunRequests();

    EXPECT_EQ(answer, 5);
    EXPECT_THAT(calledBack, ElementsAre(6));
}

TEST_F(QFNetworkTest, AnErrorCodeSkipsTheReaderAndStillRunsTheCallback) {
    server.FailNext("Probe", 7777);
    const auto request = QFNetwork::RequestPacket<Probe>(1);
    int calls = 0;
    request->delSuccessCallback = [&](QFNetResult& result) {
        ++calls;
        EXPECT_FALSE(result.isSucces);
        EXPECT_EQ(result.retCode, 7777);
        EXPECT_TRUE(QFNetwork::IsExistNetErrorAlertPopup()) << "the policy comes first";
    };
    RunRequests();

    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(request->IsPacketProcessFinished);
    EXPECT_THAT(request->outputs, IsEmpty());
}

TEST_F(QFNetworkTest, AReplyWithoutTheFrameOfItsRequestCountsAsUnreadable) {
    const std::string_view replies[] = {
        "Out of memory",
        R"([1,2])",
        R"({"retcode":100,"apiver":[9,3,2,0]})",
        R"({"api":"Probe","apiver":[9,3,2,0]})",
        R"({"api":"Probe","retcode":100,"timestamp":5,"retdata":{"number":1}})",
        R"({"api":"Probe","retcode":100,"apiver":[],"timestamp":5,"retdata":{"number":1}})",
        R"({"api":"Probe","retcode":99999999999999999999999})",
        R"({"api":"QFTest","retcode":100,"apiver":[9,3,2,0],"timestamp":5,"retdata":{"number":1}})",
    };
    for (const std::string_view reply : replies) {
        SCOPED_TRACE(reply);
        const HttpStandIn gateway(server.Address(), Enciphered(reply));
        const auto request = Send<Probe>(1);

        EXPECT_FALSE(request->isSucces);
        EXPECT_EQ(request->retCode, QFNetErrorCode::NETWORK_FAIL);
        EXPECT_EQ(ErrorDialogText(), TitleText::Get("444"));
        Game::ClearSubGameState();
    }
}

TEST_F(QFNetworkTest, ARefusalInAnotherRequestsNameIsHandledAsThisOnes) {
    {
        const std::string_view reply =
            R"({"api":"QFTest","retcode":400,"apiver":[9,3,2,0],"retdata":{"reason":"no power"}})";
        const HttpStandIn gateway(server.Address(), Enciphered(reply));
        const auto refused = QFNetwork::RequestPacket<Probe>(1);
        ASSERT_TRUE(RunUntil([&] { return refused->IsPacketProcessFinished; }));
    }
    RunRequests();
    EXPECT_THAT(TakeSentApis(), ElementsAre("QFReqUpdateCheckSession", "Probe"));
    EXPECT_THAT(Logged(), testing::Contains("Probe failed: no power"));
}

// It could close the screen that the callback needs.
TEST_F(QFNetworkTest, NoTouchComesBetweenAReplyAndItsCallback) {
    const auto request = QFNetwork::RequestPacket<Probe>(1);
    ASSERT_TRUE(RunUntil(
        [&] {
            EXPECT_TRUE(request->IsPacketProcessFinished || GameUI::IsLockedInput());
            return request->IsPacketProcessFinished;
        },
        5));
    EXPECT_FALSE(GameUI::IsLockedInput());
}

TEST_F(QFNetworkTest, AReplyThatBreaksItsReaderIsToldAsUnreadable) {
    server.ReplyNext("Probe", JSONObject::Object({{"numbr", 1}}));
    const auto unread = QFNetwork::RequestPacket<Probe>(1);
    std::optional<bool> toldSuccess;
    unread->delSuccessCallback = [&](QFNetResult& result) { toldSuccess = result.isSucces; };
    RunRequests();

    EXPECT_EQ(toldSuccess, false);
    EXPECT_EQ(unread->retCode, QFNetErrorCode::NETWORK_FAIL);
    EXPECT_EQ(ErrorDialogText(), TitleText::Get("444"));
    EXPECT_THAT(QFNetwork::PacketQueue, IsEmpty());
    EXPECT_FALSE(GameUI::IsLockedInput());
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("number")));
}

TEST_F(QFNetworkTest, ABrokenCallbackHoldsNeitherTheQueueNorTheInput) {
    QFNetwork::RequestPacket<Probe>(1)->delSuccessCallback = [](QFNetResult&) {
        GameUI::LockInput();
        throw Error("the screen is gone");
    };
    RunRequests();

    EXPECT_FALSE(GameUI::IsLockedInput());
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("the screen is gone")));
    EXPECT_EQ(NumberOf(*Send<Probe>(2)), 2);
}

TEST_F(QFNetworkTest, ARequestThatCannotBeMadeLeavesNoGapInTheNumbering) {
    EXPECT_THROW(QFNetwork::RequestPacket<UnmakableProbe>(), Error);
    EXPECT_THROW(QFNetwork::RequestPacket("QFReqUnheardOf"), ArgumentError);
    EXPECT_THROW(QFNetwork::RequestPacket("Probe"), ArgumentError);
    EXPECT_FALSE(GameUI::IsLockedInput());
    EXPECT_EQ(NumberOf(*Send<Probe>(1)), 1);
}

TEST_F(QFNetworkTest, RequestsOfAnExpiredSessionAreDroppedUnlessTheyNeedNone) {
    const auto dropped = QFNetwork::RequestPacket<Probe>(1);
    QFNetwork::RequestPacket("QFReqCheckCountry");
    QFNetwork::RequestPacket<QFReqWriteClientLog>(QFReqWriteClientLog::CLIENT_LOG_TYPE::ERROR_LOG,
                                                  JSONObject::Object());
    QFNetwork::RequestPacket<Probe>(2);
    QFNetwork::session_expired_sid = QFNetwork::server_sid;
    RunRequests();

    EXPECT_THAT(TakeSentApis(), ElementsAre("QFReqCheckCountry", "QFReqWriteClientLog"));
    EXPECT_FALSE(dropped->IsPacketProcessFinished);
    EXPECT_FALSE(GameUI::IsLockedInput());
}

TEST_F(QFNetworkTest, WhoHasMissedTheEndOfTheSessionHearsOfItAgain) {
    Game::GameState = Game::PLAY_STATE;
    QFNetwork::session_expired_sid = QFNetwork::server_sid;
    QFNetwork::RequestPacket<Probe>(1);
    EXPECT_TRUE(RunUntil(QFNetwork::IsExistNetErrorAlertPopup, 1));
}

TEST_F(QFNetworkTest, ANewSessionMayBeginAtAnyNumberAndDropsTheRequestsOfTheLast) {
    for (const int32_t firstSeq : {0, 500, 7}) {
        SCOPED_TRACE(firstSeq);
        const auto old = QFNetwork::RequestPacket<Probe>(1);
        QFNetwork::BeginSession(server.OpenSession(), firstSeq);
        ++QFNetwork::sent_Sequence;  // The login itself.

        EXPECT_EQ(NumberOf(*Send<Probe>(2)), 2);
        EXPECT_FALSE(old->IsPacketProcessFinished);
        EXPECT_THAT(server.TakeSeen(), SizeIs(1));
    }
    EXPECT_THROW(QFNetwork::BeginSession("", 0), FormatError);
    EXPECT_THROW(QFNetwork::BeginSession("sid", INT32_MAX), FormatError);
}

TEST_F(QFNetworkTest, ClearingTheQueueForgetsTheExchangeInFlight) {
    server.BreakNext(Mishap::Silence);
    const auto running = QFNetwork::RequestPacket<Probe>(1);
    running->delSuccessCallback = [](QFNetResult&) { ADD_FAILURE() << "called back"; };
    QFNetwork::RequestPacket<Probe>(2);
    Step(3);
    QFNetwork::ClearQueue();
    RunFor(31);

    EXPECT_THAT(server.Seen(), SizeIs(1));
    EXPECT_FALSE(ErrorDialogText());
    EXPECT_FALSE(GameUI::IsLockedInput());
}

TEST_F(QFNetworkTest, TheClockRunsInRealTimeFromTheLastSuccess) {
    constexpr int64_t kNoon = 1'767'268'800;  // 2026-01-01 12:00 UTC
    Time::SetWallClock(kNoon);
    Send<Probe>(1);
    EXPECT_EQ(QFNetwork::UtcCurrentServerTime(), kNoon);

    Time::SetWallClock(0);
    Time::SetTimeScale(3);
    RunFor(10);
    EXPECT_EQ(QFNetwork::UtcCurrentServerDateTime(), DateTime(2026, 1, 1, 12, 0, 10));

    ScriptedPhone& phone = ScriptedPhone::Install();
    phone.Answer("getTimeUtcToServer", 9 * 3600);
    phone.Answer("getTimeUtcToLocalServer", -8 * 3600);
    EXPECT_EQ(QFNetwork::EstimatedCurrentServerDateTime(), DateTime(2026, 1, 1, 21, 0, 10));
    EXPECT_EQ(QFNetwork::LocalServerDateTimeWithTimeZone(), DateTime(2026, 1, 1, 4, 0, 10));
    QFServerManager::ServerTimeZoneID.clear();
    EXPECT_EQ(QFNetwork::EstimatedCurrentServerTime(), kNoon + 10);
}

TEST_F(QFNetworkTest, TheClockRunsOnWhereASignedStampOf32BitsEnds) {
    for (const DateTime date : {DateTime(2038, 1, 19, 3, 14, 0), DateTime(2098, 12, 31)}) {
        Time::SetWallClock(date.Stamp());
        Send<Probe>(1);
        RunFor(10);
        EXPECT_EQ(QFNetwork::UtcCurrentServerDateTime(), date.AddSeconds(10));
    }
}

TEST_F(QFNetworkTest, AClientLogNamesThePlayerAndTheApplication) {
    ScriptedPhone& phone = ScriptedPhone::Install();
    phone.Answer("getAppVersion", "1.2.3");
    phone.Answer("getDID", "77");
    PlayerInfo::socialInfo.uid = 5;
    Send<QFReqWriteClientLog>(QFReqWriteClientLog::CLIENT_LOG_TYPE::MEMORY_STATUS, JSONObject::Object({{"used", 9}}));

    const auto seen = server.Seen();
    ASSERT_THAT(seen, SizeIs(1));
    EXPECT_THAT(
        seen[0].Data().Print(),
        testing::AllOf(testing::StartsWith(R"({"platform_uid":5,"user_id":1001,"did":"77","app_id":)"),
                       testing::EndsWith(R"("app_version":"1.2.3","type":"MEMORY_STATUS","content":{"used":9}})")));
}

TEST_F(QFNetworkTest, NoSecretReachesTheLog) {
    for (const Mishap mishap : {Mishap::Drop, Mishap::Rubbish, Mishap::Overload}) {
        server.BreakNext(mishap);
        Send<Probe>(1);
        ConfirmErrorDialog();
        RunRequests();
    }
    const std::string log = Strings::Join(Logged(), "\n");
    EXPECT_THAT(log, HasSubstr("Probe failed"));
    EXPECT_THAT(log, testing::Not(testing::AnyOf(HasSubstr(QFNetwork::server_sid), HasSubstr(QFSecManager::aes_key))));
}

}  // namespace
}  // namespace gh
