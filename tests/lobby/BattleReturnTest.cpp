#include "app/SceneLoadState.h"
#include "data/GeneralData.h"
#include "features/social/QFSocial.h"
#include "features/stages/DungeonDB.h"
#include "lobby/VillageTest.h"
#include "net/ServerReturnCodes.h"

namespace gh {
namespace {

class BattleReturnTest : public SeasonedVillageTest {
protected:
    void ComeBackFrom(DUNGEON_CATEGORY category) {
        dungeon_ = *DungeonDB::Instance().dungeonSet.GetDungeon(1);
        dungeon_.type = static_cast<int32_t>(category);
        SceneLoadState::StartLoadScene(Game::PLAY_STATE, false);
        Game::PrevGameState = Game::BATTLE_STATE;
        BattleInfo::CurrentDungeon = &dungeon_;
        AwaitVillage();
        RunFor(2);
    }

    Dungeon dungeon_;
};

TEST_F(BattleReturnTest, ABattleEndsWhereItBegan) {
    using enum DUNGEON_CATEGORY;
    const std::pair<DUNGEON_CATEGORY, SUB_GAME_STATE> cases[] = {
        {NORMAL, Game::WORLD_MAP_UI_POPUP_STATE},
        {TOWER_OF_TREASURE, Game::TOWER_OF_TREASURE_UI_POPUP_STATE},
        {EQUIPMENT, Game::EQUIPMENT_DUNGEON_POPUP_STATE},
        {JEWEL, Game::JEWEL_DUNGEON_POPUP_STATE},
        {PET, Game::PET_DUNGEON_POPUP_STATE},
        {RUNE, Game::RUNE_DUNGEON_POPUP_STATE},
        {ADVANCE, Game::UNIT_ADVANCE_DUNGEON_POPUP_STATE},
        {GOD_EQUIPMENT, Game::EQUIPMENT_DUNGEUN_SPECIAL_POPUP_STATE},
        {EVENT, Game::EVENT_DUNGEON_POPUP_STATE},
        {PVP, Game::WORLD_MAP_UI_POPUP_STATE},
        {GUILD, Game::GUILD_BATTLE_MAP_UI_POPUP_STATE},
        {VIRTUAL_PVP, Game::GUILD_UI_POPUP_STATE},
        {WORLD_RAID, Game::WORLD_BOSS_DUNGEON_SELECT_POPUP_STATE},
    };
    for (const auto& [category, screen] : cases) {
        ComeBackFrom(category);
        EXPECT_TRUE(Game::IsStackedSubGameState(screen)) << static_cast<int>(category) << ScreenText();
    }
    QFSocial::Instance().friendly_match_available = QFSocial::FriendType::Friend;
    ComeBackFrom(VIRTUAL_PVP);
    EXPECT_EQ(TopPopup(), Game::SOCIAL_POPUP_STATE);
    EXPECT_EQ(QFSocial::Instance().friendly_match_available, QFSocial::FriendType::None);
}

TEST_F(BattleReturnTest, WhereNothingIsReopenedTheBarShows) {
    using enum DUNGEON_CATEGORY;
    GeneralData::GetGeneralData().shortCuts.isVillageShortCut = true;
    for (const DUNGEON_CATEGORY category : {NORMAL, SECRET, SPECIAL, SKY_CASTLE, VIRTUAL_GUILD}) {
        ComeBackFrom(category);
        EXPECT_TRUE(Game::CountSubGameStateStack() == 0 && CanTap("GoldGroup/Button")) << static_cast<int>(category);
    }
}

TEST_F(BattleReturnTest, ARefusedStateClosesItsScreenAndTheHeroHallStillOpens) {
    server.FailNext("QFReqFarmingMythologyEquipmentState", ServerReturnCodes::FAILURE_NOT_ENOUGH_GOLD);
    GeneralData::GetGeneralData().shortCuts.isHeroPubShortCut = true;
    ComeBackFrom(DUNGEON_CATEGORY::GOD_EQUIPMENT);
    EXPECT_FALSE(Game::IsStackedSubGameState(Game::EQUIPMENT_DUNGEUN_SPECIAL_POPUP_STATE));
    EXPECT_TRUE(Game::IsStackedSubGameState(Game::HERO_PUB_UI_POPUP_STATE));
}

}  // namespace
}  // namespace gh
