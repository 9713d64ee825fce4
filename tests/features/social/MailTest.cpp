#include <gmock/gmock.h>

#include "engine/base/Time.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/Frame.h"
#include "engine/text/Strings.h"
#include "features/social/PostDB.h"
#include "features/social/PostMessage.h"
#include "features/social/requests/QFReqMessageReceive.h"
#include "features/social/screens/PostPopupState.h"
#include "net/QFNetErrorCode.h"
#include "net/QFNetwork.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using namespace StandIn;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using Tab = PostPopupState::POST_TAB_TYPE;

class MailTest : public PlayerTest {
protected:
    explicit MailTest(std::string_view startingPoint = "seasoned") : PlayerTest(startingPoint) {}

    // The mailbox holds only these, the first being the oldest.
    void Deliver(const std::vector<Letter>& letters, int32_t friendPoints = 0) {
        ChangePlayer([&](Player& player) {
            player.purse["friend_point"] = friendPoints;
            player.Of<Mailbox>().letters.clear();
            for (const Letter& letter : letters) player.Mail(letter);
        });
        EnterVillage();
        TakeSentApis();
    }
    static void Open(Tab tab) {
        PostPopupState::OpenPopup(tab);
        Settle();
    }
    static std::vector<std::string> Badges() {
        std::vector<std::string> badges;
        for (const char* tab : {"1", "2", "3", "4"}) {
            const std::string path = std::string("PostUI/02TopMenu/Reward_Number0") + tab;
            const auto& root = *Game::GetSubGSO(Game::POST_POPUP_STATE)->RootObj();
            badges.push_back(root.Get(path).ActiveSelf() ? root.Get<SpriteText>(path + "/Number").Text() : "");
        }
        return badges;
    }
    static std::string FirstLetter() {
        return PopupText("PostUI/Canvas/Background/Mask/ScrollList/Rows/0/Reward/Amount");
    }
};

TEST_F(MailTest, ALetterOfEveryKindGivesWhatItHolds) {
    EnterVillage();
    Open(Tab::ETC);
    ASSERT_EQ(PostDB::Instance().postList.size(), 47);
    for (const auto& letter : std::vector(PostDB::Instance().postList)) {
        SCOPED_TRACE(letter->msg_type);
        const auto request = Send<QFReqMessageReceive>(letter->msgid, 1);
        ASSERT_TRUE(request->isSucces) << request->retCode;
        const std::string name = QFGoodsTypeInstance::GetGoodsName(letter->type, letter->rsc_id);
        EXPECT_THAT(Strings::ToLower(ToastText()), HasSubstr(Strings::ToLower(name.substr(name.rfind(' ') + 1))));
        while (TopPopup() != Game::POST_POPUP_STATE) Game::PopSubGameState();
    }
    EXPECT_THAT(Badges(), ElementsAre("", "", "", ""));
    ExpectSameAfterLogin();
}

TEST_F(MailTest, TabsCountTheirLettersUntilTheyAreTakenOrOver) {
    Deliver({{.goods = {GOLD, 500}, .kind = PostMessage::Daily},
             {.goods = {ACTION_POINT, 10}, .kind = PostMessage::Daily},
             {.goods = {CRYSTAL, 7},
              .kind = PostMessage::CustomMessage_NeedNickName,
              .text = "{0}, {this is yours}",
              .sender_name = "Ash"}});
    server.WithPlayer([](Player& player) { player.Of<Mailbox>().letters.front().expires = player.now + 60; });
    Open(Tab::ETC);
    EXPECT_THAT(Badges(), ElementsAre("2", "1", "", ""));
    EXPECT_THAT(ScreenText(), HasSubstr("Ash, (this is yours)"));
    EXPECT_EQ(FirstLetter(), "x7");
    TapAndSettle("Order: newest first");
    EXPECT_EQ(FirstLetter(), "x500");
    TapAndSettle("Refresh");
    EXPECT_EQ(FirstLetter(), "x500") << "the order stays";

    server.FailNext("QFReqMessageReceive", QFNetErrorCode::FAILURE_MESSAGE_RECEIVE_NOT_EXIST);
    TapAndSettle("0/04Button");
    Game::PopSubGameState();
    Settle();  // The list comes anew.
    TapAndSettle("1/04Button");
    EXPECT_EQ(ToastText(), "Received: Crystal x7");
    EXPECT_THAT(Badges(), ElementsAre("1", "1", "", ""));
    RunFor(62);
    EXPECT_THAT(Badges(), ElementsAre("", "1", "", ""));
    EXPECT_THAT(ScreenText(), HasSubstr("No letter waits here."));
    ExpectSameAfterLogin();
}

// On the terminal a fight's minutes pass at once, but not for the servers.
TEST_F(MailTest, ALetterOutlastsThirtyFightsThatTakeSeconds) {
    Deliver({{.goods = {CRYSTAL, 7}}});
    server.WithPlayer([](Player& player) { player.Of<Mailbox>().letters.front().expires = player.now + 600; });
    Open(Tab::ETC);
    Time::LetFramesRunAhead();
    const int64_t start = QFNetwork::UtcCurrentServerTime();
    for (int fight = 0; fight < 30; ++fight) StepFrame(60);
    EXPECT_EQ(QFNetwork::UtcCurrentServerTime(), start);
    TapAndSettle("0/04Button");
    EXPECT_EQ(ToastText(), "Received: Crystal x7");
}

