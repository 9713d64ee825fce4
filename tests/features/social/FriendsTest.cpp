#include <gmock/gmock.h>

#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "engine/base/Time.h"
#include "features/arena/RankData.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/jewels/JewelManager.h"
#include "features/social/QFSocial.h"
#include "features/social/UserDB.h"
#include "features/social/requests/FriendRequests.h"
#include "features/social/requests/QFReqFriendList.h"
#include "features/social/requests/QFReqFriendRequestRecvList.h"
#include "features/social/requests/QFReqFriendUnitInfo.h"
#include "net/QFNetErrorCode.h"
#include "net/replies/ReplyTest.h"
#include "standin/people/People.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::ElementsAre;

class FriendsTest : public SeasonedTest {};

TEST_F(FriendsTest, FriendsLendTheirHeroesUnlessTheyRest) {
    const QFSocial& social = QFSocial::Instance();
    std::vector<std::string> rested;
    for (const auto& user : social.Friends()) {
        const int64_t restEnds = user->last_help + GeneralData::GetGeneralData().frd_reuse_term;
        if (QFNetwork::EstimatedCurrentServerTime() >= restEnds) rested.push_back(user->username);
    }
    EXPECT_THAT(rested, ElementsAre("Rowan", "Maple", "Juniper", "Briar"));
    EXPECT_TRUE(QFSocial::IsFriendUnit(902001));
    EXPECT_FALSE(QFSocial::IsFriendUnit(101) || QFSocial::IsFriendUnit(0));
    EXPECT_EQ(social.getUnitByUnitID(902001)->max_lv, 0) << "the list tells only what an icon shows";

    ASSERT_TRUE(Send<QFReqFriendUnitInfo>(902, 902001)->isSucces);
    const auto hero = social.getByUID(902)->GetUnit();
    EXPECT_EQ(hero, UnitManager::GetUnit(902001, 902));
    EXPECT_EQ(hero->lv, social.getByUID(902)->representer.lv);
    EXPECT_GT(hero->max_lv, 0);
    ExpectSameAfterLogin();
}

TEST_F(FriendsTest, ARefreshTellsItsCallerAndNotesWhoIsNew) {
    Game::isFirstLoading = false;
    QFSocial& social = QFSocial::Instance();
    social.remove(social.getByUsername("Maple").get());
    social.copyToPrevFriends();
    EXPECT_FALSE(UserDB::Instance().GetMyServer(902, false));
    RankData::Instance().SetExist(RankData::SubDB::RankFriend);

    std::vector<bool> outcomes;
    const auto note = [&](bool isSuccess) { outcomes.push_back(isSuccess); };
    social.refreshFriends(note);
    RunRequests();
    EXPECT_THAT(UserDB::Instance().m_friend_NewList, ElementsAre(902));
    EXPECT_TRUE(RankData::Instance().IsbNeedUpdate(RankData::SubDB::RankFriend));

    server.FailNext("QFReqFriendList", QFNetErrorCode::FAILURE_NOT_EXIST_FRIEND_LIST);
    social.refreshFriends(note);
    RunRequests();
    EXPECT_THAT(outcomes, ElementsAre(true, false));
    EXPECT_EQ(social.count(), 5);
}

class StrangerTest : public PlayerTest {
protected:
    void PassDays(int32_t days) {
        Time::SetWallClock(Time::WallClock() + days * 86400);
        Restart();
    }
};

TEST_F(StrangerTest, WhomOneAsksAnswersWithinADayAndOthersAskThemselves) {
    const QFSocial& social = QFSocial::Instance();
    StandIn::People people(Game::RSC());
    for (const std::string_view name : {"Larkspur", "Kestrel", "Bramble"})
        ASSERT_TRUE(Send<QFReqFriendRequest>(people.Find(name)->player.user_id)->isSucces);
    Send<QFReqFriendList>();
    EXPECT_TRUE(social.getByUsername("Larkspur") && social.getByUsername("Kestrel")) << "the first answer at once";
    EXPECT_EQ(social.count(), 2) << "Bramble has long been away";

    PassDays(6);
    const int32_t askers = QFSocial::ReceivedList().Count();
    EXPECT_GT(askers, 2);
    EXPECT_LT(askers, 15);
    Send<QFReqFriendRequestRecvDelete>(kEveryRequest);
    Send<QFReqFriendRequestRecvList>();
    EXPECT_EQ(QFSocial::ReceivedList().Count(), 0) << "nobody asks again at once";
    ExpectSameAfterLogin();
}

class UserRecordTest : public ReplyTest {
protected:
    using enum User::UserRequestType;

