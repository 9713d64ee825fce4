// A win in the story may uncover a secret dungeon.

#include <gmock/gmock.h>

#include "app/startup/GameTexts.h"
#include "features/secret/SecretDB.h"
#include "features/secret/SecretDungeonInfo.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/secret/screens/SecretDungeonUIPopupState.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "standin/rules/Friends.h"
#include "standin/rules/SecretDungeons.h"
#include "support/StageTest.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

constexpr auto kFound = SUB_GAME_STATE::SECRET_DUNGEON_OPEN_DISPLAY_POPUP_STATE;

class SecretDungeonFindTest : public StageTest {
protected:
    SecretDungeonFindTest() : StageTest("seasoned") {
        // An own dungeon in which the player can attack no more is open still.
        ChangePlayer([](StandIn::Player& player) {
            auto& stages = player.Of<StandIn::SecretDungeons>().stages;
            std::erase_if(stages, [](const StandIn::SecretStage& stage) { return stage.id != 9101; });
            stages.front().attacks.resize(3);
        });
        LoadGameTexts(LocalizedText::GetLanguageCode());
        UserDataManager::CurrentUserData()->isSecretDungeonTuto.Set(true);
    }

    // Wins until one has found a dungeon.
    void Find() {
        for (int wins = 0; wins < 30 && SecretDB::Instance().myStageList.size() < 2; ++wins) {
            StartStage(101);
            WinByForce();
            ShowWholeResult();
            RunRequests();
        }
        ASSERT_EQ(SecretDB::Instance().myStageList.size(), 2);
    }
};

TEST_F(SecretDungeonFindTest, TheResultTellsOfItAndLeadsThere) {
    Find();
    ASSERT_EQ(TopPopup(), kFound) << ScreenText();
    PressBackKey();
    EXPECT_EQ(TopPopup(), kFound);
    Tap("Go");
    AwaitVillage();
    RunRequests();
    RunFor(3);
    EXPECT_EQ(TopPopup(), Game::SECRET_DUNGEON_UI_POPUP_STATE) << ScreenText();
    EXPECT_EQ(Game::Popup<SecretDungeonUIPopupState>().selectedDungeon->stage_id,
              SecretDB::Instance().myStageList.back()->stage_id)
        << "the one that was found, although an event comes first";
    ExpectSameAfterLogin();
}

TEST_F(SecretDungeonFindTest, ABossIsAsStrongAsThoseWhoFightThere) {
    const auto strongest = [this] {
        int64_t hitPoints = 0;
        for (int finds = 0; finds < 30; ++finds) {
            server.WithPlayer([](StandIn::Player& player) { player.Of<StandIn::SecretDungeons>() = {}; });
            Send<QFReqSecretStageList>();
            for (const auto& dungeon : SecretDB::Instance().stageList)
                hitPoints = std::max(hitPoints, dungeon->boss_max_hp);
        }
        return hitPoints;
    };
    EXPECT_GT(strongest(), 150'000) << "of a veteran and five friends";
    server.WithPlayer([](StandIn::Player& player) {
        player.exp = 0;
        player.Of<StandIn::Friends>().list.resize(1);
    });
    EXPECT_LE(strongest(), 60'000) << "of a newcomer and one friend";
}

}  // namespace
}  // namespace gh
