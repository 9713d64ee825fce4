// The guild battle as its players go through it, from the map to the fight and back.

#include <gmock/gmock.h>

#include <algorithm>
#include <set>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/squads/BattleSquad.h"
#include "engine/base/Time.h"
#include "engine/controls/SpriteText.h"
#include "engine/input/Finger.h"
#include "features/arena/requests/QFReqAccountTimeInfo.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/screens/GuildPopupState.h"
#include "features/guildbattle/GuildBattleUserDataInfo.h"
#include "features/guildbattle/screens/GuildBattleAutoToggleUI.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/guildbattle/screens/GuildBattleUniDefenceBaseSettingPopupState.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/parties/PartyDB.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "lobby/FollowUps.h"
#include "player/PlayerInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "standin/rules/Guild.h"
#include "support/AsWritten.h"
#include "support/Blemishes.h"
#include "support/ScreenClips.h"
#include "support/StageTest.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordView.h"

namespace gh {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

class GuildBattleScreensTest : public StageTest {
protected:
    using Hero = UnitManager::Hero;

    static constexpr int32_t kGate = 4;
    static constexpr const char *kThree = "3 vs 3", *kFour = "4 vs 4", *kFive = "5 vs 5";

    explicit GuildBattleScreensTest(std::string_view account = "seasoned") : StageTest(account) { EnterVillage(); }

    static GuildBattleDataManager& Data() { return GuildDataManager::guildBattleInfo(); }

    static void Wait(double seconds = 1) {
        RunRequests();
        RunFor(seconds);
    }
    static void TapAndWait(std::string_view control) {
        Tap(control);
        Wait();
    }
    // Opens it, and closes whatever is presented first. Returns that.
    static std::vector<SUB_GAME_STATE> OpenMap() {
        GuildBattleMapUIPopupState::Open();
        return AwaitMap();
    }
    static std::vector<SUB_GAME_STATE> AwaitMap() {
        std::vector<SUB_GAME_STATE> presented;
        for (Wait(3); TopPopup() != GuildBattleMapUIPopupState::kId; Wait(3)) {
            if (presented.size() > 4) throw Error("the map stays away:\n" + ScreenText());
            if (presented.empty() || presented.back() != TopPopup()) presented.push_back(TopPopup());
            Touch();
        }
        return presented;
    }
    static void OpenBase(int32_t index) { TapAndWait(Format("BasePosition{0}/base/Object_Button", index)); }

    // --- Parties

    static std::vector<Hero> Heroes() {
        std::vector<Hero> heroes;
        for (const Hero& hero : UnitManager::GetUnitDic(UserStat::MyStat().Userid)->Values()) {
            if (hero->canPartyDeck(false) && hero->Purpose() != Unit::PurposeType::HERO_GOD) heroes.push_back(hero);
        }
        return heroes;
    }
    static std::vector<int64_t> Different() {
        std::vector<int64_t> ids;
        std::set<int32_t> kinds;
        for (const Hero& hero : Heroes()) {
            if (kinds.insert(hero->rsc_id).second) ids.push_back(hero->id);
        }
        return ids;
    }
    static void Pick(int64_t hero, int64_t owner = UserStat::MyStat().Userid) {
        auto& list = *Game::SubGameStateOBJECT()->RootObj()->GetComponentInChildren<UnitScrollList>();
        list.SetPosition(UnitManager::GetUnit(hero, owner).get());
        RunFor(0.3);
        Finger::TapAt(Finger::PointOf(*list.FindUnitIconByUnitID(hero)));
        RunFor(0.3);
    }
    // The heroes in their order, so many to each tab.
    static void Fill(const std::vector<std::pair<const char*, int>>& tabs, std::span<const int64_t> heroes) {
        for (const auto& [tab, count] : tabs) {
            TapAndWait(tab);
            for (const int64_t hero : heroes.first(count)) Pick(hero);
            heroes = heroes.subspan(count);
        }
    }
    static void SetDefence() {
        TapAndWait("My defence");
        Fill({{kThree, 3}, {kFour, 4}, {kFive, 5}, {"To lend", 3}}, Different());
        TapAndWait("Save");
    }

    // --- The fight