    static JSONObject UserJson(int64_t id, std::string_view more = "") {
        auto block = Json(R"({"nickname": "Ash", "level": 0, "platform_uid": 11, "avatar_url": "https://p/11",
            "last_login": "never", "last_login_check": "2020-01-02 00:00:00", "group": 9, "prev_rank": 4,
            "guild_guild_info": {"guild_id": 3, "guild_name": "Moths"}, "boss_unit_costume": {"costume_rsc_id": 1},
            "boss_unit": {"unit_id": 8, "unit_rsc_id": 10001, "powerup_lv": 2, "quality_now": 4, "level_now": 9,
                          "awaken": 1, "bless": 1}})");
        block.AddField("user_id", id);
        return With(block, more);
    }

    static std::shared_ptr<User> Read(const JSONObject& block) {
        auto user = std::make_shared<User>();
        user->SetByJSON(block);
        return user;
    }
};

TEST_F(UserRecordTest, ABlockIsReadAndCanBeCopied) {
    const auto user = Read(UserJson(7));
    EXPECT_EQ(user->UserLevel(), 1);
    EXPECT_EQ(user->LastLogin(), 1577923200);
    EXPECT_EQ(user->guildInfo.guild_name, "Moths");

    const auto copy = Read(user->GetJSON());
    EXPECT_EQ(copy->Avatar_Url(), "https://p/11");
    EXPECT_EQ(copy->rankerInfo.grade, RankerInfo::ArenaGrade::Gold1);
    const auto hero = copy->GetUnit();
    EXPECT_EQ(std::tuple(hero->user_id, hero->lv, hero->isAdvanced, hero->Bless_Cnt(), hero->ImgId()),
              std::tuple(7, 9, true, 1, 11001));

    EXPECT_FALSE(Read(UserJson(7, R"("boss_unit": {})"))->GetUnit());
    EXPECT_FALSE(Read(Json(R"({"user_id": 7, "nickname": "Ash", "platform_uid": 0})"))->GetUnit()) << "as guilds may";

    copy->SetByChat({.user_id = 9, .nickname = "Elm", .boss_unit = {.unit_rsc_id = 10002, .unit_id = 3}});
    EXPECT_FALSE(copy->GetSocialInfo());
    EXPECT_EQ(copy->GetUnit()->rsc_id, 10002);
}

TEST_F(UserRecordTest, ARecordStaysWhileAListNeedsIt) {
    UserDB& users = UserDB::Instance();
    const auto first = Read(UserJson(7));
    users.Add(first, PVP_Rank);
    users.Add(Read(UserJson(7, R"("nickname": "Rowan")")), Friend);
    EXPECT_EQ(users.GetMyServer(7, false), first);
    EXPECT_EQ(first->username, "Rowan");
    EXPECT_FALSE(users.Get(UserDB::MyServerId() + 1, 7, false));

    users.RemoveExcludeList(std::vector{first}, Friend);
    users.RemoveExcludeList({}, PVP_Rank);
    EXPECT_THAT(first->requestList, ElementsAre(Friend));
    users.Remove(*first, Friend);
    EXPECT_FALSE(users.GetMyServer(7, false));
}

TEST_F(UserRecordTest, AListSkipsTheNamelessAndMergesOrReplaces) {
    const auto first = List({UserJson(1), JSONObject(), UserJson(2, R"("nickname": "")")});
    const auto second = List({UserJson(3)});
    QFReqFriendList::ParserSub__friend_list_internal(first);
    QFReqFriendList::ParserSub__friend_list(second);
    QFReqFriendList::ParserSub__friend_list_internal({});
    EXPECT_THAT(UserDB::Instance().m_friend_List, ElementsAre(1, 3));
    QFReqFriendList::ParserSub__friend_list_internal(second);
    EXPECT_THAT(UserDB::Instance().m_friend_List, ElementsAre(3));
}

TEST_F(UserRecordTest, AnotherPlayersHeroWearsThatPlayersGear) {
    const auto user = Read(UserJson(7));
    const auto equipment = List({EquipmentJson(20)}), jewels = List({JewelJson(30), Json("{}"), JewelJson(31)});
    const auto hero = HeroJson(40, R"("atk_mount_state": 1, "atk_equipment_id": 20)");
    user->SetJewelsByJSON(jewels);
    EXPECT_THAT(JewelManager::GetJewelDic(7)->Keys(), ElementsAre(30, 31));

    user->SetEquipmentsByJSON(equipment);
    user->SetUnitByJson(hero, false);
    EXPECT_EQ(user->representer.unit_id, 8);
    user->SetUnitByJson(hero, true);
    EXPECT_EQ(user->GetUnit()->equiped_weapon->user_id, 7);
}

}  // namespace
}  // namespace gh
