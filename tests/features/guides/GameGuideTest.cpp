// The game guide: what its table means, when a guide opens by itself, and what looking at one pays.

#include <gmock/gmock.h>

#include "app/startup/GameTexts.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/DungeonRows.h"
#include "features/guides/GameGuideDB.h"
#include "features/guides/GameGuideNoti.h"
#include "features/guides/requests/QFReqGameGuideReward.h"
#include "features/guides/requests/QFReqGameGuideRewardState.h"
#include "features/guides/screens/GameGuidePopupState.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "support/Blemishes.h"
#include "support/PlayerTest.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/TextTable.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using enum DUNGEON_CATEGORY;

class GameGuideTest : public SeasonedTest {
protected:
    explicit GameGuideTest() { EnterVillage(); }

    static GameGuideDB& Read(std::string_view lines) {
        TextTable table;
        EXPECT_TRUE(table.LoadFromText("KEY|ENG\n" + std::string(lines), "ENG"));
        Game::gameGuideDB().Init(table);
        return Game::gameGuideDB();
    }
    static void TapAndWait(std::string_view control) { TapAndSettle(control, 0.6); }
};

TEST_F(GameGuideTest, ReadsWhatAGuideShows) {
    const GameGuideDB& guides = Read(
        "7_title|Jewels\n"
        "7_base_unittext1|Words\n"
        "7_info_unit1|172202_0\n"
        "7_info_unit2|172202\n"
        "7_info_unit3|nobody\n"
        "7_info_skill1|101\n"
        "7_item_1_3_text1|Floor 3\n"
        "7_item_1_3_topUnitCount|2\n"
        "7_item_2_3_text1|Again\n"
        "7_item_x_3_text1|Nowhere\n"
        "word_title|Nothing\n");
    ASSERT_EQ(guides.GetGuidePage().size(), 1u);
    const auto& page = *guides.GetGuidePageByDungeonCategory(JEWEL);
    EXPECT_EQ(page.guideTitle, "Jewels");
    EXPECT_THAT(page.basePage.textKeys, ElementsAre(testing::Pair("unittext1", "Words")));
    ASSERT_EQ(page.infoPage.unitKeys.size(), 2u);
    EXPECT_FALSE(page.infoPage.unitKeys[0].second.isAdvanced);
    EXPECT_TRUE(page.infoPage.unitKeys[1].second.isAdvanced);
    EXPECT_EQ(page.infoPage.skillKeys.size(), 1u);
    ASSERT_EQ(page.infoPage.listItems.size(), 2u);
    EXPECT_EQ(page.infoPage.listItems[0].topUnitCount, 2);
}

TEST_F(GameGuideTest, NamesTheMostUsedHeroesFirst) {
    GameGuideDB& guides = Read("7_item_1_3_topUnitCount|3\n7_item_2_4_topUnitCount|3\n");
    guides.SetJsonToStatisticStageInfo(JSONObject::Parse(R"({"statistic_stage_info": {"7": {"3": {
        "1": {"unit_rsc_id": 10001, "unit_used_count": 5}, "2": {"unit_rsc_id": 10002, "unit_used_count": 9},
        "3": {"unit_rsc_id": 1, "unit_used_count": 99}, "4": {"unit_rsc_id": 10003, "unit_used_count": 7}}}}})"));
    const auto& rows = guides.GetGuidePageByDungeonCategory(JEWEL)->infoPage.listItems;
    EXPECT_THAT(rows[0].topUnit, ElementsAre(GameGuideDB::TopUnit{10002, 9}, GameGuideDB::TopUnit{10001, 5}));
    EXPECT_TRUE(rows[1].topUnit.empty());
}

TEST_F(GameGuideTest, OpensByItselfOnceForAnAccount) {
    GameGuideDB& guides = Read("7_play|2\n1_stage|101\n5_stage|999999\n");
    EXPECT_FALSE(guides.IsGuideNotiByDungeonCategory(WORLD_BOSS)) << "nobody can clear that stage";
    EXPECT_FALSE(guides.IsGuideNotiByDungeonCategory(PET)) << "it has no guide";
    guides.IncreasePlayCntByDungeonCategory(JEWEL);
    EXPECT_FALSE(guides.IsGuideNotiByDungeonCategory(JEWEL));
    guides.IncreasePlayCntByDungeonCategory(JEWEL);
    EXPECT_TRUE(guides.IsGuideNotiByDungeonCategory(JEWEL));

    LoadGameTexts(LocalizedText::GetLanguageCode());
    UserDataManager::CurrentUserData()->gameGuideNoti->m_saveData.clear();
    GameGuidePopupState::OnNotiGameGuide(NORMAL);
    RunFor(0.5);
    EXPECT_THAT(ScreenText(), HasSubstr("From Bramble Vale to the Lantern Keep"));
    Game::ClearSubGameState();
    GameGuidePopupState::OnNotiGameGuide(NORMAL);
    EXPECT_FALSE(Game::Popup<GameGuidePopupState>().IsOpen());
}

TEST_F(GameGuideTest, PaysOnceForTheDetailsAndShowsWhoIsTakenThere) {
    const int64_t crystals = UserStat::MyStat().Crystal();
    GameGuidePopupState::OnOpen(NORMAL);
    RunFor(0.5);
    EXPECT_TRUE(Game::gameGuideDB().IsGuideRewardByDungeonCategory(NORMAL));
    TapAndWait("Details");
    EXPECT_THAT(ScreenText(), HasSubstr("Mirror Fen"));
    EXPECT_EQ(UserStat::MyStat().Crystal(), crystals + 10);
    EXPECT_TRUE(CanTap("top/unit_1"));
    GameUI::HideToastPopup();
    EXPECT_THAT(Blemishes(), IsEmpty());

    TapAndWait("Back to the list");
    TapAndWait("Pet dungeon");
    EXPECT_THAT(ScreenText(), HasSubstr("Pet points, and what they buy"));
    TapAndWait("The story");
    TapAndWait("Details");
    EXPECT_EQ(UserStat::MyStat().Crystal(), crystals + 10);
    TapAndWait("top/unit_1");
    EXPECT_TRUE(Game::IsStackedSubGameState(Game::UNIT_INFO_POPUP_STATE));
    ExpectSameAfterLogin();
    LoadGameTexts(LocalizedText::GetLanguageCode());
    Send<QFReqGameGuideRewardState>();
    EXPECT_FALSE(Game::gameGuideDB().IsGuideRewardByDungeonCategory(NORMAL));
    EXPECT_TRUE(Game::gameGuideDB().IsGuideRewardByDungeonCategory(PET));
}

TEST_F(GameGuideTest, PaysAlsoWithoutTellingAllGoods) {
    server.ReplyNext("QFReqGameGuideReward",
                     JSONObject::Parse(R"({"game_guide_reward_state_list": {"1": {"state_rewarded": 1}}})"));
    Send<QFReqGameGuideReward>(1);
    EXPECT_EQ(ToastText(), "For reading the guide: 10 crystals!");
    EXPECT_FALSE(Game::gameGuideDB().IsGuideRewardByDungeonCategory(NORMAL));
}

}  // namespace
}  // namespace gh