    void WinWave(BATTLE_STATE end = BATTLE_STATE::WAVE_JUDGE) {
        PlayByItself();
        RunTo(BATTLE_STATE::FIGHTING);
        TheBattle().enemySquad.KillUnitAll();
        RunTo(end);
        RunFor(1);
        EXPECT_THAT(ScreenText(), Not(HasSubstr("strong foe"))) << "The result lies there.";
        RunFor(3);
        Touch();
        clips_.Read();
    }
    static void Touch() { Finger::TapAt({400, 300}); }

    ScreenClips clips_;
};

TEST_F(GuildBattleScreensTest, WhatIsDueComesOnceAndClosingLeadsBackToTheWorldMap) {
    Game::Push<WorldMapUIPopupState>();
    EXPECT_THAT(OpenMap(),
                ElementsAre(Game::GUILD_BATTLE_REWARD_POPUP_STATE, Game::GUILD_BATTLE_BONUS_REWARD_POPUP_STATE,
                            Game::GUILD_BATTLE_INTRO_POPUP_STATE));
    PressBackKey();
    Wait();
    EXPECT_EQ(TopPopup(), WorldMapUIPopupState::kId);
    EXPECT_EQ(DifferencesAfterLogin(), "");

    EnterVillage();
    EXPECT_THAT(OpenMap(), IsEmpty());
}

TEST_F(GuildBattleScreensTest, TheBoardsButtonIsMarkedUntilItsPostsAreRead) {
    OpenMap();
    const GameObject* mark =
        Game::Popup<GuildBattleMapUIPopupState>().Find("MainHUD/MainUI_LEFT_BOTTOM/COMMON_UI/03GuildBoard/Icon_New");
    EXPECT_TRUE(mark->ActiveSelf());
    TapAndWait("03GuildBoard");
    EXPECT_FALSE(mark->ActiveSelf());
}

TEST_F(GuildBattleScreensTest, ARefusedSeasonRewardLeavesTheMapFreeAndHidesNothingElse) {
    server.FailNext("QFReqRankRewardGuild", ServerReturnCodes::FAILURE_GUILD_BATTLE_NOT_MY_GUILD_MEMBER);
    GuildBattleMapUIPopupState::Open();
    Wait(3);
    if (ErrorDialogText()) ConfirmErrorDialog();
    AwaitMap();
    EXPECT_FALSE(UserDataManager::CurrentUserData()->guild_battle_user_data_info->IsFirstBattleIntro());
    EXPECT_TRUE(CanTap("My defence")) << ScreenText();
}

TEST_F(GuildBattleScreensTest, OnlyWhoDefendsMayAttackAndTheDefenceIsTwelveDifferentHeroesAndThreeToLend) {
    OpenMap();
    OpenBase(kGate);
    Tap("Attack");
    EXPECT_THAT(ToastText(), HasSubstr("your own defence first"));
    TapAndWait("00CloseButton");

    TapAndWait("My defence");
    const std::vector<Hero> heroes = Heroes();
    const auto hasTwin = [&](const Hero& hero) {
        return std::ranges::count(heroes, hero->rsc_id, [](const Hero& other) { return other->rsc_id; }) > 1;
    };
    const Hero first = *std::ranges::find_if(heroes, hasTwin);
    const Hero twin = *std::ranges::find_if(
        heroes, [&](const Hero& other) { return other != first && other->rsc_id == first->rsc_id; });
    Pick(first->id);
    Pick(twin->id);
    EXPECT_EQ(ToastText(), "Another hero of this kind defends or is lent already.");
    Pick(first->id);
    EXPECT_EQ(ToastText(), "The hero has left the 3 vs 3 party.");
    Pick(first->id);
    TapAndWait("Close_Button");
    EXPECT_THAT(ScreenText(), HasSubstr("Your changes are not saved."));
    TapAndWait("OK");

    SetDefence();
    EXPECT_EQ(ToastText(), "Saved. Changes to the defence count from the next day on.");
    TapAndWait(kThree);
    Pick(Different().at(15));
    EXPECT_THAT(ScreenText(), HasSubstr("The party is full."));
    TapAndWait("OK");
    TapAndWait("Close_Button");
    int64_t& defender = Data().guild_my_info.defenceStageList.GetBaseData(kGate)->defence_userId;
    const int64_t mate = std::exchange(defender, UserStat::MyStat().Userid);
    OpenBase(kGate);
    TapAndWait("Attack");
    EXPECT_EQ(TopPopup(), Game::GUILD_BATTLE_PARTY_SELECT_POPUP_STATE);
    EXPECT_EQ(LastSent("QFReqGuildBattleDispatchInfo").Count(), 0);  // Nobody borrows from himself.
    defender = mate;
    ExpectSameAfterLogin();
}

TEST_F(GuildBattleScreensTest, ChangedPartiesAreSavedByTheBackKeyAndDroppedWhenAllScreensClose) {
    OpenMap();
    SetDefence();
    Pick(Different().front());
    Game::ClearSubGameState(false);
    ExpectSameAfterLogin();
    const std::pair<void (*)(), bool> ways[] = {
        {[] { Game::ClearSubGameState(false); }, false}, {FollowUps::LeaveAllScreens, true}, {PressBackKey, true}};
    for (const auto& [leave, isSaved] : ways) {
        OpenMap();
        OpenBase(kGate);
        TapAndWait("Attack");
        Pick(Different().front());
        GameUI::HideToastPopup();
        leave();
        Wait();
        EXPECT_EQ(ToastText() == "Your attack parties are saved.", isSaved);
        ExpectSameAfterLogin();
    }
}

TEST_F(GuildBattleScreensTest, ALentHeroIsNotSavedWhenOneIsUsedUpInTheHallAboveTheAttack) {
    OpenMap();
    SetDefence();
    PressBackKey();
    Wait();
    OpenBase(kGate);
    TapAndWait("Attack");
    const GuildBattleBaseData& own = *Data().guild_my_info.defenceStageList.GetBaseData(kGate);
    Pick(own.GetBaseDispatchUnitList().back(), own.defence_userId);
    HeroPubUIPopupState::DestroyUnitExcludeParty(std::vector{UnitManager::GetUnit(102, kAnyOwner)}, {});
    Wait();
    server.WithPlayer([](const StandIn::Player& player) { EXPECT_FALSE(player.parties.contains(11)); });
}

TEST_F(GuildBattleScreensTest, ABaseTellsWhatIsKnownOfItAndALockedOneNothing) {
    OpenMap();
    EXPECT_FALSE(CanTap("BasePosition5/base/Object_Button"));
    OpenBase(3);
    const std::string& defender = Data().guild_enemy_info.attackStageList.GetBaseData(3)->user_info.nickName;
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr(defender), HasSubstr("Unknown party")));
    OpenBase(kGate);
    TapAndWait("Attackers");
    TapAndWait("Cobweb");
    EXPECT_THAT(ScreenTexts(), Contains("The attacker's parties"));
}

