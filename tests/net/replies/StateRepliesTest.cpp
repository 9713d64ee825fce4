/*
 * Feeds hand-written reply blocks to the ParserSub functions and checks what they leave in the
 * game's shared state, such as the party sets, rule tables, unit manager and arena info. Many
 * tests parse twice, because the interesting question is what a second block replaces, keeps or
 * clears. The order of the calls within a test therefore matters. Apart from the tutorial request,
 * the parsers are called directly, without a request to the server.
 */
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "data/schema/ExploreRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/ShopRows.h"
#include "features/heroes/UnitManager.h"
#include "features/packages/PackageInstance.h"
#include "features/parties/PartyDB.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "features/tutorials/requests/QFReqTutorialState.h"
#include "net/replies/ReplyTest.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {

namespace {

using namespace CommonPacket;
using StateRepliesTest = ReplyTest;

// Lists the raw unit ids slot by slot, zeros included, so that a test sees the position of a
// member and not just the number of them.
std::vector<int64_t> MembersOf(const Party& party) {
    std::vector<int64_t> ids;
    for (const PartySlot& slot : party.partySlotList) ids.push_back(slot.unit_id);
    return ids;
}

// The reply is an object without members, which must still count as a success and not as a broken
// answer.
TEST_F(StateRepliesTest, APlayerWithoutAnyTutorialIsReadToo) {
    server.ReplyNext(RequestName<QFReqTutorialState>(), JSONObject::Object());
    EXPECT_TRUE(Send<QFReqTutorialState>()->isSucces);
}

TEST_F(StateRepliesTest, APartyIsChosenByItsPositionInTheList) {
    const auto& own = PartyDB::Instance().partySet.partyList;
    // The list holds ten members for nine slots, so id 10 finds no place. The entry with partyid
    // 31 must leave the first party empty.
    ParserSub__party_array(
        Json(
            R"([{"partyid": 31, "member": [9]}, {"partyid": 2, "member": [1, 2, 3, 4, 5, 6, 7, 8, 9, 10], "pet_id": 4}])"),
        false);
    EXPECT_EQ(own[0].MemberCount(), 0);
    EXPECT_EQ(own[1].pet_id, 4);

    // Parsed over the party filled above. 4294967311 is 2^32 + 15 and would shrink to 15 in 32
    // bits. The null keeps the old 2, the 0 is stored as it is, and the slots after the end of the
    // list keep 4 to 9.
    ParserSub__party_array(Json(R"([null, {"partyid": 2, "member": [4294967311, null, 0]}])"), false);
    EXPECT_EQ(MembersOf(own[1]), (std::vector<int64_t>{4294967311, 2, 0, 4, 5, 6, 7, 8, 9}));
    // Unlike the slots, the pet does not survive: a block without pet_id resets it from 4 to 0.
    EXPECT_EQ(own[1].pet_id, 0);

    // Forty blank entries push the real one to place 41, beyond the 29 parties of the player's own
    // list. Its member turns up in the last party although its partyid is 1. The flag true sends
    // it to the set in QFSocial, so the player's own list keeps its size.
    JSONObject tooMany = std::vector<JSONObject>(40);
    tooMany.Add(Json(R"({"partyid": 1, "member": [5]})"));
    ParserSub__party_array(tooMany, true);
    EXPECT_EQ(QFSocial::instancePartySet().partyList.back().MemberCount(), 1);
    EXPECT_EQ(own.size(), 29u);
}

TEST_F(StateRepliesTest, AnExplorationAreaGetsItsState) {
    using enum Explore::State;
    // The flags are judged in order: locked 0 settles it as Locked, then rewarded 1 gives Ready,
    // and only after that does done choose between Reward and Exploring. All cases write to the
    // same row, and each expects another state than the one before, so a parser that stored
    // nothing would be noticed.
    const struct {
        const char* flags;
        Explore::State state;
    } cases[] = {{R"("explore_state_locked": 0)", Locked},
                 {R"("explore_state_locked": 1, "explore_state_rewarded": 1)", Ready},
                 {R"("explore_state_locked": 1, "explore_state_rewarded": 0, "explore_state_done": 1)", Reward},
                 {R"("explore_state_locked": 1, "explore_state_rewarded": 0, "explore_state_done": 0)", Exploring}};
    const auto area = Json(R"({"explore_rsc_id": 2, "date_explore_close_time": "1970-01-01 00:01:00"})");
    for (const auto& [flags, state] : cases) {
        ParserSub__explore_item(With(area, flags));
        EXPECT_EQ(Game::RSC().explore->dic.At(2).state, state) << flags;
    }
    // One minute after the start of 1970 is 60, so the close time is kept in seconds since then,
    // read as UTC.
    EXPECT_EQ(Game::RSC().explore->dic.At(2).time, 60);
    // An id that the table does not know must be passed over and must not add a row. With replaces
    // the template's id 2 by 404.
    ParserSub__explore_item(With(area, R"("explore_rsc_id": 404, "explore_state_locked": 0)"));
    EXPECT_EQ(Game::RSC().explore->dic.Find(404), nullptr);
}

TEST_F(StateRepliesTest, ARankerIsPutTogetherFromItsBlocks) {
    User user;
    const RankerInfo& ranker = user.rankerInfo;
    ParserSub__ranker_user(Json(R"({"server_id": 3, "user_id": 77})"), user);
    ParserSub__ranker_user_info(Json(R"({"nickname": "Wren", "platform_uid": 8, "experience": 0})"), user);
    // Serves as the older state: the block after it has no raid_winner, so the 2 from here must
    // remain, while rank, group and score are overwritten.
    ParserSub__ranker_rank_info(Json(R"({"rank": 9, "group": 15, "score": 1, "raid_winner": 2})"), user);
    ParserSub__ranker_rank_info(Json(R"({"rank": 4, "group": 9, "score": 1200})"), user);
    // A costume id of 0 means no costume, so the second unit must have none. It also lacks
    // unit_bless, which must not keep it out of the list.
    ParserSub__ranker_party_info(
        Json(R"([{"unit_rsc_id": 10001, "unit_quality": 6, "unit_bless": 1, "costume_rsc_id": 1},
        {"unit_rsc_id": 10002, "unit_quality": 3, "costume_rsc_id": 0}])"),
        user);
    ParserSub_ranker_pet_party_info(Json(R"({"pet_rsc_id": 30002, "level": 5})"), user);

