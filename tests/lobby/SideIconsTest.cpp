#include "battle/hero/QFUnitInstance.h"
#include "core/UtilScene.h"
#include "data/GeneralData.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RaidRows.h"
#include "data/schema/ShopRows.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/UIManager.h"
#include "engine/input/Finger.h"
#include "engine/io/ScriptedPhone.h"
#include "engine/io/Settings.h"
#include "features/guild/GuildDataManager.h"
#include "features/packages/PackageInstance.h"
#include "features/stages/screens/buttons/UIDungeon.h"
#include "features/worldboss/BossRaidInfo.h"
#include "lobby/GameUIVillage.h"
#include "lobby/VillageSideIconManager.h"
#include "lobby/VillageTest.h"
#include "lobby/icons/FeatureSideIcons.h"
#include "lobby/icons/StorySideIcon.h"
#include "platform/GameCenterManager.h"
#include "player/UserCommonData.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using testing::Contains;
using testing::ElementsAre;

class SideIconsTest : public SeasonedVillageTest {
protected:
    using PackageType = Package::PackageType;

    SideIconsTest() {  // Without the packages that the sample offers.
        Game::RSC().shop_package->list.clear();
        UserStat::MyStat().packageDic.Clear();
    }

    static std::vector<std::string> NamesIn(const ScrollList& list) {
        std::vector<std::string> names;
        for (const ListItem* row : list.Items()) names.push_back(row->Object().name);
        return names;
    }

    // One that the village does not place by itself, or not on this day.
    template <class Icon>
    static void Place(std::string_view model) {
        GameObject& icon = Util::CreateObjectFromPrefab(Format("Prefabs/VillageIcons/{0}", model));
        icon.SetParentKeepLocal(&Hud("MainHUD"));
        icon.AddComponent<Icon>().UpdateState();
        Step(2);
    }

    static void Offer(int32_t id, PackageType type, int32_t showPriority, int64_t seconds,
                      int32_t combinedPriority = 0) {
        Game::RSC().shop_package->list.push_back(
            {.id = id,
             .package_type = static_cast<int32_t>(type),
             .purchase_limit = 1,
             .condition_open = static_cast<int32_t>(Package::OpenCondition::Always),
             .condition_priority = combinedPriority,
             .show_priority = showPriority,
             .combine_package = combinedPriority > 0});
        const auto package = std::make_shared<PackageInstance>();
        package->id = id;
        package->endTime = QFNetwork::EstimatedCurrentServerTime() + seconds;
        UserStat::MyStat().packageDic.Add(id, package);
        VillageNotificationMarkCenter::Instance().OnResponseNetwork("QFReqCombineShopPackage");
        Step(2);
    }

    VillageSideIconManager& icons_ = VillageSideIconManager::Instance();
};

TEST_F(SideIconsTest, MarksFollowTheirRules) {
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
        {Mark::Guild_Reward, 1, "05Guild  Notice Icon", ""},
        {Mark::GuildBattle, 1, "GuildBattleIcon", ""},
        {Mark::PetManage, 1, "06Pet  Notice Icon/New", ""},
        {Mark::SecretDungeon, 3, "SecretDungeonIcon/Button/Count_Frame", "3"},
        {Mark::SecretDungeon, 0, "SecretDungeonIcon", nullptr},
        {Mark::WorldRaid, 0, "WorldRaidIcon", ""},
        {Mark::CardTutorial, 1, "CardTutorialIcon", ""},
    };
    for (const auto& [mark, value, path, count] : cases) {
        SCOPED_TRACE(path);
        SetMark(mark, value);
        ASSERT_EQ(IsShown(path), count != nullptr);
        if (count && *count) EXPECT_EQ(GameObject::FindInScenes(path)->Get<SpriteText>("Count_Number").Text(), count);
    }
}