TEST_F(GuildBattleScreensTest, AClosedAttackSaysWhy) {
    OpenMap();
    GuildBattleMemberData& me = Data().guild_my_info.guild_battle_member;
    const auto whyNot = [](int32_t base) {
        OpenBase(base);
        Tap("Attack");
        return ToastText();
    };
    me.battle_join_check = QFGuild::GUILD_BATTLE_REGIST::JOIN;
    me.offence_index_list = {3};
    EXPECT_EQ(whyNot(3), "You have attacked this base today. Choose another one.");
    me.offence_count = 0;
    EXPECT_EQ(whyNot(kGate), "You have no attacks left today.");
    Data().guild_enemy_info.attackStageList.GetBaseData(2)->DeleteBaseData();
    EXPECT_EQ(whyNot(2), "Nobody defends this base.");
}

TEST_F(GuildBattleScreensTest, TheFlagsThatWinTheDayAreCelebratedOnce) {
    OpenMap();
    PressBackKey();
    Wait();
    server.WithPlayer([](StandIn::Player& player) {
        auto& attacks = player.Of<StandIn::OwnGuild>().known[501].battles.days[0].attacks;
        for (int32_t base = 3; base < 8; ++base) attacks.push_back({.base = base, .won = 3, .time = player.now});
    });
    Data().guild_enemy_info.InitData();
    EXPECT_THAT(OpenMap(),
                ElementsAre(Game::GUILD_BATTLE_INTRO_WIN_POPUP_STATE, Game::GUILD_BATTLE_OPEN_MAP_POPUP_STATE));
    PressBackKey();
    Wait();
    EXPECT_THAT(OpenMap(), IsEmpty());

    // Of the next day nothing is known.
    PressBackKey();
    server.GoOnRefusing("QFReqGuildBattleOffenceState",
                        ServerReturnCodes::FAILURE_GUILD_MISSION_MUST_UPDATE_MISSION_MEMBER);
    Time::SetWallClock(Time::WallClock() + 86400);
    Send<QFReqAccountTimeInfo>();
    GuildBattleMapUIPopupState::Open();
    Wait(3);
    if (ErrorDialogText()) ConfirmErrorDialog();
    EXPECT_TRUE(UserDataManager::CurrentUserData()->guild_battle_user_data_info->IsWinBattleIntro());
}

