#include "lobby/VillageTest.h"

#include "app/SceneLoadState.h"
#include "app/startup/GameTexts.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/BattleMotions.h"
#include "battle/presentation/CharTransition.h"
#include "battle/presentation/FixedSizeUI.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "data/GeneralData.h"
#include "data/schema/ClientRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/ShopRows.h"
#include "engine/controls/Control.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/device/Screen.h"
#include "engine/display/Sight.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/view/Camera.h"
#include "engine/words/TextView.h"
#include "features/chat/ChatNotifyFrame.h"
#include "features/chat/QFChatUI.h"
#include "features/heroes/UnitManager.h"
#include "features/items/QFTicketManager.h"
#include "features/packages/PackageInstance.h"
#include "features/packages/screens/PackageInfoPopupState.h"
#include "features/worldboss/BossRaidInfo.h"
#include "lobby/CostEnergy.h"
#include "lobby/GameUIResourceBar.h"
#include "lobby/GameUIVillage.h"
#include "lobby/InterruptActionManager.h"
#include "lobby/VillageUnitManager.h"
#include "net/ServerReturnCodes.h"
#include "player/PlayerInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "standin/rules/Arena.h"
#include "support/Covered.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;

UnitActor& Villager(int id) {
    return GameObject::FindInScenes(Format("UnitsLayer/{0}", id))->Get<UnitActor>("");
}

Vector2 PlaceOf(int id) {
    return Villager(id).Object().localPosition.XY();
}

Vector2 PointOn(int id) {
    return Game::fieldCam->WorldToScreenPoint(Villager(id).Object().Position() + Vector3{0, 20, 0}).XY();
}

