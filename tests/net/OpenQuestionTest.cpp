#include "net/Refusals.h"

#include <vector>

#include "engine/base/Time.h"
#include "features/exploration/requests/QFReqExploreState.h"
#include "net/QFNetErrorCode.h"
#include "net/RequestKind.h"
#include "net/RequestRules.h"
#include "support/PlayerTest.h"

namespace gh {

struct WeatherState : IProtocol {};
struct WeatherUpdate : IProtocol {};
struct WeatherBuy : IProtocol {};
struct WeatherSearch : IProtocol {
    static void MakePacket(JSONObject& json, int32_t day) { json.AddField("day", day); }
};

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

class OpenQuestionTest : public NetTest {
protected:
    OpenQuestionTest() {
        Game::GameState = Game::PLAY_STATE;
        auto fair = JSONObject::Object();
        fair.AddField("sky", "blue");
        for (const auto* api : {"WeatherState", "WeatherUpdate", "WeatherBuy", "WeatherSearch"})
            server.SetSample(api, fair);
    }

    // The seconds after which the server was asked, while so many pass.
    std::vector<int> AskedWithin(int seconds) {
        std::vector<int> asked;
        for (int second = 1; second <= seconds; ++second) {
            Time::SkipRealtime(1);
            Refusals::Instance().AskNext();
            RunRequests();
            EXPECT_FALSE(ErrorDialogText());
            asked.insert(asked.end(), TakeSentApis().size(), second);
        }
        return asked;
    }

    // Refuses it once, and tells the player.
    template <class Request>
    void Refuse(auto... arguments) {
        server.FailNext(RequestName<Request>(), 7777);
        Send<Request>(arguments...);
        ConfirmErrorDialog();
        Step();  // What is asked in the frame of a touch counts as the player's.
        TakeSentApis();
    }
};

TEST_F(OpenQuestionTest, AQuestionIsAskedQuietlyAndMoreAndMoreRarelyUntilItIsAnswered) {
    int answers = 0;
    server.GoOnRefusing("WeatherState", 7777);
    QFNetwork::RequestPacket<WeatherState>()->onAnswer = [&] { ++answers; };
    RunRequests();
    ConfirmErrorDialog();
    TakeSentApis();
    EXPECT_THAT(AskedWithin(300), ElementsAre(2, 22, 222));
    server.WorkAsUsual();
    EXPECT_EQ(answers, 0);
    EXPECT_EQ(AskedWithin(3000).size(), 1);
    EXPECT_EQ(answers, 1);
}

TEST_F(OpenQuestionTest, WhatIsEmptyTwiceIsAnswered) {
    int answers = 0;
    server.SetSample("WeatherState", JSONObject::Object());
    QFNetwork::RequestPacket<WeatherState>()->onAnswer = [&] { ++answers; };
    RunRequests();
    TakeSentApis();
    EXPECT_EQ(answers, 0);
    EXPECT_THAT(AskedWithin(300), ElementsAre(2));
    EXPECT_EQ(answers, 1);
}

TEST_F(OpenQuestionTest, ADeedASearchAndWhatIsAnsweredOtherwiseAreNotAskedAgain) {
    Refuse<WeatherUpdate>();
    Refuse<WeatherSearch>(1);
    Refuse<WeatherState>();
    Send<WeatherState>();
    TakeSentApis();
    EXPECT_THAT(AskedWithin(100), IsEmpty());
}

TEST_F(OpenQuestionTest, WhatAScreenMayBeChangingIsAskedForOnlyInTheVillage) {
    Refuse<QFReqExploreState>();
    Game::PushSubGameState(Game::HELP_POPUP_STATE);
    EXPECT_THAT(AskedWithin(10), IsEmpty());
    Game::ClearSubGameState(true);
    EXPECT_THAT(AskedWithin(10), ElementsAre(1));
}

TEST_F(OpenQuestionTest, DuringAPauseOnlyWhatThePlayerTapsForIsSent) {
    server.GoOnRefusing("WeatherUpdate", 7777);
    const auto sent = [this](const QFNetResultPtr& request) {
        RunRequests();
        EXPECT_FALSE(request->isSucces);
        return TakeSentApis().size();
    };
    for (int tap = 0; tap < 3; ++tap) {
        EXPECT_EQ(sent(QFNetwork::RequestPacket<WeatherUpdate>()), 1);
        ConfirmErrorDialog();
        Step();
    }
    for (const int expected : {1, 0, 0}) {
        EXPECT_EQ(sent(QFNetwork::RequestPacketByUnLock<WeatherUpdate>()), expected);
        EXPECT_FALSE(ErrorDialogText());
    }
    Time::SkipRealtime(2);
    EXPECT_EQ(sent(QFNetwork::RequestPacketByUnLock<WeatherUpdate>()), 1);
}

TEST_F(OpenQuestionTest, NobodyBuysBeforeItIsKnownWhatHeHas) {
    constexpr int32_t kSentTwice = QFNetErrorCode::FAILURE_INNER_NETWORK_ERROR;
    for (const int32_t code : {7777, kSentTwice}) {
        server.GoOnRefusing("WeatherState", code);
        Send<WeatherState>();
        ConfirmErrorDialog();
        TakeSentApis();
        EXPECT_FALSE(Send<WeatherBuy>()->isSucces);
        EXPECT_TRUE(ErrorDialogText());
        ConfirmErrorDialog();
        EXPECT_THAT(TakeSentApis(), Not(Contains("WeatherBuy"))) << code;
        server.WorkAsUsual();
        AskedWithin(2);
        EXPECT_TRUE(Send<WeatherBuy>()->isSucces);
    }
}

// Nobody waits for these answers, so they open nothing, and lead nowhere.
TEST_F(SeasonedTest, NoAnswerThatComesByItselfActs) {
    EnterVillage();
    RunFor(5);
    Game::ClearSubGameState(true);
    for (const RequestKind* kind : RequestKind::All()) {
        if (!kind->name.starts_with("QF") || !RequestRules::StaysOpen(*kind)) continue;
        QFNetwork::RequestPacket(kind->name);
        RunRequests();
        EXPECT_EQ(Game::CountSubGameStateStack(), 0) << kind->name;
        EXPECT_EQ(Game::GameState, Game::PLAY_STATE) << kind->name;
        EXPECT_EQ(ToastText(), "") << kind->name;
        Game::ClearSubGameState(true);
    }
}

}  // namespace
}  // namespace gh
