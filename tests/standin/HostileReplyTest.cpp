#include "support/HostileReply.h"

#include <algorithm>
#include <set>

#include "engine/base/Missing.h"
#include "net/RequestKind.h"
#include "net/ServerReturnCodes.h"
#include "net/errors/ErrorPolicy.h"
#include "standin/PlainSpeech.h"
#include "support/ClientModel.h"
#include "support/PlayerTest.h"
#include "support/Seeds.h"
#include "support/Walk.h"

namespace gh {
namespace {

// All requests of the game: those of the walks, and the others with blank arguments.
std::vector<Walk> EveryRequest() {
    std::vector<Walk> walks = Walk::Whole();
    std::set<std::string> walked;
    for (const Walk& walk : walks) {
        for (const Deed& deed : walk.Deeds()) walked.insert(deed.request);
    }
    constexpr size_t kRequestsInAWalk = 20;
    int count = 0;
    for (const RequestKind* kind : RequestKind::All()) {
        if (!kind->name.starts_with("QF") || walked.contains(kind->name) || !kind->makeBlank) continue;
        if (count++ % kRequestsInAWalk == 0) walks.push_back({"Others" + std::to_string(count / kRequestsInAWalk), ""});
        walks.back().lines += kind->name + "\n";
    }
    return walks;
}

// The codes that the request has rules for, and one that nothing knows.
std::vector<int32_t> CodesFor(const std::string& request) {
    constexpr int32_t kUnknown = 99'999;
    const auto& policy = ServerErrors::ErrorPolicy::Get();
    std::vector<int32_t> codes = policy.anyRequest.NamedCodes();
    codes.push_back(kUnknown);
    for (const auto* table : {&policy.requests, &policy.battleEnds, &policy.lostReplies}) {
        const auto rules = table->ByApi().find(request);
        if (rules == table->ByApi().end()) continue;
        const auto named = rules->second->NamedCodes();
        codes.insert(codes.end(), named.begin(), named.end());
    }
    return codes;
}

// Answers each request HOSTILE_REPLIES times in each way, by chance: FIRST_SEED brings other answers.
class HostileReplyTest : public PlayerTest, public testing::WithParamInterface<Walk> {
protected:
    HostileReplyTest() : PlayerTest("busy", DailyRewards::Open) {}

    // Of a battle that is not under way the client reads no end, but there it is.
    JSONObject SoundReply(const Deed& deed) {
        auto reply = JSONObject::Object();
        const auto request = deed.Ask();
        request->delSuccessCallback = [&](const QFNetResult& result) {
            if (result.retCode == ServerReturnCodes::SUCCESS) reply = *result.ReceivedJSONData()["retdata"];
        };
        RunRequests();
        TakeErrors();
        LeaveDialogs();
        return reply;
    }

    static void LeaveDialogs() {
        while (QFNetwork::IsExistNetErrorAlertPopup()) Game::PopSubGameState(false);
        RunRequests();
    }

    void Answer(const Deed& deed, JSONObject reply) {
        server.ReplyNext(deed.request, std::move(reply));
        deed.Ask();
        RunRequests();
        LeaveDialogs();
        EXPECT_EQ(QFNetwork::LockCount(), 0);
        TakeErrors();
        Missing::Take();
    }

    void Expect(const Deed& deed, JSONObject reply, bool isNeeded) {
        const auto before = isNeeded ? ClientModel::ReadAll() : ClientModel::Values();
        server.ReplyNext(deed.request, std::move(reply));
        const auto request = deed.Ask();
        RunRequests();
        const auto errors = TakeErrors();
        EXPECT_EQ(request->isSucces, errors.empty());
        EXPECT_EQ(errors.empty() || errors[0].find("The battle is missing") != errors[0].npos, !isNeeded)
            << testing::PrintToString(errors);
        LeaveDialogs();
        if (isNeeded) EXPECT_EQ(ClientModel::Differences(before, ClientModel::ReadAll()), "");
        Missing::Take();
    }

    // As long as the client asks.
    void Refuse(const Deed& deed, int32_t code) {
        constexpr int kMostDialogs = 3;  // The requests that follow may tell something, too.
        SCOPED_TRACE(code);
        server.GoOnRefusing(deed.request, code);
        deed.Ask();
        int dialogs = 0;
        for (RunRequests(); ErrorDialogText() && dialogs <= kMostDialogs; RunRequests()) {
            ConfirmErrorDialog();
            ++dialogs;
        }
        EXPECT_LE(dialogs, kMostDialogs);
        server.WorkAsUsual();
        EXPECT_EQ(QFNetwork::LockCount(), 0);
        EXPECT_THAT(TakeErrors(), testing::IsEmpty());
        if (Game::Logout_Seq == Game::LOGOUT_SEQ_NULL) return;
        Restart();
    }

    const int times = static_cast<int>(NumberSetting("HOSTILE_REPLIES", 2));
    Dice dice{NumberSetting("FIRST_SEED", 0)};
};

TEST_P(HostileReplyTest, NonsenseStopsNoClient) {
    for (const Deed& deed : GetParam().Deeds()) {
        SCOPED_TRACE(deed.request);
        const JSONObject sound = SoundReply(deed);
        for (int i = 0; i < times; ++i) {
            Answer(deed, HostileReply::WithFault(sound, dice));
            Answer(deed, HostileReply::WithOddValues(sound, dice));
        }
        // The second adds to what the first has brought.
        for (int i = 0; i < 2; ++i) Answer(deed, HostileReply::WithHugeAmounts(sound));
    }
}

// Without what the game needs a reply is unreadable, and changes nothing. Anything else may be missing.
TEST_P(HostileReplyTest, AReplyNeedNotTellEverything) {
    for (const Deed& deed : GetParam().Deeds()) {
        SCOPED_TRACE(deed.request);
        const auto needs = RequestKind::Named(deed.request).needs;
        JSONObject sound = SoundReply(deed);
        for (const std::string& member : HostileReply::MembersOf(sound)) {
            SCOPED_TRACE(member);
            Expect(deed, HostileReply::Without(member, sound, dice), std::ranges::count(needs, member) > 0);
        }
        const bool needsSome = std::ranges::any_of(needs, [](auto path) { return path.find('.') == path.npos; });
        Expect(deed, JSONObject::Object(), needsSome);
        if (sound.Count() == 0) continue;  // A battle's end, which ModeTest looks at.
        StandIn::PlainSpeech(NumberSetting("FIRST_SEED", 0)).Shorten(deed.request, sound);
        Expect(deed, std::move(sound), /*isNeeded=*/false);
    }
}

TEST_P(HostileReplyTest, ARefusalIsToldAndTheClientGoesOn) {
    for (const Deed& deed : GetParam().Deeds()) {
        SCOPED_TRACE(deed.request);
        for (int i = 0; i < times; ++i) Refuse(deed, dice.Pick(CodesFor(deed.request)));
    }
}

INSTANTIATE_TEST_SUITE_P(, HostileReplyTest, testing::ValuesIn(EveryRequest()),
                         [](const auto& walk) { return walk.param.name; });

}  // namespace
}  // namespace gh