TEST_F(VillageTest, ANewPlayerSeesTheOpeningThenTheVillageAndWhenIdleTheArrow) {
    InterruptActionManager::IsFirstLogin = false;
    BattleMotions::EarthQuakeStart();  // The fight before was skipped in the middle of one.
    BattleMotions::FieldCamAniStop();
    SceneLoadState::StartLoadScene(Game::PLAY_STATE, false);
    ASSERT_TRUE(RunUntil([] { return !SceneLoadState::IsLoading(); }));
    EXPECT_FALSE(CanTap("Options"));
    Game::CurrentGSO()->Suspend(), Game::CurrentGSO()->Resume();  // As for an error that the player has read.
    EXPECT_FALSE(PlayState::IsPlaying());
    ASSERT_TRUE(RunUntil(PlayState::IsPlaying));
    EXPECT_THAT(ScreenTexts(),
                IsSupersetOf({PlayerInfo::username.c_str(), "Lv.1", "25,000", "Black Market, opens at Lv.7",
                              "Explorations, opens at Lv.8", "News", "Mail"}));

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

TEST_F(VillageTest, TheStorehouseIsMarkedUntilThePlayerHasLookedThere) {
    constexpr std::string_view kMark = "Village/MainBackground/08StoreHouse/Bubble_New";
    Arrive();
    EXPECT_FALSE(IsShown(kMark));
    QFTicketManager::AddTicketByJSON(QFGoodsType::Type::UNIT_TICKET,
                                     JSONObject::Parse(R"({"ticket_id": 99, "ticket_rsc_id": 1})"));
    for (const bool isUnread : {true, false}) {
        Restart();
        Arrive();
        EXPECT_EQ(IsShown(kMark), isUnread);
        Tap("Storehouse");
    }
}

TEST_F(VillageTest, HeroesStrikeMakeWayStrollAndLineUp) {
    Arrive();
    Finger::TapAt(PointOn(101));
    EXPECT_EQ(Villager(101).GetCA()->AniState(), CHAR_ANI_STATE::CHAR_ANI_B_ATTACK);

    Finger::PressAt(PointOn(101));
    Finger::MoveTo(PointOn(103), 40);
    Finger::Lift();
    EXPECT_TRUE(Villager(103).IsWalking());
    EXPECT_TRUE(RunUntil([] { return Villager(102).IsWalking(); }, 120));

    GameUI::WhistleButton();
    RunFor(1.5);
    EXPECT_LT((PlaceOf(101) - Vector2{-240, -140}).Length(), 20);
    EXPECT_LT((PlaceOf(103) - Vector2{240, -140}).Length(), 20);
}

TEST_F(VillageTest, ATapOnAHerosBubbleIsATapOnTheHero) {
    Arrive();
    GameObject& bubble =
        Make("Bubble at=0,-500,600 layer=VILLAGE_HUD tag=tag_Bubble collider 60x40", &Villager(102).FsUI->Object());
    Finger::TapAt(Finger::PointOf(bubble));
    EXPECT_EQ(Villager(102).GetCA()->AniState(), CHAR_ANI_STATE::CHAR_ANI_B_ATTACK);
}

TEST_F(VillageTest, WhereverAHeroStrollsNoSignHidesHisHead) {
    Arrive();
    std::vector<Seen> signs;
    GatherSight(signs);
    std::erase_if(signs, [](const Seen& seen) {
        const auto* plate = dynamic_cast<const Sprite*>(seen.renderer);
        return seen.camera != Game::guiCam || !plate || plate->color.a < 0.75f || seen.Shown().width < 60;
    });
    std::set<std::string> hiding;
    for (float x = -800; x <= 800; x += 40) {
        for (float y = -500; y <= 300; y += 20) {
            if (!CharTransition::IsWalkByGround({x, y})) continue;
            Villager(101).GetCT()->SetPosition(x, y);
            const Vector3 head = Villager(101).UI_ANCHOR_TRANS()->Position() - Vector3{0, 50, 0};
            for (const Seen& sign : signs) {
                if (sign.Shown().Contains(Game::fieldCam->WorldToScreenPoint(head).XY()))
                    hiding.insert(sign.renderer->Object().Path());
            }
        }
    }
    EXPECT_THAT(hiding, IsEmpty());
}

TEST_F(SeasonedVillageTest, NeitherTheBellNorADealsSignHidesWhoRestsOrTheName) {
    for (const bool isCovered : {false, true}) {
        if (isCovered) GameUI::OpenMessagePopup("Notice", "Look here");
        EXPECT_TRUE(Villager(102).IsBehindButtonAt({520, -170}));
        EXPECT_TRUE(Villager(102).IsBehindButtonAt({-560, -260})) << "the sign is above the head";
        EXPECT_FALSE(Villager(102).IsBehindButtonAt({0, -170})) << "a dialog will be closed again";
    }
}

TEST_F(SeasonedVillageTest, WhoeverEndsBehindAButtonGoesOn) {
    Arrive();
    const auto isHidden = [] { return Villager(102).IsBehindButtonAt(PlaceOf(102)); };
    Villager(102).GetCT()->SetForcedCharWalkAction({520, -170, 0}, 1);
    ASSERT_TRUE(RunUntil([&] { return isHidden() && !Villager(102).IsWalking(); }, 3));
    EXPECT_TRUE(RunUntil([&] { return !isHidden(); }, 4));
}

TEST_F(SeasonedVillageTest, NoIconHidesTheMarkOfABuilding) {
    Arrive();
    Screen::SetSize(1024, 768);
    for (const char* building : {"02Dungeon", "07DarkStore", "08StoreHouse", "09PointStore", "10Artifact", "11Card"}) {
        GameObject& mark = GameObject::FindInScenes(building)->Get("Bubble_New");
        mark.SetActive(true);
        Step();
        const Vector2 place = Finger::PointOf(mark);
        EXPECT_THAT(TappableIn({place.x - 12, place.y - 12, 24, 24}), Not(Contains(HasSubstr("Icon/"))));
    }
}

TEST_F(VillageTest, FromTwentyPixelsOnAPressCarriesTheHero) {
    Arrive();
    for (const bool hasMouse : {false, true}) {
        for (const float pixels : {19, 20}) {
            Input::SetMousePresent(hasMouse);
            TakeSounds();
            Finger::PressAt(PointOn(101));
            Finger::MoveBy({0, pixels + 0.1f});
            Finger::Lift();
            const auto sounds = TakeSounds();
            EXPECT_EQ(std::ranges::count(sounds, "UI_Character_Catched"), pixels == 20);
            EXPECT_EQ(std::ranges::count(sounds, "UI_Character_Fall&Set"), pixels == 20);
        }
    }
}

TEST_F(SeasonedVillageTest, TheWayFromTheMapIntoABattlePlaysNoVillageMusic) {
    Arrive();
    Tap("01NormalDungeonButton");
    RunFor(1);
    TakeSounds();
    StartStage(101);
    EXPECT_THAT(TakeSounds(), Not(Contains(testing::HasSubstr("Menu"))));
}

TEST_F(SeasonedVillageTest, EveryButtonOpensItsScreenAndBackRestoresTheVillage) {
    ChangePlayer([](StandIn::Player& player) { StandIn::ArenaOf(player).rewards.clear(); });
    LoadGameTexts("ENG");
    Arrive();
    UserDataManager::CurrentUserData()->ArenaEventRuleConfirm.Set(true);  // Neither arena nor event dungeons have news.
    UserDataManager::CurrentUserData()->shownEventNoticeWorldMap.Set(2);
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
        {"Options", Game::OPTION_POPUP_STATE},
        {"EnergyGroup/Button", Game::SHOP_UI_POPUP_STATE},
        {"BPGroup/Button", Game::SHOP_UI_POPUP_STATE},
        {"GoldGroup/Button", Game::SHOP_UI_POPUP_STATE},
        {"GemstoneGroup/Button", Game::SHOP_UI_POPUP_STATE},
        {"DiamondGroup/Button", Game::SHOP_UI_POPUP_STATE},
    };
    std::string music;
    for (const auto& [control, popup] : cases) {
        SCOPED_TRACE(control);
        Tap(control);
        RunFor(0.5);
        EXPECT_EQ(TopPopup(), popup);
        PressBackKey();
        RunFor(0.5);
        EXPECT_TRUE(PlayState::IsPlaying() && CanTap("EnergyGroup/Button") && CanTap("Options"));
        EXPECT_FALSE(IsShown("FpointGroup"));
        for (const std::string& sound : TakeSounds()) {
            if (sound.find("MASTER") != sound.npos) music = sound;
        }
        EXPECT_EQ(music, "3.MASTER_GLIMMERHOLD_Menu");
    }
    Tap("ChattingButton");
    EXPECT_TRUE(QFChatUI::IsWindowOpen());
    Tap("ChattingButton");
    EXPECT_FALSE(QFChatUI::IsWindowOpen());
}