TEST_F(GuildBattleScreensTest, AGatesConquerorsStandInItsMiddle) {
    OpenMap();
    auto& map = Game::Popup<GuildBattleMapUIPopupState>();
    auto conquerors = JSONObject::Array();
    for (const float firstPlace : {0, -31}) {
        conquerors.Add(JSONObject::Object({{"contribution", 99}}));
        const auto attacks = JSONObject::Object({{std::to_string(kGate), conquerors}});
        Data().guild_enemy_info.baseScoreList.SetJsonToData(
            JSONObject::Object({{"guild_battle_defence_log_info", attacks}}));
        map.SetUI(GUILD_BATTLE_MAP_TYPE::ATTACK);
        const auto& gate = map.Get(Format("Map/Mover/ListItemContainer/GuildBase/BasePosition{0}/base/Open", kGate));
        EXPECT_EQ(gate.Get("OccupationInfo/AmbrelPhoto_1").localPosition.x, firstPlace);
    }
}

TEST_F(GuildBattleScreensTest, AnOpponentWhoIsGoneIsNoVictory) {
    OpenMap();
    const auto match = JSONObject::Object({{"guild_id_defence", 7}});
    for (int i = 0; i < 2; ++i)
        server.ReplyNext("QFReqGuildBattleOffenceState", JSONObject::Object({{"guild_battle_guild", match}}));
    Data().guild_enemy_info.AutoRefreshTimeInit();
    Data().guild_enemy_info.SendPacketByUnLock();
    Wait();
    Wait();
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("No war"), Not(HasSubstr("Victory"))));
    EXPECT_THAT(Blemishes(), IsEmpty());
}

// As after a login, when nothing is known yet.
TEST_F(GuildBattleScreensTest, AQuestionThatTheServerDoesNotAnswerAtOnceLeavesNoTraceOnTheMap) {
    using Code = ServerReturnCodes;
    OpenMap();
    constexpr int32_t kPoorReply = 0, kHalfReply = 1;
    const int32_t codes[] = {kPoorReply,
                             kHalfReply,
                             99'999,
                             Code::FAILURE_GUILD_MISSION_MUST_UPDATE_MISSION_GUILD,
                             Code::FAILURE_GUILD_BATTLE_MUST_UPDATE_BATTLE_MEMBER_DAY,
                             Code::FAILURE_GUILD_BATTLE_MUST_UPDATE_BATTLE_GUILD_DAY_OFFENCE};
    for (const std::string_view api :
         {"QFReqGuildBattleDefenceState", "QFReqGuildBattleOffenceState", "QFReqOpenGuildBattleStateParty"}) {
        for (const int32_t code : codes) {
            SCOPED_TRACE(std::string(api) + " " + std::to_string(code));
            PressBackKey();
            Wait();
            Data().Init();
            if (code == kPoorReply)
                server.ReplyNext(api, JSONObject::Object());
            else if (code == kHalfReply)
                server.ReplyNext(api, JSONObject::Parse(R"({"guild_battle_guild": {"state_offence": 2}})"));
            else
                server.FailNext(api, code);
            GuildBattleMapUIPopupState::Open();
            Wait(3);
            if (ErrorDialogText()) ConfirmErrorDialog();
            PressBackKey();
            Wait();
            EXPECT_THAT(OpenMap(), IsEmpty());
            EXPECT_THAT(ScreenTexts(),
                        AllOf(Contains("4/10 flags"), Contains(HasSubstr("Thimble")), Not(Contains("Victory!"))));
            EXPECT_TRUE(Data().guild_enemy_info.enemyDeckInfo.IsDataCompleted());
        }
    }
}