TEST_F(SideIconsTest, AFullListKeepsItsOrderAndScrollsToAnIcon) {
    GuildDataManager::myGuildInfo().userInfo.join_state = static_cast<GuildState::GUILD_JOIN_STATE>(1);
    for (const Mark mark :
         {Mark::SecretDungeon, Mark::GuildBattle, Mark::CardTutorial, Mark::PointmarketTutorial, Mark::ForcedTutorial,
          Mark::BlackmarketTutorial, Mark::HardModeTutorial, Mark::ArtifactTutorial})
        SetMark(mark, 1);
    EXPECT_THAT(NamesIn(*icons_.rightSideScrollList()),
                ElementsAre("ForcedTutorialIcon", "HardModeTutorialIcon", "ArtifactTutorialIcon",
                            "BlackmarketTutorialIcon", "PointmarketTutorialIcon", "CardTutorialIcon", "GuildBattleIcon",
                            "WorldBossIcon", "ArenaIcon", "SecretDungeonIcon"));
    Tap("HardModeTutorialIcon/Button");
    EXPECT_FALSE(CanTap("SecretDungeonIcon/Button"));
    icons_.MovePositionByType(IconType::SecretDungeon, false);
    RunFor(0.3);
    Tap("SecretDungeonIcon/Button");
    EXPECT_TRUE(Game::IsStackedSubGameState(Game::WORLD_MAP_UI_POPUP_STATE));
    Game::ClearSubGameState();
    RunFor(0.5);
    Tap("GuildBattleIcon/Button");
    EXPECT_TRUE(Game::IsStackedSubGameState(Game::GUILD_BATTLE_MAP_UI_POPUP_STATE));
}

TEST_F(SideIconsTest, ACountdownTurnsRedNearItsEnd) {
    Place<WorldRaidSideIcon>("WorldRaidIcon");
    EXPECT_EQ(Hud("MainHUD/WorldRaidIcon").Get<SpriteText>("Button/Text_Time").Text(), "[#f00000]00:00:00");
    Place<WorldBossSideIcon>("BossIcon3");
    Tap("BossIcon3/Button");
    EXPECT_EQ(TopPopup(), Game::WORLD_BOSS_DUNGEON_SELECT_POPUP_STATE);
}

TEST_F(SideIconsTest, TheWorldBosssIconShowsWhoFightsThatDay) {
    for (const BossRaid& day : Game::RSC().boss_raid->list) {
        GameObject& icon = Util::CreateObjectFromPrefab(Format("Prefabs/VillageIcons/BossIcon{0}", day.index));
        GameObject& boss = QFUnitInstance::LoadUnit(BossRaidInfo::BossRscID(day.index));
        EXPECT_EQ(icon.Get<Sprite>("Button").picture, boss.Get<SkeletonAnimation>("core/Body").picture) << day.index;
    }
}

TEST_F(SideIconsTest, TheArenaTellsItsRuleForThreeDays) {
    ArenaInfo& arena = GeneralData::GetGeneralData().arenaInfo;
    auto& firstSeen = UserDataManager::CurrentUserData()->ArenaEventRultConfirmTime;
    arena.current_event_type = ArenaInfo::RuleEventType::BanUnit;
    arena.current_rule_event_start_time = 1;
    arena.current_rule_event_end_time = QFNetwork::EstimatedCurrentServerTime() + 5;
    RunFor(1.1);
    EXPECT_THAT(ScreenTexts(), Contains(LocalizedText::Get("ArenaUIPopupState_LimitRule_2")));
    firstSeen.Set(firstSeen() - 3 * 24 * 60 * 60 - 1);
    RunFor(1.1);
    EXPECT_FALSE(IsShown("ArenaIcon/Popup"));
    // Any reply may set the server's clock back a little.
    EXPECT_TRUE(RunUntil([&] { return firstSeen() == 0; }, 15));
}

