// Attacks on another guild's bases, fought and judged, and the practice against a mate.

#include <gmock/gmock.h>

#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/BattleFinish.h"
#include "battle/result/BattleResult.h"
#include "battle/squads/BattleSquad.h"
#include "data/schema/GuildBattleRows.h"
#include "engine/base/Time.h"
#include "engine/input/Finger.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/requests/GuildBattleFightRequests.h"
#include "features/guildbattle/requests/GuildBattleRequests.h"
#include "features/guildbattle/requests/GuildBattleStateRequests.h"
#include "features/guildbattle/screens/GuildVirtualBattlePartySelectPopupState.h"
#include "features/parties/PartyDB.h"
#include "player/UserStat.h"
#include "standin/rules/Guild.h"
#include "support/ModeTest.h"

namespace gh {
namespace {

using PartyType = PartySet::ServerParty::Type;

constexpr int32_t kField = 190101, kGate = 4;

GuildBattleDataManager& Data() {
    return GuildDataManager::guildBattleInfo();
}

const GuildBattleBaseData& EnemyBase(int32_t index) {
    return *Data().guild_enemy_info.attackStageList.GetBaseData(index);
}

void ChooseBase(int32_t index) {
    const GuildBattleInfoData& match = Data().guild_my_info.guild_battle_guild;
    const GuildBattleBaseData& base = EnemyBase(index);
    BattleInfo::Instance().SetStageInfoGuild(BattleInfo::CurrentStage, match.guild_id_offence, base.defence_userId,
                                             index, static_cast<int32_t>(match.server_id_offence),
                                             base.stageInfo->guild_battle_stage_index);
}

StartRequest AskForAttack() {
    return StartRequest::Of<QFReqBattleStartGuild>(kField, int64_t{0}, JSONObject::Array());
}

class GuildBattleFightTest : public ModeTest {
protected:
    GuildBattleFightTest() : ModeTest("guild-battle") {
        if (!Data().guild_my_info.IsDataCompleted()) QFNetwork::RequestPacket<QFReqGuildBattleDefenceState>();
        RunRequests();
    }

    // The next one waits for a touch.
    static void WinWave() {
        PlayByItself();
        RunTo(BATTLE_STATE::FIGHTING, 60);
        TheBattle().enemySquad.KillUnitAll();
        if (TheBattle().IsLastWave()) return RunTo(BATTLE_STATE::JUDGE, 30);
        RunTo(BATTLE_STATE::WAVE_JUDGE, 30);
        RunFor(4);
        Finger::TapAt({400, 300});
    }