TEST_F(GuildBattleScreensTest, WhatTheServerGoesOnRefusingIsShownAsUnknownAndTheRestCanBeUsed) {
    OpenMap();
    PressBackKey();
    Wait();
    Data().guild_enemy_info.Init();
    server.GoOnRefusing("QFReqGuildBattleOffenceState",
                        ServerReturnCodes::FAILURE_GUILD_MISSION_MUST_UPDATE_MISSION_MEMBER);
    GuildBattleMapUIPopupState::Open();
    Wait(3);
    EXPECT_THAT(ToastText(), HasSubstr("has not answered"));
    EXPECT_THAT(ScreenTexts(), AllOf(Contains("? flags"), Not(Contains("Disbanded guild"))));
    Wait(5);
    Tap("BasePosition2/base/Object_Button");
    EXPECT_THAT(ToastText(), HasSubstr("has not answered"));
    TapAndWait("To the defence");
    Wait(3);
    EXPECT_THAT(ScreenTexts(), AllOf(Contains("Defence: our bases"), Contains("3/10 flags")));
    server.WorkAsUsual();
    TapAndWait("To the attack");
    Wait(3);
    EXPECT_THAT(ScreenTexts(), AllOf(Contains("Attack: their bases"), Contains("4/10 flags")));
}

TEST_F(GuildBattleScreensTest, TheGateFallsToThreePartiesWithALentHeroAndOpensTheSecondArea) {
    OpenMap();
    SetDefence();
    TapAndWait("Close_Button");
    OpenBase(kGate);
    TapAndWait("Attack");
    const GuildBattleBaseData& own = *Data().guild_my_info.defenceStageList.GetBaseData(kGate);
    std::vector<int64_t> heroes = Different();
    Fill({{kThree, 3}, {kFour, 4}, {kFive, 4}}, heroes);
    Tap("PartySelectUI/Start_Button");
    EXPECT_EQ(ToastText(), "The 5 vs 5 party is not full.");
    const int64_t lent = own.GetBaseDispatchUnitList().back();
    Pick(lent, own.defence_userId);
    Tap("PartySelectUI/Start_Button");
    AwaitBattle();
    EXPECT_EQ(LastSent("QFReqBattleStartGuild")["dispatch_user_id"].Int64(), own.defence_userId);
    EXPECT_TRUE(PartyDB::Instance()
                    .partySet.GetPartyByPartyType(PartySet::ServerParty::Type::GuildBattle_Attack3)
                    .IsExist(lent));

    WinWave();
    WinWave();
    WinWave(BATTLE_STATE::JUDGE);
    RunFor(3);
    EXPECT_THAT(ScreenTexts(), Contains("Flags won: 3"));
    Touch();
    AwaitVillage();
    EXPECT_THAT(AwaitMap(), ElementsAre(Game::GUILD_BATTLE_OPEN_MAP_POPUP_STATE));
    EXPECT_THAT(ScreenTexts(), Contains("2/3"));
    const auto& attack = Data().guild_enemy_info.baseScoreList.GetBattleBaseScoreDataToBattleIndex(kGate).back();
    EXPECT_EQ(attack.offence_party.at(13).memberRscIds.size(), 5u);
    OpenBase(5);
    EXPECT_TRUE(CanTap("04Attack_Button"));
    ExpectAsWritten(clips_.Take());
}

TEST_F(GuildBattleScreensTest, AnAttackGivenUpInItsSecondWaveIsLostButKeepsWhatTheFirstHasTaken) {
    OpenMap();
    SetDefence();
    TapAndWait("Close_Button");
    OpenBase(3);
    TapAndWait("Attack");
    TapAndWait("OK");  // A mate is attacking it too.
    Fill({{kThree, 3}, {kFour, 4}, {kFive, 5}}, Different());
    server.FailNext("QFReqBattleStartGuild", ServerReturnCodes::FAILURE_GUILD_BATTLE_NOT_EXIST_DEFENCE_USER);
    Tap("PartySelectUI/Start_Button");
    AwaitMap();
    OpenBase(3);
    TapAndWait("Attack");
    TapAndWait("OK");
    Tap("PartySelectUI/Start_Button");
    AwaitBattle();
    WinWave();
    RunTo(BATTLE_STATE::FIGHTING);
    Tap("Button_Pause");
    Tap("Give up");
    Tap("Leave");
    Wait(3);
    EXPECT_THAT(ScreenTexts(), Contains("Round 2 lost"));
    ExpectAsWritten(clips_.Take());
    Touch();
    AwaitVillage();
    AwaitMap();
    EXPECT_EQ(Data().guild_enemy_info.attackStageList.GetBaseData(3)->GetLife(), 15);
    OpenBase(3);
    EXPECT_THAT(ScreenText(), Not(HasSubstr(" ?]")));  // Nor is its first party a secret any more.
    EXPECT_THAT(ScreenTexts(), Contains("2/3"));
}

