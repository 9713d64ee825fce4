#include <gmock/gmock.h>

#include "app/SceneLoadState.h"
#include "battle/presentation/CharTransition.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/setup/BattleInfo.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/SpriteText.h"
#include "engine/device/Screen.h"
#include "engine/display/TextView.h"
#include "engine/input/Finger.h"
#include "engine/view/Camera.h"
#include "features/social/QFSocial.h"
#include "features/stages/DungeonDB.h"
#include "features/tutorials/GameUITutorial.h"
#include "lobby/GameUIVillage.h"
#include "lobby/InterruptActionManager.h"
#include "lobby/PlayState.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "lobby/VillageSideIconManager.h"
#include "lobby/VillageUnitManager.h"
#include "net/ServerReturnCodes.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "support/PlayerTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::IsSupersetOf;
using Mark = VillageNotificationMarkCenter::NotificationType;

class VillageTest : public PlayerTest {
protected:
    using PlayerTest::PlayerTest;

    static void Arrive() {
        Enter(Game::PLAY_STATE);
        RunFor(2);
    }
    static GameObject& Hud(std::string_view path) { return PlayState::uiVillageHUD_obj()->Get(path); }
    static UnitActor& Hero(int id) {
        return GameObject::FindInScenes(Format("UnitsLayer/{0}", id))->Get<UnitActor>("");
    }
    static Vector2 PlaceOf(int id) { return Hero(id).Object().localPosition.XY(); }
    static Vector2 PointOn(int id) {
        return Game::fieldCam->WorldToScreenPoint(Hero(id).Object().Position() + Vector3{0, 20, 0}).XY();
    }
};

class SeasonedVillageTest : public VillageTest {
protected:
    SeasonedVillageTest() : VillageTest("seasoned") { Arrive(); }
};

TEST_F(VillageTest, ANewPlayerSeesTheOpeningThenTheVillageAndWhenIdleTheArrow) {
    SceneLoadState::StartLoadScene(Game::PLAY_STATE, false);
    ASSERT_TRUE(RunUntil([] { return !SceneLoadState::IsLoading(); }));
    EXPECT_FALSE(CanTap("Options"));
    ASSERT_TRUE(RunUntil(PlayState::IsPlaying));
    EXPECT_THAT(ScreenTexts(),
                IsSupersetOf({PlayerInfo::username.c_str(), "Lv.1", "25,000", "Lv.7", "Lv.8", "News", "Mail"}));

    const GameObject& arrow = Hud("MainHUD/MainMenuUIGroup/Group/01NormalDungeonButton/GuideArrow");
    RunFor(4.9);
    EXPECT_FALSE(arrow.ActiveSelf());
    RunFor(1.2);
    EXPECT_TRUE(arrow.ActiveSelf());
    Finger::TapAt(Screen::Size() / 2);
    EXPECT_FALSE(arrow.ActiveSelf());

    Tap("11Card");
    EXPECT_EQ(TopPopup(), Game::EXPLAIN_POPUP);
}

TEST_F(VillageTest, HeroesStrikeMakeWayStrollAndLineUp) {
    Arrive();
    Finger::TapAt(PointOn(101));
    EXPECT_EQ(Hero(101).GetCA()->AniState(), CHAR_ANI_STATE::CHAR_ANI_B_ATTACK);

    Finger::PressAt(PointOn(101));
    Finger::MoveTo(PointOn(103), 40);
    Finger::Lift();
    EXPECT_TRUE(Hero(103).IsWalking());
    EXPECT_TRUE(RunUntil([] { return Hero(102).IsWalking(); }, 120));

    GameUI::WhistleButton();
    RunFor(1.5);
    EXPECT_LT((PlaceOf(101) - Vector2{-240, -140}).Length(), 20);
    EXPECT_LT((PlaceOf(103) - Vector2{240, -140}).Length(), 20);
}

