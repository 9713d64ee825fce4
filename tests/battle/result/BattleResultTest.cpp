#include "battle/setup/BattleInfo.h"
#include "engine/controls/ProgressBar.h"
#include "engine/input/Finger.h"
#include "features/equipment/EquipmentManager.h"
#include "player/UserStat.h"
#include "support/ResultTest.h"

namespace gh {

namespace {

class BattleResultTest : public ResultTest {
protected:
    static int64_t Times(const std::vector<std::string>& sounds, std::string_view name) {
        return std::ranges::count(sounds, name);
    }
};

TEST_F(BattleResultTest, StarsGaugesAndDropsComeInTurnAndOnlyThenTheButtons) {
    Win(DUNGEON_CATEGORY::NORMAL);
    Result().star = 3;
    Result().reward.exp = 70;
    GivePiece(1101);
    Give(Drop::GOLD_BOX, 100);
    Result().reward.AddReward_RSC_ID(777, 101, Drop::JEWEL, false, 1);  // Not in the player's stores.
    Result().rewardReqQueue = std::queue<MasterRewardInfo>(
        {{heroIds[0], QFGoodsType::Type::CRYSTAL, 5}, {heroIds[0], QFGoodsType::Type::GOLD, 900}});
    Show();
    const GameObject& row = Result().panel.Get("ItemGroup/anchor");
    ASSERT_EQ(row.ChildCount(), 2);
    EXPECT_EQ(row.localPosition.x, -137);

    RunToPhase(Phase::STAR_3);
    EXPECT_EQ(Hero(0).Unit()->exp, 0);
    RunToPhase(Phase::ITEM);
    const auto sounds = TakeSounds();
    EXPECT_EQ(Times(sounds, "Battle_PopUp_StageClearStar"), 3);
    EXPECT_EQ(Times(sounds, "Battle_Character_LevelUp"), 2);
    EXPECT_EQ(Hero(0).Unit()->lv, 3);
    EXPECT_FLOAT_EQ(Hero(0).rewardBar.EXP_Gauge()->value, 10.0f / 60);
    EXPECT_EQ(row.Child(1).localScale.x, 0);
    EXPECT_FALSE(CanTap("Button_Replay"));

    RunToPhase(Phase::REWARD);
    for (int mastered = 0; mastered < 2; ++mastered) {
        ASSERT_TRUE(RunUntil([] { return TopPopup() == Game::MASTER_UNIT_REWARD_POPUP_STATE; }, 2));
        RunFor(1.1);
        Tap("OK");
    }
    RunToPhase(Phase::END);
    Step();
    EXPECT_EQ(row.Child(1).localScale.x, 1);
    EXPECT_TRUE(CanTap("Button_Replay"));
    EXPECT_TRUE(CanTap("Button_NextStage"));
    EXPECT_FALSE(CanTap("Button_PrevStage"));
    Tap("RewardItem0/Item/sprite/ItemSummaryBtn");
    EXPECT_EQ(TopPopup(), Game::EQUIPMENT_SELL_AND_EXTRACTION_POPUP_STATE);
}

TEST_F(BattleResultTest, AFallenHeroGainsHalfAFriendsNothingAndTheServersCountGoesFirst) {
    Win(DUNGEON_CATEGORY::NORMAL, Fighters(5));
    Hero(1).KillUnit();
    Hero(2).member_type = BattleSquadSlot::MEMBER_TYPE::FRIEND;
    QFUnitInstance& nearlyMaster = *Hero(4).Unit();
    nearlyMaster.SetExp(nearlyMaster.MAX_EXP() - 1);
    Result().reward.exp = 7;
    Result().reward.syncUnitExpInfo = {{heroIds[3], 500}};
    RunFor(3);
    Show();
    RunToPhase(Phase::END);

    std::vector<int32_t> exp;
    for (int place = 0; place < 5; ++place) exp.push_back(Hero(place).Unit()->exp);
    EXPECT_EQ(exp, std::vector({7, 3, 0, 500, nearlyMaster.MAX_EXP()}));
    EXPECT_THAT(ScreenText(),
                testing::AllOf(testing::HasSubstr(", +7 experience"), testing::HasSubstr(", +3 experience")));
    EXPECT_EQ(Hero(2).rewardBar.EXP_Gauge(), nullptr);
    EXPECT_EQ(Hero(4).rewardBar.EXP_Gauge()->value, 1);
}

TEST_F(BattleResultTest, ANewLevelFetchesWhatItUnlocksAndItsPopupEndsAutoRepeat) {
    Win(DUNGEON_CATEGORY::NORMAL);
    UserStat::MyStat().SetLevel(3);
    BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::Reserve);
    Result().m_bLevelUp = true;
    TakeSentApis();
    Show();
    ASSERT_TRUE(RunUntil([] { return TopPopup() == Game::LEVEL_UP_POPUP_STATE; }, 10));
    EXPECT_THAT(TakeSentApis(), testing::Contains("QFReqShopPackageAdventureState"));

    RunFor(5);
    Finger::TapAt({20, 20});
    Step();
    EXPECT_EQ(ToastText(), LocalizedText::Get("PartySelectUIPopupState_StopAutoPlay"));
    RunFor(1);
    EXPECT_EQ(BattleInfo::Instance().AutoRepeatPlay(), BattleInfo::AutoRepeatPlayState::None);
    EXPECT_FALSE(Game::IsStackedSubGameState(Game::PARTY_SELECT_UI_POPUP_STATE));
    EXPECT_TRUE(CanTap("Button_Replay"));
}

}  // namespace

}  // namespace gh