struct GuildBattlePracticeTest : GuildBattleScreensTest {
    GuildBattlePracticeTest() : GuildBattleScreensTest("guild-battle") {}
};

TEST_F(GuildBattlePracticeTest, TheOwnDefenceIsFoughtFromTheGuildAndFromTheMapAndItsHeroesStayThePlayers) {
    const auto isOpen = [] { return TopPopup() == Game::GUILD_VIRTUAL_BATTLE_PARTY_SELECT_POPUP_STATE; };
    const std::vector<Hero> heroes = UnitManager::GetUnitDic(UserStat::MyStat().Userid)->Values();
    Game::PushSubGameState(GuildPopupState::kId);
    for (const auto button : {"Members", "Most missions first"}) TapAndWait(button);  // Then by their level.
    EXPECT_FALSE(CanTap(OnRowOf("Linnet", "Button_Battle"))) << "Linnet has no defence";
    TapAndWait(OnRowOf(PlayerInfo::username, "Button_Battle"));
    EXPECT_TRUE(isOpen()) << ScreenText();
    PressBackKey();
    Wait();
    PressBackKey();
    Wait();

    OpenMap();
    TapAndWait("To the defence");
    OpenBase(std::ranges::find(Data().guild_my_info.defenceStageList.baseList, UserStat::MyStat().Userid,
                               &GuildBattleBaseData::defence_userId)
                 ->battle_index);
    TapAndWait("Practice");
    ASSERT_TRUE(isOpen()) << ScreenText();
    EXPECT_EQ(UnitManager::GetUnitDic(UserStat::MyStat().Userid)->Values(), heroes);
    EXPECT_EQ(Data().guild_virtual_battle.enemyDeckInfo->GetSimplePartyUnitList({}).at(1)->CostumeId(), 6001);
    Fill({{kThree, 3}, {kFour, 4}, {kFive, 5}}, Different());
    Tap("PartySelectUI/Start_Button");
    AwaitBattle();
    RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY);
    Tap("Skip this round");
    PlayByItself();
    const auto isOver = [] {
        if (TheBattle().state == BATTLE_STATE::FIGHTING) TheBattle().enemySquad.KillUnitAll();
        return CanTap("OK");
    };
    ASSERT_TRUE(RunUntil(isOver, 60));
    EXPECT_THAT(ScreenText(), HasSubstr("Result: WIN. This was for practice"));
    Tap("OK");
    AwaitVillage();
    EXPECT_THAT(AwaitMap(), IsEmpty());
    EXPECT_THAT(ScreenTexts(), Contains("Defence: our bases"));
    ExpectSameAfterLogin();
}

TEST_F(GuildBattleScreensTest, TheLeaderChoosesTwelveDefenders) {
    OpenMap();
    TapAndWait("Defenders");
    const auto candidates = Data().guild_my_info.guild_battle_join_member_list.joinMemberDataList;
    for (int index = 0; index <= 12; ++index) {
        Game::SubGameStateOBJECT()->RootObj()->GetComponentInChildren<RecordView>()->ScrollTo(index, 0);
        Tap(OnRowOf(candidates.at(index).nickname, "Toggle_ListItem"));
    }
    EXPECT_EQ(ToastText(), "Only 12 members can defend.");
    TapAndWait("Save");
    EXPECT_EQ(Data().guild_my_info.guild_battle_guild.next_defence_members.size(), 12u);

    Data().guild_my_info.guild_battle_join_member_list.joinMemberDataList.clear();
    Game::Popup<GuildBattleUniDefenceBaseSettingPopupState>().SetUI();
    EXPECT_THAT(ScreenText(), HasSubstr("Unknown party")) << "nobody's party is left there";
}

TEST_F(GuildBattleScreensTest, EachRankingBeginsWithItsFirstGuild) {
    Data().guild_rank_info.SendPacketByUnLock();
    Wait();
    auto& ranks = Data().guild_rank_info;
    ranks.group_guild_rank_data.resize(60);
    ranks.top_guild_rank_data.resize(60);
    Game::PushSubGameState(SUB_GAME_STATE::GUILD_BATTLE_RANK_POPUP_STATE);
    auto& list = *Game::SubGameStateOBJECT()->RootObj()->GetComponentInChildren<RecordView>();
    list.ScrollTo(40);
    EXPECT_GT(list.FirstInView(), 0);
    TapAndWait("All guilds");
    EXPECT_EQ(list.FirstInView(), 0);
}