TEST_F(SeasonedVillageTest, EveryButtonOpensItsScreenAndBackRestoresTheVillage) {
    const std::pair<const char*, SUB_GAME_STATE> cases[] = {
        {"01NormalDungeonButton", Game::WORLD_MAP_UI_POPUP_STATE},
        {"01Friend Button", Game::SOCIAL_POPUP_STATE},
        {"02Hero Button", Game::HERO_PUB_UI_POPUP_STATE},
        {"03HeroBook Button", Game::COLLECTION_UI_POPUP_STATE},
        {"04Achievement Button", Game::ACHIEVEMENT_POPUP_STATE},
        {"54Shop Button", Game::SHOP_UI_POPUP_STATE},
        {"05Guild", Game::GUILD_UI_POPUP_STATE},
        {"06Pet", Game::PET_MANAGE_POPUP_STATE},
        {"02Dungeon", Game::EXPLORE_LIST_POPUP_STATE},
        {"07DarkStore", Game::BLACK_MARKET_POPUP_STATE},
        {"08StoreHouse", Game::STORE_HOUSE_POPUP_STATE},
        {"09PointStore", Game::POINT_MARKET_POPUP_STATE},
        {"10Artifact", Game::ARTIFACT_POPUP_STATE},
        {"11Card", Game::CARD_MAKER_POPUP_STATE},
        {"PostIcon/Button", Game::POST_POPUP_STATE},
        {"ArenaIcon/Button", Game::ARENA_UI_POPUP_STATE},
        {"GameGuideIcon/Button", Game::GAME_GUIDE_POPUP_STATE},
    };
    for (const auto& [control, popup] : cases) {
        SCOPED_TRACE(control);
        Tap(control);
        RunFor(0.5);
        EXPECT_EQ(TopPopup(), popup);
        PressBackKey();
        RunFor(0.5);
        EXPECT_TRUE(PlayState::IsPlaying() && CanTap("EnergyGroup/Button") && CanTap("Options"));
    }
}

TEST_F(SeasonedVillageTest, MarksFollowTheirRules) {
    const struct {
        Mark mark;
        int32_t value;
        const char *object, *count;  // No count: hidden.
    } cases[] = {
        {Mark::Friend, 99, "01Friend Notice Icon/Count_Frame", "99"},
        {Mark::Friend, 100, "01Friend Notice Icon/Count_Frame", "..."},
        {Mark::Shop, 100, "54Shop Notice Icon/Count_Frame", "100"},
        {Mark::Card, 1, "11Card/Bubble_New", ""},
        {Mark::Card, 2, "11Card/Bubble_New", nullptr},
        {Mark::Explore, 2, "02Dungeon/Bubble_New", ""},
        {Mark::Guild_Reward, 1, "05Guild  Notice Icon", nullptr},
        {Mark::PetManage, 1, "06Pet  Notice Icon/New", ""},
        {Mark::SecretDungeon, 3, "SecretDungeonIcon/Button/Count_Frame", "3"},
        {Mark::SecretDungeon, 0, "SecretDungeonIcon", nullptr},
        {Mark::WorldRaid, 0, "WorldRaidIcon", ""},
        {Mark::CardTutorial, 1, "CardTutorialIcon", ""},
    };
    for (const auto& [mark, value, path, count] : cases) {
        SCOPED_TRACE(path);
        VillageNotificationMarkCenter::Instance().SetMarkByType(mark, value);
        const GameObject* object = GameObject::FindInScenes(path);
        ASSERT_EQ(object && object->ActiveInHierarchy(), count != nullptr);
        if (count && *count) EXPECT_EQ(object->Get<SpriteText>("Count_Number").Text(), count);
    }
    const auto height = [](const char* icon) { return GameObject::FindInScenes(icon)->Position().y; };
    EXPECT_GT(height("CardTutorialIcon"), height("WorldRaidIcon"));
    EXPECT_GT(height("WorldRaidIcon"), height("ArenaIcon"));
}

TEST_F(SeasonedVillageTest, OnePanelIsOpenAtATime) {
    Tap("NoticeIcon/Button");
    RunFor(0.5);
    EXPECT_TRUE(CanTap("Popup/02Guide"));
    VillageSideIconManager::Instance().HideAllSideIconPopup();
    Tap("Open_arrow_L");
    RunFor(0.5);
    EXPECT_FALSE(CanTap("Popup/02Guide"));
    Tap("FloraEventIcon/Button");
    EXPECT_EQ(TopPopup(), Game::FLORA_EVENT_POPUP_STATE);
    PressBackKey();
    RunFor(1);
    EXPECT_FALSE(CanTap("FloraEventIcon/Button"));
    EXPECT_TRUE(CanTap("Open_arrow_L"));
}

