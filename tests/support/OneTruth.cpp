/*
 * Asks the server for one list after another and remembers what the first to mention a user, guild
 * or group said of it. Every later list is held against that memory. Hear walks through a reply of
 * whatever shape, Note files each value under an id and a field, and NoteRelation adds what a list
 * implies by naming somebody at all. The memory lasts for one call of ExpectOneTruth.
 */
#include "support/OneTruth.h"

#include <gtest/gtest.h>

#include <map>

#include "engine/text/JSONObject.h"
#include "features/social/UserDB.h"
#include "player/UserStat.h"
#include "standin/people/People.h"
#include "support/Walk.h"

namespace gh {
namespace {

// The contest becomes part of the field's name: a rank in the arena and one in the raid are filed
// apart and may differ. An empty relation claims nothing about the people listed.
struct List {
    Deed deed;
    std::string contest = "";   // Whose places and points it tells.
    std::string relation = "";  // What everybody in it is to the player.
};

const std::string kFriend = "friend";
constexpr int32_t kLastKnownGuild = 1000;  // The others are the player's.

// The friend list has to stay first. NoteRelation knows it by its address, and takes it as the
// full list of friends for those that follow.
const List kLists[] = {
    {{"QFReqFriendList"}, "", kFriend},
    {{"QFReqFriendRequestRecvList"}, "", "has asked"},
    {{"QFReqFriendRequestSendList"}, "", "is asked"},
    {{"QFReqFriendRecommendListNormal"}, "", "stranger"},
    {{"QFReqGuildMemberState"}},
    {{"QFReqGuildRecommendList"}},
    {{"QFReqGuildRequestUserRecvList"}},
    {{"QFReqGuildRequestGuildRecvList"}},
    {{"QFReqOpenGuildManageState", R"({"guild_id": 501})"}},
    {{"QFReqOpenGuildManageState", R"({"guild_id": 621})"}},
    {{"QFReqGuildBattleDefenceState"}},
    {{"QFReqGuildBattleOffenceState", R"({"defence_guild_id": 502})"}},
    {{"QFReqGuildBattleLogList"}},
    {{"QFReqGuildBattleRankStateTop"}},
    {{"QFReqBossUserState"}, "boss"},
    {{"QFReqBossRankStateTop"}, "boss"},
    {{"QFReqBossRankStateFriend"}, "boss", kFriend},
    {{"QFReqPVPUserState"}, "arena"},
    {{"QFReqCommonPVPRankStateTop"}, "arena"},
    {{"QFReqPVPRankStateFriend"}, "arena", kFriend},
    {{"QFReqRaidUserState"}, "raid"},
    {{"QFReqCommonRaidGroupInfo", R"({"target_group_id": 3})"}, "raid"},
    {{"QFReqCommonRaidRankStateTop"}, "raid"},
    {{"QFReqSecretStageList"}, "", kFriend},
};

class Hearsay {
public:
    // Goes down through arrays and objects alike, so a list needs no description of its layout.
    // Fields that an object lacks read as null or zero, and are then skipped.
    void Hear(const List& list, JSONRef reply) {
        if (reply.Type() != JSONType::Object) {
            for (const JSONRef part : reply) Hear(list, part);
            return;
        }
        const int64_t user = reply["user_id"].Int64();
        const int32_t guild = reply["guild_id"].Int32();
        EXPECT_TRUE(guild == 0 || guild > kLastKnownGuild || StandIn::People::FindGuild(guild))
            << "Nobody can look at guild " << guild << ", of which " << list.deed.request << " tells";
        // Filed without a contest, so a guild's score must be the same wherever the guild is
        // named.
        Note(list, reply, "", reply["guild_id"].Int64(),
             {"guild_name", "guild_mark", "guild_experience", "league", "score"});
        Note(list, reply, "", user, {"nickname", "experience", "level", "past_group", "raid_winner"});
        Note(list, reply, list.contest, user, {"rank", "score"});
        // The group is filed without a contest too, so the arena's lists must agree with the plain
        // ones. The groups of the boss and the raid stay out of that comparison.
        if (list.contest.empty() || list.contest == "arena") Note(list, reply, "", user, {"group"});  // The badge.
        Note(list, reply, list.contest, reply["group_id"].Int64(), {"rank", "score"});
        // Where a contest's list tells no server, the player can visit all of it.
        const JSONRef server = reply["server_id"];
        if (user != 0 && (!server.IsNull() || !list.contest.empty()))
            Note(list, user, "server", server.IsNull() ? JSONObject(UserDB::MyServerId()) : *server);
        if (user != 0 && !reply["guild_guild_info"].IsNull())
            Note(list, user, "guild", *reply["guild_guild_info"]["guild_id"]);
        if (user != 0 && !list.relation.empty()) NoteRelation(list, user);
        for (const auto [key, part] : reply.Members()) {
            if (key.ends_with("_prev")) continue;  // The last league's.
            // These blocks tell of the player, so their places are filed under his id, whether
            // they name him or not.
            if (key == "rank_user_info" || key == "pvp_rank_info_me")
                Note(list, part, list.contest, UserStat::MyStat().Userid, {"rank", "score"});
            Hear(list, part);
        }
    }

private:
    struct Told {
        std::string value, request;
    };

    void Note(const List& list, JSONRef block, const std::string& contest, int64_t id,
              std::initializer_list<std::string_view> fields) {
        for (const std::string_view field : fields) {
            if (id != 0 && !block[field].IsNull()) Note(list, id, contest + " " + std::string(field), *block[field]);
        }
    }
    // Files a value, or compares it with the one filed before. If one list says 120 for the "arena
    // score" of 1001 and a later one 130, the test fails and names both requests. Values are
    // compared as printed, so a number and a text with the same digits differ. The id's kind is
    // not in the key: where users, guilds and groups share a field name, their ids must not
    // overlap. Answers whether this was the first mention.
    bool Note(const List& list, int64_t id, const std::string& field, const JSONObject& value) {
        const std::string& request = list.deed.request;
        const auto [first, isNew] = told_.try_emplace({id, field}, Told{value.Print(), request});
        EXPECT_NE(value.Print(), R"("")") << field << " of " << id << " in " << request;
        EXPECT_EQ(first->second.value, value.Print())
            << field << " of " << id << " in " << first->second.request << " and in " << request;
        return isNew;
    }
    void NoteRelation(const List& list, int64_t user) {
        const bool isNew = Note(list, user, "relation", JSONObject(list.relation));
        // Whoever a later list calls a friend must have been noted already, by the friend list or
        // another. The player himself is excepted, as he may stand in a ranking among his friends.
        if (&list != kLists && list.relation == kFriend && user != UserStat::MyStat().Userid)
            EXPECT_FALSE(isNew) << user << " is no friend, but in " << list.deed.request;
    }

    std::map<std::pair<int64_t, std::string>, Told> told_;
};

}  // namespace

void ExpectOneTruth(const std::function<void()>& finish) {
    Hearsay hearsay;
    for (const List& list : kLists) {
        // The callback is set after the request is made and refers to locals of this function, so
        // `finish` must not return before the reply has come. A refused request adds nothing to
        // the memory.
        list.deed.Ask()->delSuccessCallback = [&](const QFNetResult& result) {
            if (result.isSucces) hearsay.Hear(list, result.ReceivedJSONData()["retdata"]);
        };
        finish();
    }
}

}  // namespace gh
