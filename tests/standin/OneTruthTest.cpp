#include <algorithm>
#include <map>

#include "Walk.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

// What replies tell of people and guilds. Two that tell different things have followed a deed only halfway.
class Hearsay {
public:
    void Hear(const std::string& request, JSONRef reply) {
        if (reply.Type() == JSONType::Object) {
            Note(request, reply, "guild_id", {"guild_name", "guild_mark", "guild_experience", "league", "score"});
            Note(request, reply, "user_id", {"nickname", "experience", "level", "past_group", "raid_winner"});
            if (const int64_t user = reply["user_id"].Int64(); user != 0 && !reply["guild_guild_info"].IsNull())
                Note(request, user, "guild", *reply["guild_guild_info"]["guild_id"]);
        }
        for (const JSONRef part : reply) Hear(request, part);
    }

private:
    struct Told {
        std::string value, request;
    };

    void Note(const std::string& request, JSONRef block, std::string_view idKey,
              std::initializer_list<std::string_view> fields) {
        const int64_t id = block[idKey].Int64();
        for (const std::string_view field : fields) {
            if (id != 0 && !block[field].IsNull()) Note(request, id, field, *block[field]);
        }
    }
    void Note(const std::string& request, int64_t id, std::string_view field, const JSONObject& value) {
        const auto [first, isNew] = told_.try_emplace({id, std::string(field)}, Told{value.Print(), request});
        EXPECT_NE(value.Print(), R"("")") << field << " of " << id << " in " << request;
        EXPECT_EQ(first->second.value, value.Print())
            << field << " of " << id << " in " << first->second.request << " and in " << request;
    }

    std::map<std::pair<int64_t, std::string>, Told> told_;
};

class OneTruthTest : public PlayerTest, public testing::WithParamInterface<std::string_view> {
protected:
    OneTruthTest() : PlayerTest("busy", DailyRewards::Open) {}

    static void Do(const Deed& deed, const SuccessCallbackMethod& hear = nullptr) {
        deed.Ask()->delSuccessCallback = hear;
        for (RunRequests(); ErrorDialogText(); RunRequests()) ConfirmErrorDialog();
    }
    void ExpectThatAllListsAgree() {
        const Deed lists[] = {
            {"QFReqFriendList"},
            {"QFReqFriendRequestRecvList"},
            {"QFReqFriendRequestSendList"},
            {"QFReqFriendRecommendListNormal"},
            {"QFReqGuildMemberState"},
            {"QFReqGuildRecommendList"},
            {"QFReqGuildRequestUserRecvList"},
            {"QFReqGuildRequestGuildRecvList"},
            {"QFReqOpenGuildManageState", R"({"guild_id": 501})"},
            {"QFReqGuildBattleDefenceState"},
            {"QFReqGuildBattleOffenceState", R"({"defence_guild_id": 502})"},
            {"QFReqGuildBattleLogList"},
            {"QFReqGuildBattleRankStateTop"},
            {"QFReqBossRankStateTop"},
            {"QFReqCommonPVPRankStateTop"},
        };
        Hearsay hearsay;
        for (const Deed& list : lists) {
            Do(list, [&](const QFNetResult& result) {
                if (result.isSucces) hearsay.Hear(list.request, result.ReceivedJSONData()["retdata"]);
            });
        }
    }
};

TEST_P(OneTruthTest, AfterEachDeedAllListsTellTheSame) {
    BypassNetwork();
    const auto walk = std::ranges::find(Walk::All(), GetParam(), &Walk::name);
    for (const Deed& deed : walk->Deeds()) {
        SCOPED_TRACE(deed.request + deed.reqdata);
        Do(deed);
        ExpectThatAllListsAgree();
    }
}

INSTANTIATE_TEST_SUITE_P(, OneTruthTest, testing::Values("TheGuild", "MailGoalsAndFriends", "SecretDungeonsAndLeagues"),
                         [](const auto& walk) { return std::string(walk.param); });

}  // namespace
}  // namespace gh