TEST_F(SideIconsTest, APanelClosesWhenTheVillageIsTouchedOrAScreenOpens) {
    Tap("NoticeIcon/Button");
    RunFor(0.5);
    EXPECT_TRUE(CanTap("Popup/02Guide"));
    const Vector2 belowItsIcons = Finger::PointOf(*GameObject::FindInScenes("NoticeIcon/Popup/Frame")) - Vector2{0, 45};
    EXPECT_EQ(UIManager::Instance().Pick(belowItsIcons).object->name, "Frame");  // No house is touched through it.
    Finger::TapAt(Finger::PointOf(Hud("MainHUD")));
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

TEST_F(SideIconsTest, TheNoticePanelLeadsToThePagesOfThePlayersLanguage) {
    Settings::Set("fan-page", "https://fans.test/");
    Settings::Set("social-page-korea", "https://social.test/");
    EXPECT_TRUE(Hud("MainHUD/LeftSideIconGroup/ScrollList/Mover/NoticeIcon/Popup/05ForumIcon").ActiveSelf());
    UserDataManager::CommonData().currentLanguage.Set("KOR");
    SetMark(Mark::Notification, 3);
    PhoneScript().Answer("OpenWithURLString", {});
    Tap("NoticeIcon/Button");
    RunFor(0.5);
    EXPECT_TRUE(IsShown("Notice_New_Icon") && !IsShown("05ForumIcon"));
    Tap("04CafeIcon");
    Tap("03FaceBook");
    const auto pages = PhoneScript().CallsOf("OpenWithURLString");
    ASSERT_EQ(pages.size(), 2u);
    EXPECT_EQ(pages[0].Text(0), "https://fans.test/");
    EXPECT_EQ(pages[1].Text(0), "https://social.test/");
    EXPECT_FALSE(CanTap("03FaceBook"));
}

TEST_F(SideIconsTest, TheGameServiceGoesWhenItHasFailedBehindAScreen) {
    EXPECT_TRUE(IsShown("PGSIcon"));
    GameUI::SetActiveGUI_ON_PLAY_STATE(false);
    GameCenterManager::isGameCenterAvailable = false;
    GameUI::SetActiveGUI_ON_PLAY_STATE(true);
    EXPECT_FALSE(IsShown("PGSIcon"));
}

TEST_F(SideIconsTest, PackagesAreListedByPriorityAndOfCombinedOnesOnlyTheMostUrgent) {
    Offer(1200, PackageType::Event, 2, 3600);
    Offer(300, PackageType::Bonus, 1, 3600);
    Offer(2000, PackageType::Bonus, 3, 3600, 5);
    Offer(2800, PackageType::Bonus, 3, 3600, 3);
    Offer(270, PackageType::Special, 1, 3600);
    const GameObject& bundle = *icons_.GetSideIconObjByType(IconType::PackageCollection);
    EXPECT_THAT(NamesIn(bundle.Get<ScrollList>("ScrollList")),
                ElementsAre("PackageIcon300", "PackageIcon1200", "PackageIcon2800"));
    EXPECT_TRUE(IsShown("RepresentativeIcon/PackageIcon300") && IsShown("PackageBundleIcon/New_Icon"));
    EXPECT_THAT(ScreenTexts(), testing::IsSupersetOf({LocalizedText::Get("PackageIcon_Monthly"),
                                                      LocalizedText::Get("PackageIcon_MysteryPet")}));

    Tap("StarterGuideBundle/Open_arrow_L");
    Tap("PackageBundleIcon/Open_arrow_R");
    RunFor(1);
    EXPECT_FALSE(icons_.bMissionCollectionPopupOpen || IsShown("EventTimeNotice"));
    EXPECT_TRUE(IsShown("PackageIcon1200/New_Icon") && !IsShown("PackageIcon2800/New_Icon"));
    Tap("PackageIcon2800/Button");
    EXPECT_EQ(TopPopup(), Game::PACKAGE_MONEY_WITH_SEAL_POPUP_STATE);
    PressBackKey();
    RunFor(0.5);
    EXPECT_TRUE(IsShown("EventTimeNotice") && !CanTap("PackageIcon2800/Button"));
}

TEST_F(SideIconsTest, APackageGoesAtItsEndUnlessItOutlastsItAndTheNextSaleBeginsByItself) {
    Offer(300, PackageType::SupplyDivided, 1, -60);
    const Ref<GameObject> icon = GameObject::FindInScenes("PackageIcon300");
    RunFor(2);
    EXPECT_TRUE(icon);

    Game::RSC().shop_package->list.clear();
    Offer(1200, PackageType::Event, 1, 3);
    EXPECT_TRUE(IsShown("PackageIcon1200/New_Icon") && !IsShown("PackageBundleIcon/Open_arrow_R"));
    RunFor(4);
    EXPECT_FALSE(IsShown("PackageBundleIcon"));
    Offer(2000, PackageType::Bonus, 2, 3600);
    RunFor(2);
    RunRequests();
    RunFor(1);
    EXPECT_TRUE(IsShown("PackageIcon1200"));
}

TEST_F(VillageTest, TheStoryIconLeadsToTheNextDungeon) {
    Arrive();
    GameObject& icon = Util::CreateObjectFromPrefab("Prefabs/VillageIcons/StoryIcon");
    icon.SetParentKeepLocal(&Hud("MainHUD"));
    Game::tutorialInstanceDic().Clear();
    icon.AddComponent<StorySideIcon>().UpdateState();
    Step();
    EXPECT_THAT(ScreenTexts(), Contains(LocalizedText::Get("StorySideIcon_TodoDungeon1Clear")));
    Tap("StoryIcon/Button");
    RunFor(2);
    EXPECT_EQ(UIDungeon::DungeonSelected(),
              UIDungeon::GetGameObject(DUNGEON_CATEGORY::NORMAL, 0)->GetComponent<UIDungeon>());
}

}  // namespace
}  // namespace gh
