#include "features/parties/PartyDB.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "features/social/UserDB.h"
#include "features/social/VillageVisit.h"
#include "features/tower/screens/TowerNestedFriendListPopupState.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/GameUIVillage.h"
#include "lobby/VillageTest.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

class VillageVisitTest : public SeasonedVillageTest {
protected:
    VillageVisitTest() {
        host_->userid = QFSocial::visit_user_id = 2002;
        host_->username = "Wren";
        host_->user_level = 2;
        QFSocial::isHome = false;
        GameUI::SetActiveToggleVisitFriendMenu();
        GameUI::SetFriendUserInfoUI(*host_);
        VillageUnitManager::LoadVillageUnitActors(QFSocial::visit_village_unit());
        Step();
    }

    static void ExpectRefusal(std::string_view key) {
        Tap("03Battle Button");
        EXPECT_EQ(ToastText(), LocalizedText::Get(key));
    }

    const std::shared_ptr<User> host_ = std::make_shared<User>();
};

TEST_F(VillageVisitTest, AVisitorSeesTheHostAndComesHome) {
    EXPECT_THAT(ScreenTexts(), testing::IsSupersetOf({"Wren", "Lv.2"}));
    EXPECT_TRUE(!CanTap("11Card") && !CanTap("Adventure"));
    EXPECT_THAT(ScreenText(), testing::Not(testing::HasSubstr("Card Maker")));
    for (const int32_t level : {-1, 0, 9999}) {
        host_->user_level = level;
        GameUI::SetFriendUserInfoUI(*host_);
    }
    EXPECT_THAT(ScreenText(), testing::HasSubstr("Max"));

    PressBackKey();
    EXPECT_TRUE(GameUI::IsLockedInput());
    RunFor(3);
    EXPECT_TRUE(QFSocial::isHome && QFSocial::visit_user_id == 0 && CanTap("Options"));
    EXPECT_EQ(GameObject::FindInScenes("UnitsLayer")->ChildCount(), 5);
    EXPECT_EQ(GameObject::FindInScenes("PetLayer")->ChildCount(), 2);
}

TEST_F(VillageVisitTest, AFriendlyMatchNeedsTwoWillingPlayersOfTheArenasLevel) {
    const int32_t arenaLevel = TutorialManager::GetStartLevel(TutorialType::Arena);
    ExpectRefusal("GameUI_CannotPlayFriendlyMatchByOpponentType");
    QFSocial::Instance().friendly_match_available = QFSocial::FriendType::Friend;
    QFSocial::visit_user_level = arenaLevel;
    ExpectRefusal("GameUI_CannotPlayFriendlyMatchByOpponentLevel");
    ++QFSocial::visit_user_level;
    UserStat::MyStat().SetLevel(arenaLevel);
    ExpectRefusal("GameUI_CannotPlayFriendlyMatchByMyLevel");
    UserStat::MyStat().SetLevel(arenaLevel + 1);

    UserDataManager::CommonData().SetGameSetting(UserCommonData::GAME_SETTING::ACCEPT_FRIENDLY_MATCH, false, true);
    Tap("03Battle Button");
    RunFor(0.5);
    Tap("Yes");
    RunRequests();
    EXPECT_EQ(ToastText(), LocalizedText::Get("GameUI_CannotPlayFriendlyMatchByUsersSetting"));
    RunFor(0.5);

    QFSocial::visit_friendly_match_on = true;
    ExpectRefusal("GameUI_CannotLoadFriendParty");
    RunFor(3);
    EXPECT_TRUE(QFSocial::isHome);
}

TEST_F(VillageVisitTest, AQuestionThatIsLeftOpenIsAnsweredWithNo) {
    PressBackKey();
    RunFor(3);
    bool isAnswered = false;
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", "Common_AlreadyMissionReward", "Common_No",
                                                "Common_Yes", {}, [&] { isAnswered = true; });
    host_->userid = 905;
    VillageVisit::Go(host_);
    RunRequests();
    EXPECT_TRUE(isAnswered && !QFSocial::isHome);
}

TEST_F(VillageVisitTest, AFriendWhoIsVisitedFromTheTowerIsNoOpponent) {
    host_->userid = 901;
    host_->server_id = UserDB::MyServerId();
    QFSocial::Instance().add(host_);
    TowerNestedFriendListPopupState::OpenPopup(/*mode=*/0, /*floor=*/1, {host_});
    RunFor(0.5);
    TapAndSettle(OnRowOf("Wren", "02Button"));
    EXPECT_EQ(QFSocial::visit_user_id, 901);
    EXPECT_FALSE(CanTap("03Battle Button"));
}

TEST_F(VillageVisitTest, AFriendWithAPartyIsMetOnThePartyScreen) {
    host_->server_id = UserDB::MyServerId();
    QFSocial::Instance().add(host_);
    QFSocial::Friendly_match_party().InitSlots();
    QFSocial::Instance().friendly_match_available = QFSocial::FriendType::Friend;
    QFSocial::visit_user_level = 50;
    QFSocial::visit_friendly_match_on = true;
    UserDataManager::CommonData().SetGameSetting(UserCommonData::GAME_SETTING::ACCEPT_FRIENDLY_MATCH, true, true);
    QFSocial::Instance().getPartyByIdx(7)->partySlotList = PartyDB::Instance().partySet.partyList.front().partySlotList;
    Tap("03Battle Button");
    RunFor(1);
    ASSERT_TRUE(BattleInfo::CurrentDungeon) << ScreenText();
    EXPECT_EQ(BattleInfo::CurrentDungeon->DungeonCategory(), DUNGEON_CATEGORY::VIRTUAL_PVP);
    EXPECT_THAT(ScreenTexts(), testing::Contains(LocalizedText::Get("Common_FriendlyMatch")));
    EXPECT_EQ(Game::CountSubGameStateStack(), 1);

    // Who visits another instead, from the chat, does not find it at home.
    const auto next = std::make_shared<User>();
    next->userid = 905;
    VillageVisit::Go(next, QFSocial::FriendType::None);
    RunRequests();
    RunFor(1);
    PressBackKey();
    RunFor(3);
    EXPECT_TRUE(QFSocial::isHome);
    EXPECT_EQ(Game::CountSubGameStateStack(), 0) << ScreenText();
}

}  // namespace
}  // namespace gh