TEST_F(GuildBattleScreensTest, TheEndOfTheDayOffersToRefreshAndTheSettlementKeepsTheMapClosed) {
    OpenMap();
    GuildBattleTimeInfoData& times = Data().guild_battle_time;
    times.guild_battle_daily_account_finish = QFNetwork::EstimatedCurrentServerTime();
    Time::SkipRealtime(600);  // No mate attacks any more.
    RunFor(2);
    EXPECT_FALSE(Game::Popup<GuildBattleMapUIPopupState>()
                     .Get("Map/Mover/ListItemContainer/GuildBase/BasePosition3/base/Loading")
                     .ActiveSelf());
    TapAndWait("My defence");
    TapAndWait("OK");
    AwaitMap();
    EXPECT_FALSE(times.IsRefreshTime());
    PressBackKey();

    times.guild_battle_daily_battle_finish = times.guild_battle_daily_account_start =
        QFNetwork::EstimatedCurrentServerTime();
    GuildBattleMapUIPopupState::Open();
    Wait();
    EXPECT_THAT(ToastText(), HasSubstr("results are being counted"));
    EXPECT_NE(TopPopup(), GuildBattleMapUIPopupState::kId);
}

TEST_F(GuildBattleScreensTest, AnAttackThatIsPreparedOverMidnightLeadsToTheNewDaysMap) {
    OpenMap();
    SetDefence();
    TapAndWait("Close_Button");
    OpenBase(kGate);
    TapAndWait("Attack");
    Fill({{kThree, 3}, {kFour, 4}, {kFive, 5}}, Different());
    Data().guild_my_info.guild_battle_member.offence_count = 0;
    Time::SetWallClock(Time::WallClock() + Data().guild_battle_time.guild_battle_daily_account_finish -
                       QFNetwork::EstimatedCurrentServerTime());
    Send<QFReqAccountTimeInfo>();
    TapAndWait("PartySelectUI/Start_Button");
    EXPECT_THAT(ScreenText(), HasSubstr("The guild battle has changed meanwhile."));
    TapAndWait("OK");
    AwaitMap();
    EXPECT_THAT(ScreenTexts(), Contains("3/3"));
}

TEST_F(GuildBattleScreensTest, WhoHasLeftTheGuildIsToldSo) {
    GuildDataManager::myGuildInfo().userInfo = {};
    GuildBattleMapUIPopupState::Open();
    Wait();
    EXPECT_NE(ToastText(), "");
    EXPECT_NE(TopPopup(), GuildBattleMapUIPopupState::kId);
}

TEST_F(GuildBattleScreensTest, TheRankingLeadsToThePlayersOwnHeroToo) {
    OpenMap();
    TapAndWait("02Ranking");
    TapAndWait(OnRowOf(GuildDataManager::myGuildInfo().guildInfo.guild_name, "Button_Info"));
    TapAndWait(OnRowOf(PlayerInfo::username, "UnitIcon"));
    EXPECT_EQ(TopPopup(), UnitInfoPopupState::kId) << ErrorDialogText().value_or("");
}

using GuildBattleSwitchTest = GameTest;

TEST_F(GuildBattleSwitchTest, ItShowsItsStateInItsSignAndLabel) {
    int taps = 0;
    auto& toggle = Make(R"(Switch layer=COMMON_GUI button 300x60 AlignCenterObjects
  Toggle_ListItem/{On,Off} sprite 40x40
  Text text)")
                       .AddComponent<GuildBattleAutoToggleUI>();
    toggle.Init(true, "By itself", [&] { ++taps; });
    toggle.SetValue(false);
    EXPECT_FALSE(toggle.GetAutoGuildBattle());
    EXPECT_FALSE(toggle.Get("Toggle_ListItem/On").ActiveSelf());
    EXPECT_EQ(toggle.Get<SpriteText>("Text").color, (Color{238 / 255.f, 74 / 255.f, 62 / 255.f}));
    Tap("Switch");
    EXPECT_EQ(taps, 1);
}

}  // namespace
}  // namespace gh