TEST_F(SeasonedVillageTest, ANameIsATapOnWhatItNames) {
    Arrive();
    const std::pair<const char*, SUB_GAME_STATE> cases[] = {
        {"MainHUD/MainMenuUIGroup/Group/02HeroText", Game::HERO_PUB_UI_POPUP_STATE},
        {"MainHUD/MainMenuUIGroup/Group/54ShopText", Game::SHOP_UI_POPUP_STATE},
    };
    for (const auto& [name, popup] : cases) {
        SCOPED_TRACE(name);
        Finger::TapAt(Finger::PointOf(Hud(name)));
        RunFor(0.5);
        EXPECT_EQ(TopPopup(), popup);
        PressBackKey();
        RunFor(0.5);
    }
}

TEST_F(SeasonedVillageTest, TheBarShowsWhatItIsAskedFor) {
    UserStat::MyStat().SetEnergy(1000);
    EXPECT_THAT(ScreenTexts(), IsSupersetOf({"1,000/69", "5,000,000"}));
    EXPECT_FALSE(IsShown("EnergyGroup/Time"));
    UserStat::MyStat().SetEnergy(68);
    EXPECT_TRUE(IsShown("EnergyGroup/Time"));

    GameUI::SetVisibleCostumePointUI(true);
    GameUI::SetVisibleFarmingPUI(true);
    Step();
    const auto x = [](const char* group) { return GameObject::FindInScenes(group)->Position().x; };
    ASSERT_TRUE(IsShown("CostumeCardGroup"));
    EXPECT_LT(x("CostumeCardGroup") + 124, x("FpointGroup"));
    EXPECT_LT(x("FpointGroup") + 124, x("EnergyGroup"));
}