    // Experience 0 already gives level 1.
    EXPECT_EQ(std::tuple(user.server_id, user.userid, user.username, user.user_level), std::tuple(3, 77, "Wren", 1));
    EXPECT_EQ(std::tuple(ranker.rank, ranker.grade, ranker.score, ranker.raid_winner),
              std::tuple(4, RankerInfo::ArenaGrade::Gold1, 1200, 2));
    ASSERT_EQ(ranker.unitList.size(), 2u);
    EXPECT_TRUE(ranker.unitList[0]->costume && !ranker.unitList[1]->costume);
    EXPECT_EQ(ranker.petInfo->LV(), 5);

    // An empty pet block removes the pet of the earlier one, and a list with nothing but null
    // empties the units. Otherwise a ranker shown later could keep parts of the one before.
    ParserSub_ranker_pet_party_info(Json("{}"), user);
    EXPECT_FALSE(ranker.petInfo);
    ParserSub__ranker_party_info(Json("[null]"), user);
    EXPECT_TRUE(ranker.unitList.empty());
}

TEST_F(StateRepliesTest, APackageIsReplacedWhole) {
    const auto& packages = UserStat::MyStat().packageDic;
    ParserSub__shop_package_info_state_array(
        Json(R"({"package_id": 7, "time_open": "1970-01-02 00:00:00", "bought_item_list": [{}]})"));
    // Package 8 comes between the two blocks for package 7, so that the order of the keys can
    // later show whether 7 was replaced or merely changed.
    ParserSub__shop_package_info_state_array(Json(R"({"package_id": 8})"));
    EXPECT_EQ(packages[7]->startTime, 86400);

    // A currency_goods_list, where there is one, decides the count in place of the count member.
    // The empty list gives 0, goods that ended in 2001 give 0, and of the last three only those
    // running until 2099 give 1.
    EXPECT_EQ(ParserSub__shop_package_info_state_array(Json(
                  R"({"package_id": 7, "time_update": 2, "update_time": "1970-01-01 00:00:09", "bought_item_list": [
        {"count": 3, "state": 2}, null, {"count": 3, "currency_goods_list": []},
        {"count": 3, "currency_goods_list": [{"retention_time_finish": "2001-01-01 00:00:00"}]},
        {"currency_goods_list": [{"retention_time_finish": "2099-01-01 00:00:00"}, null, {}]}]})")),
              7);
    // Package 7 was there first and now stands behind 8: the old entry was taken out and a new one
    // added.
    EXPECT_EQ(packages.Keys(), (std::vector<int32_t>{8, 7}));
    const PackageInstance& package = *packages[7];
    // Nothing of the old package is left, so without a time_open the start is -1 and not 86400.
    // The names cross over here: the reply's time_update fills update_type, and its update_time,
    // nine seconds into 1970, fills time_update.
    EXPECT_EQ(std::tuple(package.startTime, package.update_type, package.time_update), std::tuple(-1, 2, 9));
    std::vector<int32_t> counts;
    for (const auto& sub : package.subPackageList) counts.push_back(sub.count);
    // Five entries give four counts, because the null among them is dropped.
    EXPECT_EQ(counts, (std::vector<int32_t>{3, 0, 0, 1}));
}