    void Attack(int32_t base) {
        Choose(kField);
        ChooseBase(base);
        Begin(AskForAttack());
        AwaitBattle();
    }
};

TEST_F(GuildBattleFightTest, AnAttackIsPaidForAndJudgedWhateverBecomesOfItsRequests) {
    const auto chooseNext = [] { ChooseBase(Data().guild_my_info.guild_battle_member.IsAttacked(kGate) ? 3 : kGate); };
    Prove({"Guild", kField, chooseNext, AskForAttack, "guild_point +10; "});  // Only the last round's result tells.
    EXPECT_EQ(LastSent("QFReqBattleStartGuild")["unit_check"].Count(), 12);
    EXPECT_EQ(Data().guild_my_info.guild_battle_member.offence_count, 1);
    ExpectSameAfterLogin();
}

TEST_F(GuildBattleFightTest, EachWaveIsOpenedAndTheBaseFallsWithItsFlags) {
    const int32_t points = UserStat::MyStat().GuildPoint();
    Attack(kGate);
    EXPECT_EQ(Data().guild_my_info.guild_battle_member.offence_count, 2);
    for (int wave = 0; wave < 3; ++wave) WinWave();
    EXPECT_EQ(TheBattle().result.reward.guild_point, UserStat::MyStat().GuildPoint() - points);
    EXPECT_EQ(std::ranges::count(TakeSentApis(), "QFReqBattleGuildWaveOpen"), 3);
    EXPECT_EQ(TheBattle().result.reward.guild_flag, 3);
    EXPECT_EQ(EnemyBase(kGate).GetLife(), 0);
    EXPECT_EQ(EnemyBase(5).base_state, QFGuild::GUILD_BATTLE_BASE_STATE::NORMAL);
    EXPECT_EQ(EnemyBase(5).GetLife(), 5);  // The mates are there already.
    EXPECT_TRUE(Data().guild_my_info.guild_battle_member.IsAttacked(kGate));
    ExpectSameAfterLogin();
}

TEST_F(GuildBattleFightTest, AWonRoundCountsAlthoughThePlayerNeverComesBackToTheAttack) {
    const int32_t points = UserStat::MyStat().GuildPoint();
    Attack(3);
    WinWave();
    QFNetwork::RequestPacket<QFReqGuildBattleOffenceState>();
    RunRequests();
    EXPECT_EQ(EnemyBase(3).GetLife(), 15);
    EXPECT_GE(UserStat::MyStat().GuildPoint(), points + 10);
}

TEST_F(GuildBattleFightTest, WhoTakesABaseHasWonEvenIfTheNextWaveIsLost) {
    Attack(kGate);
    WinWave();
    RunTo(BATTLE_STATE::FIGHTING, 60);
    TheBattle().finish.BattlePauseExitButton();
    RunTo(BATTLE_STATE::JUDGE, 10);
    Data().record_Info.SendPacketByUnLock();
    RunRequests();
    EXPECT_EQ(Data().record_Info.memberDataList.front().GetAttRecordStr(), "Week: 1, won: 1");
}

TEST_F(GuildBattleFightTest, AnAttackGivenUpInItsSecondWaveIsLostButKeepsWhatItHasTaken) {
    const int32_t before = UserStat::MyStat().GuildPoint();
    Attack(3);
    WinWave();
    RunTo(BATTLE_STATE::FIGHTING, 60);
    const int32_t points = UserStat::MyStat().GuildPoint();
    QFNetwork::RequestPacket<QFReqBattleGuildWaveOpen>(2);  // Told twice, a party is seen once.
    RunRequests();
    EXPECT_EQ(UserStat::MyStat().GuildPoint(), points);
    TheBattle().finish.BattlePauseExitButton();
    RunTo(BATTLE_STATE::JUDGE, 10);
    EXPECT_EQ(TheBattle().result.reward.guild_point, UserStat::MyStat().GuildPoint() - before);
    EXPECT_EQ(LastSent("QFReqBattleFinishGuild")["wave"].Int32(), 1);
    EXPECT_EQ(TheBattle().result.winner, 2);
    EXPECT_EQ(EnemyBase(3).GetLife(), 15);
    EXPECT_EQ(EnemyBase(3).occupy_state, 2);
    ExpectSameAfterLogin();
}

TEST_F(GuildBattleFightTest, AnAttackMayPayThousandsOfPoints) {
    Attack(3);
    server.ReplyNext("QFReqBattleFinishGuild", JSONObject::Parse(R"({"winner": 2, "add_guild_point": 5000})"));
    TheBattle().finish.BattlePauseExitButton();
    RunTo(BATTLE_STATE::JUDGE, 10);
    EXPECT_EQ(TheBattle().result.reward.guild_point, 5000);
}

TEST_F(GuildBattleFightTest, TheServerRefusesAnAttackThatTheDayDoesNotAllow) {
    using Code = ServerReturnCodes;
    const auto start = [](int32_t base, JSONObject changes) {
        auto reqdata = JSONObject::Object({{"dispatch_user_id", 0},
                                           {"dispatch_info", JSONObject::Array()},
                                           {"stage_id", kField},
                                           {"defence_guild_id", 502},
                                           {"defence_user_id", EnemyBase(base).defence_userId},
                                           {"battle_index", base}});
        for (const auto [key, value] : changes.Members()) reqdata.SetField(key, *value);
        const auto request =
            QFNetwork::RequestPacketByRetryPacket("QFReqBattleStartGuild", reqdata, SERVER_TYPE::DEFAULT_SERVER);
        for (RunRequests(); ErrorDialogText(); RunRequests()) ConfirmErrorDialog();
        EXPECT_EQ(QFNetwork::LockCount(), 0);
        return request->retCode;
    };
    const JSONObject asIs = JSONObject::Object();
    const auto stranger =
        JSONObject::Array({JSONObject::Object({{"unit_id", 1}, {"party_type", 11}, {"position", 1}})});
    const int64_t lender = Data().guild_my_info.defenceStageList.GetBaseData(3)->defence_userId;
    EXPECT_EQ(start(3, JSONObject::Object({{"defence_guild_id", 503}})),
              Code::FAILURE_GUILD_BATTLE_DEFENCE_GUILD_ID_MISMATCH);
    EXPECT_EQ(start(3, JSONObject::Object({{"defence_user_id", 1}})),
              Code::FAILURE_GUILD_BATTLE_DEFENCE_USER_ID_MISMATCH);
    EXPECT_EQ(start(5, asIs), Code::FAILURE_GUILD_BATTLE_OPEN_CONDITION_INCOMPLETE);
    EXPECT_EQ(start(3, JSONObject::Object({{"dispatch_user_id", lender}, {"dispatch_info", stranger}})),
              Code::FAILURE_GUILD_BATTLE_INVALID_DISPATCH_INFO);
    EXPECT_EQ(Data().guild_my_info.guild_battle_member.offence_count, 3);
    EXPECT_EQ(start(1, asIs), Code::SUCCESS);  // It has fallen, and the player may attack it all the same.

    server.WithPlayer([](StandIn::Player& player) {
        player.Of<StandIn::OwnGuild>().known[501].battles.days[0].attacks = {{.base = 3}};
    });
    EXPECT_EQ(start(3, asIs), Code::FAILURE_GUILD_BATTLE_CANNOT_ATTACK_SAME_BATTLE_INDEX);
    server.WithPlayer([](StandIn::Player& player) {
        player.Of<StandIn::OwnGuild>().known[501].battles.days[0].attacks = {{.base = 1}, {.base = 2}, {.base = 3}};
    });
    EXPECT_EQ(start(kGate, asIs), Code::FAILURE_GUILD_BATTLE_NOT_ENOUGH_OFFENCE_COUNT);
    server.WithPlayer([](StandIn::Player& player) { player.parties[StandIn::kGuildSet] = {}; });
    EXPECT_EQ(start(kGate, asIs), Code::FAILURE_GUILD_BATTLE_NOT_JOIN_STATE_GUILD_BATTLE_USER);
}

TEST_F(GuildBattleFightTest, AWaveThatIsNotOpenedLeadsHome) {
    server.FailNext("QFReqBattleGuildWaveOpen", ServerReturnCodes::FAILURE_GUILD_BATTLE_OPEN_WAVE_IS_WRONG);
    Attack(3);
    ASSERT_TRUE(RunUntil([] { return ErrorDialogText().has_value(); }, 30)) << ScreenText();
    ConfirmErrorDialog();
    AwaitVillage();
    EXPECT_EQ(QFNetwork::LockCount(), 0);
}

TEST_F(GuildBattleFightTest, AnAttackThatOutlastsItsDayCountsForIt) {
    Attack(kGate);
    WinWave();
    const int64_t untilMidnight =
        Data().guild_battle_time.guild_battle_daily_account_finish - QFNetwork::EstimatedCurrentServerTime();
    Time::SetWallClock(Time::WallClock() + untilMidnight + 60);
    WinWave();
    WinWave();
    EXPECT_EQ(ErrorDialogText(), std::nullopt);
    EXPECT_EQ(TheBattle().result.reward.guild_flag, 3);
    QFNetwork::RequestPacket<QFReqGuildBattleDefenceState>();
    Data().record_Info.SendPacketByUnLock();
    RunRequests();
    EXPECT_EQ(Data().guild_my_info.guild_battle_member.offence_count, 3);  // Of the new day.
    EXPECT_EQ(Data().record_Info.memberDataList.front().GetAttRecordStr(), "Week: 1, won: 1");
}

TEST_F(GuildBattleFightTest, AnAttackWhoseDayIsOverLeadsHome) {
    Attack(3);
    PlayByItself();
    RunTo(BATTLE_STATE::FIGHTING, 60);
    server.WithPlayer(
        [](StandIn::Player& player) { player.Of<StandIn::OwnGuild>().known[501].battles.days[0].attacks.clear(); });
    TheBattle().finish.BattlePauseExitButton();
    ASSERT_TRUE(RunUntil([] { return ErrorDialogText().has_value(); }, 30)) << ScreenText();
    EXPECT_THAT(*ErrorDialogText(), testing::HasSubstr("no longer counts"));
    ConfirmErrorDialog();
    AwaitVillage();
    EXPECT_EQ(QFNetwork::LockCount(), 0);
}

TEST_F(GuildBattleFightTest, AMateLendsHeroesToWhoeverAttacksTheBaseOfTheSameNumber) {
    constexpr int32_t kMatesBase = 3;
    const int64_t lender = Data().guild_my_info.defenceStageList.GetBaseData(kMatesBase)->defence_userId;
    QFNetwork::RequestPacket<QFReqGuildBattleDispatchInfo>(lender);
    RunRequests();
    const auto& lent = Data().guild_my_info.defenceStageList.GetBaseData(kMatesBase)->GetBaseDispatchUnitList();
    ASSERT_EQ(lent.size(), 3u);
    EXPECT_FALSE(Data().guild_my_info.defenceStageList.GetBaseData(kMatesBase)->IsDispatchUpdate());

    Party& party = PartyDB::Instance().partySet.GetPartyByPartyType(PartySet::ServerParty::Type::GuildBattle_Attack1);
    Choose(kField);
    ChooseBase(kMatesBase);
    const auto place = JSONObject::Object({{"party_type", 11}, {"unit_id", lent[0]}, {"position", 2}});
    const auto borrowed = JSONObject::Array({place});
    JSONObject asked;
    QFReqBattleStartGuild::MakePacket(asked, kField, lender, borrowed);
    JSONObject reply = *Ask("QFReqBattleStartGuild", asked)["retdata"];
    reply.RemoveField("guild_battle_dispatch");  // The client knows whom it has borrowed.
    server.ReplyNext("QFReqBattleStartGuild", reply);
    Begin(StartRequest::Of<QFReqBattleStartGuild>(kField, lender, borrowed));
    AwaitBattle();
    EXPECT_EQ(party.partySlotList[1].unit_id, lent[0]);
    const auto& hero = party.partySlotList[1].GetUnit();
    ASSERT_TRUE(hero);
    EXPECT_EQ(hero->user_id, lender);
    EXPECT_TRUE(hero->equiped_weapon);
}

TEST_F(GuildBattleFightTest, AStrongerDefenceIsPostedFurtherBackTheNextDay) {
    const auto place = [this](int32_t stars) {
        ChangePlayer([=](StandIn::Player& player) {
            for (StandIn::OwnedHero& hero : player.heroes) hero.quality = stars;
        });
        Time::SetWallClock(Time::WallClock() + 86400);
        Restart();
        Send<QFReqGuildBattleDefenceState>();
        const auto& bases = Data().guild_my_info.defenceStageList.baseList;
        return std::ranges::find(bases, UserStat::MyStat().Userid, &GuildBattleBaseData::defence_userId) -
               bases.begin();
    };
    const auto weak = place(1), strong = place(6);
    EXPECT_LT(weak, strong);
    EXPECT_EQ(place(1), weak);
}

TEST_F(GuildBattleFightTest, ThePracticeAgainstAMateKeepsItsPartiesForTheAccount) {
    GuildVirtualBattleData& practice = Data().guild_virtual_battle;
    const auto& mates = GuildDataManager::myGuildInfo().MemberList;
    const auto idler = std::ranges::find(mates, std::string("Linnet"), [](const auto& mate) { return mate->username; });
    EXPECT_FALSE(practice.OnBattle((*idler)->userid));
    ASSERT_TRUE(practice.OnBattle(mates.front()->userid));
    EXPECT_FALSE(practice.OnBattle(0));

    using Attack = QFGuild::ATTACK_TYPE;
    Party& edited = practice.GetVirtualBattleDeck(Attack::ATTACK_4VS4);
    edited.partySlotList[3].unit_id = 103;
    edited.partySlotList[4].unit_id = 999;  // Nobody's.
    edited.pet_id = 5001;
    practice.SaveVirtualBattleDeck();
    practice.Init();
    const Party& party = practice.GetVirtualBattleDeck(Attack::ATTACK_4VS4);
    EXPECT_EQ(party.partySlotList[3].unit_id, 103);
    EXPECT_EQ(party.MemberCount(), 1);
    EXPECT_EQ(party.pet_id, 5001);
}

TEST_F(GuildBattleFightTest, APracticeSkipsItsWavesAndPaysNothing) {
    constexpr int32_t kYard = 210101;
    GuildVirtualBattleData& practice = Data().guild_virtual_battle;
    for (int32_t wave = 0; wave < 3; ++wave) {
        const auto type = PartySet::ServerParty::Type{static_cast<int32_t>(PartyType::GuildBattle_Attack1) + wave};
        practice.GetVirtualBattleDeck(wave)->CopyParty(PartyDB::Instance().partySet.GetPartyByPartyType(type));
    }
    const int64_t mate = GuildDataManager::myGuildInfo().MemberList.front()->userid;
    GuildVirtualBattlePartySelectPopupState::virutalBattleStageId = kYard;
    BattleInfo::Instance().SetStageInfoGuild(&Choose(kYard), 501, mate, 0, 0, 0);
    Begin(StartRequest::Of<QFReqBattleStartVirtualGuild>(mate));
    AwaitBattle();
    EXPECT_EQ(deeds.TakeText(), " +mission31{19:10}");
    PlayByItself();
    for (int32_t wave = 1; wave <= 3; ++wave) {
        ASSERT_TRUE(
            RunUntil([=] { return TheBattle().wave_num == wave && TheBattle().state == BATTLE_STATE::FIGHTING; }));
        Tap("Skip");
    }
    ASSERT_TRUE(RunUntil([] { return Game::CountSubGameStateStack() > 0; }, 30)) << ScreenText();
    Tap("OK");
    AwaitVillage();
    EXPECT_EQ(LastSent("QFReqBattleFinishGuild").Count(), 0);
    EXPECT_EQ(practice.GetVirtualBattleDeck(2)->MemberCount(), 5);
}

}  // namespace
}  // namespace gh