TEST_F(SeasonedVillageTest, ACostRisesFromItsButtonBeforeTheAction) {
    bool hasActed = false;
    GameUI::ShowCostEnergyEffect(*TextView::FindControl("Adventure"), CostEnergy::ENERGY_TYPE::FARMING_POINT, -1500,
                                 [&] { hasActed = true; });
    RunFor(0.2);
    EXPECT_EQ(GameObject::FindInScenes("CostText")->Get<SpriteText>("").PlainText(), "x1,500");
    EXPECT_TRUE(IsShown("Icon/Icon_Fpoint") && !hasActed);
    RunFor(0.5);
    EXPECT_TRUE(!IsShown("Icon/Icon_Fpoint") && hasActed);
}

TEST_F(SeasonedVillageTest, NothingIsDoubledOrOutOfReachAfterTenBattlesAndAFailedRefresh) {
    const size_t controls = Finger::ReachableControls().size();
    for (int battle = 0; battle < 10; ++battle) {
        SCOPED_TRACE(battle);
        battle % 2 ? Screen::SetSize(1024, 768) : Screen::SetSize(1440, 720);
        Win(101);
        ShowWholeResult();
        if (battle == 4) server.FailNext("QFReqFarmingEventState", ServerReturnCodes::FAILURE_NOT_ENOUGH_GOLD);
        const bool byTheMap = battle % 3 == 0;
        byTheMap ? TheBattle().BattleEnd() : GameUI::gotoVillageFromBattle_Button();
        AwaitVillage();
        RunFor(2);
        EXPECT_EQ(Game::IsStackedSubGameState(Game::WORLD_MAP_UI_POPUP_STATE), byTheMap);
        for (int key = 0; key < 3 && Game::CountSubGameStateStack() > 0; ++key) {
            PressBackKey();
            RunFor(1);
        }
        ChatNotifyFrame::Instance()->Clear();
        EXPECT_EQ(Finger::ReachableControls().size(), controls) << ScreenText();
        EXPECT_EQ(GameObject::FindComponentsInScenes<QFActor>().size(), 7u);
        EXPECT_EQ(GameObject::FindComponentsInScenes<FixedSizeUI>().size(), 7u);
    }
}

TEST_F(VillageTest, TheFirstRefreshEndsAlthoughItIsBoundAgainAndItsRepliesComeLate) {
    Game::isFirstStarting = InterruptActionManager::IsFirstLogin = false;
    SceneLoadState::StartLoadScene(Game::PLAY_STATE, false);
    auto& marks = VillageNotificationMarkCenter::Instance();
    ASSERT_TRUE(RunUntil([&] { return marks.ActiveNotificationQueue(); }));
    GameUI::SetNewIconForVillageBackground();
    RunFor(3);
    EXPECT_TRUE(!Game::isFirstLoading && CanTap("Mail"));
    EXPECT_THAT(TakeSentApis(), Contains("QFReqCombineShopPackage"));

    // Only the loop is left to take these results, and later entries ask for less.
    marks.RefreshNotifications();
    RunFor(2);
    EXPECT_THAT(TakeSentApis(),
                testing::AllOf(Contains("QFReqCombineUserNoti"), Not(Contains("QFReqCombineShopPackage"))));
    Game::isFirstLoading = true;
    marks.RefreshNotifications();
    RunFor(2);
    EXPECT_FALSE(Game::isFirstLoading);
}

TEST_F(SeasonedVillageTest, ANewDayGivesTheTriesAtTheWorldBossBackAndFavoursAnotherElement) {
    GeneralData& general = GeneralData::GetGeneralData();
    BossRaidInfo::SetTries(JSONObject::Parse(R"({"try_count_max": 3, "try_count": 2})"));
    general.worldbossInfo.currentBossDay = 0;  // As at a start, when the login has told the tries before.
    RunFor(2);
    EXPECT_EQ(general.worldbossInfo.RemainBossTryCount, 1);
    --general.worldbossInfo.currentBossDay, --general.worldbossInfo.toldDay;
    general.weekDay = GeneralData::WEEKDAY{(BossRaidInfo::WeekID() + 6) % 7};
    RunFor(3);
    EXPECT_EQ(general.worldbossInfo.RemainBossTryCount, 3);
    EXPECT_EQ(general.weekDay, GeneralData::WEEKDAY{BossRaidInfo::WeekID()});
}

