#include "engine/io/Settings.h"
#include "platform/DeviceInfo.h"
#include "platform/PlatformTest.h"
#include "player/PlayerInfo.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using namespace testing;

class GameUICouponTest : public PlatformTest {
protected:
    GameUICouponTest() { Settings::Set("coupon-server", "https://coupon.test"); }

    // These two stand before `service` because its function uses them: members are destroyed in
    // reverse order, so the service goes first. The answer is copied at each call, so a test may
    // change it between two sends.
    HttpAnswer answer;
    std::vector<HttpCall> calls;
    const HttpStandIn service{"https://coupon.test/",
                              [this](const HttpCall& call) { return calls.push_back(call), answer; }};
};

TEST_F(GameUICouponTest, PostsTheWaitingCodeOnce) {
    PlayerInfo::socialInfo.uid = 77;
    DeviceInfo::did = 5;
    // The & and = would split the form if they were not escaped; decoding must bring the code back
    // as one field.
    ThePhone().coupon = "A&B=1";
    GameUI::SendCoupon();
    // The second send must find no code waiting, so a single post is made.
    GameUI::SendCoupon();

    ASSERT_THAT(calls, SizeIs(1));
    const HttpCall& call = calls.front();
    EXPECT_EQ(call.Path(), "/ci/coupon_page/version2/submit");
    EXPECT_THAT(DecodeForm(AsText(call.body)),
                ElementsAre(Pair("lang", "en"), Pair("coupon", "A&B=1"), Pair("platform", "h"), Pair("h", "77"),
                            Pair("k", ""), Key("appid"), Pair("did", "5"), Key("etc"), Key("dummy")));
}

TEST_F(GameUICouponTest, OnlyASuccessInTheVillageFetchesTheMail) {
    // The case outside the village comes first, as the loop enters the village and does not leave
    // it. A code of 100 counts as text and as a number, but not with status 500, and a page that
    // is no JSON must do no harm.
    const struct {
        bool inVillage;
        std::string reply;
        int status;
        bool fetches;
    } cases[] = {
        {false, R"({"code":"100"})", 200, false}, {true, R"({"code":"100"})", 200, true},
        {true, R"({"code":100})", 200, true},     {true, R"({"code":"203"})", 200, false},
        {true, R"({"code":"100"})", 500, false},  {true, "<html>", 200, false},
    };
    for (const auto& [inVillage, reply, status, fetches] : cases) {
        if (inVillage && Game::GameState != Game::PLAY_STATE) Enter(Game::PLAY_STATE);
        // Clears away requests left by entering the village or by the case before, which might
        // fetch the mail too.
        RunRequests();
        TakeSentApis();
        answer = {.body = Bytes(reply.begin(), reply.end()), .status = status};
        ThePhone().coupon = "GIFT";
        GameUI::SendCoupon();
        Step(2);
        RunRequests();
        EXPECT_THAT(TakeSentApis(), Contains("QFReqMessageList").Times(fetches)) << reply << status;
    }
}

}  // namespace
}  // namespace gh