TEST_F(StateRepliesTest, UsageListsEndAtTheirFirstNull) {
    auto& limits =
        Game::RSC().vorad_summon_limit->list = {{.action_id = 1, .rsc_id = 5}, {.action_id = 1, .rsc_id = 6}};
    // The unknown rsc_id 404 is skipped and reading goes on, but the null ends it: the row for 5
    // gets 3, while the one for 6 behind the null stays at 0.
    ParserSub__vorad_limit(Json(
        R"([{"limit_type": 1, "rsc_id": 404}, {"limit_type": 1, "rsc_id": 5, "count": 3}, null, {"limit_type": 1, "rsc_id": 6, "count": 4}])"));
    EXPECT_EQ(std::tuple(limits[0].count, limits[1].count), std::tuple(3, 0));

    ParserSub__unit_instance_list_array(List({HeroJson(1), HeroJson(2)}), kUserId, {});
    ParserSub_UsedUnitIDList(Json("[2]"));
    // This list takes the place of the one before: hero 2 loses its mark, and its id behind the
    // null does not bring it back. The unknown 404 does not stop hero 1 from being marked.
    ParserSub_UsedUnitIDList(Json("[404, 1, null, 2]"));
    // A value that is no list changes nothing, so hero 1 is still marked afterwards.
    ParserSub_UsedUnitIDList({});
    EXPECT_TRUE(UnitManager::GetUnit(1, kUserId)->IsUsedRuneDungeon);
    EXPECT_FALSE(UnitManager::GetUnit(2, kUserId)->IsUsedRuneDungeon);
}

TEST_F(StateRepliesTest, TheFriendlyMatchSwitchGoesToWhomItNames) {
    // The steps build on one another, and each row gives both switches as they stand after it. A
    // block without a user_id moves neither; 1001 is the player, 2002 somebody else. The flag 2 in
    // the last row switches off, so it must not be read as just any value other than 0.
    const struct {
        const char* block;
        bool own, visited;
    } steps[] = {{"{}", false, false},
                 {R"({"user_id": 2002, "flag_virtual_battle": 1})", false, true},
                 {R"({"user_id": 1001, "flag_virtual_battle": 1})", true, true},
                 {R"({"user_id": 2002, "flag_virtual_battle": 2})", true, false}};
    for (const auto& [block, own, visited] : steps) {
        ParserSub__virtual_battle(Json(block));
        EXPECT_EQ(UserDataManager::CommonData().GetGameSetting(UserCommonData::GAME_SETTING::ACCEPT_FRIENDLY_MATCH),
                  own)
            << block;
        EXPECT_EQ(QFSocial::visit_friendly_match_on, visited) << block;
    }
}

TEST_F(StateRepliesTest, EnemyPetsOfAnEarlierBattleDoNotStay) {
    ParserSub_BattleEnemeyPet(Json(R"({"battle_enemy_pet_list": [{"pet_id": 3, "pet_rsc_id": 30001}]})"));
    EXPECT_TRUE(Game::petManager().EnemyPetDB.GetQFPetInstanceById(3));
    // A block without the list must still clear the pets, or the next battle would meet those of
    // the last one.
    ParserSub_BattleEnemeyPet(Json("{}"));
    EXPECT_FALSE(Game::petManager().EnemyPetDB.GetQFPetInstanceById(3));
}

TEST_F(StateRepliesTest, TheFirstRunningArenaEventIsTheRule) {
    const ArenaInfo& arena = GeneralData::GetGeneralData().arenaInfo;
    const auto running =
        Json(R"({"date_start": "1960-01-01 00:00:00", "date_finish": "2099-01-01 00:00:00", "event_value": 2})");
    // With replaces the start of the first event, which therefore has not begun; the other three
    // run from 1960 to 2099. The id 2 comes twice, with different types.
    ParserSub__arena_rule_event(
        List({With(running, R"("event_id": 1, "event_type": 1, "date_start": "2098-01-01 00:00:00")"),
              With(running, R"("event_id": 2, "event_type": 3, "event_info": [4])"),
              With(running, R"("event_id": 3, "event_type": 1)"),
              With(running, R"("event_id": 2, "event_type": 2, "event_info": [10001, 10002])")}));
    // All four entries are counted, but the dictionary holds three, since the two with id 2 share
    // a key.
    EXPECT_EQ(std::tuple(arena.registeredEventCount, arena.ArenaEventDic.Count(), arena.currentLimitGodCount),
              std::tuple(4, 3, 1));
    EXPECT_EQ(arena.currentBanUnitList, (std::vector<int32_t>{10001, 10002}));

    // An empty list is an answer too: it ends the current rule and lifts the bans.
    ParserSub__arena_rule_event(List({}));
    EXPECT_EQ(arena.current_event_type, ArenaInfo::RuleEventType::None);
    EXPECT_TRUE(arena.currentBanUnitList.empty());
}

}  // namespace

}  // namespace gh
