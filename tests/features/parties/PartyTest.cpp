#include "features/parties/Party.h"

#include "data/GeneralData.h"
#include "features/parties/PartyDB.h"
#include "features/parties/UserDeckData.h"
#include "features/parties/requests/QFReqPartyList.h"
#include "features/parties/requests/QFReqPartyListSetting.h"
#include "player/UserDataManager.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class PartyTest : public SeasonedTest {
protected:
    using Type = PartySet::ServerParty::Type;
    using Rule = ArenaInfo::RuleEventType;
    using Ids = std::vector<int64_t>;

    static constexpr int64_t kMyth = 107, kNewerMyth = 108, kLegend = 109, kFriendsMyth = 903001;

    static PartySet& Parties() { return PartyDB::Instance().partySet; }
    static Party& Of(Type type) { return Parties().GetPartyByPartyType(type); }

    static Party& Fill(Party& party, const Ids& members) {
        party.Clear();
        for (size_t index = 0; index < members.size(); ++index) party.partySlotList[index].unit_id = members[index];
        return party;
    }
    static Party& Fill(Type type, const Ids& members) { return Fill(Of(type), members); }

    // Without the empty slots at the end.
    static Ids Members(const Party& party) {
        Ids ids;
        for (const PartySlot& slot : party.partySlotList) ids.push_back(slot.unit_id);
        while (!ids.empty() && ids.back() == 0) ids.pop_back();
        return ids;
    }

    static std::vector<int32_t> ChangedTypes() {
        std::vector<int32_t> types;
        for (const Party* party : Parties().GetChangedPartyListCompareToPreviousList())
            types.push_back(party->rsc_id - 1);
        return types;
    }
    static QFNetResultPtr SendChanged() {
        return Send<QFReqPartyListSetting>(Parties().GetChangedPartyListCompareToPreviousList());
    }

    static void SaveArenaDeck(int32_t index, const Ids& members, int64_t pet) {
        Party& deck = Fill(Parties().arenaPartyList[index], members);
        deck.pet_id = pet;
        UserDataManager::CurrentUserDeckData().getArenaDeck(index).SetClientDeck(deck);
        UserDataManager::SaveUserDataSetting();
        RunRequests();
    }

    static void RunEvent(ArenaInfo::ArenaEvent event) {
        ArenaInfo& arena = GeneralData::GetGeneralData().arenaInfo;
        event.rule_event_end_time = QFNetwork::EstimatedCurrentServerTime() + 60;
        arena.InitLimitRule();
        arena.ArenaEventDic.Add(1, event);
        arena.SetCurrentEvent();
    }
};

TEST_F(PartyTest, AHelperStandsInASlotUntilSentAway) {
    Party& party = Fill(Type::Rune, {101, 0, -4, kMyth});
    party.SetHelper(2, -1, kFriendsMyth);
    EXPECT_FALSE(party.IsExistFriendUnit());
    party.SetHelper(2, 903, kFriendsMyth);
    EXPECT_EQ(party.MemberCount(), 3);
    EXPECT_EQ(party.GetIndexOfSlot(party.GetEmptySlot()), 8);
    party.SetHelper(0, 0, 0);
    EXPECT_THAT(Members(party), ElementsAre(101, 0, -4, kMyth));

    party.SetHelper(4, 903, kMyth);
    EXPECT_EQ(party.GodUnitCount(true), 1);
    EXPECT_EQ(party.GodUnitCount(false), 0);
    party.friend_userid = 0;
    party.ExcludeHelperUI();
    EXPECT_TRUE(party.IsExist(kMyth));
    party.SetHelper(10, 903, kFriendsMyth);
    EXPECT_FALSE(party.IsExist(kFriendsMyth));
}

TEST_F(PartyTest, ALoginDropsTheMythsOverTheLimitExceptInTheArena) {
    ChangePlayer([](StandIn::Player& player) {
        for (const int32_t id : {1, 8}) player.parties[id].members = {0, kNewerMyth, 101, 0, kMyth, 0, 0, 0, 0};
    });
    EXPECT_THAT(Members(Of(Type::NormalDungeon)), ElementsAre(0, kNewerMyth, 101));
    EXPECT_EQ(Of(Type::Arena_Defence1).MemberCount(), 3);
    server.WithPlayer([](StandIn::Player& player) { EXPECT_EQ(player.parties[1].members[4], 0); });
}

TEST_F(PartyTest, ARuleEventRemovesThoseWhomItBars) {
    const struct {
        ArenaInfo::ArenaEvent event;
        Ids left;
    } cases[] = {
        {{.event_type = Rule::GodUnitLimit, .limitGodCount = 1}, {0, kMyth, 101, 106}},
        {{.event_type = Rule::GodUnitLimit, .limitGodCount = 2}, {kNewerMyth, kMyth, 101, 106}},
        {{.event_type = Rule::BanUnit, .banUnitList = {10001}}, {kNewerMyth, kMyth}},
        {{.event_type = Rule::QualityLimit, .qualityLimitList = {102}}, {0, 0, 101, 106}},
    };
    for (const auto& [event, left] : cases) {
        Party& party = Fill(Type::Arena_Attack, {kNewerMyth, kMyth, 101, 106});
        RunEvent(event);
        if (party.IsContainLimitRuleUnit(event.event_type)) party.RemoveLimitRuleUnit(event.event_type);
        EXPECT_EQ(Members(party), left);
        EXPECT_FALSE(party.IsContainLimitRuleUnit(event.event_type));
        EXPECT_EQ(party.GetMaxGodUnit(), event.limitGodCount);
        EXPECT_EQ(Of(Type::Rune).GetMaxGodUnit(), 1);
    }
}