TEST_F(MailTest, OneToastTellsOfAllThatALetterHeld) {
    std::string manyFragments;
    for (int i = 0; i < 50'000; ++i) manyFragments += R"({"fragment_type":37,"fragment_rsc_id":0,"fragment_count":1},)";
    manyFragments.pop_back();
    const std::pair<std::string, std::string> cases[] = {
        {R"("gold_list":[2000,500])", "Received: Gold x2,500"},
        {R"("gold_list":[2000],"crystal_list":[7],"diamond_list":[1,2])", "Received: Gold x2,000 (and 2 more)"},
        {R"("fragment_list":[)" + manyFragments + "]", "Received: Hero Fragment x1 (and 49,999 more)"},
    };
    Deliver(std::vector<Letter>(std::size(cases), {.goods = {GOLD, 1}}));
    for (const auto& [goods, toast] : cases) {
        const int64_t letter = PostDB::Instance().postList.front()->msgid;
        Script("QFReqMessageReceive",
               R"({"message_id":)" + std::to_string(letter) + R"(,"goods_info":{)" + goods + "}}");
        Send<QFReqMessageReceive>(letter, 1);
        EXPECT_EQ(ToastText(), toast);
    }
}

TEST_F(MailTest, AToastNamesGoodsAsAllElseDoes) {
    const Goods cases[] = {{UNIT_TICKET, 2, 2},       {EQUIPMENT_TICKET, 1, 2}, {JEWEL_TICKET, 1, 1},
                           {RUNE_TICKET, 1, 1},       {HATCHING_STONE, 3},      {PET_POINT, 40},
                           {GACHA_POINT_ADVANCES, 5}, {GACHA_POINT, 10, 402}};
    for (const Goods& goods : cases) {
        Deliver({{.goods = goods}});
        Open(Tab::ETC);
        TapAndSettle("0/04Button");
        EXPECT_EQ(ToastText(), Format("Received: {0} x{1}", QFGoodsTypeInstance::GetGoodsName(goods.type, goods.rsc_id),
                                      goods.amount));
        PressBackKey();
        Settle();
    }
}

TEST_F(MailTest, AllLettersOfATabAreTakenAtOnce) {
    Deliver({{.goods = {ACTION_POINT, 1200}}, {.goods = {ACTION_POINT, 34}}, {.goods = {GOLD, 5}}});
    const int32_t energy = UserStat::MyStat().Energy();
    Open(Tab::ACTION_POINT);
    EXPECT_EQ(UserStat::MyStat().APMsgCount, 2);
    TapAndSettle("Collect all");
    EXPECT_EQ(TopPopup(), Game::POST_GET_ALL_POPUP);
    EXPECT_EQ(PopupText("Frame/GotPostItem(Clone)/Text"), "1,234");
    TapAndSettle("OK");
    EXPECT_THAT(Badges(), ElementsAre("1", "", "", ""));
    EXPECT_EQ(UserStat::MyStat().Energy(), energy + 1234);
    EXPECT_EQ(UserStat::MyStat().APMsgCount, 0);
    ExpectSameAfterLogin();
}

TEST_F(MailTest, FriendPointsMustFit) {
    const Letter gift{.goods = {FRIEND_POINT, 5}, .kind = PostMessage::Friend_Gift, .sender_name = "Maple"};
    const struct {
        int32_t held;
        size_t gifts;
        const char* button;
        const char* answer;
    } cases[] = {{1000, 2, "Collect all", "You hold as many hearts as you can.\nUse some for a summon now?"},
                 {1000, 0, "Collect all", "You hold as many hearts as you can.\nUse some for a summon now?"},
                 {996, 2, "Collect all", "You can't hold that many hearts.\nUse some for a summon now?"},
                 {996, 2, "0/04Button", "You can't hold that many hearts.\nUse some for a summon now?"},
                 {995, 2, "Collect all", ""}};
    for (const auto& [held, gifts, button, answer] : cases) {
        SCOPED_TRACE(held);
        Deliver(std::vector(gifts, gift), held);
        Open(Tab::FRIEND_POINT);
        TakeSentApis();
        TapAndSettle(button);
        if (*answer) {
            EXPECT_THAT(TakeSentApis(), Not(Contains("QFReqMessageReceive")));
            EXPECT_EQ(PopupText("Popup/Text_Notice"), answer);
            TapAndSettle("Yes");
            EXPECT_EQ(TopPopup(), Game::SHOP_UI_POPUP_STATE);
        } else {
            EXPECT_EQ(UserStat::MyStat().FriendshipPoint(), 1000);
            TapAndSettle("OK");
            EXPECT_THAT(Badges(), ElementsAre("", "", "1", "")) << "what does not fit waits";
        }
    }
}

TEST_F(MailTest, ABoosterAsksFirst) {
    Deliver({{.goods = {BOOSTER_GOLD, 1, 2}}});
    Open(Tab::ETC);
    TapAndSettle("Use");
    EXPECT_THAT(TakeSentApis(), Not(Contains("QFReqMessageReceive")));
    TapAndSettle("Yes");
    EXPECT_EQ(UserStat::MyStat().GetBoosterRatio(BOOSTER_GOLD), 15);
    ExpectSameAfterLogin();
}

class FullJewelsTest : public MailTest {
protected:
    FullJewelsTest() : MailTest("full-jewels") {}
};

TEST_F(FullJewelsTest, AJewelWaitsForRoom) {
    Deliver({{.goods = {JEWEL_APPOINT, 1, 303}}});
    Open(Tab::ETC);
    TapAndSettle("0/04Button");
    EXPECT_THAT(TakeSentApis(), Not(Contains("QFReqMessageReceive")));
    TapAndSettle("More slots");
    TapAndSettle("Buy");
    TapAndSettle("0/04Button");
    EXPECT_EQ(ToastText(), "Received: Square Emerald");
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