TEST_F(SeasonedVillageTest, OfMoreHeroesThanPlacesAsManyStandAsFit) {
    Game::RSC().general->unit_boss_count = 7;
    VillageUnitManager& placed = PlayerInfo::villageUnit;
    for (const auto& hero : UnitManager::GetUnitDic(UserStat::MyStat().Userid)->Values())
        placed.AddUnit(hero->id, false);
    ASSERT_EQ(placed.UnitCount(), 7);
    VillageUnitManager::LoadVillageUnitActors(placed);
    Step();
    EXPECT_EQ(GameObject::FindInScenes("UnitsLayer")->ChildCount(), 5);
}

TEST_F(SeasonedVillageTest, AHeroWhoCannotBeShownLeavesTheVillageWhole) {
    const int64_t stranger = 102;
    UnitManager::GetUnit(stranger, UserStat::MyStat().Userid)->rsc_id = -7;
    Arrive();
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Hero Object is null")));
    EXPECT_TRUE(CanTap("Options") && !GameObject::FindInScenes(Format("UnitsLayer/{0}", stranger)));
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
    Manager::CleanQueue();
    Manager::IsFirstLogin = true;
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

// What is left of one level's offers would greet the next level.
TEST_F(SeasonedVillageTest, ALevelsOfferIsMadeOnce) {
    auto packages = PackageInstance::GetVillagePackages();
    std::erase_if(packages, [](const auto& package) { return !package->IsShowSideIcon(); });
    for (Package& row : Game::RSC().shop_package->list)
        row.condition_pop = row.id == packages.front()->id
                                ? static_cast<int32_t>(Package::PopupOpenCondition::OnVillageAfterLegendaryLevelUp)
                                : 0;
    Game::isFirstReachLevel3_20 = Game::isFirstReachLevel40_80 = true;
    for (const bool isOffered : {true, false}) {
        SceneLoadState::StartLoadScene(Game::PLAY_STATE, false);
        AwaitVillage();
        RunFor(3);
        EXPECT_EQ(PackageInfoPopupState::IsOpen(packages.front()->id), isOffered);
    }
    EXPECT_EQ(InterruptActionManager::GetActionCount(InterruptActionManager::FirstOnVillageAfterLevelUp), 0);
}

TEST_F(VillageTest, TheDateChoosesTheSeason) {
    using enum PlayState::VILLAGE_ENUM;
    const std::pair<const char*, PlayState::VILLAGE_ENUM> cases[] = {
        {"03-20", SPRING}, {"10-24", AUTUMN}, {"10-31", HALLOWEEN}, {"06-01", NORMAL}};
    for (const auto& [date, season] : cases) EXPECT_EQ(PlayState::GetVillageEnum(date), season) << date;

    auto& rows = Game::RSC().village_time_table->tList;
    for (int32_t season = 0; season <= static_cast<int32_t>(MAX); ++season) {
        rows = {{.village_id = season, .start = "01-01", .end = "12-31"}};
        Arrive();
        EXPECT_TRUE(CanTap("04Bell") && CanTap("11Card")) << season;
    }
    rows.front() = {.village_id = 0, .start = "12-20", .end = "01-05"};
    EXPECT_EQ(PlayState::GetVillageEnum("12-24"), NORMAL);
    rows.front() = {.village_id = 0, .start = "0000-01-01", .end = "9999-12-31"};
    EXPECT_EQ(PlayState::GetVillageEnum("12-24"), NORMAL);
}

TEST_F(SeasonedVillageTest, TheShopFeaturesTheFirstPackageFromTodaysOnThatIsNotSoldOut) {
    const auto featured = [] {
        InterruptActionManager::ExcuteManagerVisitShop();
        return static_cast<int32_t>(UserDataManager::CurrentUserData()->today_shop_package());
    };
    const int32_t today = featured();
    const int32_t id = std::array{3500, 600, 3300, 3200, 270, 2900, 3400}[today];
    UserStat::MyStat().packageDic[id]->purchase_count = 3;
    EXPECT_EQ(featured(), (today + 1) % 7);
}

}  // namespace

}  // namespace gh