TEST_F(SeasonedVillageTest, NothingIsDoubledOrOutOfReachAfterManyEntriesAndAFailedRefresh) {
    const size_t controls = Finger::ReachableControls().size();
    for (int entry = 0; entry < 10; ++entry) {
        entry % 2 ? Screen::SetSize(1024, 768) : Screen::SetSize(1440, 720);
        if (entry == 4) server.FailNext("QFReqFarmingEventState", ServerReturnCodes::FAILURE_NOT_ENOUGH_GOLD);
        Arrive();
        if (Game::CountSubGameStateStack() > 0) Game::ClearSubGameState();
        EXPECT_EQ(Finger::ReachableControls().size(), controls) << ScreenText();
        EXPECT_EQ(GameObject::FindComponentsInScenes<QFActor>().size(), 7u);
    }
}

TEST_F(SeasonedVillageTest, ABattleEndsWhereItBegan) {
    const struct {
        DUNGEON_CATEGORY category;
        bool toVillage;
        SUB_GAME_STATE top;
    } cases[] = {
        {DUNGEON_CATEGORY::NORMAL, false, Game::WORLD_MAP_UI_POPUP_STATE},
        {DUNGEON_CATEGORY::NORMAL, true, Game::SUB_GAME_STATE_MAX},
        {DUNGEON_CATEGORY::GOD_EQUIPMENT, false, Game::EQUIPMENT_DUNGEUN_SPECIAL_POPUP_STATE},
        {DUNGEON_CATEGORY::EVENT, false, Game::EVENT_DUNGEON_POPUP_STATE},
    };
    for (const auto& [category, toVillage, top] : cases) {
        SceneLoadState::StartLoadScene(Game::PLAY_STATE, false);
        Game::PrevGameState = Game::BATTLE_STATE;
        BattleInfo::CurrentDungeon = DungeonDB::Instance().dungeonSet.DungeonsOf(category).front();
        GeneralData::GetGeneralData().isVillageShortCut = toVillage;
        ASSERT_TRUE(RunUntil([] { return !SceneLoadState::IsLoading(); }));
        RunFor(1);
        EXPECT_EQ(TopPopup(), top);
        if (toVillage) EXPECT_TRUE(CanTap("GoldGroup/Button"));
    }
}

TEST_F(SeasonedVillageTest, AVisitorIsRefusedAMatchAndComesHome) {
    QFSocial::isHome = false;
    GameUI::SetActiveToggleVisitFriendMenu();
    Tap("03Battle Button");
    EXPECT_EQ(ToastText(), "Only friends and guild members can be challenged.");
    Tap("VisitUIGroup/01Friend Button");
    EXPECT_TRUE(GameUI::IsLockedInput());
    RunFor(3);
    EXPECT_TRUE(QFSocial::isHome && CanTap("Options"));
}

TEST_F(SeasonedVillageTest, TheChoiceOfHeroesIsStored) {
    VillageUnitManager& placed = PlayerInfo::villageUnit;
    placed.RemoveUnit(109);
    placed.AddUnit(106, true);
    EXPECT_EQ(ToastText(), "A hero of this kind is in the village already.");
    placed.SendUnitSetting({}, false);
    EXPECT_EQ(GameObject::FindInScenes("UnitsLayer")->ChildCount(), 4);
    ExpectSameAfterLogin();
}

TEST_F(SeasonedVillageTest, InterruptionsWaitForTheirOccasion) {
    using Manager = InterruptActionManager;
    std::vector<int32_t> ran;
    const auto note = [&](int32_t id) { ran.push_back(id); };
    Manager::EnqueueAction(Manager::OnVillage, Manager::FirstLogin, 5, note, 1);
    Manager::EnqueueAction(Manager::OnVillage, Manager::FirstLogin, -100, note, 2);
    Manager::EnqueueAction(Manager::OnVillage, Manager::FirstOnVillageAfterLevelUp, -200, note, 3);
    for (int twice = 0; twice < 2; ++twice)
        Manager::EnqueueAction(Manager::OnVillage, Manager::FirstOnVillageToday, 0, note, 18);
    RunFor(0.2);
    EXPECT_THAT(ran, ElementsAre(2, 18));
    Game::isFirstReachLevel10 = true;
    RunFor(0.2);
    EXPECT_THAT(ran, ElementsAre(2, 18, 3));
}

TEST_F(VillageTest, TheDateChoosesTheSeason) {
    using enum PlayState::VILLAGE_ENUM;
    const std::pair<const char*, PlayState::VILLAGE_ENUM> cases[] = {
        {"03-20", SPRING}, {"10-24", AUTUMN}, {"10-31", HALLOWEEN}, {"06-01", NORMAL}};
    for (const auto& [date, season] : cases) EXPECT_EQ(PlayState::GetVillageEnum(date), season) << date;
}

}  // namespace

}  // namespace gh