TEST_F(PartyTest, OneMemberDispatchesHeroesAndABackupKeepsThem) {
    Party& party = Fill(Type::GuildBattle_Attack1, {101});
    party.SetDispatchUnit(7, 700, 2);
    party.SetDispatchUnit(8, 800, 3);
    party.SetDispatchUnit(8, 800, 4);
    EXPECT_THAT(Members(party), ElementsAre(101, 0, 0, 800));
    Parties().BackupToPreviousPartyList();

    auto sent = JSONObject::Array();
    party.ExcludeGuildDispatchUnitAddJson(14, sent);
    party.ExcludeGuildDispatchUnitAddJson(11, sent);
    EXPECT_EQ(sent.Print(), R"([{"party_type":11,"unit_id":800,"position":4}])");
    EXPECT_THAT(Members(party), ElementsAre(101));

    Parties().RollBackToPreviousPartyList(Type::GuildBattle_Attack1);
    EXPECT_TRUE(party.IsDispatchUnit() && party.IsDispatchUnitByUnitId(800));
    party.ExcludeUnit(800);
    EXPECT_EQ(party.dispatch_user_id, 0);
}

TEST_F(PartyTest, ItsStrengthCountsOnlyWhatIsKnown) {
    const std::pair<Ids, int32_t> grades[] = {
        {{}, 0}, {{9999}, 0}, {{101, 9999}, 4}, {{101, 113}, 5}, {{113, kLegend}, 0}};
    for (const auto& [members, grade] : grades)
        EXPECT_EQ(Fill(Type::Secret, members).GetCurrentPartyQuality_Hero(), grade);

    EXPECT_TRUE(Fill(Type::Secret, {9999}).GetPartyAbilityInfo().IsNull());
    EXPECT_EQ(Of(Type::Secret).PetPowerValue(5001), 165);
    EXPECT_EQ(Of(Type::Secret).PetPowerValue(5999), 0);
    Party& party = Fill(Type::Secret, {101, 9999, 102});
    party.pet_id = 5001;
    EXPECT_EQ(party.GetPartyAbilityInfo().Count(), 2);
    const int32_t heroes = party.BattlePowerValue(Unit::AttributeType::NONE, {}, false);
    EXPECT_GT(heroes, 0);
    EXPECT_EQ(party.BattlePowerValue(Unit::AttributeType::NONE, {}, true), heroes + 198) << "the pet loves 101";
}

TEST_F(PartyTest, WhatChangedIsSentWithItsGroup) {
    const std::pair<std::vector<Type>, std::vector<int32_t>> cases[] = {
        {{Type::GuildBattle_Set2}, {16, 17, 18, 21}},
        {{Type::GuildBattle_Attack3, Type::WorldRaid}, {28, 10, 11, 12}},
        {{Type::GuildBattle_Defence2, Type::GuildBattle_Dispatch_Atk}, {}},
    };
    for (const auto& [changed, sent] : cases) {
        for (const Type type : changed) Of(type).pet_id = 5002;
        EXPECT_EQ(ChangedTypes(), sent);
        Parties().RollBackToPreviousPartyList();
    }
    Party& story = Of(Type::NormalDungeon);
    std::swap(story.partySlotList[0], story.partySlotList[1]);
    EXPECT_TRUE(story.IsHoldUnitIDs(Parties().PreviousPartyList()[0]));
    EXPECT_THAT(ChangedTypes(), ElementsAre(0));
    EXPECT_TRUE(SendChanged()->isSucces);
    ExpectSameAfterLogin();
}

TEST_F(PartyTest, AHeroLeavesTheDecksAndTheUnprotectedParties) {
    SaveArenaDeck(1, {102, 103}, 5002);
    TakeSentApis();
    Parties().ExcludeUnitToExcludeParty(103);
    EXPECT_TRUE(SendChanged()->isSucces);
    EXPECT_THAT(TakeSentApis(), ElementsAre("QFReqClientSaveUpdate", "QFReqPartyListSetting"));
    EXPECT_FALSE(Parties().IsInPartyExcludeParty(103) || Parties().IsInArenaParty(103));
    EXPECT_TRUE(Parties().IsInParty(Type::Arena_Defence1, 103) && Parties().IsInArenaParty(1, 102));
    ExpectSameAfterLogin();

    Parties().ExcludeUnitToAllParty(103);
    EXPECT_FALSE(Parties().IsInParty(103));
}

TEST_F(PartyTest, ARollbackReturnsToTheListThatCameLastAndKeepsTheEditorsSlots) {
    SaveArenaDeck(0, {101, 102}, 5001);
    const PartySlot* edited = &Parties().arenaPartyList[0].partySlotList[1];
    Send<QFReqPartyList>();
    Fill(Type::NormalDungeon, {});
    SaveArenaDeck(0, {104}, 0);

    Parties().RollBackToPreviousPartyList();
    EXPECT_EQ(Of(Type::NormalDungeon).MemberCount(), 5);
    EXPECT_EQ(edited->unit_id, 102);
    ExpectSameAfterLogin();
}

TEST_F(PartyTest, ADeckForgetsHeroesAndPetsThatAreGone) {
    SaveArenaDeck(2, {114, 102, 115}, 5003);
    ChangePlayer([](StandIn::Player& player) {
        for (const int64_t id : {114, 115, 5003}) player.Discard(id);
    });
    EXPECT_THAT(Members(Parties().arenaPartyList[2]), ElementsAre(0, 102));
    EXPECT_EQ(Parties().arenaPartyList[2].pet_id, 0);
    EXPECT_EQ(UserDataManager::CurrentUserDeckData().getArenaDeck(2).GetUnitIDBySlotID(0), 0);
    EXPECT_THAT(Members(Parties().bossPartyList[0]), IsEmpty());
}

}  // namespace
}  // namespace gh
